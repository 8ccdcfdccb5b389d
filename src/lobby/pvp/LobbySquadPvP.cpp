/*
 * Moves the squad screen between three views: the season with its opponents, the squad that
 * attacks and the squad that defends. The info panel's Next event leads to the attacking squad,
 * whose back action returns to the info. From there the start button asks for a match against the
 * opponent that the info has in focus. The defending squad borrows the same squad view and start
 * button, so BackToAtkDeck has to undo what ShowDefDeck has set.
 */
#include "lobby/pvp/LobbySquadPvP.h"

#include "app/AdjustManager.h"
#include "app/GameManager.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/BattleForm.h"
#include "data/enums/LanguageKey.h"
#include "data/records/SeasonInstances.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/pvp/LobbySquadPvPInfo.h"
#include "lobby/pvp/SeasonEnd.h"
#include "lobby/squad/LobbySquadManager.h"
#include "net/packets/PvpPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/BattlePort.h"

COMPONENT(vyr::LobbySquadPvP)

namespace vyr {

void LobbySquadPvP::Begin() {
    AdjustManager::AdjustCheck(NationInfo::AdjustEventType::PvPEntry);
    info->Next.Add(this, &LobbySquadPvP::ShowAtkDeck);
    manager->SetStart(LanguageKey::Start, Bound(this, &LobbySquadPvP::GameStart));
    ShowInfo();
}

void LobbySquadPvP::ShowInfo() {
    manager->HideSquad();
    defDeckButton->On();
    info->Show();
}

void LobbySquadPvP::ShowAtkDeck() {
    info->Hide();
    defDeckButton->SetActive(hasRoomBesideSquad);
    manager->ShowSquad(Bound(this, &LobbySquadPvP::ShowInfo));
}

// ---- the squad that defends ----

void LobbySquadPvP::ClickDefBtn() {
    // While the defending squad is shown, another touch is ignored; BackToAtkDeck clears the flag
    // again.
    if (manager->IsScreenLock() || _isSettingPvpDefDeck) return;
    manager->UpdateDeck(DeckType::PvpDef, true, Bound(this, &LobbySquadPvP::ShowDefDeck));
}

void LobbySquadPvP::ShowDefDeck() {
    _isSettingPvpDefDeck = true;
    defDeckButton->GetComponent<Sprite>()->SetName("kit/button:sky");
    info->Hide();
    manager->ShowSquad(Bound(this, &LobbySquadPvP::BackToAtkDeck));
    manager->SetStart(LanguageKey::SaveDefDeck, Bound(this, &LobbySquadPvP::SaveDefDeck));
}

// The start button has saved it.
void LobbySquadPvP::SaveDefDeck() {
    FrontUiManager::CloseLoading();
    BackToAtkDeck();
}

void LobbySquadPvP::BackToAtkDeck() {
    _isSettingPvpDefDeck = false;
    defDeckButton->GetComponent<Sprite>()->SetName("kit/button:steel");
    manager->SetStart(LanguageKey::Start, Bound(this, &LobbySquadPvP::GameStart));
    // The deck last used for these matches takes the place of PvpDef. The callback is ShowInfo, so
    // the way back ends at the season view and not at the attacking squad.
    manager->UpdateDeck(GameManager::GetLastDeckType(BattleType::Pvp), false,
                        Bound(this, &LobbySquadPvP::ShowInfo));
}

// ---- the match ----

void LobbySquadPvP::GameStart() {
    FrontUiManager::CloseLoading();
    if (SeasonEnd::IsLocked(RankContentType::Pvp)) return SeasonEnd::Tell();
    auto season = MyPlayer()->PvP->GetSeason();
    const PlayerPvpTargetInstance* target = info->GetFocusPlayer();
    // The order needs an id from both the season and the opponent. If either is missing, the
    // stored targets are dropped before ShowInfo, whose info->Show() starts the fetches again.
    if (!season || !target) {
        ShowRefusal(ResultCode::PvpCanNotFindTarget);
        MyPlayer()->PvP->SetPvPTargetsData(nullptr);  // the list is fetched again
        return ShowInfo();
    }
    RequestPvpMatchStart order;
    order.SeasonId = season->SeasonId;
    order.TargetId = target->PlayerId;
    order.IsBot = target->IsBot;
    order.DeckType = GameManager::GetLastDeckType(BattleType::Pvp);
    Ask(this, order, &LobbySquadPvP::ResultPvpMatchStart,
        [](ResultCode code) { BattleForm::ErrorBattleStart(code); });
}

void LobbySquadPvP::ResultPvpMatchStart(const ResponsePvpMatchStart& answer) {
    // The try is counted once the match is granted; a refusal goes to ErrorBattleStart and leaves
    // the count as it was.
    MyPlayer()->DailyProperty->PvpTryCount++;
    // The answer is stored before StartBattle, which is told the battle type but not the opponent.
    MyPlayer()->PvP->SetBattleTargetData(answer);
    BattleStartPort::Get().StartBattle({.BattleType = BattleType::Pvp, .IsSetPacketListener = true});
}

}  // namespace vyr
