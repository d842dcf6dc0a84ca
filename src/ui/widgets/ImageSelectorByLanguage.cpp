/*
 * Reads one picture name per language from the layout, then sets the matching one on the node's
 * Image at creation. A later change of language does not reach an image that is already created.
 */
#include "ui/widgets/ImageSelectorByLanguage.h"

namespace game {
namespace {

const RegisterClass<ImageSelectorByLanguage> kClass;

}  // namespace

void ImageSelectorByLanguage::Read(Attributes& in) {
  in.PictureName("english", m_english);
  // The English name must be read and copied first: an attribute that is absent then leaves it in
  // place.
  m_korean = m_japan = m_taiwan = m_english;
  in.PictureName("korean", m_korean).PictureName("japan", m_japan).PictureName("taiwan", m_taiwan);
}

void ImageSelectorByLanguage::OnCreate() {
  const auto image = GetNode().Get<Image>();
  if (!image) return;
  image->SetPicture(PictureOf(Texts().CurrentLanguage()));
  image->SetNativeSize();
}

const std::string& ImageSelectorByLanguage::PictureOf(SupportLanguage language) const {
  switch (language) {
    case SupportLanguage::kKorean: return m_korean;
    case SupportLanguage::kJapanese: return m_japan;
    case SupportLanguage::kChineseTC: return m_taiwan;
    default: return m_english;
  }
}

}  // namespace game
