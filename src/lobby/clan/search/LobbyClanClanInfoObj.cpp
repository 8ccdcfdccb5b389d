/*
 * Fills a list row with one clan's data and reports taps by clan id. Init supplies the two
 * callbacks and has to come before a tap, while Set can run again and again to put another clan
 * into the same row. The row holds no rule about joining: the caller passes in the button's text
 * and look.
 */
#include "lobby/clan/search/LobbyClanClanInfoObj.h"

#include <algorithm>

#include "client/rules/ClanRules.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/ClanInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/ClanMark.h"
#include "lobby/clan/ClanTag.h"
#include "ui/stat/ScrollUiLabel.h"

COMPONENT(vyr::LobbyClanClanInfoObj)

namespace vyr {

void LobbyClanClanInfoObj::Init(Action showInfo, Action join) {
    _showInfo = std::move(showInfo);
    _join = std::move(join);
}

void LobbyClanClanInfoObj::Set(const ClanInstance& clan, LanguageKey joinText, bool canJoin) {
    // The taps send this id, so it has to change along with the shown texts.
    _clanId = clan.ClanId;
    clanMark->Set(clan.Mark);
    clanNameLabel->SetText(
        FormatText("Lv.{0} {1}", clan.ClanLevel, TextChecks::GetPlainName(clan.Name.OrEmpty())));
    clanStateTag->Set(clan.State.Get());
    clanMemberCountLabel->SetText(LanguageManager::GetText(LanguageKey::ClanMemberCountText, clan.MemberCount,
                                                           ClanRules::GetMaxClanMemberCount(clan)));
    clanNeedLevelLabel->SetText(
        LanguageManager::GetText(LanguageKey::ClanNeedLevelText,
                                 std::max<int32_t>(clan.NeedLevel, ConstantInfo::Clan.ClanNeedPlayerLevel)));
    clanJoinBtnLabel->SetText(LanguageManager::GetText(joinText));
    // Grey changes just the look. A tap still calls _join, and the receiver decides what to
    // answer.
    clanJoinButton->GetComponent<Sprite>()->SetName(canJoin ? "kit/button:sky" : "kit/button:grey");
    LayOutAgain(*GetObject());
    ScrollUiLabel::GetInstance()->PlayLabel(*clanDescriptionLabel,
                                            TextChecks::GetPlainText(clan.ClanDesc.OrEmpty()));
}

}  // namespace vyr
