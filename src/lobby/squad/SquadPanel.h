// What the squad screen has beside the squad where others are the opponents: somebody to choose, a search for
// one, or a room to meet in. The screen makes the one of its kind of match, in LobbySquadManager::MakePanel.
//
//   void LobbySquadPvP::Begin() { ShowInfo(); }  // the first squad has come
//   void LobbySquadPvP::ShowInfo() {
//       manager->HideSquad();  // the panel has the screen to itself
//       On();
//   }
//   void LobbySquadPvP::ClickNextBtn() {
//       Off();
//       manager->ShowSquad(Bound(this, &LobbySquadPvP::ShowInfo));  // with a way back
//       manager->SetStart(LanguageKey::Start, Bound(this, &LobbySquadPvP::GameStart));
//   }
#pragma once
#include "engine/Component.h"

namespace vyr {
using namespace engine;

class LobbySquadManager;

class SquadPanel : public Component {
  public:
    Ref<LobbySquadManager> manager;

    virtual void Begin() = 0;
    virtual void Return() {}                // the screen is the top one again
    virtual bool Leave() { return false; }  // true: it leaves the screen in its own way
};

}  // namespace vyr
