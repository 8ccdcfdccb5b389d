/*
 * Fills one card either from a unit or from a bare class with given experience, rank and tier.
 * Both ways store Unit and Info, let ShowEmpty switch the card between filled and empty, and then
 * pass their numbers to ShowInfo, which writes the shared sprites and labels. The Set for a match
 * runs the plain one first and lays the deck's school, condition and health over it. Info is the
 * test for a filled card; Unit may be missing while Info is there.
 */
#include "ui/icon/CommonUnitIcon.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/BattleForm.h"
#include "core/common/FormatText.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/SchoolInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Sprite.h"
#include "ui/ResourceManager.h"
#include "ui/figure/Portraits.h"

COMPONENT(vyr::CommonUnitIcon)

namespace vyr {

void CommonUnitIcon::Init(int depth, float scale, bool isDrag) {
    InitIcon(depth, scale, isDrag);
    // Init and SetClickAction both derive this from the stored action, so either may be called
    // first.
    SetTouchable(_clickAction != nullptr);
}

void CommonUnitIcon::SetClickAction(std::function<void(CommonUnitIcon&)> action) {
    _clickAction = std::move(action);
    SetTouchable(_clickAction != nullptr);
}

// They grow from their corners.
void CommonUnitIcon::SetSmall() {
    constexpr float Half = 120;
    _isSmall = true;
    SetShowPieceProgressObj(false);
    nameLabel->Off();
    notHaveObj->SetLocalPosition({0, 0, 0});
    for (auto [mark, growth] : {std::pair(leftTopObj.Get(), 1.4f), std::pair(leftBottomObj.Get(), 1.3f)}) {
        // Place and size grow from the card's left corner on the mark's own half. A mark at (-90,
        // 90) with growth 1.4 has the corner (-120, 120), and 30 inward become 42, so it lands at
        // (-78, 78). The place is read as it stands now, so a second call would move the mark
        // again.
        glm::vec3 place = mark->LocalPosition(), corner(-Half, place.y > 0 ? Half : -Half, 0);
        mark->SetLocalScale({growth, growth, 1});
        mark->SetLocalPosition(corner + (place - corner) * growth);
    }
}

void CommonUnitIcon::ClickSelf() {
    // An empty std::function throws when called, hence the test.
    if (_clickAction) _clickAction(*this);
}

// ---- Whom it shows ----

static const ExpTableInfo& LevelTable() {
    return *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
}

void CommonUnitIcon::Set(std::shared_ptr<const UnitInstance> unit) {
    Unit = std::move(unit);
    // A unit without a class row counts as an empty place too: Unit stays set, Info is null.
    Info = Unit ? Unit->Info : nullptr;
    ShowEmpty(!Info);
    if (!Info) return;
    unitTexture->SetTexture(Portraits::OfUnit(*Info, TeamColors::ShirtOf(*Unit)));
    ShowInfo(Unit->TotalExp, Unit->Level(), Unit->Rank(), Unit->Tier(), Unit->GetOverall());
    RefreshPieceCount();
}

void CommonUnitIcon::Set(std::shared_ptr<const UnitInstance> unit, int32_t deckSchoolId,
                         BattleType battleType, const StageInfo*, uint32_t, uint32_t) {
    // The parameter is moved away here, so the lines below read the member Unit.
    Set(std::move(unit));
    if (!Info) return;
    // The plain Set has already drawn the unit in its team's shirt; a deck's school replaces that,
    // while 0 or less leaves it.
    if (deckSchoolId > 0)
        unitTexture->SetTexture(Portraits::OfUnit(*Info, {.School = deckSchoolId, .Costume = Unit->ModelId}));
    SetCondition(BattleForm::GetCondition(battleType, Unit->Id(), deckSchoolId));
    SetHealth(BattleForm::GetCurrentHealth(*Unit, battleType, deckSchoolId));
}

void CommonUnitIcon::Set(const UnitInfo* info, int32_t totalExp, int32_t rank, int32_t tier) {
    // Must be cleared, or RefreshPieceCount would count the pieces of the unit shown before.
    Unit = nullptr;
    Info = info;
    ShowEmpty(!Info);
    if (!Info) return;
    unitTexture->SetTexture(Portraits::OfUnit(*Info, Shirt));
    // Without a unit to ask, the level comes from the experience, by the same table that ShowInfo
    // uses for the progress bar.
    int32_t level = LevelTable().GetLevel(totalExp);
    ShowInfo(totalExp, level, rank, tier, UnitInstance::GetOverall(Info->ClassId, level, rank, tier, 0));
    healthProgressObj->Off();
    RefreshPieceCount();
}

// Needs Info to be set; the callers return before this when it is null.
void CommonUnitIcon::ShowInfo(int32_t totalExp, int32_t level, int32_t rank, int32_t tier, int32_t overall) {
    frameSprite->SetName(FormatText("tier_frame_{0}", tier));
    positionSprite->SetName("position_" + EnumName(Info->Position));
    attributeSprite->SetName("attribute_" + ToLower(EnumName(Info->Attribute)));
    if (const SchoolInfo* school = InfoManager::SchoolInfos().Find(Info->School))
        ResourceManager::SetSchoolIconTexture(*schoolTexture, school->ImgId);
    levelLabel->SetText(std::to_string(level));
    expProgressBar->SetValue(LevelTable().GetCurrentExpProgress(totalExp));
    nameLabel->SetText(LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, Info->ClassId));
    overallLabel->SetText(
        FormatText("{0} [b]{1:n0}[/b]", LanguageManager::GetText(LanguageKey::Overall), overall));
    SetRank(rank);
    // On a small card these are hidden at each fill, after they were written. SetSmall therefore
    // belongs before Set: called later, it hides them only at the next fill.
    if (!_isSmall) return;
    schoolTexture->Off();
    rightTopObj->Off();
    rankGridObj->Off();
}

void CommonUnitIcon::ShowEmpty(bool isEmpty) {
    // The base class gets the parts that depend on there being someone to show; the overall text
    // and the condition corner are cleared here. ShowInfo writes the first again, SetCondition
    // switches on the second.
    CharacterCard::ShowEmpty(isEmpty, {unitTexture->GetObject(), leftTopObj.Get(), schoolTexture->GetObject(),
                                       rightTopObj.Get(), leftBottomObj.Get()});
    if (!isEmpty) return;
    overallLabel->SetText("");
    rightBottomObj->Off();
}

// ---- Its state ----

void CommonUnitIcon::SetCondition(int32_t condition) {
    rightBottomObj->On();
    conditionSprite->SetName(FormatText("Icon_Condition_{0}", condition));
}

void CommonUnitIcon::SetLock(bool isLocked) { lockSprite->SetActive(isLocked); }
void CommonUnitIcon::SetSelectAble(bool isSelectable) { selectAbleSprite->SetActive(isSelectable); }

void CommonUnitIcon::RefreshPieceCount() {
    if (!Info) return;
    std::shared_ptr<const UnitInstance> unit = Unit;
    // A card that shows only a class counts the pieces of the player's own unit of that class, if
    // there is a player and he has one.
    if (!unit && MyPlayer()) unit = MyPlayer()->GetUnitByClassId(Info->ClassId);
    // Rank counts from 1 here: no unit, or one of rank 0, is asked the price of the step from rank
    // 1.
    int32_t rank = unit ? std::max<int32_t>(unit->Rank(), 1) : 1, pieces = unit ? unit->Piece : 0;
    bool isHighest = rank >= ConstantInfo::Unit.MaxRank;
    // At the highest rank there is no next step, so the need is given as 0 and the price is not
    // looked up.
    ShowPieces(*pieceProgressBar, *pieceCountLabel, pieces,
               isHighest ? 0
                         : UnitInstance::GetUnitPieceForRankUp(RewardInstanceType::Unit, Info->Type,
                                                               static_cast<uint8_t>(rank)));
}

}  // namespace vyr
