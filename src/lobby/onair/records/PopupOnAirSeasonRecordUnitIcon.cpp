/*
 * Shows the leader of one category as a button that reports its category when tapped. Init fixes
 * the category and its caption, Set fills in the player, and SetSelected changes the colours. The
 * value comes from the season's ranking, but the level and rank of the pictured unit come from the
 * league table.
 */
#include "lobby/onair/records/PopupOnAirSeasonRecordUnitIcon.h"

#include <algorithm>

#include "data/enums/LanguageKey.h"
#include "data/load/InfoManager.h"
#include "data/records/OnAirInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/VyrLeagueInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Picture.h"
#include "lobby/onair/OnAirTeam.h"
#include "ui/icon/CommonUnitIcon.h"

COMPONENT(vyr::PopupOnAirSeasonRecordUnitIcon)

namespace vyr {

static LanguageKey NameOfCategory(OnAirUnitCategory category) {
    switch (category) {
        case OnAirUnitCategory::Score: return LanguageKey::ScoreAttack;
        case OnAirUnitCategory::ScoreRate: return LanguageKey::AttackRate;
        case OnAirUnitCategory::Serve: return LanguageKey::ScoreServe;
        case OnAirUnitCategory::Block: return LanguageKey::ScoreBlock;
        case OnAirUnitCategory::ReceiveRate: return LanguageKey::ReceiveRate;
        case OnAirUnitCategory::SetRate: return LanguageKey::SetRate;
    }
    // Reached just for a value outside the enum. As the switch has no default, a compiler can warn
    // when a category is added without a name.
    return LanguageKey::None;
}

// How the unit plays in the league; none when it is not among its school's players.
static const VyrLeagueInfo::UnitData* FindLeagueUnit(const OnAirGameSeasonUnitRecord& record) {
    const VyrLeagueInfo& league = *InfoManager::VyrLeagueInfos().At(VyrLeagueInfo::LeagueClassId);
    for (const VyrLeagueInfo::SchoolData& school : league.SchoolDatas) {
        if (school.SchoolId != record.School) continue;
        // The result points into the league table, so it is not to be freed and is valid as long
        // as that table is.
        auto found = std::ranges::find(school.Units, record.UnitClassId, &VyrLeagueInfo::UnitData::ClassId);
        if (found != school.Units.end()) return &*found;
    }
    return nullptr;
}

void PopupOnAirSeasonRecordUnitIcon::Init(OnAirUnitCategory category, std::function<void(int)> clicked) {
    constexpr float IconScale = 0.5f;
    _category = category;
    // The category doubles as the button's index, which is what the callback gets back.
    PickButton::Init(static_cast<int>(category), std::move(clicked));
    captionLabel->SetText(LanguageManager::GetText(NameOfCategory(category)) + " " +
                          LanguageManager::GetText(LanguageKey::FirstRanking));
    unitIcon->Init(10, IconScale, false);
    unitIcon->SetShowPieceProgressObj(false);
}

void PopupOnAirSeasonRecordUnitIcon::Set(const OnAirGameSeasonUnitRecord* best,
                                         const OnAirUnitRanking& ranking) {
    // Both a missing leader and a leader who is not in the league table end in null here. So data
    // being set also means that best is set, which the lines below rely on when they read *best.
    const VyrLeagueInfo::UnitData* data = best ? FindLeagueUnit(*best) : nullptr;
    schoolTexture->SetActive(data != nullptr);
    valueLabel->SetText(data ? ranking.GetText(*best, _category) : "-");
    nameLabel->SetText(data ? LanguageManager::GetTypeText(LanguageType::UnitName, data->ClassId) : "");
    if (!data) {
        unitIcon->Set(nullptr);
    } else {
        // The icon takes total experience and not a level, so the level from the league table is
        // converted first.
        const ExpTableInfo& exp = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
        unitIcon->Set(InfoManager::UnitInfos().Find(data->ClassId), exp.LevelToTotalExp(data->Level),
                      data->Rank, 1);
        OnAirTeam::ShowEmblem(best->School, *schoolTexture);
    }
    // The name stands in this button's own nameLabel, so the one inside the unit icon is switched
    // off.
    unitIcon->nameLabel->Off();
}

void PopupOnAirSeasonRecordUnitIcon::SetSelected(bool isSelected) {
    // The base comes first, so that the caption size and colours set below are the ones that
    // remain.
    PickButton::SetSelected(isSelected);
    constexpr int CaptionSize = 22;
    Color ink = Color::FromHex(isSelected ? "172A4F" : "FFFFFF");
    captionLabel->SetFontSize(CaptionSize);
    // The caption is gold while not selected, but turns dark with the other texts when selected.
    captionLabel->SetColor(isSelected ? ink : Color::FromHex("FFD45C"));
    valueLabel->SetColor(ink);
    nameLabel->SetColor(ink);
}

}  // namespace vyr
