#pragma once

namespace httplib {
class Server;
}

namespace game {

// Binds the server to a port of this machine, 0 for any free one, and answers which; 0 when another server has it.
int OpenPort(httplib::Server& server, int port);

}  // namespace game
