/*
 * A page that tries out the device bridge as soon as it is created: it connects to the bridge's
 * answers, sends its requests, and writes what comes back into labels and an image.
 */
#include <vector>

#include "core/Format.h"
#include "shell/phone/DeviceBridge.h"
#include "shell/phone/Phone.h"
#include "ui/kit/Kit.h"

namespace game {
namespace {

// The device bridge's self-test: it calls all that the bridge can do, and shows the answers.
class QorvNativePrefab : public Component {
 public:
  void Bind(Binder& b) override {
    b("m_simCountry", m_simCountry)("m_networkCountry", m_networkCountry)("m_pick", m_pick)("m_rawImage", m_rawImage);
  }
  void OnCreate() override {
    const Phone<DeviceBridge> bridge;
    // Connected before the first request, so that an answer given during the call itself is not
    // missed.
    m_answers = {
        bridge->OnCountry.Connect([this](CountrySource source, const std::string& code) { ShowCountry(source, code); }),
        bridge->OnPickImageSuccessEvent.Connect([this](const engine::Picture& picture) { ShowPicture(picture); }),
        bridge->OnPickImageFailedEvent.Connect(
            [this](const std::string& code) { m_pick->SetText(Format("Failed with the code \"{0}\"", code)); }),
    };
    bridge->SetClipboard("please save text");
    bridge->AskCountry(CountrySource::kSim);
    bridge->AskCountry(CountrySource::kNetwork);
    bridge->PickImage();
  }
  // The handlers capture `this`, so their connections are dropped when the page hides.
  void OnHide() override { m_answers.clear(); }

 private:
  void ShowCountry(CountrySource source, const std::string& code) {
    // Only the countries of the SIM and of the network have a label here; an empty code shows as
    // "None".
    if (source == CountrySource::kDevice) return;
    (source == CountrySource::kSim ? m_simCountry : m_networkCountry)->SetText(code.empty() ? "None" : code);
  }
  void ShowPicture(const engine::Picture& picture) {
    m_pick->SetText("Picked");
    m_rawImage->SetPicture(picture);
  }

  Weak<Label> m_simCountry;
  Weak<Label> m_networkCountry;
  Weak<Label> m_pick;
  Weak<Image> m_rawImage;
  std::vector<Connection> m_answers;
};
const RegisterClass<QorvNativePrefab> kBridge;

}  // namespace
}  // namespace game
