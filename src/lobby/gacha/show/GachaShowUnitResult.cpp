/*
 * Fills the page of a drawn player from his record, in the steps that GachaShowCharacterResult
 * leaves to be overridden. InitDetail makes the icons that the showing steps write into, so it has
 * to come first. ShowCard and CardParts work on one card, ShowInfo on a second icon, the texts,
 * the skills and the stat graph. LineOf and PlayLine find words and voice through the same text
 * entry, so what is read and what is heard belong together.
 */
#include "lobby/gacha/show/GachaShowUnitResult.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/GachaTextInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "engine/widgets/Sprite.h"
#include "lobby/character/detail/LobbyCharacterStatGraph.h"
#include "lobby/gacha/film/GachaBackdrop.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "ui/SoundManager.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::GachaShowUnitResult)

namespace vyr {

// The order matters: GraphStatTextNames follows it entry by entry, and one index picks both the
// label and the value in the graph. A stat moved in one array has to move in the other.
static constexpr StatType GraphStatTypes[] = {StatType::Power, StatType::Receive, StatType::Block,
                                              StatType::Jump,  StatType::Toss,    StatType::Serve};
static constexpr LanguageKey GraphStatTextNames[] = {LanguageKey::GraphPower, LanguageKey::GraphReceive,
                                                     LanguageKey::GraphBlock, LanguageKey::GraphJump,
                                                     LanguageKey::GraphToss,  LanguageKey::GraphServe};

void GachaShowUnitResult::InitDetail() {
    GachaShowCharacterResult::InitDetail();
    _changeUnitIcon = MakeIcon<CommonUnitIcon>(changeIconObj, 20, 1.0f, false);
    _changeUnitIcon->SetShowPieceProgressObj(false);
    _unitIcon = MakeIcon<CommonUnitIcon>(iconObj, 10, 0.7f, false);
    _unitIcon->SetShowPieceProgressObj(false);
    _unitIcon->nameLabel->Off();
    for (Object& place : originalSkillIconObjs)
        _originalSkillIcons.push_back(MakeIcon<CommonSkillIcon>(&place, 10, 0.6f, nullptr, false, true));
    for (int i = 0; i < graphStatLabels.Count(); i++)
        graphStatLabels[i].SetText(LanguageManager::GetText(GraphStatTextNames[i]));
}

CharacterCard& GachaShowUnitResult::ShowCard(const GachaCharacter& who) {
    _changeUnitIcon->Set(&who.Unit(), 0, 1, 1);
    return *_changeUnitIcon;
}

// The parts point at objects inside the card itself, so InitDetail must have run, and the pointers
// are good only as long as the card is.
std::vector<GachaShowCharacterResult::CardPart> GachaShowUnitResult::CardParts() {
    CommonUnitIcon& card = *_changeUnitIcon;
    return {{card.bgSprite->GetObject(), 0.25f, 0.25f, {}, 0},
            {card.unitTexture->GetObject(), 0.1f, 0, {}, 0},
            {card.leftTopObj, 0.12f, 0, {-64, 96}, 1},
            {card.rightTopObj, 0.12f, 0, {84, 120}, 0.6f},
            {card.schoolTexture->GetObject(), 0.12f, 0, {-97, 31}, 0.6f},
            {card.leftBottomObj, 0.12f, 0, {-77, -94}, 1},
            {card.rankGridObj, 0.12f, 0, {46, -94}, 1.25f}};
}

void GachaShowUnitResult::ShowInfo(const GachaCharacter& who) {
    // Held for the whole method, since ShowSkills and ShowGraph take the record by reference.
    std::shared_ptr<const UnitInstance> unit = who.UnitRecord();
    // Still in his school's shirt, as the figure beside it.
    _unitIcon->Set(unit->Info, unit->TotalExp, unit->Rank(), unit->Tier());
    positionLabel->SetText(GameTexts::GetPositionName(who.Unit().Position));
    overallLabel->SetText(FormatText("{0:n0}", unit->GetOverall()));
    characterAnimator->SetUnit(who.Unit().ClassId, 0, 0);
    ShowSkills(*unit);
    ShowGraph(*unit);
}

void GachaShowUnitResult::ShowSkills(const UnitInstance& unit) {
    const auto& skills = InfoManager::UnitSkillInfo().GetOriginalSkillList(unit.ClassId());
    for (size_t i = 0; i < _originalSkillIcons.size(); i++) {
        CommonSkillIcon& icon = *_originalSkillIcons[i];
        // With one skill and two icons the second is set empty, so nothing stays there from the
        // player before. Skills beyond the icons are left out.
        bool isThere = i < skills.size();
        isThere ? icon.Set(unit.Info, skills[i], unit.GetSkillLevel(skills[i]->SkillClassId))
                : icon.SetEmpty();
        icon.levelNumObj->Off();
    }
}

void GachaShowUnitResult::ShowGraph(const UnitInstance& unit) {
    LobbyCharacterStatGraph::Values values;
    // Each stat becomes its share of the highest value it can have: 60 of 120 gives 0.5. The title
    // bonuses of the one who plays are passed in with it. A maximum of 0 is lifted to 1, so the
    // division never meets a zero.
    for (size_t i = 0; i < values.size(); i++)
        values[i] = float(UnitStats::GetUnitStat(unit, GraphStatTypes[i], MyPlayer()->TitleStatAdds)) /
                    float(std::max(1, StatLimits::GetStatMaxValue(GraphStatTypes[i])));
    graph->Show(values, false);
}

// ---- what he says ----

static const GachaTextInfo* TextOf(const GachaCharacter& who) {
    // Null both for a player without a text id and for an id that the table doesn't hold; LineOf
    // then gives an empty line and PlayLine stays silent.
    return who.Unit().GachaTextId > 0 ? InfoManager::GachaTextInfos().Find(who.Unit().GachaTextId) : nullptr;
}

std::string GachaShowUnitResult::LineOf(const GachaCharacter& who) {
    const GachaTextInfo* text = TextOf(who);
    return text ? LanguageManager::GetTypeText(LanguageType::UnitGachaText, text->TextId) : "";
}

void GachaShowUnitResult::PlayLine(const GachaCharacter& who) {
    if (const GachaTextInfo* text = TextOf(who)) SoundManager::PlayVoice(text->VoiceFile);
}

}  // namespace vyr
