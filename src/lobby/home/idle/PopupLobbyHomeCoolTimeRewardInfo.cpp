/*
 * Fills a popup from one reward row. InitDetail makes the item icon once, and SetDetail needs it,
 * so it has to run first.
 */
#include "lobby/home/idle/PopupLobbyHomeCoolTimeRewardInfo.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/widgets/Label.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PopupLobbyHomeCoolTimeRewardInfo)

namespace vyr {

void PopupLobbyHomeCoolTimeRewardInfo::InitDetail() {
    _itemIcon =
        MakeIcon<CommonItemIcon>(itemIconObj, 10, 0.8f, std::function<bool()>([] { return true; }), false);
}

void PopupLobbyHomeCoolTimeRewardInfo::SetDetail(const Values& values) {
    // Values starts with a null info, so the caller must set it.
    const CoolTimeRewardInfo& info = *values.info;
    _itemIcon->Set(info.Reward);
    _itemIcon->countLabel->Off();
    titleLabel->SetText(LanguageManager::GetTypeText(LanguageType::CoolTimeRewardName, info.ClassId));
    rewardNameLabel->SetText(GameTexts::GetGoodName(info.Reward));
    rewardInfoLabel->SetText(GameTexts::GetGoodText(info.Reward));
    // Minutes become hours for the text: a row with 180 minutes and 50 goods passes 3 and "50".
    rewardEfficiencyLabel->SetText(LanguageManager::GetText(LanguageKey::CoolTimeRewardEfficiency,
                                                            info.RewardMinutes / 60,
                                                            FormatText("{0:n0}", info.Reward.Count)));
    // The limit in goods, not batches: 8 batches of 50 give 400, the same product at which the
    // icon shows its maxSprite.
    rewardMaxCountLabel->SetText(
        LanguageManager::GetText(LanguageKey::CoolTimeRewardMaxCount,
                                 FormatText("{0:n0}", info.MaxRewardCoolCount * info.Reward.Count)));
}

}  // namespace vyr
