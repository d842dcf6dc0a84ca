#include <algorithm>

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"
#include "ui/lists/ListView.h"

namespace game {
namespace {

// Makes a list or another view as high as what it shows, up to the limit; more than that scrolls.
//
//   <list id="m_rewards" item="UIRewardItem" per-row="5" size="632 0" grows="330"/>
class GrowingView : public engine::Component {
 public:
  void Read(engine::Attributes& in) override { in("grows", m_highest); }
  void OnLayout() override {
    const float height = std::min(GetNode().Get<engine::ScrollView>()->Content().Size().Y, m_highest);
    if (GetNode().Size().Y == height) return;
    GetNode().SetHeight(height);
    // A list has already placed the rows that were visible before.
    if (const auto list = GetNode().Get<ListView>()) list->OnLayout();
  }

 private:
  float m_highest = 0;
};

const engine::RegisterTrait<GrowingView> kGrows("grows");

}  // namespace
}  // namespace game
