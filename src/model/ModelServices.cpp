/*
 * Keeps a pointer to services it does not own; passing null restores the empty defaults, so
 * Model() can be called at any time.
 */
#include "model/ModelServices.h"

#include "model/Item.h"
#include "model/TempCharacterInfo.h"

namespace game {
namespace {

const ModelServices kNothing;
const ModelServices* s_services = &kNothing;

}  // namespace

const ModelServices& Model() { return *s_services; }
void SetModelServices(const ModelServices* services) { s_services = services ? services : &kNothing; }

}  // namespace game
