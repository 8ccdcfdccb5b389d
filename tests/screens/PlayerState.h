// Whether the game knows of its player what the server has stored: a line for each record that differs.
#pragma once
#include <string>

namespace vyr {

class ClientPlayerInstance;
class LocalServer;
struct PlayerAccount;

std::string FindDifferences(ClientPlayerInstance& game, PlayerAccount& server);
std::string FindDifferences(LocalServer& server);  // of who plays now
std::string FindRoomDifferences(ClientPlayerInstance& game, PlayerAccount& server);  // of the personal rooms

}  // namespace vyr
