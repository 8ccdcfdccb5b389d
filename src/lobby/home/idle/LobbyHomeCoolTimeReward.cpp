/*
 * Builds a model and an icon for each usable reward row, then keeps the icons in step with time,
 * camera and player. Init fills _objList, which the timer and frame methods walk, so before Init
 * they have nothing to do. A tap travels from the icon through the bound ClickObj into a request,
 * and its answer ends in ResultTake, which shows the gains and refreshes the icons.
 */
#include "lobby/home/idle/LobbyHomeCoolTimeReward.h"

#include <cmath>

#include "client/Ask.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "engine/Scene.h"
#include "lobby/home/idle/LobbyHomeCoolTimeRewardModel.h"
#include "lobby/home/idle/LobbyHomeCoolTimeRewardObj.h"
#include "net/packets/TrainingPackets.h"
#include "ui/front/FrontUiManager.h"

COMPONENT(vyr::LobbyHomeCoolTimeReward)

namespace vyr {

static LobbyHomeCoolTimeRewardModel* MakeModel(CoolTimeRewardModelType type, Object& parent) {
    switch (type) {
        case CoolTimeRewardModelType::AutoTrainingCoach:
            return MakeInstance(GetTemplate<LobbyHomeCoolTimeRewardModelCoach>(), &parent);
        case CoolTimeRewardModelType::Unit:
            return MakeInstance(GetTemplate<LobbyHomeCoolTimeRewardModelUnit>(), &parent);
        case CoolTimeRewardModelType::Furniture:
            return MakeInstance(GetTemplate<LobbyHomeCoolTimeRewardModelFurniture>(), &parent);
        default: return nullptr;
    }
}

void LobbyHomeCoolTimeReward::Init(Object& modelParent) {
    for (const auto& [classId, info] : InfoManager::CoolTimeRewardInfos()) {
        // Rows that are off, carry no Data or have an unknown type end as null and are skipped, so
        // a model can rely on Data being set.
        LobbyHomeCoolTimeRewardModel* model =
            info->IsEnable && info->Data ? MakeModel(info->ModelType, modelParent) : nullptr;
        if (!model) continue;
        model->Init(*info);
        // With several coach rows the last one stays; with none CoachModel stays empty.
        if (auto* coach = dynamic_cast<LobbyHomeCoolTimeRewardModelCoach*>(model)) CoachModel = coach;
        auto* icon = MakeInstance(GetTemplate<LobbyHomeCoolTimeRewardObj>(), GetObject());
        icon->Init(*info, *model, Bound(this, &LobbyHomeCoolTimeReward::ClickObj));
        _objList.push_back(icon);
    }
}

void LobbyHomeCoolTimeReward::TimerCheck() {
    for (const auto& icon : _objList) icon->TimeCheck();
}

// No icon covers another one, however near their owners stand.
static void StepAside(Object& icon, const Object& other) {
    constexpr float Size = 96;
    glm::vec3 place = icon.LocalPosition(), way = place - other.LocalPosition();
    if (std::abs(way.x) >= Size || std::abs(way.y) >= Size) return;
    // Only x moves: with the other at x 100 and this one at 130 on the same height, it lands at
    // 196.
    icon.SetLocalPosition({other.LocalPosition().x + Size, place.y, 0});
}

void LobbyHomeCoolTimeReward::OnLateStep() {
    for (size_t i = 0; i < _objList.size(); i++) {
        // FollowModel sets the place afresh, so last frame's shifts don't add up. The icon is then
        // held only against earlier ones, which already have their place for this frame.
        _objList[i]->FollowModel();
        for (size_t other = 0; other < i; other++)
            StepAside(*_objList[i]->GetObject(), *_objList[other]->GetObject());
    }
}

void LobbyHomeCoolTimeReward::ClickObj(int32_t coolTimeClassId) {
    RequestTrainingTakeCoolTimeReward order;
    order.CoolTimeClassId = coolTimeClassId;
    Ask(this, order, &LobbyHomeCoolTimeReward::ResultTake);
}

void LobbyHomeCoolTimeReward::ResultTake(const Gains& gains) {
    FrontUiManager::ShowCommonReward(gains);
    for (const auto& icon : _objList) icon->Refresh();
}

}  // namespace vyr
