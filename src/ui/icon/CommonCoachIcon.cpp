/*
 * Fills a coach's card, either from a coach the player may own or from a bare class with figures
 * given by the caller. The first Set reduces a coach to those figures and hands them to the
 * second, which does all the drawing. Shirt has to be right before that drawing starts, and Coach
 * is set only after it. A missing coach or class leaves an empty place.
 */
#include "ui/icon/CommonCoachIcon.h"

#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/BuffInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/figure/Portraits.h"

COMPONENT(vyr::CommonCoachIcon)

namespace vyr {

void CommonCoachIcon::Init(int depth, float scale, bool isDrag, std::function<void()> clickAction) {
    InitIcon(depth, scale, isDrag);
    SetClickAction(std::move(clickAction));
    coachLabel->SetText(LanguageManager::GetText(LanguageKey::Coach));
}

void CommonCoachIcon::SetClickAction(std::function<void()> action) {
    _clickAction = std::move(action);
    // Touch follows the action: clearing the action also stops the icon from taking touches.
    SetTouchable(_clickAction != nullptr);
}

void CommonCoachIcon::ClickSelf() {
    if (_clickAction) _clickAction();
}

void CommonCoachIcon::Set(std::shared_ptr<const CoachInstance> coach, bool showBuffLabel,
                          int32_t deckSchoolId) {
    const CoachInfo* info = coach ? InfoManager::CoachInfos().Find(coach->ClassId()) : nullptr;
    int32_t rank = coach ? coach->Rank() : 0, piece = coach ? coach->Piece : 0;
    // Must precede the drawing, which puts Shirt into the portrait. A school id above 0 wins over
    // the coach's own colours; without a coach, Shirt stays as it was.
    if (coach) Shirt = deckSchoolId > 0 ? Uniform{deckSchoolId} : TeamColors::ShirtOf(*coach);
    Set(info, coach ? coach->TotalExp : 0, rank, piece, showBuffLabel);
    // Comes last, because the other Set clears Coach; set earlier, it would be lost.
    Coach = std::move(coach);
}

void CommonCoachIcon::Set(const CoachInfo* info, int32_t totalExp, int32_t rank, int32_t piece,
                          bool showBuffLabel) {
    Coach = nullptr;
    Info = info;
    // Precedes the early return, so that a card without a class is still cleared.
    ShowEmpty(!Info);
    if (!Info) return;
    int32_t level = InfoManager::ExpTableInfos().At(ConstantInfo::Coach.ExpTableId)->GetLevel(totalExp);
    imgTexture->SetTexture(Portraits::OfCoach(*Info, Shirt));
    frameSprite->SetName(Info->CoachType == CoachType::HeadCoach ? "tier_frame_5" : "tier_frame_3");
    levelLabel->SetText(std::to_string(level));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::CoachName, Info->ClassId));
    bottomRightObj->SetActive(showBuffLabel);
    buffLabel->SetText(std::to_string(Info->GetBuffLevel(level, rank)));
    SetRank(rank);

    // At the highest rank 0 is passed as the number of pieces needed. Below it the price depends
    // on the rank, and a rank of 0 is priced like rank 1.
    bool isHighest = rank >= ConstantInfo::Coach.MaxRank;
    ShowPieces(*pieceProgressBar, *pieceCountLabel, piece,
               isHighest ? 0
                         : UnitInstance::GetUnitPieceForRankUp(RewardInstanceType::Coach, Info->Type,
                                                               static_cast<uint8_t>(std::max(rank, 1))));
}

void CommonCoachIcon::ShowEmpty(bool isEmpty) {
    // bottomRightObj is not among these parts: on a filled card showBuffLabel decides about it, so
    // here it is only switched off.
    CharacterCard::ShowEmpty(isEmpty, {imgTexture->GetObject(), topLeftObj.Get(), bottomLeftObj.Get()});
    if (isEmpty) bottomRightObj->Off();
}

}  // namespace vyr
