/*
 * Fills the popup for the end of a match between players: result, names, score and, for two kinds
 * of match, a season panel. SetDetail must run first, since it keeps the outcome's pointer, which
 * the sounds started by ShowDetail read again later. The league panel takes its numbers from the
 * outcome alone, while the live panel also reads the player's current season record and shows what
 * that holds at the moment. AfterCloseDetail hands control back to the caller.
 */
#include "match/result/PopupBattlePvPResult.h"

#include <algorithm>
#include <cstdlib>

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/records/ClientRankContents.h"
#include "client/rules/ContentRules.h"
#include "core/common/FormatText.h"
#include "data/enums/ExceptionSfxType.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/SeasonInstances.h"
#include "data/tables/BattleRuleInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RealPvpInfo.h"
#include "data/tables/SchoolInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "match/result/ResultTexts.h"
#include "ui/ResourceManager.h"
#include "ui/SoundManager.h"
#include "ui/popup/PopupBlind.h"

COMPONENT(vyr::PopupBattlePvPResult)
COMPONENT(vyr::PopupBattlePvPResultNormal)
COMPONENT(vyr::PopupBattlePvPResultRealTime)

namespace vyr {

static void ShowSchool(Picture& picture, const BattleOutcome& outcome, size_t side) {
    // A side without a player is looked up as school 0, and a school that is not found gets
    // picture 0, so a picture is set in each case.
    int32_t schoolId = side < outcome.Players.size() ? outcome.Players[side].SchoolId : 0;
    const SchoolInfo* school = InfoManager::SchoolInfos().Find(schoolId);
    ResourceManager::SetSchoolIconTexture(picture, school ? school->ImgId : 0);
}

// ---- The score ----

// A touch beside it would end it before it was read.
void PopupBattlePvPResult::InitDetail() { Blind()->ClickAction = nullptr; }

void PopupBattlePvPResult::SetDetail(const Values& values) {
    _values = values;
    const BattleOutcome& outcome = *values.outcome;
    resultSprite->SetName(outcome.IsWin ? "kit/badge:sun @MatchVictory" : "kit/badge:grey @MatchDefeat");
    reasonLabel->SetText(outcome.WhyEnded);
    SetScore();
    // Both panels go off before one may come back, so a popup that is filled again does not keep
    // the panel of an earlier match. Pvp and RealPvp bring their own panel; other kinds show the
    // two schools instead.
    resultNormal->Off();
    resultRealTime->Off();
    BattleType type = outcome.Battle.BattleType;
    schools->SetActive(type != BattleType::Pvp && type != BattleType::RealPvp);
    if (type == BattleType::Pvp) resultNormal->Show(outcome);
    if (type == BattleType::RealPvp) resultRealTime->Show(outcome);
}

void PopupBattlePvPResult::SetScore() {
    const BattleOutcome& outcome = *_values.outcome;
    const BattleRuleInfo::Rule* rule = InfoManager::BattleRuleInfo().Rules.Find(outcome.Battle.BattleType);
    // The set marks are for rules won by two sets, which is why each side has two sprites. A kind
    // of match without a rule hides them as well.
    bool hasSets = rule && rule->FinalSetScore == 2;
    for (size_t side = 0; side < 2; side++) {
        teamNameLabels[int(side)].SetText(ResultTexts::PlayerName(outcome, side));
        ShowSchool(schoolTextures[int(side)], outcome, side);
        lastPointScoreLabels[int(side)].SetText(FormatText("{0:00}", int32_t(outcome.LastSetScores[side])));
        const Children<Sprite>& sets = side == 0 ? mySetScoreSprites : enemySetScoreSprites;
        for (int i = 0; i < sets.Count(); i++) {
            sets[i].SetActive(hasSets);
            // With one set won, sprite 0 gets the full ball and sprite 1 the empty one.
            sets[i].SetName(i < outcome.SetResults[side] ? "goldenball" : "goldenball_empty");
        }
    }
}

void PopupBattlePvPResult::ShowDetail() { StartRoutine(CoPlaySounds()); }

Routine PopupBattlePvPResult::CoPlaySounds() {
    SoundManager::PlaySfxSound(ExceptionSfxType::OverallChangeShow);
    co_await Seconds(1.5f);
    // The outcome is read after the wait, not before it, so it has to be alive for that long.
    SoundManager::PlaySfxSound(_values.outcome->IsWin ? ExceptionSfxType::UiPvpWin01
                                                      : ExceptionSfxType::UiPvpLose01);
}

void PopupBattlePvPResult::AfterCloseDetail() {
    // The callback is taken out of the values before it runs, so it is called at most once, even
    // if it leads back here. An empty one is skipped.
    if (auto closed = std::exchange(_values.closed, nullptr)) closed();
}

// ---- The league ----

void PopupBattlePvPResultNormal::Show(const BattleOutcome& outcome) {
    On();
    ShowSchool(*mySchoolTexture, outcome, 0);
    ShowPoints(outcome.Season.PrevPoint, outcome.Season.Point);
    ShowRank(outcome.Season.PrevRank, outcome.Season.Rank);
}

// The direction comes apart from the number because points improve upwards and ranks downwards;
// only the size of the change is printed. A change of 0 hides the arrow and gives a white "( - )",
// whatever isUp says.
static void ShowChange(Sprite& arrow, Label& difference, bool isUp, int32_t change) {
    arrow.SetActive(change != 0);
    arrow.SetName(isUp ? "up" : "down");
    difference.SetColor(change == 0 ? Color{1, 1, 1} : Color::Hex(isUp ? 0x7CFFB6 : 0xFF9A9A));
    difference.SetText(change == 0 ? "( - )" : FormatText("{0:n0}", std::abs(change)));
}

void PopupBattlePvPResultNormal::ShowPoints(int32_t before, int32_t now) {
    pointLabel->SetText(LanguageManager::GetText(LanguageKey::PointValue, FormatText("{0:n0}", now)));
    // From 1,200 to 1,185 points this gives the down arrow and "15".
    ShowChange(*pointChangeSprite, *pointDiffLabel, now > before, now - before);
}

// Rank 0 is none; a smaller one is better.
void PopupBattlePvPResultNormal::ShowRank(int32_t before, int32_t now) {
    bool isRanked = now != 0, isNew = isRanked && before == 0;
    rankLabel->SetText(
        isRanked ? LanguageManager::GetText(LanguageKey::RankingValue, FormatText("{0:n0}", now)) : "-");
    // From rank 12 to 9 the smaller number counts as up, with a difference of 3. A new rank and a
    // lost one pass 0 instead, since a distance from or to rank 0 would mean nothing: from 0 to 40
    // there is no arrow, not a fall by 40.
    ShowChange(*rankChangeSprite, *rankDiffLabel, now < before, isRanked && !isNew ? now - before : 0);
    // Has to follow ShowChange, which has just written "( - )" into this label. The text and
    // colour for a new rank below replace its work in the same way.
    if (!isRanked) rankDiffLabel->SetText("");
    if (!isNew) return;
    rankDiffLabel->SetText(LanguageManager::GetText(LanguageKey::NewRank));
    rankDiffLabel->SetColor(Color::Hex(0xFFE579));
}

// ---- Live matches ----

void PopupBattlePvPResultRealTime::Show(const BattleOutcome& outcome) {
    On();
    const ClientRankContentRealtimePvPInstance& content = *MyPlayer()->RealPvP;
    const RealPvpInfo& info = InfoManager::RealPvpInfo();
    const BattleOutcome::SeasonChange& change = outcome.Season;
    // The tier comes from the season record as it is now, after the match; the outcome supplies
    // only the change.
    int32_t tier = content.SeasonIndex(), last = info.FinalTier->TierIndex;
    const char* arrow = outcome.IsWin ? "up" : "down";

    // Beyond the final tier, one icon serves all tiers and the change is told in points rather
    // than in steps of one. If the tier last checked was not yet up there, the promotion is
    // announced in place of a difference.
    if (tier > last) {
        bool wasThere = content.LastCheckTierIndex > last;
        ShowPoint(change.Point, true);
        if (wasThere)
            ShowChange(FormatText("{0:n0}", std::abs(change.Point - change.PrevPoint)),
                       change.Point > change.PrevPoint ? "up" : "down");
        else
            ShowChange(LanguageManager::GetText(LanguageKey::PromotionToTopClass), "up");
        return ShowTier(tier, "tier_icon_top");
    }
    // After a rise the popup still shows the tier below. With the season now at tier 5, it shows
    // the full points of tier 4, a "1" and the arrow.
    if (change.Rank > change.PrevRank) {  // the tier that was left, full
        auto left = std::ranges::find(info.Tiers, tier - 1, &RealPvpInfo::TierData::TierIndex);
        // If the tier below is not in the table, the first entry stands in, so the table needs at
        // least one.
        ShowPoint(left == info.Tiers.end() ? info.Tiers.front().MaxPoint : left->MaxPoint, false);
        ShowChange("1", arrow);
        // Keeps the name and icon set at the end on the same tier as the points above.
        tier--;
    } else {
        ShowPoint(content.Season() ? content.Season()->TierPoint : 0, false);
        // Equal points give a dash without an arrow. Otherwise the text is "1" whatever the
        // difference is, and the arrow follows the win or defeat, not the sign of the points.
        bool isSame = change.Point == change.PrevPoint;
        ShowChange(isSame ? "-" : "1", isSame ? nullptr : arrow);
    }
    ShowTier(tier, ContentRules::GetRealPvpTierIconName(tier));
}

void PopupBattlePvPResultRealTime::ShowTier(int32_t tierIndex, const std::string& icon) {
    // The callers pass the plain icon name; "tier_icon_top" becomes "tier_icon_top_s" here.
    tierSprite->SetName(icon + "_s");
    tierNameLabel->SetText(
        LanguageManager::GetTypeText(LanguageManager::LanguageType::RealPvpTierName2, tierIndex));
}

void PopupBattlePvPResultRealTime::ShowPoint(int32_t point, bool isTopTier) {
    LanguageKey key = isTopTier ? LanguageKey::PointTop : LanguageKey::PointLeague;
    pointLabel->SetText(FormatText("{0} : {1:n0}", LanguageManager::GetText(key), point));
}

void PopupBattlePvPResultRealTime::ShowChange(const std::string& text, const char* arrow) {
    pointChangeLabel->SetText(text);
    pointChangeSprite->SetActive(arrow != nullptr);
    if (arrow) pointChangeSprite->SetName(arrow);
}

}  // namespace vyr
