#include "ui/messages/UIInfoPopup.h"

#include "ui/kit/Kit.h"

namespace game {

const RegisterClass<UIInfoPopup> kInfoPopup;
const RegisterClass<UIScrollInfoPopup> kScrollInfoPopup;

void UIInfoPopup::Bind(engine::Binder& b) { b("m_textTitle", m_textTitle)("m_textInfo", m_textInfo); }

void UIInfoPopup::Initialize() { Ui().Answer<InfoTextRoute>(*this, &UIInfoPopup::ShowText); }

void UIInfoPopup::SetInfo(std::string_view titleKey, std::string_view infoKey) {
  m_textTitle->SetText(Texts().GetString(titleKey));
  m_textInfo->SetText(Texts().GetString(infoKey));
}

void UIInfoPopup::Close() {
  Accept();
  UIPopup::Close();
}

}  // namespace game
