/*
 * Builds figures from a row of the extra models, a look, and one animator state for each member of
 * an enum but None. MakeNew also adds this component, which knows whether the figure waits:
 * PlayAni sets the flag, and the animator's Entered event leads to EnterWait when the idle state
 * is reached. Referees get the bare animator without the component.
 */
#include "ui/figure/ExtraUnitAnimator.h"

#include "data/enums/VyrClientEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/ExtraUnitModelInfo.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "ui/figure/FigureLooks.h"

COMPONENT(vyr::ExtraUnitAnimator)

namespace vyr {

ExtraUnitAnimator* ExtraUnitAnimator::MakeNew(int32_t extraClassId, int32_t schoolId, bool useOutline) {
    // The row is used without a test, so the id has to be in the table.
    const ExtraUnitModelInfo& model = *InfoManager::ExtraUnitModelInfos().At(extraClassId);
    // The look is derived from this name. One model therefore gives the same person each time for
    // a school, and may give another for the next school.
    FigureLook look = FigureLooks::OfExtra(model.FileName + std::to_string(schoolId),
                                             FigureLooks::ShirtOf(schoolId, false));
    engine::Animator* animator = MakeFigure("ExtraUnit", nullptr, look);
    const std::vector<std::string>& names = VyrClientEnums::ExtraUnitAniNames();
    for (ExtraUnitAniType type : EnumMembers<ExtraUnitAniType>()) {
        // Names are read by the value of the enum, so their list has to keep the order of its
        // members.
        const std::string& name = names[static_cast<size_t>(type)];
        if (type != ExtraUnitAniType::None) animator->AddState(name, name, type == ExtraUnitAniType::Idle);
    }
    auto* extra = animator->GetObject()->AddComponent<ExtraUnitAnimator>();
    extra->_animator = animator;
    if (!useOutline) {
        Figure* figure = animator->GetObject()->GetComponentInChildren<Figure>(true);
        figure->OwnMaterial().SetColor("_OutLineColor", {0, 0, 0, 0});
    }
    // Reaching idle is the sign that an action is over, whichever action it was.
    animator->Entered.Add(
        [extra, idle = names[static_cast<size_t>(ExtraUnitAniType::Idle)]](const std::string& state) {
            if (state == idle) extra->EnterWait();
        });
    return extra;
}

void ExtraUnitAnimator::PlayAni(ExtraUnitAniType type) {
    // Idle counts as waiting at once; any other type clears the flag until the idle state is
    // entered.
    _isWaiting = type == ExtraUnitAniType::Idle;
    _animator->Play(VyrClientEnums::ExtraUnitAniNames()[static_cast<size_t>(type)]);
}

void ExtraUnitAnimator::EnterWait() {
    // Set before the action runs, because the action may call PlayAni, which clears the flag. In
    // the other order a figure that has just begun to act would count as waiting.
    _isWaiting = true;
    if (_waitAction) _waitAction();
}

engine::Animator* ExtraUnitAnimator::MakeRefereeUnitAnimator(int32_t extraClassId, bool isMainReferee,
                                                             int32_t person) {
    const ExtraUnitModelInfo& model = *InfoManager::ExtraUnitModelInfos().At(extraClassId);
    // The number of the person is part of the name, so referees of one model can look different.
    // Their shirt is nearly white and depends on no school.
    FigureLook look = FigureLooks::OfExtra(model.FileName + std::to_string(person), Color{0.93f, 0.93f, 0.95f});
    engine::Animator* animator = MakeFigure(model.FileName, nullptr, look);
    for (RefereeAniType type : EnumMembers<RefereeAniType>()) {
        if (type == RefereeAniType::None) continue;
        const std::string& name = VyrClientEnums::RefereeAniNames()[static_cast<size_t>(type)];
        bool isIdle = type == RefereeAniType::Idle;
        // Only the clip differs between the two kinds of referee; the state keeps its name from
        // the enum, so callers play idle the same way for both.
        animator->AddState(name, !isIdle ? name : isMainReferee ? "idle_main" : "idle_sub", isIdle);
    }
    return animator;
}

}  // namespace vyr
