/*
 * Presents the next level of a bonus and starts its study through the caller's callback. SetDetail
 * works out the next level and its price once and keeps both, so the click tests and sends the
 * same figures that were shown.
 */
#include "lobby/clan/research/PopupClanBuffStudy.h"

#include "client/rules/ClanRules.h"
#include "client/rules/TimeTexts.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "lobby/clan/research/ClanBuffFacts.h"
#include "lobby/store/SalePrice.h"

COMPONENT(vyr::PopupClanBuffStudy)

namespace vyr {

void PopupClanBuffStudy::SetDetail(const Values& values) {
    _values = values;
    const ClanBuffInfo& info = *InfoManager::ClanBuffInfos().At(values.classId);
    int32_t level = values.kind.LevelOf(values.classId);
    // From level 3 this gives 4, and price, duration and description are then all read for 4.
    _nextClanBuffLevel = static_cast<uint8_t>(level + 1);
    _price = info.GetLevelUpPrice(_nextClanBuffLevel);
    clanBuffNameLabel->SetText(ClanBuffFacts::NameOf(values.classId));
    // The minutes go in as the middle argument, between hours and seconds.
    clanBuffTimeLabel->SetText(
        TimeTexts::GetTimeString(TimeSpan(0, info.GetLevelUpMinutes(_nextClanBuffLevel), 0)));
    // Takes the current level, not the next one.
    step->Set(values.classId, level);
    clanBuffInfoTitleLabel->SetText(
        LanguageManager::GetText(LanguageKey::ClanBuffStudyInfoTitle, _nextClanBuffLevel));
    clanBuffInfoTextLabel->SetText(ClanBuffFacts::TextAt(values.classId, _nextClanBuffLevel));
    LayOutAgain(*GetObject());
    values.kind.ShowPrice(*price, _price);
}

void PopupClanBuffStudy::ClickStudyBtn() {
    if (!ClanRules::CheckClanMember()) return Close();
    // Without the means to pay the popup stays open and nothing is sent.
    if (!_values.kind.CanPay(_price)) return;
    Close();
    _values.study(_values.classId, _nextClanBuffLevel);
}

}  // namespace vyr
