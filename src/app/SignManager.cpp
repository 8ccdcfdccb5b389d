/*
 * Carries a login from the stored account to a player with all records. Login begins a run; the
 * account answer either brings the player, tells of a ban, or sends the login to another server
 * and asks again. Then TakeLists applies the records as they arrive, and after the last page and
 * the login steps Finish calls the success action and goes back into a waiting match. All of it
 * shares one SignState, whose Run exists only while a login is under way, so late answers find it
 * empty and do nothing.
 */
#include "app/SignManager.h"

#include "app/Account.h"
#include "app/GameManager.h"
#include "app/GameSession.h"
#include "app/LoginSteps.h"
#include "client/ClientPlayerInstance.h"
#include "client/PlayerArrival.h"
#include "client/answers/Answers.h"
#include "client/rules/InterfaceMarks.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/OverrideInfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/Device.h"
#include "net/HttpManager.h"
#include "net/NetworkManager.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/UnitPackets.h"
#include "ui/front/FrontUiManager.h"
#include "ui/ports/BattlePort.h"

namespace vyr {
namespace {

// One login, from its request to the last record.
struct LoginRun {
    LoginType Type{};
    std::function<void()> Success;
    std::function<void(ResultCode)> Fail;
    uint32_t BattleId = 0;  // a match that waits for its player
    bool HasRecords = false;
    float Waited = 0;  // for the next of them
};

// Service state that outlives single logins. Clearing the two handles ends the listening, and
// Listening holds the step that renews them. IsSignedIn turns true with the player's arrival,
// IsComplete only once all records are in.
struct SignState : Service {
    bool IsSignedIn = false, IsComplete = false, IsRejoining = false;
    std::optional<LoginRun> Run;
    uint32_t Number = 0;  // of the latest run: what is left of an earlier one ends nothing
    ListenerHandle Packets, Errors;
    StepHandle Listening;
};
SignState& State() { return Engine::Get<SignState>(); }
NetworkManager& Net() { return *NetworkManager::GetInstance(); }

// Also reached when the run was dropped in the meantime, for instance by SignOut; then only the
// listeners are cleared.
void Finish() {
    SignState& state = State();
    state.Packets = {};
    state.Errors = {};
    if (!state.Run) return;
    // The run is moved out and cleared before its action is called, so that the action may begin a
    // new login without having it wiped out afterwards.
    LoginRun run = std::move(*state.Run);
    state.Run.reset();
    PlayerArrival::Complete();
    SignManager::SetLoginComplete(true);
    // Set before Success, so whoever asks IsRejoiningBattle from within that action already gets
    // the right answer. A battle id of 0 means that no match is waiting.
    state.IsRejoining = run.BattleId != 0;
    LoginWork over(false);
    run.Success();
    if (run.BattleId) SignManager::RejoinBattle(run.BattleId);
}

// Serves both as the error listener and as the failure path of the single requests. The first call
// takes the run away, so a second error of the same login reports nothing more.
void Fail(ResultCode code) {
    SignState& state = State();
    state.Packets = {};
    state.Errors = {};
    PlayerArrival::Cancel();
    if (!state.Run) return;
    LoginRun run = std::move(*state.Run);
    state.Run.reset();
    LoginWork over(false);
    if (run.Fail) run.Fail(code);
}

// ---- all that the player owns ----

void TakeLists(const PacketPtr& packet) {
    LoginWork login;
    ClientPlayerInstance* player = GameManager::MyPlayer();
    if (!player || !State().Run) return;
    // Each packet starts the wait afresh: the limit applies to the silence between two packets,
    // not to the whole login.
    State().Run->Waited = 0;
    Answers::Apply(*packet, *player);
    if (packet->DataType() == PacketType::AccountLoginComplete) {
        // These need the full lists, so they wait for the packet that closes them. The buff
        // conditions are cleared before they are requested, because the answer comes in pages that
        // are added one by one.
        player->LoginCompleteInit();
        player->RefreshTitleStats(player->TitleQuestList.Values());
        player->ClearEventBuffCondition(BuffConditionType::Normal);
        Net().RequestToServer(RequestUnitGetBuffCondition());
    }
    auto* conditions = dynamic_cast<const ResponseUnitGetBuffCondition*>(packet.get());
    if (!conditions) return;
    player->AddEventBuffCondition(BuffConditionType::Normal, conditions->UnitConditions);
    // Only the last page goes on, and only the first time: exchange returns the old value, so a
    // repeated last page finds true and doesn't start the login steps again.
    if (!conditions->IsEndPage || std::exchange(State().Run->HasRecords, true)) return;
    // The steps may take a while, and a new login may begin meanwhile. If run 3 started them and
    // run 4 is under way when they end, 3 differs from 4 and this callback leaves the new run
    // alone.
    LoginStepCheck(InSession([number = State().Number] {
        if (number == State().Number) Finish();
    }));
}

// Runs once the server has accepted the account. The player is set before the records are
// requested, since TakeLists drops whatever arrives without one.
void ResultAccountLogin(const ResponseAccountLogin& answer) {
    Net().CurrentServerId = answer.ServerId;
    GameManager::SetServerTime(answer.ServerTime);
    GameManager::SetMyPlayer(*answer.Player, answer.SocialLink, answer.Training);
    uint32_t id = answer.Player->Id;
    HttpManager::GetInstance()->SetPlayerId(id);
    // The replays are set up anew under this player's id, so those of a player signed in earlier
    // are not mixed with them.
    BattleReplayPort::Get().DestroySelf();
    BattleReplayPort::Get().Init(GameManager::PatchPath(), std::to_string(id));

    SignState& state = State();
    state.IsSignedIn = true;
    state.Run->BattleId = answer.BattleId;
    // Before whoever begins to listen meanwhile: without these records the login would never end. Should one
    // be lost on its way, a new line brings them all.
    Net().Steps().Start(state.Listening, [](float delta) {
        constexpr float limit = 30;
        SignState& state = State();
        // Ends the renewing when the run is gone or all records are in; the handles themselves
        // stay until Finish or Fail clears them.
        if (!state.Run || state.Run->HasRecords) return false;
        state.Run->Waited += delta;
        // With steps of 0.5, sixty of them reach 30 and still pass; the next one, without a packet
        // in between, cuts the line.
        if (state.Run->Waited > limit) return Net().Disconnect(DisconnectType::Normal), false;
        state.Packets = Net().SetListener(TakeLists);
        state.Errors = Net().SetErrorListener(Fail);
        return true;
    });
    Net().RequestToServer(RequestPlayerLoadInstanceList());
}

// ---- the account ----

void ShowBan(const ResponseAccountLogin& answer) {
    // Measured against the server's time from the same answer, so a wrong device clock doesn't
    // change the time shown. The run is neither finished nor failed here: the popup's button
    // restarts the game.
    TimeSpan left = answer.BanEndTime - answer.ServerTime;
    std::string text =
        LanguageManager::GetText(LanguageKey::BanAccountLeftTime1) + "\n" + answer.BanDesc.OrEmpty() + "\n" +
        LanguageManager::GetText(LanguageKey::BanAccountLeftTime2, TimeTexts::GetRemainTimeString(left));
    FrontUiManager::ShowCommonPopup("", text, GameManager::RestartGame, 2);
}

// Declared early because the two functions call each other: a login may lead to a move, and the
// move to a login.
void AccountLogin(LoginType type);

// The account lives on another game server.
void MoveServer(int32_t serverId) {
    auto moved = InSession([] {
        AccountLogin(BattleStartPort::Get().IsRequestBattleReconnect() ? LoginType::BattleReconnect
                                                                       : LoginType::MoveServer);
    });
    Net().MoveServerLogin(serverId, moved, InSession([] { Fail(ResultCode::StateError); }));
}

// Reads the stored account at each call, so whatever should take part in the request must be
// stored beforehand, as FindPlatformAccount does.
void AccountLogin(LoginType type) {
    Account account = Account::Stored();
    RequestAccountLogin order;
    order.PlayerId = account.Id;
    order.IdKey = account.IdKey;
    order.StoreType = StoreType::Google;
    order.LoginType = type;
    order.Adid = Device::Id();
    Net().RequestToServer(
        order,
        [](const ResponseAccountLogin& answer) {
            // The order of these checks matters. A dropped run ignores the answer; a player means
            // success; a ban that ends after the server's time is shown; only what is left is a
            // move. A ban ending exactly at the server's time no longer counts.
            if (!State().Run) return;
            if (answer.Player) return ResultAccountLogin(answer);
            if (answer.BanEndTime > answer.ServerTime) return ShowBan(answer);
            MoveServer(answer.ServerId);
        },
        Fail);
}

// Another device may have made the account of this platform.
void FindPlatformAccount(const Account& account, LoginType type) {
    RequestAccountGetPlayerIdBySocialLink order;
    order.Platform = account.Platform;
    order.SocialId = account.SocialId;
    Net().RequestToServer(
        order,
        [account, type](const ResponseAccountGetPlayerIdBySocialLink& answer) {
            if (answer.PlayerId == 0) return Fail(ResultCode::NoDbData);
            // Copied from the old account, so platform and social id stay, and only the id and its
            // key are replaced.
            Account found = account;
            found.Id = answer.PlayerId;
            found.IdKey = answer.IdKey.OrEmpty();
            found.Store();
            InterfaceMarks::LoadInterfaceMarks();  // this account has its own
            AccountLogin(type);
        },
        Fail);
}

}  // namespace

bool SignManager::IsSignedIn() { return State().IsSignedIn; }
bool SignManager::IsLoginComplete() { return State().IsComplete; }
bool SignManager::IsRejoiningBattle() { return State().IsRejoining; }
// Counting the earlier deeds happens only on true; taking the mark away has no side effect.
void SignManager::SetLoginComplete(bool isComplete) {
    State().IsComplete = isComplete;
    if (isComplete) SceneShortcuts::CountDeedsBeforeLogin();
}

// Drops a running login without calling either of its actions. Number stays as it is, since a late
// Finish already stops at the empty Run.
void SignManager::SignOut() {
    SignState& state = State();
    state.Run.reset();
    state.Packets = {};
    state.Errors = {};
    state.IsSignedIn = state.IsComplete = false;
    HttpManager::GetInstance()->SetPlayerId(0);
}

// A login that is still running is replaced, and its actions are not called. The success action
// must be set, as Finish calls it unchecked; the fail action may be empty.
void SignManager::Login(LoginType type, std::function<void()> successAction,
                        std::function<void(ResultCode)> failAction) {
    LoginWork login;
    PlayerArrival::Cancel();  // who was on the way when the line was lost
    OverrideInfoManager::InitForLogin();
    State().Run = {type, std::move(successAction), std::move(failAction)};
    State().Number++;
    Account account = Account::Stored();
    // Id 0 with a platform means the account is known there but not on this device, so it is
    // looked up first. Id 7 goes straight to the login, and so does id 0 without a platform.
    if (account.Id == 0 && account.Platform != LoginPlatformType::None)
        FindPlatformAccount(account, type);
    else
        AccountLogin(type);
}

void SignManager::RejoinBattle(uint32_t battleId) {
    RequestAccountLoginBattle order;
    order.Id = GameManager::MyPlayerId();
    order.BattleId = battleId;
    auto rejoin = [](const ResponseAccountLoginBattle& answer) {
        LoginWork over(false);
        State().IsRejoining = false;
        // A battle left over from before the line broke is removed first, so that StartBattle
        // doesn't meet the old one.
        if (BattlePort* battle = BattlePort::GetInstance()) battle->DestroySelf();
        Net().BattleNoticeQueue.clear();  // the set-up comes after this answer
        BattleStart start;
        start.BattleType = answer.BattleType;
        start.IsOnlineMode = start.IsBattleLogin = start.IsSetPacketListener = true;
        BattleStartPort::Get().StartBattle(start);
    };
    // It is over since. Its screen, if there still is one, may have waited for this, and says so.
    auto refused = [](ResultCode) {
        LoginWork over(false);
        State().IsRejoining = false;
        if (IsLoginComplete()) Net().TellReconnectComplete();
        // A battle screen, standing or still loading, tells the player by itself; the popup is for
        // those who are elsewhere and would otherwise learn nothing.
        if (BattlePort::GetInstance() || GameManager::CurrentScene() == SceneType::BattleLoading) return;
        FrontUiManager::ShowCommonPopup("",
                                        LanguageManager::GetText(LanguageKey::OnlineBattleMissed,
                                                                 ConstantInfo::Pvp.RealPvpDisconnectLoseTime),
                                        nullptr);
    };
    LoginWork login;
    Net().RequestToServer(order, rejoin, refused);
}

}  // namespace vyr
