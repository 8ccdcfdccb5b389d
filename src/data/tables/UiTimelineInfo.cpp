/*
 * Files the timelines by what they open. The PlayData constructor reads the part that all share,
 * and each derived one adds the type that serves as its key. Screens and popups are then found by
 * type and CustomId, widgets by type alone.
 */
#include "data/tables/UiTimelineInfo.h"

namespace vyr {

UiTimelineInfo::PlayData::PlayData(const XElement& e)
    : CustomId(GetInt(e, "CustomId")),
      EndTime(GetFloat(e, "EndTime")),
      VoiceFiles(GetStringArray(e, "VoiceFile")) {
    for (const XElement& track : e.Elements("Track")) {
        std::string name = GetString(track, "TrackName");
        // The name is stored twice, as the key and as the track's own TrackName.
        Tracks.Add(name, {name, GetString(track, "ObjectPlace")});
    }
}

UiTimelineInfo::SceneData::SceneData(const XElement& e)
    : PlayData(e), SceneType(GetEnum<vyr::SceneType>(e, "SceneType")) {}
UiTimelineInfo::PopupData::PopupData(const XElement& e)
    : PlayData(e), PopupType(GetEnum<vyr::PopupType>(e, "PopupType")) {}
UiTimelineInfo::CustomData::CustomData(const XElement& e)
    : PlayData(e), CustomType(GetEnum<UiTimelineInfo::CustomType>(e, "CustomType")) {}

UiTimelineInfo::UiTimelineInfo(const XElement& category) {
    for (const XElement& e : category.Elements("UiTimeline")) {
        SceneData data(e);
        // CustomId still serves as the key although data is moved in the same call, because moving
        // leaves a plain integer unchanged.
        SceneDatas.GetOrAdd(data.SceneType).Add(data.CustomId, std::move(data));
    }
    for (const XElement& e : category.Elements("PopupTimeline")) {
        PopupData data(e);
        PopupDatas.GetOrAdd(data.PopupType).Add(data.CustomId, std::move(data));
    }
    CustomDatas = ReadChildren<CustomData>(category, "CustomTimeline", &CustomData::CustomType);
}

}  // namespace vyr
