#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// A badge: the red dot that tells the player that something waits. A look places it and names its rule:
//
//   <image style="badge" id="m_postNotice" notice="Post"/>
//
// It changes only when its screen calls UpdateAllNotices().
class UINoticeBase : public Component {
 public:
  using Condition = std::function<bool()>;

  void Read(Attributes& in) override;

  // Adds a condition to this one badge, such as a list row's. It is asked after the rules of the badge's name.
  void AddNotice(Condition condition) { m_conditions.push_back(std::move(condition)); }
  void SetActive(bool isActive);
  // Shows the badge when any condition is true. When a condition throws, that is logged and the badge stays as it is.
  virtual void UpdateAllNotices();

  List<Weak<Node>> LinkedObjects;  // shown and hidden with it

 private:
  std::string m_name;
  List<Condition> m_conditions;
};

// Registers the rule of a badge's name. A feature does so in its own .cpp file:
//
//   const RegisterNotice kPost("Post", [] { return !Player().PostInfos.empty(); });
//   const RegisterNotice kMenu("SideMenu", {"Post", "Mission", "Friends"});   // whatever one of these says
//
// Several rules with one name add up. A name without a rule fails the blueprint test.
struct RegisterNotice {
  RegisterNotice(std::string_view name, UINoticeBase::Condition condition);
  RegisterNotice(std::string_view name, std::initializer_list<std::string_view> others);
};

// Whether a badge of that name would show now.
bool IsNoticeOn(std::string_view name);

}  // namespace game
