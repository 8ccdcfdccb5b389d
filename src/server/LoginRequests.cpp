// Everything from the login to the first screen.
#include "core/common/CommonDataTypeExtension.h"
#include "net/packets/AccountPackets.h"
#include "net/packets/AttendancePackets.h"
#include "net/packets/MailPackets.h"
#include "net/packets/PlayerPackets.h"
#include "net/packets/ServerPackets.h"
#include "net/packets/UnitPackets.h"
#include "net/packets/VyrPassPackets.h"
#include "server/LocalServer.h"
#include "server/MatchHall.h"
#include "server/WebService.h"

namespace vyr {

namespace {

constexpr int32_t ServerId = 1;

// The deleted account is looked for first, so that it gets its own code and not that of a wrong
// key. Both refusals come before server.LogIn, so a failed login leaves the peer as it was.
void Login(LocalServer& server, Peer& peer, const RequestAccountLogin& order) {
    if (server.Accounts().IsDeleted(order.PlayerId)) throw Refusal{ResultCode::AccountDeleted};
    if (!server.Accounts().IsKeyOf(order.PlayerId, order.IdKey.OrEmpty()))
        throw Refusal{ResultCode::AccountIdKeyError};
    std::shared_ptr<PlayerAccount> account = server.Accounts().Get(order.PlayerId, server.Now());
    account->Player->DailyProperty->LoginDate = server.Now();
    server.LogIn(peer, account);

    ResponseAccountLogin answer;
    // A copy, so that the key goes into the answer and not into the account's own record. It is
    // made after LoginDate is set and so bears the new date.
    answer.Player = std::make_shared<PlayerInstance>(*account->Player);
    answer.Player->IdKey = order.IdKey;
    answer.SocialLink = account->Links;
    answer.Training = account->Training;
    answer.ServerId = ServerId;
    answer.BattleId = server.Matches().FindMatch(order.PlayerId);
    answer.ServerTime = server.Now();
    peer.Answer(answer);
}

// The flag for the last page is dropped, since LoadRecords ends with a packet of its own. Without
// records one empty page still goes out, because PushPages sends its last page in any case.
template <class Records>
void PushAll(Peer& peer, const Records& records) {
    peer.PushPages(records.Values(), [](auto page, bool) { return ResponsePlayerLoadInstanceList(page); });
}

// Needs a login before it: peer.Account() refuses without one. ResponseAccountLoginComplete has to
// stay behind the records, as no page of them marks the end.
void LoadRecords(Peer& peer) {
    const PlayerAccount& account = peer.Account();
    PushAll(peer, account.Units);
    PushAll(peer, account.Coaches);
    PushAll(peer, account.Decks);
    PushAll(peer, account.StageClears);
    PushAll(peer, account.StackItems);
    PushAll(peer, account.Equipments);
    PushAll(peer, account.Emoticons);
    PushAll(peer, account.TitleItems);

    ResponseSystemContentOpen contents;
    contents.ContentsOpen = std::make_shared<ContentsOpenInstance>();
    for (SystemContent content : ContentsOpenInstance::SystemContentTypes()) {
        contents.ContentsOpen->ContentsOpens.Set(static_cast<uint8_t>(content), true);
    }
    peer.Push(contents);
    ResponseVyrPassGetMyInfo pass;
    pass.VyrPass = account.Pass;
    peer.Push(pass);
    peer.Push(ResponseAccountLoginComplete());
}

// How fit each unit is: it changes from day to day.
void TellConditions(Peer& peer, DateTime now) {
    constexpr int32_t pageSize = 300;
    ResponseUnitGetBuffCondition page;
    page.UnitConditions = Dict<uint64_t, uint8_t>(Present);
    for (const auto& [id, unit] : peer.Account().Units) {
        // Looked at before adding, so a full page leaves only when another unit follows: 300 units
        // make one page, 301 make one of 300 and one of 1. The page after the loop bears the end
        // mark, and is empty when there are no units.
        if (page.UnitConditions.Count() == pageSize) {
            peer.Push(page);
            page.UnitConditions.Clear();
        }
        // Gives 2, 3 or 4, reckoned from the id and the day, so asking twice in a day brings the
        // same. Id 10 on day 45: 55 % 3 = 1, so 3; on day 46 it is 4, on day 47 it is 2.
        page.UnitConditions.Add(id,
                                static_cast<uint8_t>(2 + (id + static_cast<uint64_t>(now.DayOfYear())) % 3));
    }
    page.IsEndPage = true;
    peer.Push(page);
}

void ResetDaily(Peer& peer, DateTime now) {
    PlayerAccount& account = peer.Account();
    PlayerInstance& player = *account.Player;
    if (CommonDataTypeExtension::IsSameDay(player.ResetDate, now)) throw Refusal{ResultCode::SameDay};
    // Goes back to the Monday of that week, with Sunday as 0: Sunday gives (0 + 6) % 7 = 6 days
    // back, Monday 0, Wednesday 2.
    auto mondayOf = [](DateTime date) {
        return date.Date().AddDays(-((static_cast<int32_t>(date.DayOfWeek()) + 6) % 7));
    };
    ResponsePlayerResetDaily answer;
    // Weeks are compared by their Mondays: from Sunday to the next day is weekly, from Tuesday to
    // Saturday of one week is not. This stands before account.ResetDaily, to go by the date of the
    // last reset.
    answer.IsWeekly = mondayOf(player.ResetDate) != mondayOf(now);
    account.ResetDaily(now);
    answer.ResetDate = now;
    account.Attendance->Progress++;
    answer.Attendance = account.Attendance;
    TellConditions(peer, now);  // they are those of the new day
    peer.Answer(answer);
}

// The schedules and the list of mails go out with nothing in them. Mails not yet told follow one
// by one, since peer.Answer calls TellMails before it sends the answer.
void TellExtras(Peer& peer) {
    const PlayerAccount& account = peer.Account();
    ResponseAccountLoginGetSchedule schedules;
    schedules.IsEndPage = true;
    schedules.Schedules.Make();
    peer.Push(schedules);
    ResponsePlayerGetMasterSkillPiece pieces;
    pieces.MasterSkillPieces = account.MasterSkillPieces;
    peer.Push(pieces);
    ResponseMailGetList mails;
    mails.MailList.Make();
    peer.Push(mails);
    ResponseAccountLoginGetExtra answer;
    answer.Attendance = account.Attendance;
    peer.Answer(answer);
}

}  // namespace

// The packet type in each handler's second parameter decides which requests it gets. Handlers that
// need the clock or the web service hold the server by reference, which is fine as the server
// itself keeps them.
void AddLoginRequests(LocalServer& server) {
    server.On([&server](Peer& peer, const RequestAccountLogin& order) { Login(server, peer, order); });
    server.On([](Peer& peer, const RequestPlayerLoadInstanceList&) { LoadRecords(peer); });
    server.On(
        [&server](Peer& peer, const RequestUnitGetBuffCondition&) { TellConditions(peer, server.Now()); });
    server.On([&server](Peer& peer, const RequestPlayerResetDaily&) { ResetDaily(peer, server.Now()); });
    server.On([](Peer& peer, const RequestAccountLoginGetExtra&) { TellExtras(peer); });
    server.On([&server](Peer& peer, const RequestServerTimeGet&) {
        ResponseServerTimeGet answer;
        answer.ServerTime = server.Now();
        peer.Answer(answer);
    });
    server.On([&server](Peer& peer, const RequestAccountGetTempKey&) {
        ResponseAccountGetTempKey answer;
        // peer.Account() refuses when nobody is logged in, so a key is issued for a logged-in
        // player only.
        answer.TempKey = std::make_shared<TempKeyInstance>(server.Web().IssueKey(peer.Account().Player->Id));
        peer.Answer(answer);
    });
}

}  // namespace vyr
