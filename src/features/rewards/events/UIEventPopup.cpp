/*
 * Presents one published notice. The route brings the notice to SetPopupData, which stores it,
 * writes the texts and starts the download of the banner; a tap then leads to an update, a
 * shortcut or a web page. m_data serves the tap and the closing, while the download holds its own
 * reference. OpenInit resets what an earlier notice left behind, and closing by the player works
 * only after OnOpenEnd.
 */
#include "features/rewards/events/UIEventPopup.h"

#include <algorithm>
#include <cctype>

#include "core/Format.h"
#include "core/Log.h"
#include "core/Numbers.h"
#include "engine/FrameLoop.h"
#include "engine/base/Bundle.h"
#include "engine/base/Device.h"
#include "engine/draw/ForeignPictures.h"
#include "gamedata/Data.h"
#include "net/client/NetworkConfig.h"
#include "ui/widgets/ShortcutManager.h"

namespace game {
namespace {

const RegisterClass<UIEventPopup> kClass;

constexpr double kSecondsForAnAddress = 5;

// The lower-case name serves twice: as the last part of the address and as the name of the picture
// inside the bundle.
std::string BannerNameOf(const EventPopupData& notice) {
  std::string name = notice.ResourceName();
  // The parameter is an unsigned char because std::tolower is undefined for the negative values
  // that a plain char can hold.
  std::ranges::transform(name, name.begin(), [](unsigned char letter) { return std::tolower(letter); });
  return name;
}

std::string BannerUrl(const std::string& path, const std::string& name) {
  const bool isApple = NetworkConfig::Platform == protocol::DevicePlatformType::kApple;
  // On a platform other than Apple's, the path "p" and the name "summer" give "p/Android/summer".
  return Format("{0}/{1}/{2}", path, isApple ? "iOS" : "Android", name);
}

// Empty when the bundle did not come, or when it holds no readable picture of that name.
engine::Picture BannerIn(const Ref<const engine::Bundle>& bundle, const std::string& name) {
  const engine::Asset file = bundle ? bundle->Find(name) : nullptr;
  return file ? engine::ReadPngOrJpeg(*file) : nullptr;
}

// The last number of the client's version: 10 for "1.2.10".
int ClientBuildNumber() {
  const std::string version = NetworkConfig::ClientVersion.Str();
  // Without a dot, rfind returns npos, and npos + 1 wraps to 0, so the whole string is parsed.
  // Text that ParseInt cannot read counts as 0.
  return ParseInt(version.substr(version.rfind('.') + 1)).value_or(0);
}

void AskForUpdate() {
  Ui().Ask({.title = Texts().GetString("ui_main_13"),
            .message = Texts().GetString("error_message_update"),
            .okText = Texts().GetString("error_message_update_button"),
            .ok = [] { engine::OpenUrl(NetworkConfig::StoreURL); },
            .closeButton = true});
}

}  // namespace

void UIEventPopup::Bind(Binder& b) {
  b("m_poster", m_poster)("m_contentButton", m_contentButton)("m_loading", m_loading)("m_hideToday", m_hideToday);
  b.On("OnClickContentImage", &UIEventPopup::OnClickContentImage);
}

void UIEventPopup::Initialize() { Ui().Answer<EventPopupRoute>(*this, &UIEventPopup::SetPopupData); }

void UIEventPopup::OpenInit() {
  // Clears the banner of the notice shown before, which would otherwise stay visible until the new
  // one has loaded.
  m_poster->Picture().SetPicture(engine::Picture());
  m_hideToday->Set(false);
  // A tap on the earlier notice may have left the button hidden.
  m_contentButton->Show();
  m_isClosable = false;
}

void UIEventPopup::SetPopupData(const EventPopupRoute& route) {
  m_data = route.Notice;
  EventData unknown;  // A notice without an event in the table has the texts of an ordinary event of its id.
  unknown.ID = m_data->event_data_id;
  const auto event = Data().EventDataStorage()->GetEventData(m_data->event_data_id);
  m_poster->SetTexts(event ? *event : unknown);
  // Ends the download for an earlier notice, which could otherwise put its banner under the new
  // texts.
  m_download.Stop();
  m_download = Start(DownloadBanner(m_data));
}

// Tries the notice's two addresses in turn and stops at the first that yields a readable picture.
// The notice is taken by value so that the coroutine keeps its own reference across each co_await,
// even if m_data changes meanwhile.
Task UIEventPopup::DownloadBanner(Ref<const EventPopupData> notice) {
  m_loading->Show();
  const std::string name = BannerNameOf(*notice);
  const List<std::string> urls{BannerUrl(notice->path, name), BannerUrl(notice->path2, name)};
  for (const std::string& url : urls) {
    engine::BundleRequest request(url);
    // Each address gets its own five seconds of real time, so the second is tried after about five
    // seconds at the latest.
    const double deadline = engine::Frames().RealTime() + kSecondsForAnAddress;
    while (!request.IsDone() && engine::Frames().RealTime() < deadline) co_await NextFrame();
    // Reached when the request is done or its time is up. A missing bundle gives an empty picture,
    // and the loop moves on to the next address.
    if (const engine::Picture banner = BannerIn(request.Result(), name)) {
      m_poster->Picture().SetPicture(banner);
      m_loading->Hide();
      co_return;
    }
    LogWarning("no banner at " + url);
  }
}

// The banner takes only one tap, unless it opens a web page.
void UIEventPopup::OnClickContentImage() {
  m_contentButton->Hide();
  // This check precedes the others, so even a notice without a shortcut can ask for an update:
  // client "1.2.10" has build 10 and is asked when the notice's version is 12.
  if (ClientBuildNumber() < m_data->version) return AskForUpdate();
  if (m_data->shortcut == 0) return;
  if (m_data->shortcut != EventPopupData::kOpensUrl) return FollowShortcut();
  if (m_data->url.empty()) return;
  engine::OpenUrl(m_data->url);
  m_contentButton->Show();
}

void UIEventPopup::FollowShortcut() {
  const auto shortcut = static_cast<ShortcutType>(m_data->shortcut);
  EventPopupManager::Instance()->SeStopNoticePopup();
  // Calls the base directly, because the popup's own Close would do nothing if the tap came before
  // the opening had ended.
  UIPopup::Close();
  // The id must be set before the shortcut is followed, since the handler in UIEvent reads it from
  // ShortcutManager.
  if (shortcut == ShortcutType::MainEventSelect) ShortcutManager::Create().SetCurrentEventID(m_data->event_data_id);
  ShortcutManager::Create().OnClickShortCut(shortcut);
}

void UIEventPopup::Close() {
  if (m_isClosable) UIPopup::Close();
}

void UIEventPopup::CloseAction() {
  // A download that ran on could still change the poster after the popup has closed.
  m_download.Stop();
  if (m_hideToday->IsOn()) EventPopupManager::Instance()->setPopupNewAvailableTime(*m_data);
}

}  // namespace game
