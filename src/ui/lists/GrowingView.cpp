#include <algorithm>

#include "engine/Component.h"
#include "engine/Node.h"
#include "engine/look/Attributes.h"
#include "engine/look/Blueprint.h"
#include "ui/lists/ListView.h"

namespace game {
namespace {

// Makes a list as high as its entries, up to the limit; more than that scrolls.
//
//   <list id="m_rewards" item="UIRewardItem" per-row="5" size="632 0" grows="330"/>
class GrowingView : public engine::Component {
 public:
  void Read(engine::Attributes& in) override { in("grows", m_highest); }
  void OnLayout() override {
    ListView& list = *GetNode().Get<ListView>();
    const float height = std::min(list.View().Content().Size().Y, m_highest);
    if (GetNode().Size().Y == height) return;
    GetNode().SetHeight(height);
    list.OnLayout();  // the list has already placed the rows that were visible before
  }

 private:
  float m_highest = 0;
};

const engine::RegisterTrait<GrowingView> kGrows("grows");

}  // namespace
}  // namespace game
