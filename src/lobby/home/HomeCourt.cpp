/*
 * Passes requests to pause, remove or hide on to the training match and the home screen, and does
 * nothing where they are absent.
 */
#include "lobby/home/HomeCourt.h"

#include "lobby/home/LobbyHomeBattle.h"
#include "lobby/home/LobbyHomeManager.h"
#include "lobby/home/room/MyHomeManager.h"

namespace vyr {

HomeCourt::HomeCourt() { Open(); }
HomeCourt::~HomeCourt() = default;

void HomeCourt::LobbyHomeBattleShow(bool isShown) {
    // IsPause == !isShown means that the match is already as asked, so ObjOn and ObjOff run only
    // on a change.
    if (!CurrentLobbyHomeBattle || CurrentLobbyHomeBattle->IsPause == !isShown) return;
    isShown ? CurrentLobbyHomeBattle->ObjOn() : CurrentLobbyHomeBattle->ObjOff();
}

void HomeCourt::LobbyHomeBattleDestroySelf() {
    if (CurrentLobbyHomeBattle) CurrentLobbyHomeBattle->DestroySelf();
    CurrentLobbyHomeBattle = nullptr;
}

void HomeCourt::ShowBackdrop(bool isShown) {
    if (Home) Home->myHomeManager->SetActive(isShown);
}

}  // namespace vyr
