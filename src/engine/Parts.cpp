/*
 * Dresses the images below a node, hidden ones too, from a named set: an image with a part takes
 * the picture "set/part" along with its size and pivot.
 */
#include "engine/Parts.h"

#include "engine/Attributes.h"
#include "engine/Blueprint.h"
#include "engine/Image.h"

namespace engine {

namespace {
const RegisterTrait<Parts> kParts("parts");
}  // namespace

void Parts::Read(Attributes& in) { in("parts", m_set); }

void Parts::OnCreate() { Wear(m_set); }

void Parts::Wear(std::string_view set) {
  m_set = set;
  for (Image* image : GetNode().GetAllBelow<Image>()) {
    if (image->Part().empty()) continue;
    const std::string name = m_set + '/' + image->Part();
    image->SetPicture(HasPicture(name) ? name : "");
    if (!image->GetPicture()) continue;
    Placement place = image->GetNode().Place();
    place.Size = image->GetPicture()->NaturalSize();
    place.Pivot = image->GetPicture()->Pivot();
    // Anchors and offset stay, so the new picture hangs at the same point.
    image->GetNode().SetPlace(place);
  }
}

}  // namespace engine
