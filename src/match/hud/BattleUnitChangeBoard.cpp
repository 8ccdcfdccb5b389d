/*
 * Slides in boards that name the unit coming on and the one going off. AddUnitChangeBoard hands
 * the pair to the first board whose routine is not running; that board fills its two lines, plays
 * CoShow and switches itself off, which frees it for the next pair. Init must give the school ids
 * first, as the colours come from them. Hiding the boards only changes their alpha, so their time
 * runs on unseen.
 */
#include "match/hud/BattleUnitChangeBoard.h"

#include "core/common/Numbers.h"
#include "data/tables/LanguageManager.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "match/court/BattleUnit.h"
#include "match/hud/ColorPlate.h"

COMPONENT(vyr::BattleUnitChangeBoardObj)
COMPONENT(vyr::BattleUnitChangeBoard)

namespace vyr {

void BattleUnitChangeBoardObj::Show(std::array<const BattleUnit*, 2> units,
                                    std::array<int32_t, 2> schoolIds) {
    On();
    for (int i : {0, 1}) {
        const BattleUnit* unit = units[static_cast<size_t>(i)];
        lines[i].SetActive(unit);
        if (!unit) continue;
        ColorPlate::Colors colors =
            ColorPlate::OfSchool(schoolIds[unit->Team - 1u], unit->Team == 2 && schoolIds[0] == schoolIds[1]);
        boardPlates[i].SetColor(colors.Ground);
        unitPositions[i].SetColor(colors.Text);
        unitNames[i].SetColor(colors.Text);
        unitPositions[i].SetText(EnumName(unit->Position()));
        unitNames[i].SetText(
            LanguageManager::GetTypeText(LanguageManager::LanguageType::UnitName, unit->ClassId()));
        unitAttributes[i].SetName("attribute_" + ToLower(EnumName(unit->UnitInfo->Attribute)));
    }
    StartRoutine(_coShow, CoShow());
}

// In together, out one after the other.
Routine BattleUnitChangeBoardObj::CoShow() {
    constexpr float outside = -480, seconds = 0.2f;
    for (Widget& line : lines) {
        line.GetObject()->SetLocalPosition({outside, line.GetObject()->LocalPosition().y, 0});
        TweenX(line.GetObject(), 0, seconds);
    }
    // The time of the slide plus 3 seconds to read. With two slides out of 0.2 each, a board is
    // taken for 3.6 seconds.
    co_await Seconds(seconds + 3);
    for (Widget& line : lines) {
        TweenX(line.GetObject(), outside, seconds);
        co_await Seconds(seconds);
    }
    Off();
}

void BattleUnitChangeBoard::AddUnitChangeBoard(const BattleUnit* in, const BattleUnit* out) {
    for (BattleUnitChangeBoardObj& board : boards) {
        if (!board.IsShowing()) return board.Show({in, out}, _schoolIds);
    }
}

void BattleUnitChangeBoard::ShowChangeBoard() { boardsObj->SetAlpha(1); }
void BattleUnitChangeBoard::HideChangeBoard() { boardsObj->SetAlpha(0); }

}  // namespace vyr
