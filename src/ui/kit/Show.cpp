/*
 * Switches nodes on and off, greys branches, and fits images and nodes into given bounds. Only
 * greying keeps state: it stores the old text colours in a Greyed component on the branch, from
 * which a later call restores them.
 */
#include "ui/kit/Show.h"

#include <algorithm>
#include <vector>

namespace game {
namespace {

// Remembers the colours that its texts had.
class Greyed : public engine::Component {
 public:
  struct Text {
    // Weak, because a label may be destroyed while its branch is grey.
    engine::Weak<engine::Label> Shown;
    engine::Color Before;
  };
  std::vector<Text> Texts;
};

engine::Color GreyOf(engine::Color color) {
  // The plain mean of the channels: (255, 0, 0) becomes (85, 85, 85), with alpha kept.
  const auto level = static_cast<std::uint8_t>((color.R + color.G + color.B) / 3);
  return {level, level, level, color.A};
}

}  // namespace

void ShowOnly(const List<engine::Weak<engine::Node>>& nodes, int index) {
  for (std::size_t i = 0; i < nodes.size(); ++i) {
    // An empty entry is skipped but still uses up its index.
    if (nodes[i]) nodes[i]->SetActive(static_cast<int>(i) == index);
  }
}

void ShowFirst(const List<engine::Weak<engine::Node>>& nodes, int count) {
  for (std::size_t i = 0; i < nodes.size(); ++i) nodes[i]->SetActive(static_cast<int>(i) < count);
}

void ShowTwin(engine::Weak<engine::Node> usable, engine::Weak<engine::Node> greyed, bool isUsable) {
  usable->SetActive(isUsable);
  greyed->SetActive(!isUsable);
}

void SetGrey(engine::Node& branch, bool isGrey) {
  for (engine::Image* image : branch.GetAllBelow<engine::Image>()) image->SetGrey(isGrey);
  const auto known = branch.Get<Greyed>();
  Greyed& greyed = known ? *known : branch.Add<Greyed>();
  // Saved colours mean that the texts are grey now. Without this return, greying twice would save
  // the grey tints as the originals.
  if (!greyed.Texts.empty() == isGrey) return;
  if (isGrey) {
    for (engine::Label* label : branch.GetAllBelow<engine::Label>()) {
      greyed.Texts.push_back({label, label->Tint()});
      label->SetTint(GreyOf(label->Tint()));
    }
  } else {
    // Taking the list out leaves it empty, which marks the branch as coloured again.
    for (const auto& text : std::exchange(greyed.Texts, {})) {
      if (text.Shown) text.Shown->SetTint(text.Before);
    }
  }
}

void ShrinkInto(engine::Image& image, float side) {
  image.SetNativeSize();
  const engine::Vec2 size = image.GetNode().Size();
  if (std::max(size.X, size.Y) > side) FitInto(image, side);
}

void FitInto(engine::Image& image, float side) {
  image.SetNativeSize();
  const engine::Vec2 size = image.GetNode().Size();
  // The 1 prevents a division by zero for an image without size. With a side of 100, 400 x 200
  // becomes 100 x 50.
  const float longer = std::max({size.X, size.Y, 1.0F});
  image.GetNode().SetSize({size.X * side / longer, size.Y * side / longer});
}

void SetBoundInRect(engine::Node& object, const engine::Node& base, BoundCheck axes) {
  const engine::Vec2 least = base.WorldRect().Min - object.WorldRect().Min;
  const engine::Vec2 most = base.WorldRect().Max - object.WorldRect().Max;
  engine::Vec2 way;
  // No move is needed while 0 lies between least and most. A node from 90 to 120 in a base from 0
  // to 100 has least -90 and most -20, so it moves by -20. For a node that is too large, least
  // exceeds most and wins, because max is applied last.
  if (axes != BoundCheck::kVertical) way.X = std::max(least.X, std::min(most.X, 0.0F));
  if (axes != BoundCheck::kHorizontal) way.Y = std::max(least.Y, std::min(most.Y, 0.0F));
  object.SetWorldPosition(object.WorldPosition() + way);
}

float Share(std::int64_t part, std::int64_t whole) {
  if (whole <= 0) return 1;
  return std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0F, 1.0F);
}

}  // namespace game
