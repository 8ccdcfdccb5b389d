/*
 * Shows who leads the team, the team's level and the progress to the next one, and refreshes when
 * the player's data changes. OnWake draws everything once and then listens for news: a new level
 * redraws the label and the bar, while titles or decks redraw the leader. Both refreshes return
 * early when there is no player yet. A click on the badge changes the lobby to the level reward
 * screen.
 */
#include "lobby/shell/LobbyPlayerProfile.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/PlayerNews.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/ProgressBar.h"
#include "lobby/alarm/NewAlarmManager.h"
#include "lobby/shell/LobbyManager.h"
#include "ui/ResourceManager.h"
#include "ui/figure/TeamColors.h"

COMPONENT(vyr::LobbyPlayerProfile)

namespace vyr {

// Stands in when the unit table doesn't know the player's leader. Its entry is dereferenced
// without a check, so the table has to hold this id.
constexpr int32_t DefaultLeader = 101;

void LobbyPlayerProfile::OnWake() {
    RefreshLeader();
    teamLevelLabel->SetText(LanguageManager::GetText(LanguageKey::TeamLevelText));
    RefreshPlayerLevel();
    NewAlarmManager::GetInstance().Watch(AlarmType::LobbyProfile, *levelRewardButton);
    PlayerNews::Listen(this, {PlayerPart::Level}, &LobbyPlayerProfile::RefreshPlayerLevel);
    PlayerNews::Listen(this, {PlayerPart::Titles, PlayerPart::Decks}, &LobbyPlayerProfile::RefreshLeader);
}

void LobbyPlayerProfile::RefreshPlayerLevel() {
    if (!MyPlayer()) return;
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Player.ExpTableId);
    levelLabel1->SetText(FormatText("{0:n0}", MyPlayer()->Level()));
    bool isMax = MyPlayer()->Level() >= ConstantInfo::Player.PlayerMaxLevel;
    // From the maximum level on the bar is simply full, and the total experience no longer counts.
    expProgressBar->SetValue(isMax ? 1 : table.GetCurrentExpProgress(MyPlayer()->TotalExp));
    // Comes last, so that the layout is worked out with the new level text.
    LayOutAgain(*levelRewardButton->GetObject());
}

void LobbyPlayerProfile::RefreshLeader() {
    if (!MyPlayer()) return;
    const UnitInfo* leader = InfoManager::UnitInfos().Find(MyPlayer()->LeaderUnitClassId);
    // The shirt goes by the player's own leader id, even when the icon is that of the default
    // unit.
    ResourceManager::SetUnitIconTexture(*mainCharacterTexture,
                                        leader ? *leader : *InfoManager::UnitInfos().At(DefaultLeader),
                                        TeamColors::MyShirt(MyPlayer()->LeaderUnitClassId));
}

void LobbyPlayerProfile::ClickLevelReward() {
    LobbyManager::GetInstance()->ChangeLobbyScene(SceneType::LobbyLevelReward);
}

}  // namespace vyr
