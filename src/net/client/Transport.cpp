/*
 * Carries one HTTP request at a time: Post starts it, and Poll hands its outcome over once, when
 * it is done.
 */
#include "net/client/Transport.h"

#include "protocol/core/Envelope.h"

namespace game {

void HttpTransport::Post(const std::string& url, const std::string& packet) {
  m_request = engine::HttpRequest::PostForm(url, std::string(protocol::RequestPacket::DataFileds), packet);
}

std::optional<Reply> HttpTransport::Poll() {
  if (!m_request || !m_request->IsDone()) return std::nullopt;
  Reply reply{.Body = m_request->Body(), .Error = m_request->Error()};
  // With the request gone, later polls return nothing until the next Post.
  m_request.reset();
  return reply;
}

}  // namespace game
