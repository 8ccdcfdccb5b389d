// Where each type of quest leads, and what is pointed at there.
#pragma once
#include <functional>

#include "core/common/Vectors.h"
#include "core/common/XElement.h"
#include "data/enums/MoveSceneType.h"
#include "data/tables/QuestInfo.h"

namespace vyr {

class QuestMoveSceneInfo {
  public:
    struct EffectData {
        std::string EffectTarget;  // the path of an object of the interface
        Vec2 EffectPos;
        Vec2 EffectScale;
    };
    struct MoveSceneData {
        QuestInfo::QuestType QuestType{};
        vyr::MoveSceneType MoveSceneType{};
        std::vector<EffectData> EffectDatas;
    };

    explicit QuestMoveSceneInfo(const XElement& category);

    MoveSceneType GetMoveSceneType(QuestInfo::QuestType type) const;         // None: nowhere
    const MoveSceneData* GetMoveSceneData(QuestInfo::QuestType type) const;  // none: nowhere
    // Shows the screen with its hints. The action follows when the player comes back.
    static void MoveScene(const MoveSceneData& data, std::function<void()> backAction);

    // The lobby's part of it: keeps the hints for the next screen, and moves there.
    struct Lobby {
        std::function<void(const std::vector<EffectData>& effects)> SetEffect;
        std::function<void(MoveSceneType type, int32_t extraId, std::function<void()> backAction)>
            QuickMoveScene;
    };
    static void SetLobby(Lobby lobby);

  private:
    std::vector<MoveSceneData> _datas;  // of several for one quest type the first counts
};

}  // namespace vyr
