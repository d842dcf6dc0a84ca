/*
 * Fills a small panel with the tiers of a set bonus and hides it at the next tap. SetInfo() writes
 * the lines through SetLine(), shows the panel, fits it into the screen's width and starts the
 * task that waits for the tap.
 */
#include "ui/widgets/UICharacterBuffPanel.h"

#include "core/Format.h"
#include "engine/FrameLoop.h"
#include "engine/Input.h"
#include "gamedata/tables/SynergyData.h"

namespace game {
namespace {

const RegisterClass<UICharacterBuffPanel> kClass;

bool WasReleased() { return engine::Input::Create().WasReleased(); }

}  // namespace

void UICharacterBuffPanel::Read(Attributes& in) {
  in("normal", m_normalColor)("active", m_activeColor)("active-amount", m_activeAmountColor);
}

void UICharacterBuffPanel::Bind(Binder& b) { b("m_textNames", m_textNames)("m_textValues", m_textValues); }

void UICharacterBuffPanel::SetInfo(const SetBonus& bonus) {
  const auto tiers = bonus.Tiers();
  // Names and values are paired by index, so both lists need the same length. Spare lines are
  // hidden, and tiers beyond the last label are not shown.
  for (std::size_t line = 0; line < m_textNames.size(); ++line) {
    const bool isUsed = line < tiers.size();
    m_textNames[line]->SetActive(isUsed);
    m_textValues[line]->SetActive(isUsed);
    if (isUsed) SetLine(line, bonus, *tiers[line]);
  }
  Show();
  GetNode().SetOffset({0, GetNode().Offset().Y});  // A wider text may have pushed it aside before.
  // The new texts can change the panel's width, so the layout has to be done before its bounds are
  // checked.
  GetNode().LayoutNow();
  SetBoundInRect(GetNode(), engine::Frames().Root(), BoundCheck::kHorizontal);
  Start(HideAtNextTap());
}

void UICharacterBuffPanel::SetLine(std::size_t line, const SetBonus& bonus, const SynergyData& tier) {
  const bool isActive = bonus.IsActive(static_cast<int>(line));
  const std::string amount =
      isActive ? Format("<color={0}>{1}</color>", m_activeAmountColor, AmountOf(tier)) : AmountOf(tier);
  m_textNames[line]->SetText(Format("{0} {1} :", bonus.Name(), static_cast<int>(line) + 2));
  m_textValues[line]->SetText(Format("{0} {1}", NameOf(tier), amount));
  m_textNames[line]->SetTint(isActive ? m_activeColor : m_normalColor);
  m_textValues[line]->SetTint(isActive ? m_activeColor : m_normalColor);
}

// The release of the tap that has opened the panel does not count.
Task UICharacterBuffPanel::HideAtNextTap() {
  const auto isOpeningTapOver = [] { return !WasReleased(); };
  const auto isTapped = [] { return WasReleased(); };
  // WasReleased() may still be true from the opening tap. Without this wait the panel could hide
  // as soon as it is shown.
  co_await Until(isOpeningTapOver);
  co_await Until(isTapped);
  Hide();
}

}  // namespace game
