// The animations with which screens, popups and some widgets open: which tracks move which objects.
#pragma once
#include "core/common/XmlDataExtension.h"
#include "data/enums/PopupType.h"
#include "data/enums/SceneType.h"

namespace vyr {

class UiTimelineInfo {
  public:
    CLASS_ENUM(CustomType, int32_t, None, BattleController, BattleResultTypeStage, GachaResultUnitPanel,
               GachaResultCoachPanel, DailySelectTeam, DailyRanking, GoodMakeDetail, GoodMakeMaterial,
               GoodMakeOverall, CharacterInven1, CharacterInven2, GoodMakeDetailTypeUnit,
               GoodMakeDetailTypeNormal, GoodMakeDetailTypeEquipment, GoodMakeDetailTypeCoach,
               GoodMakeDetailTypeSkill, PassSeasonReward, PassMission, GachaUnitPickUp, GachaCoach,
               CharacterBookUnitStat, CharacterBookUnitSkill, BattleLoadingTypePvP, GachaSkill,
               GachaEquipment, GoodMakeRecycle, GachaCamera, TournamentWin, MiniGameSlot, MyRoomUiNormal,
               MyRoomUiDeco, MyRoomUiInstall)

    struct TrackData {
        std::string TrackName;
        std::string ObjectPlace;  // the path of the object that it moves
    };

    struct PlayData {
        int32_t CustomId = 0;           // one screen may have several
        float EndTime = 0;              // above 0: seconds after which the interface is free again
        Array<std::string> VoiceFiles;  // one of them may be heard
        Dict<std::string, TrackData> Tracks;

      protected:
        explicit PlayData(const XElement& e);
    };
    struct SceneData : PlayData {
        vyr::SceneType SceneType{};
        explicit SceneData(const XElement& e);
    };
    struct PopupData : PlayData {
        vyr::PopupType PopupType{};
        explicit PopupData(const XElement& e);
    };
    struct CustomData : PlayData {
        UiTimelineInfo::CustomType CustomType{};
        explicit CustomData(const XElement& e);
    };

    explicit UiTimelineInfo(const XElement& category);

    Dict<SceneType, Dict<int32_t, SceneData>> SceneDatas;  // then by CustomId
    Dict<PopupType, Dict<int32_t, PopupData>> PopupDatas;
    Dict<CustomType, CustomData> CustomDatas;
};

}  // namespace vyr
