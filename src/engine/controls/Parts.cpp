/*
 * Puts the pictures of a named set on the images below a node, at creation and again whenever
 * Wear() is called.
 */
#include "engine/controls/Parts.h"

#include "engine/controls/Image.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"

namespace engine {

namespace {
const RegisterTrait<Parts> kParts("parts");
}  // namespace

void Parts::Read(Attributes& in) { in.Name("parts", m_set, "set of pictures", HasParts); }

void Parts::OnCreate() { Wear(m_set); }

void Parts::Wear(std::string_view set) {
  m_set = set;
  for (Image* image : GetNode().GetAllBelow<Image>()) {
    if (image->Part().empty()) continue;
    image->SetPicture(FindPart(m_set + '/' + image->Part()));
    // An image whose part was not found keeps its placement; otherwise size and pivot follow the
    // picture.
    if (!image->GetPicture()) continue;
    Placement place = image->GetNode().Place();
    place.Size = image->GetPicture()->NaturalSize();
    place.Pivot = image->GetPicture()->Pivot();
    image->GetNode().SetPlace(place);
  }
}

}  // namespace engine
