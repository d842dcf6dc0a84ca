#include "standin/OpenPort.h"

#include <httplib.h>
#include <sys/socket.h>

#include <algorithm>

namespace game {

int OpenPort(httplib::Server& server, int port) {
  constexpr auto kHost = "127.0.0.1";
  // The usual options would let a second server share the port.
  server.set_socket_options([](socket_t socket) {
    const int yes = 1;
    setsockopt(socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  });
  if (port == 0) return std::max(server.bind_to_any_port(kHost), 0);
  return server.bind_to_port(kHost, port) ? port : 0;
}

}  // namespace game
