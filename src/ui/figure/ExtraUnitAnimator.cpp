#include "ui/figure/ExtraUnitAnimator.h"

#include "data/enums/VyrClientEnums.h"
#include "data/load/InfoManager.h"
#include "data/tables/ExtraUnitModelInfo.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"

COMPONENT(vyr::ExtraUnitAnimator)

namespace vyr {

engine::Animator* ExtraUnitAnimator::MakeRefereeUnitAnimator(int32_t extraClassId, bool isMainReferee) {
    const ExtraUnitModelInfo& model = *InfoManager::ExtraUnitModelInfos().At(extraClassId);
    FigureLook look;
    look.Shirt = Color{0.93f, 0.93f, 0.95f};
    look.Hair = Color::FromName(model.FileName);
    engine::Animator* animator = MakeFigure(model.FileName, nullptr, look);
    for (RefereeAniType type : EnumMembers<RefereeAniType>()) {
        if (type == RefereeAniType::None) continue;
        const std::string& name = VyrClientEnums::RefereeAniNames()[static_cast<size_t>(type)];
        bool isIdle = type == RefereeAniType::Idle;
        animator->AddState(name, !isIdle ? name : isMainReferee ? "idle_main" : "idle_sub", isIdle);
    }
    return animator;
}

}  // namespace vyr
