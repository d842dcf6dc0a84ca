/*
 * Keeps the screens and popups of the current scene, and hands them the back key and the app's
 * return from the background. InitUI() registers each screen in m_screens, for lookup by type, and
 * in m_openOrder; Open() then moves a screen to the end of m_openOrder, and OpenPopup() does the
 * same in m_popups, so the back key can walk both lists from the newest entry. The lists hold weak
 * pointers and do not keep a screen alive. DisposeUIs() empties them together with the routes
 * before another scene's screens are built.
 */
#include "ui/UIManager.h"

#include <algorithm>

#include "core/Format.h"
#include "core/Log.h"
#include "engine/FrameLoop.h"
#include "engine/Guard.h"
#include "engine/Input.h"
#include "engine/look/Blueprint.h"
#include "gamedata/tables/ContentLimitData.h"
#include "player/ClientDataManager.h"
#include "shell/StringBagStorage.h"
#include "shell/SystemManager.h"
#include "ui/SceneManager.h"
#include "ui/Story.h"
#include "ui/UIPopup.h"
#include "ui/UIRoot.h"
#include "ui/kit/NameOfStage.h"
#include "ui/kit/Sound.h"
#include "ui/messages/UITooltip.h"

namespace game {
namespace {

using engine::Node;
using engine::TimeKind;
using engine::Weak;

// Seconds for which the backing stays after a popup has closed: the next popup keeps it. Meanwhile it takes no touch.
constexpr float kBackingSeconds = 0.31F;

// Removes the entry's old place and all dead pointers first, so that an entry stands in the list
// once at most. With A, B, C in the list, opening A gives B, C, A.
template <class T>
void MoveToEnd(std::vector<Weak<T>>& list, T& entry) {
  std::erase_if(list, [&](const Weak<T>& one) { return !one || one == &entry; });
  list.emplace_back(entry);
}

// `then` is taken by value so that it lives in the task itself during the wait, when the caller
// has long returned.
engine::Task CallLater(float seconds, std::function<void()> then) {
  co_await engine::Seconds(seconds, TimeKind::kGame);
  then();
}

// Sets what lower floors need from the screen.
void AnswerFloorsBelow() {
  // The functions ask Player(), Texts() and Ui() at each call, so nothing of the state at start-up
  // is kept here.
  ContentLimitDataStorage::SetServices({
      .LastClearedStage = [] { return Player().LastClearedStage; },
      .GetString = [](const std::string& key) { return Texts().GetString(key); },
      .GetStageName = NameOfStage,
      .ShowToast = [](const std::string& text) { Ui().ShowToastText(text); },
  });
}

}  // namespace

void UIManager::Initialize() {
  AnswerFloorsBelow();
  SystemManager& system = SystemManager::Create();
  m_backKey = system.OnBackPressedCallback.Connect([this] { OnBackPressed(); });
  m_pause = system.OnApplicationPauseCallback.Connect([this](bool isPaused) { OnApplicationPause(isPaused); });
  m_spent = Player().CurrencySpent.Connect([] { PlaySound(SoundType::sfx_UI_money_purchase); });
}

// --- Scenes

void UIManager::InitUI(UIRoot& root, const OrderedMap<UIType, std::string>& screens) {
  DisposeUIs();
  m_root = root;
  root.Hide();  // so that no screen is shown before it has been opened
  for (const auto& [type, path] : screens) {
    // The name after the last slash is the blueprint: "Canvas/UIMain" gives "UIMain". A screen
    // without a blueprint is left out, and GetUI() then returns an empty pointer for its type.
    if (engine::HasBlueprint(path.substr(path.rfind('/') + 1))) {
      engine::Guard(&root.GetNode(), [&, t = type, &p = path] { AddScreen(t, p); });
    }
  }
  // This is a second pass, so that a screen finds all the others in its Initialize(). It walks a
  // copy, because an Initialize() that opens a screen reorders m_openOrder.
  for (const auto& ui : std::vector(m_openOrder)) {
    engine::Guard(&ui->GetNode(), [&ui] { ui->Initialize(); });
  }
  root.Show();
  m_initialized = true;
}

void UIManager::AddScreen(UIType type, const std::string& path) {
  const std::size_t slash = path.rfind('/');
  // The part before the last slash is the parent's path: "Canvas/UIMain" is built under "Canvas".
  Node& parent = *m_root->GetNode().Find(std::string_view(path).substr(0, slash));
  Node& node = engine::AnyBlueprint::Load(path.substr(slash + 1)).Build(parent);
  node.Hide();
  const auto ui = node.Get<IUI>();
  // The type is known only once the node is built. A wrong node is destroyed before the throw, so
  // that it does not stay in the scene unregistered.
  if (!ui || ui->GetUIType() != type) {
    node.Destroy();
    throw DataError(Format("{0} is not the screen {1}", path, static_cast<int>(type)));
  }
  m_screens.Add(type, ui.Get());
  m_openOrder.emplace_back(ui.Get());
}

void UIManager::DisposeUIs() {
  // The lists are cleared only after this loop, so a screen can still find the others in its
  // Dispose(). The copy allows it to open or close them there.
  for (const auto& ui : std::vector(m_openOrder)) {
    if (ui) engine::Guard(&ui->GetNode(), [&ui] { ui->Dispose(); });
  }
  m_screens.Clear();
  m_openOrder.clear();
  m_popups.clear();
  // The functions that Answer() stores hold plain references to their screens, so they must not
  // outlast them.
  m_routes.clear();
}

// --- Screens

Checked<IUI> UIManager::GetUI(UIType type) const {
  const auto* ui = m_screens.Find(type);
  return ui ? ui->Get() : nullptr;
}

Checked<IUI> UIManager::Open(UIType type) {
  const auto ui = GetUI(type);
  if (!ui) {
    LogWarning(Format("This scene has no screen {0}", static_cast<int>(type)));
    return ui;
  }
  // Whoever goes through the menus quickly knows what comes. What brings news says so itself, as every popup does; and
  // while one is open, the screen opens behind it.
  if (!IsPopupOpened()) engine::Input::Create().Spare(engine::Input::kMenu);
  ui->Open();
  // Opening may have led to DisposeUIs(). A type that is no longer registered must not get back
  // into m_openOrder.
  if (m_screens.Contains(type)) MoveToEnd(m_openOrder, *ui);
  return ui;
}

// ClosedUIType changes even if the screen was closed already, but not if the scene lacks it.
Checked<IUI> UIManager::Close(UIType type) {
  const auto ui = GetUI(type);
  if (!ui) return ui;
  ui->Close();
  ClosedUIType = type;
  return ui;
}

// `value` must point to a record of exactly the type `route`, since the function from Answer()
// casts it back unchecked. It is needed only during this call.
bool UIManager::Follow(std::type_index route, const void* value) {
  const auto found = m_routes.find(route);
  if (found == m_routes.end()) {
    LogWarning(std::string("No screen answers ") + route.name());
    return false;
  }
  const auto answer = found->second;  // a copy: it may lead to another scene, which forgets the routes
  answer(value);
  return true;
}

// --- The stack of popups

void UIManager::OpenPopup(UIPopup& popup, bool isBlurOn) {
  MoveToEnd(m_popups, popup);
  Node& backing = isBlurOn ? *m_root->m_blurBack : *m_root->m_dimBack;
  // The backing goes to the front first and the popup after it, so the backing ends up right
  // behind the new popup and covers an older one. With A open, opening B gives the order A,
  // backing, B.
  backing.SetAsLastSibling();
  // Undoes the switch-off in ClosePopup(), in case the backing is still there from the popup
  // before.
  backing.SetTouchable(true);
  backing.Show();
  popup.GetNode().SetAsLastSibling();
  popup.Show();
}

void UIManager::ClosePopup(UIPopup& popup, bool forceBackClose) {
  const bool wasOpen = std::erase(m_popups, Weak<UIPopup>(popup)) > 0;
  std::erase_if(m_popups, [](const auto& one) { return !one; });
  // A popup that is not on the stack changes nothing more: no second wait starts and no other
  // popup moves.
  if (!wasOpen) return;
  if (m_popups.empty()) {
    // Touches pass through at once, while the backing itself stays until HideBackings() has
    // waited.
    for (const auto& backing : {m_root->m_blurBack, m_root->m_dimBack}) backing->SetTouchable(false);
    StartTask(HideBackings());
    return;
  }
  // The backing still lies in front of this popup, since it was placed behind the closed one.
  // Raising the popup puts it before the backing again.
  m_popups.back()->GetNode().SetAsLastSibling();
  if (forceBackClose) SetBlur(false);
}

// The wait is in real time, since popups open over a paused battle too.
engine::Task UIManager::HideBackings() {
  // The scene may change during the wait, and m_root would then be the new scene's root.
  const Weak<UIRoot> root = m_root;
  co_await engine::Seconds(kBackingSeconds, TimeKind::kReal);
  // A popup opened during the wait uses the backing now, so it stays.
  if (!root || !m_popups.empty()) co_return;
  root->m_dimBack->Hide();
  root->m_blurBack->Hide();
}

Checked<UIPopup> UIManager::GetCurrentPopup() const { return m_popups.empty() ? nullptr : m_popups.back().Get(); }

void UIManager::SetBlur(bool active) {
  m_root->m_blurBack->SetTouchable(true);
  m_root->m_blurBack->SetActive(active);
}

void UIManager::CloseActivePopup(Node& content) {
  SetBlur(false);
  content.Hide();
}

void UIManager::OpenActivePopup(Node& content) {
  SetBlur(true);
  content.Show();
}

// --- What covers all

void UIManager::TouchDisable() { m_root->m_touchDisable->Show(); }
void UIManager::TouchEnable() { m_root->m_touchDisable->Hide(); }
// Can be asked before the first scene has a root; the answer is then false.
bool UIManager::IsTouchDisabled() const { return m_root && m_root->m_touchDisable->IsActive(); }
void UIManager::PopupTouchDisable() { m_root->m_popupTouchDisable->Show(); }
void UIManager::PopupTouchEnable() { m_root->m_popupTouchDisable->Hide(); }
void UIManager::OnLoadingActive(bool isActive) {
  if (!m_root) return;
  m_root->m_loading->SetActive(isActive);
  if (!isActive) engine::Input::Create().Uncover(*m_root->m_loading);
}

// Needs a living m_root, which OnBackPressed() tests before it asks.
bool UIManager::IsCovered() const {
  return m_root->m_touchDisable->IsActive() || m_root->m_popupTouchDisable->IsActive() || m_root->m_loading->IsActive();
}

// --- From the phone

void UIManager::OnBackPressed() {
  if (!m_root) return;
  // The tooltip goes even when the key has no other effect.
  m_root->m_tooltip->Hide();
  if (IsCovered() || IsTutorialShowing()) return;
  // A hidden screen passes the key on. An active one that is animating swallows it unasked, so
  // that one key press during an animation does not close the screen behind.
  const auto ends = [](const auto& ui) { return ui && ui->IsActive() && (ui->IsAnimating() || ui->OnBackPressed()); };
  // These are copies, since whatever closes or opens changes the lists.
  const auto popups = m_popups;
  const auto screens = m_openOrder;
  // Popups come before screens, the newest first, and the walk stops at the first that takes the
  // key.
  if (std::any_of(popups.rbegin(), popups.rend(), ends)) return;
  // any_of() serves only to stop the walk here; its result is not needed.
  std::any_of(screens.rbegin(), screens.rend(), ends);
}

void UIManager::OnApplicationPause(bool isPaused) {
  const auto scenes = SceneManager::Instance();
  if (isPaused || !scenes || !scenes->IsSceneLoadedCompletly() || !m_root || m_root->m_loading->IsActive()) return;
  Resumed();
}

// --- Work and currencies

engine::TaskHandle UIManager::StartTask(engine::Task task) {
  // The node hangs below the frame loop's root and not in a scene, so a scene change does not end
  // its tasks. It is made at first use, and again if it has gone.
  if (!m_taskNode) m_taskNode = engine::Frames().Root().AddChild("UIManager");
  return m_taskNode->Start(std::move(task));
}

void UIManager::SleepEndEvent(float seconds, std::function<void()> endEvent) {
  StartTask(CallLater(seconds, std::move(endEvent)));
}

void UIManager::UpdateCurrency(bool isShowEffect) { Player().CurrencyChanged(isShowEffect); }

}  // namespace game
