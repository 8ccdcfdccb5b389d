/*
 * Compares two states of a unit and shows each stat that rose as a line that floats in, rests and
 * fades. The overload with levels makes two copies of the unit and passes them to the other one,
 * which collects the gains and starts CoShow. The lines stay in _objs for later calls, so a new
 * call first stops the running routine and hides them.
 */
#include "ui/stat/CommonUnitStatUp.h"

#include <algorithm>

#include "client/rules/UnitStats.h"
#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/UnitInstance.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTween.h"

COMPONENT(vyr::CommonUnitStatUp)
COMPONENT(vyr::CommonUnitStatUpObj)

namespace vyr {

CommonUnitStatUp* CommonUnitStatUp::Make(Object* parent, glm::vec3 position) {
    auto* statUp = MakeInstance(GetTemplate<CommonUnitStatUp>(), parent);
    statUp->GetObject()->SetLocalPosition(position);
    return statUp;
}

void CommonUnitStatUp::Set(const UnitInstance& prevUnit, const UnitInstance& currUnit) {
    Gains gains;
    for (StatType type : StatTypes) {
        int32_t gain = UnitStats::GetUnitStat(currUnit, type) - UnitStats::GetUnitStat(prevUnit, type);
        // Stats that fell or stayed the same get no line.
        if (gain > 0) gains.push_back({type, gain});
    }
    HideAllObj();
    StartRoutine(_coShow, CoShow(std::move(gains)));
}

void CommonUnitStatUp::Set(const UnitInstance& unit, int32_t prevLevel, int32_t currLevel) {
    const ExpTableInfo& table = *InfoManager::ExpTableInfos().At(ConstantInfo::Unit.ExpTableId);
    // Copies, so that the unit itself keeps its experience.
    auto before = UnitStats::CopyUnit(unit), after = UnitStats::CopyUnit(unit);
    before->SetTotalExp(table.LevelToTotalExp(prevLevel));
    after->SetTotalExp(table.LevelToTotalExp(currLevel));
    Set(*before, *after);
}

void CommonUnitStatUp::HideAllObj() {
    _coShow.Stop();
    for (const Ref<CommonUnitStatUpObj>& obj : _objs) obj->Off();
}

// One after the other, each rising out of the one below it.
Routine CommonUnitStatUp::CoShow(Gains gains) {
    constexpr float Between = 0.12f, Rising = 0.3f, Rest = 1.2f;
    // n lines have n - 1 gaps; counting at least 2 lines avoids a division by zero. With a Room of
    // 120, 4 lines lie 40 apart; with 280 or more, 6 lines get the full 56.
    const float step = std::min(56.0f, Room / float(std::max<size_t>(gains.size(), 2) - 1));
    for (size_t i = 0; i < gains.size(); ++i) {
        if (i == _objs.size()) _objs.push_back(MakeInstance(pattern.Get(), GetObject()));
        CommonUnitStatUpObj& obj = *_objs[i];
        obj.On();
        obj.iconSprite->SetName("stat_icon_" + EnumName(gains[i].first));
        obj.textLabel->SetText(
            FormatText("{0} +{1:n0}", GameTexts::GetStatName(gains[i].first), gains[i].second));
        float place = -step * float(i);
        // Starts one step below its place: with a step of 56 the second line rises from -112 to
        // -56.
        obj.GetObject()->SetLocalPosition({0, place - step, 0});
        obj.widget->SetAlpha(0);
        TweenY(obj.GetObject(), place, Rising).Ease(EaseType::easeOutBack);
        TweenAlpha(obj.GetObject(), 1, Rising);
        co_await Seconds(Between);
    }
    co_await Seconds(Rest);
    for (const Ref<CommonUnitStatUpObj>& obj : _objs) TweenAlpha(obj->GetObject(), 0, Rising);
    co_await Seconds(Rising);
    for (const Ref<CommonUnitStatUpObj>& obj : _objs) obj->Off();
}

}  // namespace vyr
