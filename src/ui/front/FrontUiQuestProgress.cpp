#include "ui/front/FrontUiQuestProgress.h"

#include <algorithm>

#include "app/SoundManager.h"
#include "data/load/InfoManager.h"
#include "data/records/GameTexts.h"
#include "data/records/QuestInstance.h"
#include "data/tables/QuestInfo.h"
#include "engine/Tween.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::FrontUiQuestProgress)

namespace vyr {

void FrontUiQuestProgress::OnWake() { ground->Off(); }

void FrontUiQuestProgress::Add(std::shared_ptr<QuestInstance> quest) {
    if (!quest) return;
    auto same = std::find_if(_waiting.begin(), _waiting.end(),
                             [&](const auto& waiting) { return waiting->ClassId == quest->ClassId; });
    if (same != _waiting.end()) {
        *same = std::move(quest);
    } else {
        _waiting.push_back(std::move(quest));
    }
    if (!_show) StartRoutine(_show, CoShow());
}

void FrontUiQuestProgress::SetShowLock(bool isLocked) { _isLocked = isLocked; }

bool FrontUiQuestProgress::Fill(const QuestInstance& quest) {
    const QuestInfo* info = InfoManager::QuestInfos().Find(quest.ClassId);
    if (!info) return false;
    nameLabel->SetText(GameTexts::GetQuestText(*info, true));
    int32_t progress = quest.IsPlaying() ? std::min(quest.Progress, info->Count) : info->Count;
    countLabel->SetText(std::to_string(progress) + "/" + std::to_string(info->Count));
    doneSprite->SetActive(progress >= info->Count);
    return true;
}

Routine FrontUiQuestProgress::CoShow() {
    constexpr float SlideSeconds = 0.25f, ShownSeconds = 1.6f;
    Object* object = ground->GetObject();
    auto slide = [this, object](float from, float to) {
        auto place = [this, object](float part) { object->SetLocalPosition({part * ground->Width(), 0, 0}); };
        place(from);
        TweenValue(object, from, to, SlideSeconds, place).Ease(EaseType::easeOutQuad).RealTime();
    };
    while (!_waiting.empty()) {
        if (_isLocked) {
            co_await NextFrame();
            continue;
        }
        std::shared_ptr<QuestInstance> quest = _waiting.front();
        _waiting.pop_front();
        if (!Fill(*quest)) continue;
        object->On();
        SoundManager::PlaySfxSound(ExceptionSfxType::UiQuestNotify01, false);
        slide(1.1f, 0);
        co_await RealSeconds(SlideSeconds + ShownSeconds);
        slide(0, 1.1f);
        co_await RealSeconds(SlideSeconds);
        object->Off();
    }
}

}  // namespace vyr
