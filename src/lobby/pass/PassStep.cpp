#include "lobby/pass/PassStep.h"

#include "core/common/FormatText.h"
#include "data/load/InfoManager.h"
#include "data/records/VyrPassInstance.h"
#include "data/tables/VyrPassInfo.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "ui/icon/CommonItemIcon.h"

COMPONENT(vyr::PassStep)

namespace vyr {

void PassStep::Init(int32_t index, std::function<bool(int32_t, Track)> take) {
    _index = index;
    for (Track track : {Free, Paid}) {
        std::function<bool()> click = [=] { return take(index, track); };
        _icons[track] = MakeIcon<CommonItemIcon>(&iconObjs[track], 3, 0.6f, click, true);
    }
    levelLabel->SetText("LV. " + std::to_string(index + 1));
}

void PassStep::Set(const VyrPassInstance& pass, const RewardGoodFixed& free, const RewardGoodFixed& paid) {
    const VyrPassInfo& info = *InfoManager::VyrPassInfos().At(pass.ClassId);
    pointLabel->SetText(FormatText("{0:n0}", info.StepPoint * _index));
    currentSprite->SetActive(_index == pass.GetCurrentStep());
    bool isReached = _index <= pass.GetCurrentStep();
    SetTrack(Free, free, pass.FreeStep, isReached);
    SetTrack(Paid, paid, pass.PaidStep, isReached && pass.IsPaidPass());
}

void PassStep::SetTrack(Track track, const RewardGoodFixed& reward, int32_t taken, bool isReached) {
    bool isTaken = _index < taken;
    _icons[track]->Set(reward);
    _icons[track]->SetAlpha(isTaken ? 0.5f : 1);
    checkSprites[track].SetActive(isTaken);
    lockSprites[track].SetActive(!isReached);
    nextSprites[track].SetActive(isReached && _index == taken);
}

}  // namespace vyr
