/*
 * Keeps one table of rules by name for the whole program and lets each badge ask it.
 * RegisterNotice fills the table; UpdateAllNotices() asks the rules of the badge's name first,
 * then the badge's own conditions, and passes the result to SetActive().
 */
#include "ui/widgets/UINoticeBase.h"

#include <algorithm>
#include <exception>

#include "core/Log.h"
#include "core/Mistakes.h"
#include "core/OrderedMap.h"
#include "engine/look/Attributes.h"

namespace game {
namespace {

const engine::RegisterTrait<UINoticeBase> kNotice("notice");

// Built on first use, because RegisterNotice constants in other .cpp files may be constructed
// before the globals of this one.
OrderedMap<std::string, List<UINoticeBase::Condition>>& Notices() {
  static OrderedMap<std::string, List<UINoticeBase::Condition>> notices;
  return notices;
}

bool IsAnyTrue(const List<UINoticeBase::Condition>& conditions) {
  return std::ranges::any_of(conditions, [](const auto& condition) { return condition(); });
}

}  // namespace

RegisterNotice::RegisterNotice(std::string_view name, UINoticeBase::Condition condition) {
  Notices()[std::string(name)].push_back(std::move(condition));
}

RegisterNotice::RegisterNotice(std::string_view name, std::initializer_list<std::string_view> others) {
  for (const std::string_view other : others) {
    // Keeps its own copy of the name and looks it up only when asked, so the other rule may be
    // registered later. Names must not refer to each other in a circle, since that would recurse
    // without end.
    Notices()[std::string(name)].push_back([other = std::string(other)] { return IsNoticeOn(other); });
  }
}

bool IsNoticeOn(std::string_view name) {
  const auto* conditions = Notices().Find(name);
  if (!conditions) ReportMistake("unknown notice " + std::string(name) + ": no RegisterNotice has this name");
  return conditions && IsAnyTrue(*conditions);
}

void UINoticeBase::Read(Attributes& in) {
  in.Name("notice", m_name, "notice", [](std::string_view name) { return Notices().Find(name) != nullptr; });
  if (in.Has("linked")) in.Link("linked", LinkedObjects.emplace_back());
}

void UINoticeBase::SetActive(bool isActive) {
  GetNode().SetActive(isActive);
  for (const auto& linked : LinkedObjects) {
    if (linked) linked->SetActive(isActive);
  }
}

void UINoticeBase::UpdateAllNotices() {
  try {
    SetActive((!m_name.empty() && IsNoticeOn(m_name)) || IsAnyTrue(m_conditions));
  } catch (const std::exception& error) {
    LogError("The badge " + GetNode().Path() + " stays as it is: " + error.what());
  }
}

}  // namespace game
