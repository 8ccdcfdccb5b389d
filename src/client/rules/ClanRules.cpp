/*
 * Turns clan error codes into texts and, for those that mean the player's clan state no longer
 * holds, into a popup and a fresh clan screen. It also takes clan marks apart for drawing and
 * answers questions about helps, joining and donations. The answers come from the local player's
 * records, checked against the info tables. Web errors and packet errors are separate enums, so
 * each has its own text and check, but both end in the same popup. Apart from the reload, code
 * that reads the player expects one to be loaded.
 */
#include "client/rules/ClanRules.h"

#include "client/ClientHost.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/CommonDataTypeExtension.h"
#include "data/enums/WebPacketResult.h"
#include "data/load/InfoManager.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ClanDonationInfo.h"
#include "data/tables/ClanInfo.h"
#include "data/tables/ClanMarkInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"

namespace vyr {

namespace {

// The name of a code stands in for a missing text. Players need not read it.
template <class Code>
std::string TextOf(const std::string& text, Code code) {
    return text == EnumName(code) ? "" : text;
}

// ReloadClanScene is handed to the popup as a callback and not called here, so the popup decides
// when it runs.
void TellAndReload(const std::string& text) {
    ClientHost::Get().ShowCommonPopup("", text, ClanRules::ReloadClanScene, nullptr, 1);
}

// A record blocks a new help when target and buff match, its level is at least as high, and the
// cool time has not run out. A record of level 3 blocks a help of level 2 or 3, but not one of
// level 4.
bool IsAlreadyHelped(uint32_t targetId, const ClanHelpInstance& help, const ClanInfo::HelpBuffData& rule) {
    return std::ranges::any_of(MyPlayer()->ClanMemberMyHelpRecordList, [&](const auto& record) {
        return record->TargetId == targetId && record->BuffClassId == help.BuffClassId &&
               record->BuffLevel >= help.BuffLevel &&
               InfoManager::Now() < record->HelpDate.AddHours(rule.SameBuffHelpCoolTime);
    });
}

constexpr int32_t colorStep = 10000;  // a mark's number tells its ground too

// SplitClanMark keeps the colour within 0 to 6, so the index fits the seven entries. Raising
// ClanMarkColorCount without adding a colour here would leave a null pointer at the end.
Color GroundOf(int32_t clanMark) {
    constexpr std::array<const char*, ClanRules::ClanMarkColorCount> colors = {
        "FF93D3", "FFB85D", "FEFFA4", "B1F886", "8688FF", "CE7AFF", "000000"};
    return Color::FromHex(colors[ClanRules::SplitClanMark(clanMark).first]);
}

}  // namespace

// ---- errors ----

std::string ClanRules::GetClanWebErrorText(int32_t error) {
    WebPacketResult code = static_cast<WebPacketResult>(error);
    return TextOf(LanguageManager::GetWebError(code), code);
}

std::string ClanRules::GetClanErrorText(ResultCode code) {
    return TextOf(LanguageManager::GetPacketError(code), code);
}

bool ClanRules::IsForceClanWebError(int32_t error) {
    switch (static_cast<WebPacketResult>(error)) {
        case WebPacketResult::ClanNotMember:
        case WebPacketResult::ClanRemoved:
        case WebPacketResult::ClanNoPermission:
        case WebPacketResult::ClanMemberTypeChangeNoPermission: return true;
        default: return false;
    }
}

bool ClanRules::IsForceClanErrorReset(ResultCode code) {
    switch (code) {
        case ResultCode::ClanAlreadyJoined:
        case ResultCode::ClanHasNoPermission:
        case ResultCode::ClanNotFound:
        case ResultCode::ClanNotMember:
        case ResultCode::ClanKickNoPermission: return true;
        default: return false;
    }
}

// False means that nothing was shown and the caller still has to handle the error itself.
bool ClanRules::IsForceClanWebErrorProcessing(int32_t error) {
    if (!IsForceClanWebError(error)) return false;
    TellAndReload(GetClanWebErrorText(error));
    return true;
}

bool ClanRules::IsForceClanErrorProcessing(ResultCode code) {
    if (!IsForceClanErrorReset(code)) return false;
    TellAndReload(GetClanErrorText(code));
    return true;
}

// The clan is dropped before the scene changes, so that the new screen does not start from the old
// one.
void ClanRules::ReloadClanScene() {
    if (MyPlayer()) MyPlayer()->SetPlayerClan(nullptr);
    ClientHost::Get().ChangeLobbyScene(SceneType::LobbyClan, {});
}

// Asking has a side effect: when the clan or the membership is missing, the right side shows the
// popup and returns true, so the answer is false. A member never gets that far.
bool ClanRules::CheckClanMember() {
    return (MyPlayer()->PlayerClan && MyPlayer()->PlayerClanMemberMine) ||
           !IsForceClanErrorProcessing(ResultCode::ClanNotMember);
}

// ---- marks, helps, donations ----

std::pair<uint8_t, int32_t> ClanRules::SplitClanMark(int32_t clanMark) {
    // Undoes GetClanMarkId for mark ids below 10000: 30012 gives colour 3 and mark 12. A colour
    // too high is held at the last one, so 95000 gives colour 6 and mark 5000.
    int32_t color = std::clamp(clanMark / colorStep, 0, ClanMarkColorCount - 1);
    return {static_cast<uint8_t>(color), clanMark % colorStep};
}

// The ground is coloured even when the mark is unknown; only the picture is hidden then.
void ClanRules::SetClanMark(Sprite& background, Picture& mark, int32_t clanMark) {
    background.SetColor(GroundOf(clanMark));
    const ClanMarkInfo* info = InfoManager::ClanMarkInfos().Find(SplitClanMark(clanMark).second);
    mark.SetActive(info != nullptr);
    if (info) ClientHost::Get().SetExternalTexture(mark, "ClanMark/clanmark_" + std::to_string(info->ImgId));
}

bool ClanRules::IsAlreadyHelpMember(const ClanMemberHelpInstance& help) {
    return IsAlreadyHelped(help.PlayerId, help, InfoManager::ClanInfo().HelpBuffMember);
}

// Here the target is the clan and not a player, with the cool time for clans. Without a clan
// nothing counts as helped.
bool ClanRules::IsAlreadyHelpClan(const ClanHelpInstance& help) {
    const auto& clan = MyPlayer()->PlayerClan;
    return clan && IsAlreadyHelped(clan->ClanId, help, InfoManager::ClanInfo().HelpBuffClan);
}

bool ClanRules::HasJoinedToday() {
    const auto& mine = MyPlayer()->PlayerClanMemberMine;
    return mine && CommonDataTypeExtension::IsSameDay(mine->UpdateDate, InfoManager::Now());
}

// The list is searched for the player's own id as well as the donation. The first match decides,
// and a donation missing from the table counts as 0 whatever the records say.
int32_t ClanRules::GetDonationUseCount(int32_t donationClassId) {
    if (!InfoManager::ClanDonationInfos().Find(donationClassId)) return 0;
    for (const auto& donation : MyPlayer()->ClanDonationList) {
        if (donation->PlayerId == MyPlayer()->Id && donation->DonationClassId == donationClassId)
            return donation->Count;
    }
    return 0;
}

// 0 stands for a level without data.
int32_t ClanRules::GetMaxClanMemberCount(const ClanInstance& clan) {
    const ClanInfo::LevelData* level = InfoManager::ClanInfo().GetClanLevelData(clan.ClanLevel);
    return level ? level->MaxMemberCount : 0;
}

}  // namespace vyr
