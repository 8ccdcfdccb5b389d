#include "ui/timeline/UiTimelineDirector.h"

#include <limits>

#include "app/SoundManager.h"
#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/world/Timeline.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::UiTimelineDirector)

namespace vyr {

namespace {

struct Playing : Service {
    Ref<UiTimelineDirector> Director;
    Event<> Started;
};

using PlayData = UiTimelineInfo::PlayData;

// What the table says, none when it has no such row.
template <class Key, class Data>
const Data* FindData(const Dict<Key, Dict<int32_t, Data>>& all, Key key, int32_t customId) {
    const Dict<int32_t, Data>* variants = all.Find(key);
    return variants ? variants->Find(customId) : nullptr;
}

template <class Type>
std::shared_ptr<const TimelineAsset> FindAsset(Type type, int32_t customId) {
    std::string name(EnumName(type));
    return TimelineAsset::Find(customId == 0 ? name : name + std::to_string(customId));
}

Timeline* MakeDirector(const PlayData* data, std::shared_ptr<const TimelineAsset> asset, Object* root) {
    if (!data || !asset) return nullptr;
    Timeline* timeline = root->GetOrAddComponent<Timeline>();
    timeline->IsRealTime = true;
    timeline->SetAsset(std::move(asset));
    for (const auto& [name, track] : data->Tracks) timeline->Bind(name, root->FindPath(track.ObjectPlace));
    return timeline;
}

}  // namespace

Timeline* UiTimelineDirector::MakeCustomDirector(UiTimelineInfo::CustomType type, Object* root) {
    if (!InfoManager::IsLoaded<UiTimelineInfo>()) return nullptr;
    return MakeDirector(InfoManager::UiTimelineInfo().CustomDatas.Find(type), FindAsset(type, 0), root);
}

Timeline* UiTimelineDirector::MakePopupDirector(PopupType type, int32_t customId, Object* root) {
    if (!InfoManager::IsLoaded<UiTimelineInfo>()) return nullptr;
    return MakeDirector(FindData(InfoManager::UiTimelineInfo().PopupDatas, type, customId),
                        FindAsset(type, customId), root);
}

// --- entry animations

bool UiTimelineDirector::Play(SceneType scene, int32_t customId, Action end, bool isForceLock,
                              bool isPlayVoice) {
    FinishCheck(false);
    const auto* data = FindData(InfoManager::UiTimelineInfo().SceneDatas, scene, customId);
    std::shared_ptr<const TimelineAsset> asset = FindAsset(scene, customId);
    if (!data || !asset) return false;

    auto* director = Object::Create("UiTimelineDirector")->AddComponent<UiTimelineDirector>();
    Engine::Get<Playing>().Director = director;
    director->_end = std::move(end);
    director->_lock = std::make_unique<ScreenLock>();
    bool isToTheEnd = isForceLock || data->EndTime <= 0;
    director->_unlockTime =
        isToTheEnd ? std::numeric_limits<double>::max() : Clock::RealTime() + data->EndTime;

    Timeline& timeline = *director->_timeline;
    timeline.IsRealTime = true;
    timeline.SetAsset(std::move(asset));
    for (const auto& [name, track] : data->Tracks) timeline.Bind(name, Scenes::FindObject(track.ObjectPlace));
    timeline.Play();
    Started().Run();
    if (isPlayVoice && !data->VoiceFiles.empty())
        SoundManager::PlayVoice(data->VoiceFiles[Random::Below(data->VoiceFiles.Count())]);
    return true;
}

Event<>& UiTimelineDirector::Started() { return Engine::Get<Playing>().Started; }
bool UiTimelineDirector::IsPlaying() { return Engine::Get<Playing>().Director != nullptr; }

void UiTimelineDirector::FinishCheck(bool isClearEndAction) {
    UiTimelineDirector* director = Engine::Get<Playing>().Director;
    if (!director) return;
    if (isClearEndAction) director->_end = nullptr;
    director->_timeline->SetTime(director->_timeline->Duration());
    director->_timeline->Evaluate();
    director->Finish();
}

void UiTimelineDirector::OnStep() {
    if (_lock && Clock::RealTime() >= _unlockTime) _lock = nullptr;
    if (!_timeline->IsPlaying()) Finish();
}

void UiTimelineDirector::Finish() {
    Action end = std::exchange(_end, nullptr);
    _lock = nullptr;
    GetObject()->Destroy();
    if (end) end();
}

// Its scene goes before it has ended.
void UiTimelineDirector::OnDestroy() { _lock = nullptr; }

}  // namespace vyr
