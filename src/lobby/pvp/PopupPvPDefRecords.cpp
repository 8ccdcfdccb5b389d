/*
 * Lists the attacks on the player's defending squad, with a sum of wins and losses and the coins
 * they brought. InitDetail ties the rows to the records by index, and ShowDetail sets their number
 * and fills the summary. The coins are moved out of the gains into a label, so the common reward
 * display at closing holds only the rest. That display also receives the caller's closed callback.
 */
#include "lobby/pvp/PopupPvPDefRecords.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/TextChecks.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/DeckInstance.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/pieces/RowList.h"

COMPONENT(vyr::PopupPvPDefRecords)
COMPONENT(vyr::PopupPvPDefRecordsObj)

namespace vyr {

static bool IsHeld(const PvpRecordInstance& record) {
    constexpr uint8_t defender = 2;
    // The player is the defender in these records, so a win for team 2 is the player's own.
    return record.WinTeam == defender;
}

void PopupPvPDefRecords::InitDetail() {
    recordList->dragPanel->Init<PopupPvPDefRecordsObj>(nullptr, [this](int index, PopupPvPDefRecordsObj& row) {
        row.Set(*_values.records[size_t(index)]);
    });
}

void PopupPvPDefRecords::ShowDetail() {
    recordList->SetCount(int(_values.records.size()), true);
    // Whatever is not held counts as lost: 5 records with 3 held give 3 wins and 2 losses.
    auto wins = std::ranges::count_if(_values.records, [](const auto& record) { return IsHeld(*record); });
    resultLabel->SetText(FormatText("[7CFFB6]{0}{1}[-]  [BCD0F2]{2}{3}[-]", int64_t(wins),
                                    LanguageManager::GetText(LanguageKey::Win),
                                    int64_t(_values.records.size()) - int64_t(wins),
                                    LanguageManager::GetText(LanguageKey::Lose)));
    // TakeCoins removes what it counts, so a second call on the same gains would give 0.
    pvpCoinLabel->SetText(FormatText("+{0:n0}", TakeCoins()));
}

int32_t PopupPvPDefRecords::TakeCoins() {
    int32_t coins = 0;
    // The predicate is applied once to each entry, so it can add up while it sorts out: coin
    // entries of 30 and 20 give 50, and other goods stay.
    std::erase_if(_values.gains.Goods, [&](const RewardGoodShowData& one) {
        bool isCoin =
            one.Reward.Type == GoodType::Property && one.Reward.TypeValue == int32_t(PropertyType::PvpCoin);
        if (isCoin) coins += one.Reward.Count;
        return isCoin;
    });
    return coins;
}

void PopupPvPDefRecords::CloseDetail() {
    // The exchange empties the stored callback, so closing again could not hand it on twice.
    FrontUiManager::ShowCommonReward(_values.gains, std::exchange(_values.closed, nullptr));
}

// --- one attack

// The rules end no set at such a score.
static bool HasGivenUp(const PvpRecordInstance& record) {
    const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(BattleType::Pvp);
    // Only a held match can be marked, as it is the attacker who gave up. Without a rule nothing
    // is marked.
    if (!rule || !IsHeld(record)) return false;
    int32_t mine = record.PlayerScore, theirs = record.AttackerScore, last = rule->FinalScore;
    // With a FinalScore of 15, 9:4 counts as given up because the winner is below 15, and so does
    // 16:15, where both have reached it with a lead of only 1. 17:15 does not.
    return mine < last || (theirs >= last && mine - theirs <= 1);
}

static void ShowSchoolOf(Picture& picture, int32_t schoolId) {
    // A school id of 0 is replaced by the default school; an id that the table lacks gives image
    // 0.
    int32_t usual = ClientConstantInfo::Deck.DefaultDeckSchoolId;
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId != 0 ? schoolId : usual);
    ResourceManager::SetSchoolIconTexture(picture, school ? school->ImgId : 0);
}

void PopupPvPDefRecordsObj::Set(const PvpRecordInstance& record) {
    _ground->SetName(IsHeld(record) ? "kit/row" : "kit/row:off");
    resultSprite->SetName(IsHeld(record) ? "pvp_win" : "pvp_lose");
    // The player's school comes from the present defending deck and not from the record, so older
    // attacks show it too. Without such a deck the 0 leads to the default school.
    const auto* deck = MyPlayer()->DeckList.Find(DeckType::PvpDef);
    ShowSchoolOf(*mySchoolTexture, deck ? (*deck)->School : 0);
    ShowSchoolOf(*enemySchoolTexture, record.AttackerSchool);
    myTeamName->SetText(TextChecks::GetPlainName(MyPlayer()->Name.OrEmpty()));
    enemyTeamName->SetText(TextChecks::GetPlainName(record.AttackerName.OrEmpty()));
    myScoreLabel->SetText(std::to_string(record.PlayerScore));
    enemyScoreLabel->SetText(std::to_string(record.AttackerScore));
    giveUpLabel->SetActive(HasGivenUp(record));
}

}  // namespace vyr
