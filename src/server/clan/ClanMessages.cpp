// Clans as seen from outside: search, members, applications, invitations, memos and settings.
#include "net/web/ClanMessages.h"
#include "core/common/JsonFields.h"
#include "core/common/Utf8.h"
#include "data/tables/ConstantInfo.h"
#include "net/chat/ChatRecords.h"
#include "server/LocalServer.h"
#include "server/WebService.h"
#include "server/clan/ClanHelps.h"
#include "server/clan/Clans.h"

namespace vyr {

namespace {

using MemoType = ClanMemoInstance::MemoType;
using State = ClanInstance::ClanState;

// The most clans that one answer of Search or Recommend holds.
constexpr size_t ClansOfPage = 20;

// The same reasons bear the same names in both services.
template <class F>
auto WithWebCodes(F act) {
    try {
        return act();
    } catch (const Refusal& refusal) {
        // The reason is carried over by its name and not its number. A ResultCode without a
        // namesake in WebPacketResult reaches the player as ClanNoPermission, so renaming a value
        // in only one of the enums changes the answer.
        auto code = TryParseEnum<WebPacketResult>(EnumName(refusal.Code));
        throw WebRefusal{code.value_or(WebPacketResult::ClanNoPermission)};
    }
}

// What each handler works with, made anew for every message. Server and account are borrowed:
// AddClanMessages holds the account until the handler has returned.
struct Visitor {
    LocalServer& Server;
    PlayerAccount& Account;
    Clans Clans;
};

// Takes the clan by At and not by Check, as Info does, so the caller need not belong to it.
// Refresh comes before the copying, so that the list shows what it changed.
WebResponseClanGetMemberList Members(Visitor& visitor, const WebRequestClanGetMemberList& message) {
    ClanRecord& clan = visitor.Clans.At(message.ClanId);
    visitor.Clans.Refresh(clan);
    WebResponseClanGetMemberList answer;
    answer.MemberList.Make();
    for (const auto& member : clan.Members.Values()) answer.MemberList.push_back(member);
    return answer;
}

WebResponseClanGetInfo Info(Visitor& visitor, const WebRequestClanGetInfo& message) {
    return {visitor.Clans.At(message.ClanId).Info};
}

// Clans that ask for no more than the level; its lowest step finds them all.
template <class Message>
bool IsWanted(const ClanInstance& clan, const Message& options) {
    // If clans began at level 10, a NeedLevel of 10 or less would let every clan through, while 30
    // would keep those that ask for 30 or less. State None stands for any state.
    bool isAnyLevel = options.NeedLevel <= ConstantInfo::Clan.ClanNeedPlayerLevel;
    return (isAnyLevel || clan.NeedLevel <= options.NeedLevel) &&
           (options.State == State::None || clan.State == options.State);
}

// Goes on page by page: asking again with the last id of one answer gives the next clans. This
// relies on the clans being walked in ascending order of id.
WebResponseClanSearch Search(Visitor& visitor, const WebRequestClanSearch& message) {
    WebResponseClanSearch answer;
    // Upper and lower case count as the same on both sides. An empty name is found in every name
    // and so filters nothing.
    std::string name = ToLower(message.NameLike.OrEmpty());
    answer.ClanList.Make();
    for (const auto& [id, clan] : visitor.Server.Accounts().Clans()) {
        const ClanInstance& info = *clan->Info;
        bool isFound = id > message.LastClanId && IsWanted(info, message) &&
                       ToLower(info.Name.OrEmpty()).find(name) != std::string::npos;
        if (isFound && answer.ClanList.size() < ClansOfPage) answer.ClanList.push_back(clan->Info);
    }
    return answer;
}

// Unlike Search, it leaves out secret clans and those that ask for more than the level given in
// the message. It has no pages and gives the first that fit.
WebResponseClanGetRecommendList Recommend(Visitor& visitor, const WebRequestClanGetRecommendList& message) {
    WebResponseClanGetRecommendList answer;
    answer.ClanList.Make();
    for (const auto& [id, clan] : visitor.Server.Accounts().Clans()) {
        const ClanInstance& info = *clan->Info;
        bool isFitting =
            info.State != State::Secret && info.NeedLevel <= message.Level && IsWanted(info, message);
        if (isFitting && answer.ClanList.size() < ClansOfPage) answer.ClanList.push_back(clan->Info);
    }
    return answer;
}

// ---- applications and invitations ----

WebResponseClanJoinRequest Apply(Visitor& visitor, const WebRequestClanJoinRequest& message) {
    // Nothing is written until the last check has passed. Where several reasons apply, the order
    // of the checks decides which one the player is told.
    ClanRecord& clan = visitor.Clans.At(message.ClanId);
    const PlayerInstance& player = *visitor.Account.Player;
    if (visitor.Account.Clan->ClanId != 0) throw WebRefusal{WebPacketResult::ClanAlreadyJoined};
    if (clan.Info->State != State::Private) throw WebRefusal{WebPacketResult::ClanNotPrivate};
    // The higher of the two levels counts: a clan asking for 20 where 10 is the general rule needs
    // 20, and one asking for 0 still needs 10.
    if (player.Level() < std::max<int32_t>(clan.Info->NeedLevel, ConstantInfo::Clan.ClanNeedPlayerLevel))
        throw WebRefusal{WebPacketResult::ClanNotEnoughPlayerLevel};
    if (visitor.Clans.IsFull(clan)) throw WebRefusal{WebPacketResult::ClanMemberFull};
    if (CountCharacters(message.RequestText.OrEmpty()) > ClanRequestInstance::MaxRequestTextLength)
        throw WebRefusal{WebPacketResult::ClanRequestTextOverMaxLength};
    // Only this clan's applications are searched, so a player may wait at several clans at once.
    if (std::ranges::count(clan.Applications, player.Id, &ClanApplication::PlayerId))
        throw WebRefusal{WebPacketResult::ClanAlreadyRequest};
    if (clan.Applications.size() >= static_cast<size_t>(ConstantInfo::Clan.MaxJoinRequestCount))
        throw WebRefusal{WebPacketResult::ClanRequestFull};
    clan.Applications.push_back(visitor.Clans.WriteLetter(player.Id, message.RequestText));
    return {};
}

WebResponseClanGetJoinRequestList Applications(Visitor& visitor,
                                               const WebRequestClanGetJoinRequestList& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::AcceptJoin);
    // Comes before the list is built, so that applications dropped here are not shown any more.
    visitor.Clans.DropOldApplications(clan);
    WebResponseClanGetJoinRequestList answer;
    answer.RequestList.Make();
    for (const ClanApplication& one : clan.Applications) {
        auto applicant = visitor.Server.Accounts().FindOther(one.PlayerId, visitor.Server.Now());
        // An applicant who cannot be found is only left out of the answer; his application stays
        // in the clan's record.
        if (!applicant) continue;
        auto request = std::make_shared<ClanRequestInstance>();
        // Accept and Deny find the application again by this number, not by the player.
        request->Seq = one.Seq;
        request->PlayerId = one.PlayerId;
        request->Name = applicant->Player->Name;
        request->TotalExp = applicant->Player->TotalExp;
        request->RequestDate = one.Date;
        request->LeaderUnitClassId = applicant->Player->LeaderUnitClassId;
        request->Outline = applicant->Player->PlayerTitle->Outline;
        request->Text = one.Text;
        answer.RequestList.push_back(request);
    }
    return answer;
}

// Removes the application and gives back a copy, made before erase because the iterator is invalid
// afterwards. A number that is no longer there, perhaps because another member has answered it,
// counts as expired.
ClanApplication TakeApplication(ClanRecord& clan, uint32_t seq) {
    auto found = std::ranges::find(clan.Applications, seq, &ClanApplication::Seq);
    if (found == clan.Applications.end()) throw WebRefusal{WebPacketResult::ClanJoinRequestExpired};
    ClanApplication application = *found;
    clan.Applications.erase(found);
    return application;
}

WebResponseClanAcceptJoinRequest Accept(Visitor& visitor, const WebRequestClanAcceptJoinRequest& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.MyClanId, ClanPermission::AcceptJoin);
    if (visitor.Clans.IsFull(clan)) throw WebRefusal{WebPacketResult::ClanMemberFull};  // he may come later
    // From here on the application is gone, even if the applicant turns out not to exist, so it
    // does not stay on the list for good.
    uint32_t playerId = TakeApplication(clan, message.RequestSeq).PlayerId;
    auto applicant = visitor.Server.Accounts().FindOther(playerId, visitor.Server.Now());
    if (!applicant) throw WebRefusal{WebPacketResult::ClanTargetDeleted};
    visitor.Clans.Accept(clan, *applicant);
    return {};
}

WebResponseClanDenyJoinRequest Deny(Visitor& visitor, const WebRequestClanDenyJoinRequest& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.MyClanId, ClanPermission::DenyJoin);
    // If the application is missing, TakeApplication throws first and Parted stays as it was.
    // Otherwise the time of the denial is kept under the player's id.
    clan.Parted.Set(TakeApplication(clan, message.RequestSeq).PlayerId, visitor.Server.Now());
    return {};
}

// The invitation is kept in the target's account, whereas an application is kept by the clan.
// MaxInviteRequestCount therefore limits what one player has received from all clans together.
WebResponseClanInviteRequest Invite(Visitor& visitor, const WebRequestClanInviteRequest& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::InviteJoin);
    auto target = visitor.Server.Accounts().FindOther(message.PlayerId, visitor.Server.Now());
    if (!target) throw WebRefusal{WebPacketResult::ClanTargetDeleted};
    if (visitor.Clans.IsFull(clan)) throw WebRefusal{WebPacketResult::ClanMemberFull};
    if (target->Player->DenyInvite) throw WebRefusal{WebPacketResult::ClanTargetDenyInvite};
    if (target->Clan->ClanId != 0) throw WebRefusal{WebPacketResult::ClanAlreadyJoined};
    // Only the general level for clans is tested here, not the NeedLevel of this clan.
    if (target->Player->Level() < ConstantInfo::Clan.ClanNeedPlayerLevel)
        throw WebRefusal{WebPacketResult::ClanTargetNotEnoughLevel};
    auto& invitations = target->Clan->Invitations;
    // Letters of both directions share one type: in an invitation, PlayerId holds the id of the
    // clan that invites.
    if (std::ranges::count(invitations, message.ClanId, &ClanApplication::PlayerId))
        throw WebRefusal{WebPacketResult::ClanAlreadyInvite};
    if (invitations.size() >= static_cast<size_t>(ConstantInfo::Clan.MaxInviteRequestCount))
        throw WebRefusal{WebPacketResult::ClanInviteFull};
    invitations.push_back(visitor.Clans.WriteLetter(clan.Info->ClanId));
    return {};
}

WebResponseClanGetInviteRequestList Invitations(Visitor& visitor, const WebRequestClanGetInviteRequestList&) {
    WebResponseClanGetInviteRequestList answer;
    answer.InviteList.Make();
    for (const ClanApplication& one : visitor.Account.Clan->Invitations) {
        const auto* clan = visitor.Server.Accounts().Clans().Find(int64_t{one.PlayerId});
        // PlayerId is a clan's id here, too. An invitation from a clan that is gone is passed over
        // but not removed.
        if (!clan) continue;
        const ClanInstance& info = *(*clan)->Info;
        auto invitation = std::make_shared<ClanInviteInstance>();
        invitation->Seq = one.Seq;
        invitation->ClanId = info.ClanId;
        invitation->InviteDate = one.Date;
        invitation->ClanName = info.Name;
        invitation->ClanLevel = info.ClanLevel;
        invitation->ClanMark = info.Mark;
        answer.InviteList.push_back(invitation);
    }
    return answer;
}

// ---- inside ----

List<std::shared_ptr<ClanMemoInstance>> MemosSince(const ClanRecord& clan, uint32_t lastId) {
    // Somebody who has read up to memo 12 gets 13 and later. This works only as long as each new
    // memo has a higher id than those before.
    List<std::shared_ptr<ClanMemoInstance>> memos(Present);
    for (const ClanMemo& one : clan.Memos) {
        if (one.Id <= lastId) continue;
        auto memo = std::make_shared<ClanMemoInstance>();
        memo->MemoId = one.Id;
        memo->PlayerId = one.PlayerId;
        memo->Type = one.Type;
        memo->WriteTime = one.Date;
        // Name and text travel as JSON inside the one field Memo, whatever the type of the memo.
        ClanMemoInstance::MemoNormal text;
        text.PlayerName = one.PlayerName;
        text.Text = one.Text;
        memo->Memo = ToJson(text);
        memos.push_back(memo);
    }
    return memos;
}

WebResponseClanMemoGetList ReadMemos(Visitor& visitor, const WebRequestClanMemoGetList& message) {
    return {MemosSince(visitor.Clans.Check(visitor.Account, message.MyClanId, ClanPermission::None),
                       message.LastMemoId)};
}

// A game that has heard no answer sends it again.
bool HasJustWritten(const ClanRecord& clan, uint32_t playerId, const std::string& text, DateTime now) {
    // A memo of 12:00:00 bars the same text by the same player up to 12:00:59, but not at
    // 12:01:00. Memos dated after now are not counted, as there may be when the clock has been set
    // back.
    return std::ranges::any_of(clan.Memos, [&](const ClanMemo& memo) {
        return memo.PlayerId == playerId && memo.Type == MemoType::Normal && memo.Text == text &&
               now < memo.Date.AddMinutes(1) && memo.Date <= now;
    });
}

WebResponseClanMemoWrite WriteMemo(Visitor& visitor, const WebRequestClanMemoWrite& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.MyClanId, ClanPermission::None);
    // The length is counted in characters and not in bytes. The test for null or empty stands
    // first because Get is called right after it.
    if (message.MemoText.IsNullOrEmpty() || CountCharacters(message.MemoText.Get()) > ChatMessage::MaxTextLength)
        throw WebRefusal{WebPacketResult::RequestError};
    // A repeated message is not noted twice but is answered like the first, so the game still
    // receives its memos.
    if (!HasJustWritten(clan, visitor.Account.Player->Id, message.MemoText.Get(), visitor.Server.Now()))
        visitor.Clans.Note(clan, visitor.Account.Player->Id, MemoType::Normal, message.MemoText.Get());
    return {MemosSince(clan, message.LastMemoId)};
}

WebResponseClanMemberChangeType ChangeRank(Visitor& visitor, const WebRequestClanMemberChangeType& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::ChangeMemberType);
    ClanMemberInstance& mine = visitor.Clans.MemberOf(visitor.Account);
    const auto* target = clan.Members.Find(int64_t{message.TargetId});
    if (!target) throw WebRefusal{WebPacketResult::ClanNotMember};
    if ((*target)->MemberType == message.MemberType) throw WebRefusal{WebPacketResult::ClanAlreadyMemberType};
    // Only a master can name another master, and by doing so he gives up the rank himself.
    bool isHandOver = message.MemberType == ClanMember::Master && mine.MemberType == ClanMember::Master;
    // Both the target's present rank and the new one must lie below the caller's, with handing
    // over as the only exception. A submaster could thus make a normal member special, but not a
    // submaster. It also keeps callers from changing their own rank, which is not below itself.
    bool isAllowed = (*target)->MemberType < mine.MemberType && message.MemberType > ClanMember::None &&
                     (message.MemberType < mine.MemberType || isHandOver);
    if (!isAllowed) throw WebRefusal{WebPacketResult::ClanMemberTypeChangeNoPermission};
    const uint8_t* limit = InfoManager::ClanInfo().MemberTypeLimitCounts.Find(message.MemberType);
    auto count = std::ranges::count(clan.Members.Values(), message.MemberType,
                                    [](const auto& one) { return one->MemberType.Get(); });
    // A rank without an entry has no limit. Handing over is exempt, because the old master is
    // still counted at this point and would fill the only place where the limit is 1.
    if (limit && !isHandOver && count >= *limit) throw WebRefusal{WebPacketResult::ClanMemberTypeFull};
    // Has to be worked out before the next line overwrites the old rank. Equal ranks were refused
    // above, so whatever is no promotion is a demotion.
    bool isPromotion = message.MemberType > (*target)->MemberType;
    (*target)->MemberType = message.MemberType;
    // Without this the clan would have two masters. Only the target's new rank is noted in a memo,
    // not this step down.
    if (isHandOver) mine.MemberType = ClanMember::SubMaster;
    // Both tables are indexed by the new rank and must keep the order of ClanMember. A special
    // member made normal takes down[1], DemoteNormal; a normal one made special takes up[2],
    // PromoteSpecial.
    static constexpr MemoType up[] = {MemoType::None, MemoType::None, MemoType::PromoteSpecial,
                                      MemoType::PromoteSubMaster, MemoType::PromoteMaster};
    static constexpr MemoType down[] = {MemoType::None, MemoType::DemoteNormal, MemoType::DemoteSpecial,
                                        MemoType::DemoteSubMaster, MemoType::None};
    size_t rank = static_cast<size_t>(message.MemberType);
    visitor.Clans.Note(clan, message.TargetId, isPromotion ? up[rank] : down[rank]);
    return {};
}

WebResponseClanChangeInfo ChangeInfo(Visitor& visitor, const WebRequestClanChangeInfo& message) {
    ClanInstance& info =
        *visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::ClanChangeInfo).Info;
    // Checked before the first field is set, so a refused message changes nothing.
    if (message.State < State::Public || message.State > State::Secret ||
        CountCharacters(message.Desc.OrEmpty()) > ClanInstance::MaxDescLength)
        throw WebRefusal{WebPacketResult::RequestError};
    info.Mark = message.Mark;
    info.State = message.State;
    info.NeedLevel = message.NeedLevel;
    // An empty description keeps the old one, whereas mark, state and level are overwritten each
    // time.
    if (!message.Desc.IsNullOrEmpty()) info.ClanDesc = message.Desc;
    return {visitor.Clans.Of(visitor.Account).Info};
}

WebResponseClanDonationGetDayLog Donations(Visitor& visitor, const WebRequestClanDonationGetDayLog& message) {
    ClanRecord& clan = visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::None);
    visitor.Clans.Refresh(clan);
    WebResponseClanDonationGetDayLog answer;
    answer.LastCheckVer = clan.DonationVersion;
    // The list goes out only if the game's version differs; otherwise the version alone tells it
    // that its copy still holds. Refresh runs earlier, so that a change made by it counts here.
    if (message.LastCheckVer != clan.DonationVersion) answer.DonationList = clan.Donations;
    return answer;
}

WebResponseClanGetMemberHelpList Helps(Visitor& visitor, const WebRequestClanGetMemberHelpList& message) {
    ClanHelps helps =
        visitor.Clans.HelpsOf(visitor.Clans.Check(visitor.Account, message.ClanId, ClanPermission::None));
    // Must come before the version is read: helps given here raise it, and the answer would
    // otherwise miss them.
    helps.LetNeighboursHelp();
    const ClanHelpBoard& board = helps.Board();
    WebResponseClanGetMemberHelpList answer;
    answer.LastCheckVer = board.Version;
    // The same version means that nothing has changed, and the answer goes out without any lists.
    if (message.LastCheckVer == board.Version) return answer;
    uint32_t playerId = visitor.Account.Player->Id;
    answer.ClanHelp = board.Clan;
    answer.MemberHelpList.Make();
    answer.MemberHelpRecordList.Make();
    for (const auto& [id, request] : board.Members) answer.MemberHelpList.push_back(request);
    for (const ClanHelpGiven& one : board.Given) {
        // Of the helps given, the player sees only his own. For a help to the clan, TargetId is
        // the clan's id and not 0.
        if (one.GiverId != playerId) continue;
        auto record = std::make_shared<ClanMemberHelpRecordInstance>();
        record->BuffClassId = one.BuffClassId;
        record->BuffLevel = one.BuffLevel;
        record->TargetId = one.TargetId;
        record->HelpDate = one.Date;
        answer.MemberHelpRecordList.push_back(record);
    }
    return answer;
}

}  // namespace

// Reply and Message are deduced from the handler's signature, so a further message needs just its
// function and one line below. The server is captured by reference and must outlive the web
// service's handlers.
void AddClanMessages(LocalServer& server, WebService& web) {
    auto on = [&]<class Reply, class Message>(Reply (*handle)(Visitor&, const Message&)) {
        web.On([&server, handle](uint32_t playerId, const Message& message) {
            std::shared_ptr<PlayerAccount> account = server.Accounts().Get(playerId, server.Now());
            if (!account) throw WebRefusal{WebPacketResult::RequestError};
            Visitor visitor{server, *account, Clans(server.Accounts(), server.Now())};
            // Noted for every message, since even those that only read may change something, such
            // as Refresh or the neighbours' helps. It stands before the handler because a handler
            // can throw after it has made a change, as Accept does for a missing applicant.
            server.Accounts().NoteChange();
            return WithWebCodes([&] { return handle(visitor, message); });
        });
    };
    on(&Members);
    on(&Info);
    on(&Search);
    on(&Recommend);
    on(&Apply);
    on(&Applications);
    on(&Accept);
    on(&Deny);
    on(&Invite);
    on(&Invitations);
    on(&ReadMemos);
    on(&WriteMemo);
    on(&ChangeRank);
    on(&ChangeInfo);
    on(&Donations);
    on(&Helps);
}

}  // namespace vyr
