/*
 * Runs a fixed list of steps after a login, each begun by the end of the one before.
 * LoginStepCheck notes the number of the connection and gives it to Go, which calls the step at an
 * index and hands it a callback that leads to the next index. A step therefore has to call its end
 * once, also when its request is refused or there is nothing to do; otherwise the chain stands
 * still. The caller's own end comes after the last step, and not at all if the player or the
 * connection is gone by then.
 */
#include "app/LoginSteps.h"

#include <vector>

#include "app/GameManager.h"
#include "app/GameSession.h"
#include "client/Ask.h"
#include "client/ClientPlayerInstance.h"
#include "client/records/ClientRankContents.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "net/OnceRequestManager.h"
#include "net/OnceWebRequestManager.h"
#include "net/packets/AccountPackets.h"
#include "net/web/ChatMessages.h"
#include "ui/ports/ChatPort.h"

namespace vyr {
namespace {

using End = std::function<void()>;
using Step = std::function<void(ClientPlayerInstance& player, End end)>;

// What could not be fetched is fetched again by the screen that shows it: the login goes on.
std::function<void(bool)> Anyway(End end) {
    return [end](bool) { end(); };
}

void NewDay(ClientPlayerInstance& player, End end) {
    player.RequestDailyReset([end](DailyResetType) { end(); });
}
void FetchAgain(ClientPlayerInstance&, End end) { OnceRequestManager::GetInstance()->ReLoginCheck(end); }
void FetchWebAgain(ClientPlayerInstance&, End end) {
    OnceWebRequestManager::GetInstance()->ReLoginCheck(end);
}
// Schedules, skill pieces and mails come before the answer. No screen fetches them later, so a refusal is not
// taken for the last word.
void AskExtras(int tries, End end) {
    auto take = [end](const ResponseAccountLoginGetExtra&) {
        GameManager::MyPlayer()->SetLoginGetExtra(true);
        end();
    };
    // With 3 tries, the first two refusals ask again with 2 and then 1 left. The third calls `end`
    // without setting the player's flag, which only an answer sets.
    Ask(RequestAccountLoginGetExtra(), take,
        [tries, end](ResultCode) { tries > 1 ? AskExtras(tries - 1, end) : end(); });
}
void Extras(ClientPlayerInstance&, End end) { AskExtras(3, std::move(end)); }
void MissionEvent(ClientPlayerInstance& player, End end) {
    player.RefreshCheckQuestMissionEvent(Anyway(end));
}
// Makes a step for one battle type. The type is captured by value, because the step is kept in the
// list long after this call has returned.
Step Season(BattleType type) {
    return [type](ClientPlayerInstance& player, End end) {
        player.ClientRankContentList.At(type)->RefreshCurrentSeason(Anyway(end));
    };
}
void Clan(ClientPlayerInstance& player, End end) { player.RefreshPlayerClan(Anyway(end), true, true); }
void ClanHelps(ClientPlayerInstance& player, End end) {
    player.RefreshClanMemberGetHelpList({}, {}, {}, end, true);
}
Step ClanBuffs(ClanBuffInfo::ClanBuffType type) {
    return [type](ClientPlayerInstance& player, End end) {
        // The plain end and the one that takes a ResultCode lead to the same place, so the code of
        // a result doesn't hold up the steps that follow.
        player.RefreshClanBuffGetMine(
            type, end, [end](ResultCode) { end(); }, true);
    };
}
Step Room(PacketType type) {
    return [type](ClientPlayerInstance& player, End end) {
        // While the room is not open to this player, or it isn't known whether it is, nothing is
        // asked for. The step still ends, so that the chain goes on.
        if (!player.ContentOpen || !player.ContentOpen->IsOpenContent(SystemContent::MyRoom)) return end();
        OnceRequestManager::GetInstance()->RequestCheck(type, end);
    };
}
void Titles(ClientPlayerInstance& player, End end) { player.ProfileTitleRemoveCheck(end); }
void Unlocks(ClientPlayerInstance& player, End end) {
    player.InitLocalSceneUnlockBool();
    end();
}
void Chat(ClientPlayerInstance&, End end) {
    // A login after the first finds the chat set up and doesn't ask for its id again.
    if (ChatPort::Get().IsInit()) return end();
    HttpManager::GetInstance()->RequestToWebServer(
        WebRequestChatGetAppId(), InSession([end](int32_t error, const WebResponseChatGetAppId& answer) {
            // After an error the chat stays as it was, so the next login asks again. The step ends
            // either way.
            if (error == 0) ChatPort::Get().Init(answer.ChatAppId.OrEmpty());
            end();
        }),
        false);
}

const std::vector<Step>& AllSteps() {
    // The order here is the order of the requests. The list is built once and holds no player: Go
    // hands that in on each call, so the same steps serve later logins.
    static const std::vector<Step> steps = {NewDay,
                                            FetchAgain,
                                            FetchWebAgain,
                                            Extras,
                                            MissionEvent,
                                            Season(BattleType::Pvp),
                                            Season(BattleType::RealPvp),
                                            Season(BattleType::DailyMatch),
                                            Clan,
                                            ClanHelps,
                                            ClanBuffs(ClanBuffInfo::ClanBuffType::ClanBuff),
                                            ClanBuffs(ClanBuffInfo::ClanBuffType::ClanMemberBuff),
                                            Room(PacketType::MyRoomGetMyRooms),
                                            Room(PacketType::MyRoomGetMyInventory),
                                            Room(PacketType::MyRoomGetMyObjects),
                                            Titles,
                                            Unlocks,
                                            Chat};
    return steps;
}

// On a new line the next login begins them anew.
void Go(size_t index, uint32_t line, End end) {
    LoginWork login;
    ClientPlayerInstance* player = GameManager::MyPlayer();
    const NetworkManager& net = *NetworkManager::GetInstance();
    // A step may end long after it began. Player and connection are looked up anew before each
    // step, so that none works with a player who is gone or asks on another line. This comes
    // before the test for the end of the list, so the caller's `end` isn't called for a login that
    // has been overtaken.
    if (!player || net.ConnectionId() != line || net.State() != SocketState::Connected) return;
    if (index == AllSteps().size()) return end();
    AllSteps()[index](*player, InSession([=] { Go(index + 1, line, end); }));
}

}  // namespace

void LoginStepCheck(std::function<void()> end) {
    Go(0, NetworkManager::GetInstance()->ConnectionId(), std::move(end));
}

}  // namespace vyr
