/*
 * One card on the track of level rewards, for goods, a content that opens, or a squad place. Init
 * fixes which of the three it is and builds its picture; Set then shows how far the player is and
 * can be called again after each change. The manager marks the one card whose goods can be taken
 * next, and that mark decides what a tap does.
 */
#include "lobby/level/LobbyLevelRewardObj.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "lobby/quest/RewardCharacter.h"
#include "ui/ResourceManager.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/front/FrontUiManager.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::LobbyLevelRewardObj)

namespace vyr {

using StepRewardContent = PlayerExpRewardInfo::StepRewardContent;
using StepRewardGood = PlayerExpRewardInfo::StepRewardGood;

// These are shown as a figure, all other goods as an item icon.
static bool IsCharacter(GoodType type) {
    return type == GoodType::Unit || type == GoodType::UnitPiece || type == GoodType::Coach ||
           type == GoodType::CoachPiece;
}

void LobbyLevelRewardObj::Init(StepReward stepReward, std::function<void(uint8_t)> clickAction) {
    _stepReward = std::move(stepReward);
    levelLabel->SetText(std::to_string(Level()));
    progressBar->SetValue(0);
    if (const StepRewardGood* good = Good()) {
        // Only goods keep the action, so only a card with goods may be marked for taking:
        // ClickSelf calls it unchecked.
        _clickAction = std::move(clickAction);
        InitGood(good->Reward);
    } else if (const StepRewardContent* content = Content()) {
        InitContent(*content);
    } else {
        // What is neither goods nor content is treated as a squad place.
        deckSprite->On();
        rewardNameLabel->SetText(LanguageManager::GetText(LanguageKey::LevelRewardDeckSlotReward));
    }
}

const StepRewardGood* LobbyLevelRewardObj::Good() const {
    // Null when the reward is of another kind; the rest of the class tells the kinds apart by
    // this.
    return dynamic_cast<const StepRewardGood*>(_stepReward.get());
}

const StepRewardContent* LobbyLevelRewardObj::Content() const {
    return dynamic_cast<const StepRewardContent*>(_stepReward.get());
}

void LobbyLevelRewardObj::InitGood(const RewardGoodFixed& good) {
    constexpr float IconScale = 1.1f, FigureScale = 0.85f;
    rewardNameLabel->SetText(GameTexts::GetGoodName(good));
    if (!IsCharacter(good.Type)) {
        _rewardIcon = MakeIcon<CommonItemIcon>(rewardObj, 10, IconScale, nullptr, true);
        _rewardIcon->SetTouchable(false);  // the whole card is one button
        return _rewardIcon->Set(good);
    }
    _unitAnimatorIcon = MakeInstance(GetTemplate<CommonUnitAnimatorIcon>(), unitModelObj.Get());
    _unitAnimatorIcon->Init(10, FigureScale);
    ShowRewardFigure(*_unitAnimatorIcon, good);
    bool isPiece = good.Type == GoodType::UnitPiece || good.Type == GoodType::CoachPiece;
    // A whole character passes 0 in place of a count, while 30 pieces pass 30.
    _unitAnimatorIcon->SetPieceCount(isPiece ? good.Count : 0);
}

void LobbyLevelRewardObj::InitContent(const StepRewardContent& content) {
    contentTexture->On();
    // Some pictures exist per language and need its code as well as their id.
    if (content.IsLanguageImg)
        ResourceManager::SetOpenContentImgTexture(*contentTexture, content.OpenImgId,
                                                  LanguageManager::Code());
    else
        ResourceManager::SetOpenContentImgTexture(*contentTexture, content.OpenImgId);
    rewardNameLabel->SetText(content.OpenType == OpenContentType::Pvp
                                 ? LanguageManager::GetText(LanguageKey::LevelRewardOpenContentPvp)
                                 : LanguageManager::TryParseGetText(EnumName(content.OpenType)));
}

// ---- how far the player is ----

// Contents and squads need no taking, but some contents also ask for a stage.
bool LobbyLevelRewardObj::IsTaken() const {
    if (const StepRewardContent* content = Content()) return MyPlayer()->IsOpenedContent(content->OpenType);
    // Goods are taken in the order of levels, so one number tells it for all: with RewardLevel 10
    // the goods of levels 5 and 10 are taken, those of 15 are not.
    return Good() ? MyPlayer()->RewardLevel >= Level() : MyPlayer()->Level() >= Level();
}

void LobbyLevelRewardObj::Set(float progress) {
    bool isReached = MyPlayer()->Level() >= Level();
    // Takes the mark away each time, so the manager has to set it after this call.
    SetLockDetailView(false);
    stateSprite->SetName(isReached ? "orange_point" : "yellow_point");
    // Reached and taken are shown apart. Goods at level 8 for a player at level 9 get the orange
    // point at once, but the check only when RewardLevel is 8 or more.
    checkSprite->SetActive(isReached && IsTaken());
    deckSprite->SetGrey(!isReached);
    // A content that still asks for a stage stays grey even when its level is reached.
    contentTexture->SetGrey(!isReached || !IsTaken());
    progressBar->SetValue(progress);
}

void LobbyLevelRewardObj::SetLockDetailView(bool isLocked) {
    _lockDetailView = isLocked;
    nextSprite->SetActive(isLocked);
}

bool LobbyLevelRewardObj::ClickSelf() {
    // A marked card asks for its goods, other goods show their details, and contents and squads do
    // nothing. The tap counts as handled in each case.
    if (_lockDetailView)
        _clickAction(static_cast<uint8_t>(Level()));
    else if (const StepRewardGood* good = Good())
        FrontUiManager::ShowItemDetailPopup(good->Reward.Type, good->Reward.TypeValue,
                                            good->Reward.TypeValue2);
    return true;
}

}  // namespace vyr
