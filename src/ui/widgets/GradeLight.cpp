#include <algorithm>

#include "engine/draw/Painter.h"
#include "ui/kit/Kit.h"

namespace game {
namespace {

// Lays a picture of light over the ground of a grade. The light has the hue of the image's tint, since the tint itself
// can only darken.
class GradeLight : public Component {
 public:
  void Read(Attributes& in) override {
    std::string name;
    in.PictureName("light", name);
    m_picture = engine::FindPicture(name);
  }
  void OnDraw(engine::Painter& painter) override {
    painter.Draw(*m_picture, GetNode().LocalRect(), {.Tint = Bright(GetNode().Get<Image>()->Tint()), .Corner = 13});
  }

 private:
  static Color Bright(Color color) {
    const int most = std::max({color.R, color.G, color.B, std::uint8_t{1}});
    const auto lift = [most](int part) { return static_cast<std::uint8_t>(64 + part * 191 / most); };
    return {lift(color.R), lift(color.G), lift(color.B)};
  }

  engine::Picture m_picture;
};

const engine::RegisterTrait<GradeLight> kLight("light");

}  // namespace
}  // namespace game
