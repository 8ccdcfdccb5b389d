/*
 * Builds a figure with an Animator and a TempAnimator on the same object, then passes clips and
 * their names on to that Animator. A name has to be added before it is played.
 */
#include "ui/figure/TempAnimator.h"

#include "data/tables/UnitModelInfo.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "ui/figure/FigureLooks.h"

COMPONENT(vyr::TempAnimator)

namespace vyr {

TempAnimator* TempAnimator::MakeNew(int32_t modelId, int32_t schoolId, int32_t clothId) {
    FigureLook look = FigureLooks::OfModel(FigureLooks::FindModel(modelId), schoolId, false, false);
    // Zero or less leaves the clothes that the model brings.
    if (clothId > 0) FigureLooks::Dress(look, clothId);
    Animator* animator = MakeFigure("TempAnimator", nullptr, look);
    auto* temp = animator->GetObject()->AddComponent<TempAnimator>();
    temp->_animator = animator;
    return temp;
}

void TempAnimator::AddAnimation(const std::string& name, const std::string& clip) {
    // The last argument makes the clip loop.
    _animator->AddState(name, clip, true);
}
void TempAnimator::PlayAni(std::string_view name) { _animator->Play(name); }

Material& TempAnimator::material() const {
    return GetObject()->GetComponentInChildren<Figure>(true)->OwnMaterial();
}

}  // namespace vyr
