#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>

#include "ui/kit/Kit.h"

namespace game {

// The red dot that says: here is something to collect. A blueprint places it and names what it stands for:
//
//   <image style="badge" id="m_postNotice" notice="Post"/>
//
// It changes only when its screen calls UpdateAllNotices().
class UINoticeBase : public Component {
 public:
  using Condition = std::function<bool()>;

  void Read(Attributes& in) override;

  // Conditions of this one badge, for a row that has data of its own; they count after those of its name.
  void AddNotice(Condition condition) { UpdateNotices.push_back(std::move(condition)); }
  void SetActive(bool isActive);
  // Shown when one condition is true; the first such one ends the questions. One that fails leaves the badge as it is.
  virtual void UpdateAllNotices();

  List<Weak<Node>> LinkedObjects;  // shown and hidden with it

 private:
  std::string m_name;
  List<Condition> UpdateNotices;
};

// What a badge's name means. The features say it beside their rules, each with one line in a .cpp file:
//
//   const RegisterNotice kPost("Post", [] { return !Player().PostInfos.empty(); });
//   const RegisterNotice kMenu("SideMenu", {"Post", "Mission", "Friends"});   // whatever one of these says
//
// Several lines with one name add up, in their order.
struct RegisterNotice {
  RegisterNotice(std::string_view name, UINoticeBase::Condition condition);
  RegisterNotice(std::string_view name, std::initializer_list<std::string_view> others);
};

// Whether a badge of that name would show now.
bool IsNoticeOn(std::string_view name);

}  // namespace game
