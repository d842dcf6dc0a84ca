#include "ui/start/WebList.h"

#include <algorithm>

#include "core/Error.h"
#include "shell/FreshUrl.h"

namespace game {

WebList::WebList(const std::string& url) : m_url(url), m_request(engine::HttpRequest::Get(FreshUrl(url))) {}

PList WebList::Read() const {
  if (!m_request.Error().empty()) throw DataError(m_url + ": " + m_request.Error());
  // Some editors put an invisible mark before the first letter.
  const std::string_view text = m_request.Body();
  try {
    return PList::FromText(text.substr(std::min(text.find('<'), text.size())));
  } catch (const DataError& error) {
    throw DataError(m_url + ": " + error.what());
  }
}

}  // namespace game
