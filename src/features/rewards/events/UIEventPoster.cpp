/*
 * Puts an event's titles, description and picture on a poster. SetTexts can be used alone by a
 * popup that brings its own picture, as UIEventPopup does with its downloaded banner.
 */
#include "features/rewards/events/UIEventPoster.h"

#include "core/Format.h"
#include "shell/SpriteManager.h"
#include "ui/start/EventPopupManager.h"

namespace game {
namespace {

const RegisterClass<UIEventPoster> kClass;

}  // namespace

void UIEventPoster::Bind(Binder& b) {
  b("m_picture", m_picture)("m_titles", m_titles, 2)("m_textDescription", m_textDescription);
}

void UIEventPoster::SetTexts(const EventData& event) {
  EventPopupManager::SetTitleText(event, m_titles);
  EventPopupManager::SetDescription(event, *m_textDescription);
}

void UIEventPoster::Setup(const EventData& event) {
  SetTexts(event);
  // The name derives from the banner's: "summer" asks for "summer_popup".
  m_picture->SetPicture(Sprites().GetShortCutEventPopup(Format("{0}_popup", event.BannerImage)));
}

}  // namespace game
