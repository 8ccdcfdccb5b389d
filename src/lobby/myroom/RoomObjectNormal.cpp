/*
 * Shows one piece of furniture, either from a record or, for trying out, from a class id alone.
 * Both ways load the table entry first; picture, collider, place and rect all follow from it
 * together with cell, height and flip. The record itself isn't kept but looked up by seq each
 * time, so a piece whose record has gone notices it by itself. Whether the piece is at work
 * decides which effect plays and whether its belt runs.
 */
#include "lobby/myroom/RoomObjectNormal.h"

#include <algorithm>

#include "client/rules/RoomRules.h"
#include "data/enums/TagType.h"
#include "data/load/InfoManager.h"
#include "data/records/MyRoomInstances.h"
#include "engine/world/BoxCollider.h"
#include "lobby/myroom/RoomLivePicture.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomPicture.h"
#include "lobby/myroom/RoomPictures.h"
#include "lobby/myroom/RoomSpace.h"
#include "ui/effect/CommonEffect.h"

COMPONENT(vyr::RoomObjectNormal)

namespace vyr {

namespace {

constexpr float WallObjectHeight = -8, WallObjectDepth = -3, CarpetDepth = -1;

float StartDepth(RoomGeometry::ObjectType type) {
    if (RoomPlaces::IsWallObject(type)) return WallObjectDepth;
    return type == RoomGeometry::ObjectType::Carpet ? CarpetDepth : 0;
}

}  // namespace

void RoomObjectNormal::InitDetail() {
    boxCollider->GetObject()->SetTag(EnumName(TagType::MyRoomObject));
    livePicture->GetObject()->SetLocalAngles({90, 0, 0});
    SetShowType(ShowType::Hide);
}

void RoomObjectNormal::SetShowType(ShowType type) {
    _showType = type;
    SetActive(type == ShowType::Show);
}

void RoomObjectNormal::Set(int32_t objectClassId) {
    // Without a seq the piece has no record, and Obj() gives null.
    _seq = 0;
    _info = InfoManager::MyRoomObjectInfos().At(objectClassId);
    boxCollider->Size = {_info->ColliderSize.x * 0.01f, 0, _info->ColliderSize.y * 0.01f};
    SetDepthPoint(StartDepth(_info->Type));
}

void RoomObjectNormal::Set(const MyRoomObjectInstance& record) {
    // The order counts: this call clears _seq and loads _info, SetFlip needs _info, _pos and
    // _height to place the piece, and SleepEffectCheck finds the record only once _seq is set.
    Set(record.ClassId);
    _pos = {float(record.PosX), float(record.PosY)};
    // A height of 0 in the record means the one from the table.
    _height = record.Height != 0 ? record.Height : int16_t(_info->HeightBase);
    SetFlip(record.IsFlip);
    _seq = record.Seq;
    SleepEffectCheck();
}

MyRoomObjectInstance* RoomObjectNormal::Obj() const {
    const auto* record = _seq != 0 ? Manager().Records().Objects.Find(_seq) : nullptr;
    return record ? record->get() : nullptr;
}

bool RoomObjectNormal::IsInOpenRoom() const {
    const MyRoomObjectInstance* record = Obj();
    const RoomSpace* space = record ? Manager().GetSpace(record->RoomId) : nullptr;
    return space && space->CurrentOpenState() == RoomSpace::OpenState::Open;
}

// ---- its place ----

void RoomObjectNormal::SetPosition(Vec2 pos, int16_t height) {
    _pos = pos;
    _height = height;
    RefreshPosition();
}

void RoomObjectNormal::SetFlip(bool isFlip) {
    _isFlip = isFlip;
    std::string name = std::to_string(_info->ImgId);
    bool hasOwnPicture = isFlip && _info->IsUseFlipImg;
    if (hasOwnPicture) name += "_flip";
    // A picture drawn for the turned side is used as it is; only without one is the normal picture
    // mirrored.
    spriteRenderer->IsFlipped = isFlip && !hasOwnPicture;
    bool isOnWall = RoomPlaces::IsWallObject(_info->Type);
    spriteRenderer->SetPicture(isOnWall ? RoomPictures::GetWallSprite(name)
                                        : RoomPictures::GetObjectSprite(name));
    // The path goes along with its "_flip", by which the live picture knows the side.
    livePicture->ShowFor(*spriteRenderer, RoomPictures::PathOf(name, isOnWall));

    Object& collider = *boxCollider->GetObject();
    // The collider is mirrored in both cases, as the table gives it for the side that isn't
    // turned.
    float side = isFlip ? -1 : 1;
    collider.SetLocalPosition({_info->ColliderPos.x * 0.01f * side, 0, _info->ColliderPos.y * 0.01f});
    collider.SetLocalAngles({0, _info->ColliderAngle * side, 0});
    RefreshPosition();
}

void RoomObjectNormal::RefreshPosition() {
    Vec2 focus = RoomGeometry::GetFocusPos(*_info, _isFlip);
    glm::vec3 place;
    if (RoomPlaces::IsWallObject(_info->Type)) {
        place = RoomGeometry::GetWallWorldPosition(_pos.x, _pos.y);
        place.y = WallObjectHeight;
        // Height 1 is the lowest step, so 3 lies 2 * 0.174 = 0.348 further up.
        place.z += RoomGeometry::OneHeight * float(_height - 1);
    } else {
        place = RoomGeometry::GetWorldPosition(_pos.x, _pos.y);
        // Sorted by the middle of the piece and not by its cell, so that a large piece isn't
        // judged by one end.
        place.y = RoomGeometry::GetHeight(GetWorldCenterZ(), _info->Type);
    }
    GetObject()->SetLocalPosition(place - glm::vec3(focus.x, 0, focus.y));
    SetObjectRect(RoomGeometry::GetObjectRect(*_info, _pos, _isFlip));
}

float RoomObjectNormal::GetWorldCenterZ() const {
    QzRect rect = RoomGeometry::GetObjectRect(*_info, _pos, _isFlip);
    // _pos is the last cell on both axes: a rect of 3 by 1 at (4, 2) has its middle at (3, 2), so
    // z is 5 * -0.0947 = -0.47.
    return RoomGeometry::GetWorldPosition(_pos.x - (rect.width - 1) / 2, _pos.y - (rect.height - 1) / 2).z;
}

void RoomObjectNormal::SetColor(Color color) { spriteRenderer->Tint = color; }
void RoomObjectNormal::SetColliderEnabled(bool isEnabled) { boxCollider->SetEnabled(isEnabled); }

// ---- effects ----

void RoomObjectNormal::PlayEffect(Ref<CommonEffect>& effect, UIEffect type) {
    // Made at the first use and then kept. The corner is taken from the picture's size at that
    // moment. An effect that is playing isn't started again, so the check can be repeated freely.
    if (!effect) {
        effect = CommonEffect::Make(GetObject(), type);
        Object& object = *effect->GetObject();
        glm::vec2 corner = spriteRenderer->Size * glm::vec2(0.3f, 0.25f);  // beside whoever works there
        object.SetLocalPosition({corner.x, 0.1f, corner.y});
        object.SetLocalScale(glm::vec3(0.005f));
        object.SetLocalAngles({90, 0, 0});
    }
    if (!effect->IsPlaying()) effect->Play();
}

void RoomObjectNormal::SleepEffectCheck() {
    RoomRecords records = Manager().Records();
    const MyRoomObjectInstance* record = Obj();
    // Without inventory or record, effects and belt stay as they are.
    if (!records.Inventory || !record) return;
    const auto* item = records.Inventory->Find(_info->ClassId);
    // Only a piece that yields rewards over time and isn't being levelled up shows work or sleep.
    bool isMaking = _info->CoolTimeReward && !_info->CoolTimeReward->Rewards.empty() &&
                    !(item && (*item)->IsPlayingLevelUp());
    // Stopped before the early return, so a piece that makes nothing doesn't keep its belt
    // running.
    livePicture->SetWorking(false);
    if (!isMaking) return HideEffect();
    bool isStopped = RoomRules::IsCoolTimeRewardStop(*record, Manager().GetMyRoomCoin(), records.Units,
                                                     records.Coaches, records.Rooms);
    livePicture->SetWorking(!isStopped);
    // Hides the opposite effect first, so that work and sleep don't show together.
    if (Ref<CommonEffect>& other = isStopped ? _workEffect : _sleepEffect) other->Hide();
    isStopped ? PlayEffect(_sleepEffect, UIEffect::UIMyRoomSleep)
              : PlayEffect(_workEffect, UIEffect::UIMyRoomWork);
}

void RoomObjectNormal::PlayLevelUpEffect() { PlayEffect(_levelUpEffect, UIEffect::UIMyRoomLvUp); }

void RoomObjectNormal::HideEffect() {
    // The level-up effect is left out and plays to its end.
    for (const Ref<CommonEffect>& effect : {_sleepEffect, _workEffect}) {
        if (effect) effect->Hide();
    }
}

}  // namespace vyr
