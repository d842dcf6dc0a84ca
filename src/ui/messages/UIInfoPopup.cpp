#include "ui/messages/UIInfoPopup.h"

#include "engine/Binder.h"
#include "engine/Blueprint.h"
#include "shell/StringBagStorage.h"
#include "ui/UIManager.h"
#include "ui/kit/Sound.h"

namespace game {

const engine::RegisterClass<UIInfoPopup> kInfoPopup;
const engine::RegisterClass<UIScrollInfoPopup> kScrollInfoPopup;

void UIInfoPopup::Bind(engine::Binder& b) { b("m_textTitle", m_textTitle)("m_textInfo", m_textInfo); }

void UIInfoPopup::Initialize() { Ui().Answer<InfoTextRoute>(*this, &UIInfoPopup::ShowText); }

void UIInfoPopup::SetInfo(std::string_view titleKey, std::string_view infoKey) {
  m_textTitle->SetText(Texts().GetString(titleKey));
  m_textInfo->SetText(Texts().GetString(infoKey));
}

void UIInfoPopup::Close() {
  PlaySound(SoundType::sfx_UI_button_onclick_true);
  UIPopup::Close();
}

}  // namespace game
