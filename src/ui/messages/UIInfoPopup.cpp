/*
 * Registers both popup classes and answers InfoTextRoute: ShowText passes the route's two keys to
 * SetInfo, which looks them up and fills the title and text labels.
 */
#include "ui/messages/UIInfoPopup.h"

namespace game {
namespace {

const RegisterClass<UIInfoPopup> kClass;
const RegisterClass<UIScrollInfoPopup> kScrollInfoPopup;

}  // namespace

void UIInfoPopup::Bind(Binder& b) { b("m_textTitle", m_textTitle)("m_textInfo", m_textInfo); }

void UIInfoPopup::Initialize() { Ui().Answer<InfoTextRoute>(*this, &UIInfoPopup::ShowText); }

void UIInfoPopup::SetInfo(std::string_view titleKey, std::string_view infoKey) {
  m_textTitle->SetText(Texts().GetString(titleKey));
  m_textInfo->SetText(Texts().GetString(infoKey));
}

}  // namespace game
