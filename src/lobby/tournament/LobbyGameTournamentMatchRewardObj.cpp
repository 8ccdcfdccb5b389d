/*
 * Fills one cell of the reward row, which stands for a single round of the tournament. Set takes
 * back whatever the cell showed before, then picks the icon, the words and the check mark from the
 * round's reward and the number of rounds won. The words come from NameOf, which asks GoldRangeOf
 * for the amount when the reward is gold alone. The best icon also starts a routine that adds a
 * twinkle a little later.
 */
#include "lobby/tournament/LobbyGameTournamentMatchRewardObj.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/RewardGroupInfo.h"
#include "data/tables/TournamentInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::LobbyGameTournamentMatchRewardObj)

namespace vyr {

using ShowRewardType = TournamentInfo::ShowRewardType;

// Goes through the groups in order and stops at the first gold it meets, so later gold entries do
// not widen the range. Without gold the text is empty.
static std::string GoldRangeOf(const TournamentInfo::RoundReward& reward) {
    for (int32_t id : reward.ClearRewardGroups) {
        const RewardGroupInfo* info = InfoManager::RewardGroupInfos().Find(id);
        // A group id that is not in the table gives an empty list, so the loop passes over it.
        for (const RewardGroupInfo::Group& group : info ? info->Groups : Array<RewardGroupInfo::Group>()) {
            for (const RewardGood& good : group.Goods) {
                if (good.Type == GoodType::Property &&
                    good.TypeValue == static_cast<int32_t>(PropertyType::Gold))
                    return FormatText("{0:n0}~{1:n0}", good.Count.Min, good.Count.Max);
            }
        }
    }
    return "";
}

static std::string NameOf(const TournamentInfo::RoundReward& reward) {
    const std::string& gold = LanguageManager::GetText(LanguageKey::Gold);
    std::string pieces = GameTexts::GetGoodTypeName(GoodType::EquipmentPiece);
    switch (reward.RewardType) {
        case ShowRewardType::Gold: return gold + "\n" + GoldRangeOf(reward);
        case ShowRewardType::EquipmentPiece: return pieces;
        default: return gold + "/" + pieces;
    }
}

// The index counts from 0, but the rounds of the table from 1. With wonRounds 2, cells 0 and 1 are
// grey and checked, and cell 2 is the next one.
void LobbyGameTournamentMatchRewardObj::Set(const TournamentInfo& info, int index, int32_t wonRounds) {
    constexpr int32_t Twinkling = 4;   // the icon of the best
    constexpr int32_t MostWithName = 4;  // of more rounds only the next one has room for words
    const TournamentInfo::RoundReward* reward = info.GetRoundReward(index + 1);
    bool isShown = reward && reward->RewardType != ShowRewardType::None, isWon = index < wonRounds;
    for (Object* part : {imgSprite->GetObject(), nameLabel->GetObject()}) part->SetActive(isShown);
    checkSprite->SetActive(isShown && isWon);
    // This comes before the early return: a cell that now shows nothing could otherwise still get
    // the twinkle of its last use.
    _coEffect.Stop();
    if (_twinkleEffect) _twinkleEffect->Hide();
    if (!isShown) return;
    std::string icon = "reward_img_" + EnumName(reward->RewardType);
    imgSprite->SetName(reward->IconIndex > 0 ? FormatText("{0}_{1}", icon, reward->IconIndex) : icon);
    imgSprite->SetGrey(isWon);
    // With 5 rounds and 1 won, only cell 1 has words. With 4 rounds or fewer each shown cell has
    // them.
    nameLabel->SetText(info.TotalRound <= MostWithName || index == wonRounds ? NameOf(*reward) : "");
    if (reward->IconIndex == Twinkling) StartRoutine(_coEffect, CoShowEffect());
}

Routine LobbyGameTournamentMatchRewardObj::CoShowEffect() {
    constexpr int32_t TwinkleEffect = 90315;
    constexpr float Entrance = 0.5f;
    co_await Seconds(Entrance);
    CommonEffect::PlayAt(_twinkleEffect, imgSprite->GetObject(), TwinkleEffect);
}

}  // namespace vyr
