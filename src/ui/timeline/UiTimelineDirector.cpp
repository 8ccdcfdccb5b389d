/*
 * Runs the opening animations of screens and builds those of popups and custom parts. Play ends
 * whatever still runs, makes a timeline from a table row and an asset, and hands both the timeline
 * and the end action to a component on an object of its own. OnStep watches that timeline, and
 * Finish releases the lock, destroys the object and runs the end action. The Playing service holds
 * the current director, through which IsPlaying and FinishCheck reach it. The two Make functions
 * stop at building: their timelines are neither started nor tracked here.
 */
#include "ui/timeline/UiTimelineDirector.h"

#include <limits>

#include "data/load/InfoManager.h"
#include "engine/Clock.h"
#include "engine/Engine.h"
#include "engine/Random.h"
#include "engine/Scene.h"
#include "engine/world/Timeline.h"
#include "ui/SoundManager.h"
#include "ui/front/FrontUiManager.h"
#include "ui/front/FrontUiSceneChange.h"
#include "ui/timeline/Entrance.h"

COMPONENT(vyr::UiTimelineDirector)

namespace vyr {

namespace {

constexpr float FrameSeconds = 1 / 60.0f;
constexpr float CoverSeconds = 0.08f;  // until the cover of the change has left enough to see something

struct Playing : Service {
    // Nothing in this code sets it back to null, so IsPlaying relies on the Ref letting go once
    // the director is destroyed.
    Ref<UiTimelineDirector> Director;
    Event<> Started;
};

using PlayData = UiTimelineInfo::PlayData;

// What the table says, none when it has no such row.
template <class Key, class Data>
const Data* FindData(const Dict<Key, Dict<int32_t, Data>>& all, Key key, int32_t customId) {
    // Null both when the key has no variants at all and when it has some but not this customId.
    const Dict<int32_t, Data>* variants = all.Find(key);
    return variants ? variants->Find(customId) : nullptr;
}

template <class Type>
std::shared_ptr<const TimelineAsset> FindAsset(Type type, int32_t customId) {
    std::string name(EnumName(type));
    return TimelineAsset::Find(customId == 0 ? name : name + std::to_string(customId));
}

// An object of its own: a new component on a part of the interface would lay that out anew.
Entrance& EntranceBelow(Object* holder) {
    // An object made by an earlier call is taken again, so asking twice for the same holder does
    // not stack entrances.
    Object* object = holder->FindPath(Entrance::Name);
    if (!object) object = Object::Create(Entrance::Name, holder);
    return *object->GetOrAddComponent<Entrance>();
}

// Those that the row names, otherwise `whole`.
std::vector<Ref<Object>> TopsOf(const PlayData& data, const std::vector<Object*>& whole, auto find) {
    std::vector<Ref<Object>> tops;
    for (const auto& [name, track] : data.Tracks) tops.push_back(find(track.ObjectPlace));
    if (tops.empty()) tops.assign(whole.begin(), whole.end());
    return tops;
}

// A recorded timeline, or the usual entrance where none is recorded or only its length; none when there is
// neither.
template <class Find>
Timeline* MakeTimeline(Object* holder, const PlayData* data, std::shared_ptr<const TimelineAsset> asset,
                       const std::vector<Object*>& whole, Find find) {
    // The row decides first: without it even a recorded asset is not played.
    if (!data) return nullptr;
    if (!asset) asset = TimelineAsset::Find(Entrance::Name);
    if (!asset) return nullptr;
    Timeline* timeline;
    // An asset without tracks gives nothing but its length, so the movement has to come from
    // Entrance, applied to the tops.
    if (!asset->Tracks().empty()) {
        timeline = holder->GetOrAddComponent<Timeline>();
        timeline->SetAsset(std::move(asset));
        for (const auto& [name, track] : data->Tracks) timeline->Bind(name, find(track.ObjectPlace));
    } else {
        Entrance& entrance = EntranceBelow(holder);
        entrance.SetAsset(std::move(asset));
        entrance.SetTops(TopsOf(*data, whole, find));
        timeline = &entrance;
    }
    // Play reckons the time of unlocking by the real clock too, so lock and animation keep the
    // same pace.
    timeline->IsRealTime = true;
    return timeline;
}

Timeline* MakeDirector(const PlayData* data, std::shared_ptr<const TimelineAsset> asset, Object* root) {
    return MakeTimeline(root, data, std::move(asset), {root},
                        [root](const std::string& place) { return root->FindPath(place); });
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
    // The earlier animation ends before the new row is looked up, so its end action runs even when
    // this call then returns false.
    FinishCheck(false);
    const auto* data = FindData(InfoManager::UiTimelineInfo().SceneDatas, scene, customId);
    if (!data) return false;
    Object* object = Object::Create("UiTimelineDirector");
    Ref<Timeline> timeline =
        MakeTimeline(object, data, FindAsset(scene, customId), Scenes::Active()->Objects(),
                     [](const std::string& place) { return Scenes::FindObject(place); });
    // The object had to exist before, as the timeline is a component on or below it; without a
    // timeline it must not stay behind.
    if (!timeline) {
        object->Destroy();
        return false;
    }

    auto* director = object->AddComponent<UiTimelineDirector>();
    director->_timeline = timeline;
    Engine::Get<Playing>().Director = director;
    director->_end = std::move(end);
    // An EndTime of 0 or less locks up to the end. With 0.5 the screen is free after half a
    // second, while 0.01, less than a frame, takes no lock unless isForceLock asks for it.
    bool isToTheEnd = isForceLock || data->EndTime <= 0;
    if (isToTheEnd || data->EndTime > FrameSeconds) director->_lock = std::make_unique<ScreenLock>();
    // The largest double is never reached, so such a lock is left to Finish or OnDestroy.
    director->_unlockTime =
        isToTheEnd ? std::numeric_limits<double>::max() : Clock::RealTime() + data->EndTime;

    // From -0.08 the timeline needs 0.08 seconds to reach its beginning, time that would otherwise
    // be lost behind the cover.
    if (FrontUiManager::GetInstance()->sceneChange->IsSeen()) timeline->SetTime(-CoverSeconds);
    timeline->Play();
    // Director is set by now, so whoever listens to Started finds IsPlaying true.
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
    // Has to come before Finish, which would take the action and run it.
    if (isClearEndAction) director->_end = nullptr;
    // Brings the objects to their final places at once; without the Evaluate they could stay where
    // the animation was cut off.
    director->_timeline->SetTime(director->_timeline->Duration());
    director->_timeline->Evaluate();
    director->Finish();
}

void UiTimelineDirector::OnStep() {
    // The lock may go well before the timeline ends, and the animation then runs on over a usable
    // screen.
    if (_lock && Clock::RealTime() >= _unlockTime) _lock = nullptr;
    if (!_timeline->IsPlaying()) Finish();
}

void UiTimelineDirector::Finish() {
    // The action is moved to a local and runs last, since the component may be gone by then. With
    // _end emptied, a second Finish, as from an end action that calls Play, cannot run it again.
    Action end = std::exchange(_end, nullptr);
    _lock = nullptr;
    GetObject()->Destroy();
    if (end) end();
}

// Its scene goes before it has ended.
void UiTimelineDirector::OnDestroy() { _lock = nullptr; }

}  // namespace vyr
