// The game together with the local server that it plays against: what ./play, tests and benchmarks start.
//
//   std::shared_ptr<LocalServer> server = StartGame(folder);
//   Scenes::Load("Start");
#pragma once
#include <filesystem>
#include <memory>

namespace vyr {

class LocalServer;
struct LocalServerPort;

// Needs an engine, and defines all scenes. The player's data and the server's accounts lie in the folder.
// While the game waits for an answer, each frame gives the server so many seconds, at most: for programs
// whose frames take no time.
// New players have finished the tutorial, unless they are to begin with it.
std::shared_ptr<LocalServer> StartGame(const std::filesystem::path& dataFolder, double waitSeconds = 0,
                                       bool hasTutorial = false);

// The same as the second player on the server of another program, which plays in that folder: ./play --join.
void JoinGame(const std::filesystem::path& dataFolder, double waitSeconds = 0);

// How the game reaches a server, for one that takes another's place.
LocalServerPort PortTo(std::shared_ptr<LocalServer> server, double waitSeconds = 0);

bool IsWaitingForServer();  // for an answer, a page, or the next play of a live match

// This device plays as somebody who has come far, in English, if nobody else has played here.
void SignInTester(LocalServer& server, bool hasPast = false);  // hasPast: MakeTestAccount

}  // namespace vyr
