// The whole game without a window, with the local server in the same process and an empty data folder.
//
//   class StoreTest : public GameTest {};
//   TEST_F(StoreTest, …) {
//       GoToLobby();                                   // as a tester who has come far
//       LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbyStore);
//       Until([] { return IsCurrent(SceneType::LobbyStore); });
//       Tap("LobbyStore/…");
//   }
#pragma once
#include <gtest/gtest.h>

#include <filesystem>

#include "app/GameManager.h"
#include "engine/Engine.h"
#include "engine/input/Finger.h"
#include "server/LocalServer.h"

namespace vyr {

class GameTest : public testing::Test {
  protected:
    explicit GameTest(EngineOptions options = SmallScreen());
    ~GameTest() override;

    // The pictures that the game makes of its players cost less. Who looks at pixels wants more of them.
    static EngineOptions SmallScreen() { return {.Width = 320, .Height = 180}; }

    // Answers take real time: in short frames no limit passes meanwhile. Long ones are for what waits in
    // vain.
    static constexpr float ShortFrame = 0.005f, LongFrame = 0.1f;
    static constexpr float QuietFrame = 0.03f;  // while no answer is awaited

    // Frame by frame, while the server answers. A failure when it takes too long.
    void Until(const std::function<bool()>& isSo, float frameSeconds = ShortFrame);
    void Frames(int count);

    void StartProgram();  // anew, with the same folder: what is not stored is gone
    void EndProgram();
    void KillServer();                    // in the middle of whatever it does
    void StartServerAgain();              // at the same address, with what it has stored
    void SetServerSilent(bool isSilent);  // it lives, and neither reads nor answers
    void GoToTitle();
    void GoToLobby();
    void WaitForHome();  // until what greets the player there is over
    void TravelTo(DateTime time);  // by days: the game begins anew, and leads home

    static void CloseGreeting();              // what the home screen shows of the day, if it shows now
    static bool IsCurrent(SceneType screen);  // a lobby screen, and its entry is over
    static bool IsShown(std::string_view path);
    static std::string TextOf(std::string_view path);

    EngineOptions options;
    std::filesystem::path folder;
    std::unique_ptr<Engine> engine;
    std::shared_ptr<LocalServer> server;

  private:
    static constexpr double ServerWait = 0.002;
    LocalServer::Settings _address;  // of the killed one
};

}  // namespace vyr
