/*
 * Puts the earners into the room: a coach, a walker or a piece of furniture. The shared Init keeps
 * the table row and hands over to the InitDetail of the kind. Both kinds of people build their
 * figure with MakeFigure and add animations to it afterwards, and the walker then keeps itself
 * going, as each finished walk starts the next.
 */
#include "lobby/home/idle/LobbyHomeCoolTimeRewardModel.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/enums/CameraLayer.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/DeckInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitModelInfo.h"
#include "engine/Scene.h"
#include "engine/Tween.h"
#include "lobby/home/room/MyHomeFurniture.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/TempAnimator.h"

COMPONENT(vyr::LobbyHomeCoolTimeRewardModel)
COMPONENT(vyr::LobbyHomeCoolTimeRewardModelCoach)
COMPONENT(vyr::LobbyHomeCoolTimeRewardModelUnit)
COMPONENT(vyr::LobbyHomeCoolTimeRewardModelFurniture)

namespace vyr {

static glm::vec3 ToGlm(const Vec3& v) { return {v.x, v.y, v.z}; }

void LobbyHomeCoolTimeRewardModel::Init(const CoolTimeRewardInfo& info) {
    // Must come before InitDetail, which reads the row through _info.
    _info = &info;
    InitDetail();
}

// ---- people ----

const CoolTimeRewardInfo::ModelUnitData& LobbyHomeCoolTimeRewardModelPerson::GetData() const {
    // The cast isn't checked: a row whose ModelType is a person must carry ModelUnitData.
    return static_cast<const Data&>(*_info->Data);
}

void LobbyHomeCoolTimeRewardModelPerson::MakeFigure(int32_t modelId, int32_t schoolId, int32_t clothId) {
    _animator = TempAnimator::MakeNew(modelId, schoolId, clothId);
    _animator->GetObject()->SetParentAtOrigin(GetObject());
    _animator->GetObject()->SetLocalScale(glm::vec3(HomeFigureSize));
    _animator->GetObject()->SetLayerOfAll(int(CameraLayer::BattleUnit));
    // StandAt turns the figure, so it can only be called once _animator exists. Without any points
    // the figure stays at its parent's origin.
    if (!GetData().MoveDatas.empty()) StandAt(GetData().MoveDatas[0]);
}

void LobbyHomeCoolTimeRewardModelPerson::StandAt(const Data::MoveData& point) {
    GetObject()->SetLocalPosition(ToGlm(point.Pos));
    // Only the figure turns. This component's own object takes the position, and the icon follows
    // that one.
    _animator->GetObject()->SetLocalAngles(ToGlm(point.Rotate));
}

// ---- the coach ----

static const CoachInfo* FindTrainingCoach() {
    // A missing deck, coach or table row each ends in null, and InitDetail then falls back to the
    // default figure of the reward row.
    const std::shared_ptr<DeckInstance>* deck = MyPlayer()->DeckList.Find(DeckType::AutoTraining);
    std::shared_ptr<CoachInstance> coach = deck ? MyPlayer()->GetCoach((*deck)->CoachId) : nullptr;
    return coach ? InfoManager::CoachInfos().Find(coach->ClassId()) : nullptr;
}

void LobbyHomeCoolTimeRewardModelCoach::InitDetail() {
    if (const CoachInfo* coach = FindTrainingCoach()) {
        const UnitModelInfo* model = InfoManager::UnitModelInfos().Find(coach->ModelId);
        MakeFigure(coach->ModelId, TeamColors::MySchool(), model ? model->OriginClothId : 0);
    } else {
        MakeFigure(GetData().DefaultModelId, TeamColors::MySchool(), GetData().DefaultClothId);
    }
    for (RefereeAniType type : EnumMembers<RefereeAniType>()) {
        if (type == RefereeAniType::None) continue;
        // PlayAni looks names up in the same table, so what it asks for matches what is added
        // here. Idle alone is tied to a differently named entry, and None is left out.
        const std::string& name = VyrClientEnums::RefereeAniNames()[static_cast<size_t>(type)];
        _animator->AddAnimation(name, type == RefereeAniType::Idle ? "idle_main" : name);
    }
}

void LobbyHomeCoolTimeRewardModelCoach::PlayAni(RefereeAniType aniType) {
    _animator->PlayAni(VyrClientEnums::RefereeAniNames()[static_cast<size_t>(aniType)]);
}

// ---- one who walks ----

void LobbyHomeCoolTimeRewardModelUnit::InitDetail() {
    MakeFigure(GetData().DefaultModelId, TeamColors::MySchool(), GetData().DefaultClothId);
    _animator->AddAnimation("run", "c_Walk");
    // NextMove indexes the points and divides by their number, so it must not start on an empty
    // list.
    if (!GetData().MoveDatas.empty()) NextMove();
}

void LobbyHomeCoolTimeRewardModelUnit::NextMove() {
    constexpr float Seconds = 12;  // however long the way is
    const auto& points = GetData().MoveDatas;
    // Starts exactly on the current point and takes its angles, which the figure keeps for the
    // whole walk. With three points the index runs 0, 1, 2, 0; with a single one the walk leads to
    // the same place.
    StandAt(points[_moveIndex]);
    _moveIndex = (_moveIndex + 1) % points.size();
    TweenPosition(GetObject(), ToGlm(points[_moveIndex].Pos), Seconds).Then([this] { NextMove(); });
}

// ---- furniture ----

void LobbyHomeCoolTimeRewardModelFurniture::InitDetail() {
    // As with people, the row's ModelType has to match the kind of its Data, since nothing checks
    // the cast.
    const auto& data = static_cast<const CoolTimeRewardInfo::ModelFurnitureData&>(*_info->Data);
    GetObject()->SetLocalPosition(ToGlm(data.Pos));
    GetObject()->SetLocalAngles(ToGlm(data.Rotate));
    MyHomeFurniture* piece = MakeInstance(GetTemplate<MyHomeFurniture>(), GetObject());
    piece->GetObject()->SetLayer(int(CameraLayer::BattleMap));
    piece->SetMesh(data.FurnitureId);
}

}  // namespace vyr
