/*
 * Drives one unit or coach in the room: who it is, where it stands, which animation it plays and
 * how it is layered among the furniture. Init has to come first, then Set, which makes the figure
 * and puts it on a free cell or a seat; after that UpdateMove advances it. Work at an object goes
 * before sitting, and both go before walking, while an emoticon suspends them all until its time
 * is over. One timer, _aniPlayTimer, decides when something new may happen, and changes of place
 * or occupation restart it. Movement is reckoned on the floor in x and z; height and drawing depth
 * are derived from the position afterwards.
 */
#include "lobby/myroom/RoomOperator.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>

#include "data/enums/ShaderType.h"
#include "data/enums/TagType.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/MyRoomInstances.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Random.h"
#include "engine/world/BoxCollider.h"
#include "engine/world/Figure.h"
#include "lobby/myroom/RoomManager.h"
#include "lobby/myroom/RoomObjectNormal.h"
#include "lobby/myroom/RoomPicture.h"
#include "ui/figure/TeamColors.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::RoomOperator)

namespace vyr {

namespace {

using Emoticon = RoomOperator::EmoticonKind;
using Layer = RoomGeometry::ObjectLayerType;

constexpr float WalkSpeed = 0.45f, FigureSize = 0.65f;
constexpr float RoomReach = 2.5f, NearReach = 1.2f;  // how far away a seat may be
constexpr float ShadowDepth = -0.5f;                 // on carpets, below furniture
// Where it looks: 0 away from the viewer, 90 to the right.
constexpr float TopLeft = -45, TopRight = 45, BottomLeft = -140, BottomRight = 140;
constexpr int FigureQueue = 2600;  // it is drawn as a whole, like the pictures around it

// Whole seconds without the upper bound: 3 and 10 give 3 to 9.
float SecondsBetween(int from, int to) { return float(from + Random::Below(to - from)); }

// Counts the free cells in a row, starting next to the given one, which is not tested itself. From
// (2, 3) with step (1, 0), if x = 3 and 4 are free and 5 is not, the result is 2. The loop ends
// only at a cell that is not free, so IsFree has to refuse cells beyond the edge.
int PathLength(const RoomCells& cells, Vec2 from, Vec2 step) {
    int count = 0;
    while (cells.IsFree(Layer::Object, int(from.x + step.x * float(count + 1)),
                        int(from.y + step.y * float(count + 1))))
        count++;
    return count;
}

}  // namespace

void RoomOperator::Init(RoomManager& manager) {
    _manager = &manager;
    obj->ResetPlace();
    obj->SetLocalAngles({90, 0, 0});
    boxCollider->GetObject()->SetLocalPosition({0, 0, 0.5f});
    boxCollider->GetObject()->SetTag(EnumName(TagType::MyRoomOperator));
    boxCollider->Size = {0.45f, 0, 1};
    shadow->GetObject()->SetLocalAngles({90, 0, 0});
    shadow->SetPicture(MakeDiscPicture());
    shadow->Size = {0.52f, 0.24f};
    shadow->Tint = {0, 0, 0, 0.28f};
    shadow->Depth = ShadowDepth;
}

// ---- who it is ----

IUnit* RoomOperator::Operator() const {
    // Looked up anew at each call, so no pointer to a record is kept and callers have to expect
    // null.
    RoomRecords records = _manager->Records();
    return MyRoomInstance::FindIn(records.Units, records.Coaches)(_type, _id);
}

// Type and id are stored before the checks, because Operator searches by them. When the result is
// false no figure has been made by this call, and methods that use _animator directly, such as
// SetHealth, need one.
bool RoomOperator::Set(RewardInstanceType type, uint64_t id) {
    _type = type;
    _id = id;
    const IUnit* person = Operator();
    if (!person) return false;
    // With an inventory in the records the figure wears the colours of the player's own school,
    // otherwise those of the person's school.
    bool isMine = _manager->Records().Inventory != nullptr;
    int32_t school = isMine ? TeamColors::MySchool() : person->School();
    if (type == RewardInstanceType::Coach) {
        if (!InfoManager::CoachInfos().Contains(person->ClassId())) return false;
        _animator = UnitAnimator::MakeNewCoach(person->ClassId(), school, false);
    } else {
        if (!InfoManager::UnitInfos().Contains(person->ClassId())) return false;
        // Whatever is not a coach is treated as a unit here, so the type must match the record for
        // this cast to hold.
        int32_t costume = static_cast<const UnitInstance*>(person)->GetModelId();
        _animator = UnitAnimator::MakeNewUnit(person->ClassId(), school, false, false, costume);
    }
    _animator->GetObject()->SetParentAtOrigin(obj);
    _animator->GetObject()->SetLocalScale(glm::vec3(FigureSize));
    _animator->GetObject()->SetLayerOfAll(GetObject()->Layer());
    _animator->isIgnoreGraphicLevel = true;
    _animator->SetShowHealthEffect(false);
    _animator->ChangeShader(ShaderType::VyrMyRoomUnit);
    _animator->SetForceRenderQueue(FigureQueue);
    _animator->PlayAni(UnitAniType::Walk);
    _aniPlayTime = SecondsBetween(3, 10);
    Face(BottomRight);
    // The position comes before the search for a seat, since GoToSeat measures its reach from
    // where the figure is. Half of the time it then sits at once, if a seat is within reach,
    // instead of walking there.
    ResetRandomPosition();
    if (Random::Below(2) == 0 && GoToSeat(RoomReach)) SitDown();
    return true;
}

int32_t RoomOperator::TextId() const {
    const IUnit* person = Operator();
    if (!person) return 0;
    if (_type == RewardInstanceType::Coach) {
        const CoachInfo* info = InfoManager::CoachInfos().Find(person->ClassId());
        return info ? info->MyRoomTextId : 0;
    }
    const UnitInfo* info = InfoManager::UnitInfos().Find(person->ClassId());
    return info ? info->MyRoomTextId : 0;
}

void RoomOperator::SetHealth(float health) {
    // The exchange stores the new value and yields the old one, so the animation is refreshed only
    // on a change.
    if (std::exchange(_health, health) != health) RefreshWaitAni();
}

std::string RoomOperator::OwnWaitAni() const {
    // The place of work decides first, then the seat. An empty result leaves the choice to the
    // animator, and PlayEmoticon reads it as standing.
    if (_setObject && _setObject->Info().CoolTimeReward)
        return _setObject->Info().CoolTimeReward->OperatorSetData.WaitAniName;
    return _isSitting ? "room_Sit" : "";
}

// Whoever is tired waits in another way; but not on a seat.
void RoomOperator::RefreshWaitAni() {
    std::string own = OwnWaitAni();
    // With a health of 80 the animator gets 20 and then 80, so it sees a change although _health
    // is the same as before. The own animation is set last, so that it replaces what health has
    // chosen.
    _animator->SetHealth(100 - _health);
    _animator->SetHealth(_health);
    if (!own.empty()) _animator->SetCustomAni(UnitAniType::Wait, own);
}

void RoomOperator::Show() {
    // UpdateMove does nothing while this is false, so timers and walks stand still for a hidden
    // figure.
    _isShow = true;
    On();
}
void RoomOperator::Hide() {
    _isShow = false;
    Off();
}

// ---- where it is ----

void RoomOperator::PlaceAt(glm::vec3 position) {
    // The y that was passed in is dropped and computed from z, so callers need to get only x and z
    // right.
    position.y = RoomGeometry::GetHeight(position.z, MyRoomObjectInfo::ObjectType::None);
    GetObject()->SetLocalPosition(position);
}

void RoomOperator::SetPosition(Vec2 cell) { PlaceAt(RoomGeometry::GetWorldPosition(cell.x, cell.y)); }

void RoomOperator::ForceResetPosition(Vec2 cell) {
    // Standing up moves the figure to the nearest empty cell, so it must come before SetPosition
    // or it would undo it. The seat is also dropped for one that was only on its way there.
    if (_isSitting) StandUp();
    _seat.reset();
    SetPosition(cell);
    _isMoving = false;
}

void RoomOperator::ResetRandomPosition() {
    const RoomCells& cells = _manager->Cells;
    for (const auto& [roomId, room] : _manager->Records().Rooms) {
        for (int32_t i = 0; i < room->SetOperatorIds.Count(); i++) {
            // Ids and types are parallel lists, one entry per inhabitant. A room without an empty
            // cell is passed over, and if none is found any empty cell will do.
            if (Is(room->SetOperatorTypes[i], room->SetOperatorIds[i]) &&
                cells.GetRoomEmptyCellCount(roomId) > 0)
                return ForceResetPosition(cells.GetRandomRoomEmptyPos(roomId));
        }
    }
    ForceResetPosition(cells.GetRandomEmptyPos());
}

void RoomOperator::Face(float angle) {
    _angle = angle;
    _animator->GetObject()->SetLocalAngles({0, angle, 0});
}

void RoomOperator::SetMyRoomObject(RoomObjectNormal* object) {
    // Taking away work that it does not have changes nothing; otherwise the timer of an idle
    // figure would start again.
    if (!object && !_isWorking) return;
    if (_isSitting) StandUp();
    _isWorking = object != nullptr;
    _setObject = object;
    // Undoes the lift of the former place; RefreshMyRoomObjectPos sets the new one if there is
    // one.
    obj->SetLocalPosition({0, 0, 0});
    shadow->SetActive(!object);  // its place has one of its own
    RefreshWaitAni();
    RefreshMyRoomObjectPos();
}

// Starts the wait for the next action again, 3 to 9 seconds at work and 10 to 29 otherwise, and
// puts a worker back on its spot. StopEmoticon uses it too, to return from an emoticon to work.
void RoomOperator::RefreshMyRoomObjectPos() {
    _aniPlayTimer = 0;
    _aniPlayTime = _setObject ? SecondsBetween(3, 10) : SecondsBetween(10, 30);
    if (!_setObject || !_setObject->Info().CoolTimeReward) return;
    const auto& spot = _setObject->Info().CoolTimeReward->OperatorSetData;
    _animator->PlayAni(UnitAniType::Wait);
    // The spot is counted back from the object's position, and a flipped object has its axes
    // exchanged. For an object at (5, 4) with a spot of 1 and 2 the cell is (4, 2), flipped it is
    // (3, 3).
    Vec2 back(float(spot.PosX), float(spot.PosY));
    if (_setObject->IsFlip()) std::swap(back.x, back.y);
    SetPosition(_setObject->Pos() - back);
    // Lift is in hundredths: 25 raises the figure by 0.25 within its own object, while the cell
    // stays the same.
    obj->SetLocalPosition({0, 0, spot.Lift * 0.01f});
    _isMoving = false;
    // Flipping the object exchanges left and right, so a spot that faces left faces right on a
    // flipped one.
    bool isLeft = spot.IsLeftDir != _setObject->IsFlip();
    Face(spot.IsTopDir ? (isLeft ? TopLeft : TopRight) : (isLeft ? BottomLeft : BottomRight));
}

// ---- emoticons ----

Emoticon RoomOperator::GetRandomEmoticonType(const IUnit& unit) {
    // Without any health left it can only wait; otherwise the four cheerful kinds are equally
    // likely.
    if (unit.MyRoomHealth() == 0) return Emoticon::Wait;
    constexpr Emoticon Kinds[] = {Emoticon::Fighting, Emoticon::Laugh, Emoticon::Greate, Emoticon::Nice};
    return Kinds[Random::Below(4)];
}

void RoomOperator::SetEmoticonType(Emoticon type) {
    // The emoticon's time does not advance until PlayEmoticon unlocks it. Meanwhile the type alone
    // already keeps the figure from walking on.
    _isLockEmoticonTimer = true;
    _emoticonType = type;
}

void RoomOperator::PlayEmoticon(float time) {
    if (_emoticonType == Emoticon::None) return;
    _isLockEmoticonTimer = false;
    _emoticonPlayTimer = 0;
    _emoticonPlayTime = time;
    _manager->TellEmoticon(*this, true);
    if (!OwnWaitAni().empty()) {  // it sits
        // On a seat or at work it keeps its direction and cheers sitting; for Wait it simply goes
        // on with the animation it has.
        if (_emoticonType != Emoticon::Wait) PlayOnce("room_SitCheer");
        return;
    }
    // Keeps the side and turns only to the front: 45 becomes 140, and -45 becomes -140.
    Face(_angle > 0 ? BottomRight : BottomLeft);  // towards the viewer
    switch (_emoticonType) {
        case Emoticon::Fighting:
        case Emoticon::Laugh: return _animator->PlayAni(UnitAniType::EmoteFighting);
        case Emoticon::Greate: return _animator->PlayAni(UnitAniType::EmoteGreat);
        case Emoticon::Nice: return _animator->PlayAni(UnitAniType::EmoteNice);
        case Emoticon::Wait:
            // Waiting replaces the time that was asked for by 3 or 4 seconds.
            _emoticonPlayTime = SecondsBetween(3, 5);
            return _animator->PlayAni(UnitAniType::Wait);
        default:
            return _animator->PlayAni(Random::Below(2) == 0 ? UnitAniType::EmoteGreat
                                                            : UnitAniType::EmoteNice);
    }
}

void RoomOperator::StopEmoticon() {
    _emoticonType = Emoticon::None;
    RefreshMyRoomObjectPos();
    // A worker has been given its waiting animation by the call above. For the others _isMoving
    // and _destPos were left alone, so an interrupted walk goes on to the same end.
    if (!_setObject && !_isSitting) _animator->PlayAni(UnitAniType::Walk);
    _manager->TellEmoticon(*this, false);
}

// ---- what it does ----

void RoomOperator::UpdateMove(float delta) {
    if (!_isShow || !_animator) return;
    _animator->SkinnedMeshRenderer()->Look.HasShadow = false;  // it has one that lies on the floor
    if (_setObject) SetDepth(_setObject->DepthPoint() + 0.1f);
    // Checked before the next line reads the seat's object, since the furniture may have been
    // taken away under the figure. The depth is set ahead of the emoticon branch so that it stays
    // right during one.
    if (_isSitting && !_seat->IsThere()) StandUp();
    if (_isSitting) SetDepth(_seat->Object->DepthPoint() + 0.1f);
    if (_emoticonType != Emoticon::None) return UpdateEmoticon(delta);
    _aniPlayTimer += delta;
    if (_aniPlayTimer > _aniPlayTime) {
        if (_setObject) return UpdateWork();
        // One that stands up here may still show an emoticon; if it does not, it chooses a walk in
        // this same update.
        if (_isSitting && Random::Below(2) == 0) StandUp();
        if (StartEmoticon()) return;
    }
    if (_setObject || _isSitting) return;
    _isMoving ? Walk(delta) : ChooseWalk();
    RefreshDepth();
}

void RoomOperator::UpdateEmoticon(float delta) {
    if (_emoticonPlayTimer > _emoticonPlayTime) StopEmoticon();
    if (!_isLockEmoticonTimer) _emoticonPlayTimer += delta;
}

// One at a time has something to say.
bool RoomOperator::StartEmoticon() {
    // The timer starts again even if nothing is said, so the next attempt comes 10 to 29 seconds
    // later and not at the next update.
    _aniPlayTime = SecondsBetween(10, 30);
    _aniPlayTimer = 0;
    const IUnit* person = Operator();
    bool isQuiet = std::ranges::none_of(_manager->OperatorList(), [this](const Ref<RoomOperator>& other) {
        return other.Get() != this && other->EmoticonType() != Emoticon::None;
    });
    if (!isQuiet || !person) return false;
    _emoticonType = GetRandomEmoticonType(*person);
    PlayEmoticon(2);
    return true;
}

void RoomOperator::UpdateWork() {
    // Another animation is still the last one played. The timer is left expired, so this is asked
    // again at each update until it waits.
    if (_animator->LastPlayAni() != UnitAniType::Wait) return;
    _aniPlayTime = SecondsBetween(3, 10);
    _aniPlayTimer = 0;
    const MyRoomObjectInstance* record = _setObject->Obj();
    const auto& reward = _setObject->Info().CoolTimeReward;
    if (!record || !reward || reward->OperatorSetData.AniNames.empty()) return;
    RoomRecords records = _manager->Records();
    if (RoomRules::IsCoolTimeRewardStop(*record, _manager->GetMyRoomCoin(), records.Units, records.Coaches,
                                        records.Rooms))
        return;
    const std::vector<std::string>& names = reward->OperatorSetData.AniNames;
    PlayOnce(names[size_t(Random::Below(int(names.size())))]);
}

void RoomOperator::PlayOnce(const std::string& aniName) {
    // Serve is a slot that takes any named animation, and it has to be filled before it is played.
    _animator->SetCustomAni(UnitAniType::Serve, aniName);
    _animator->PlayAni(UnitAniType::Serve);
}

void RoomOperator::Walk(float delta) {
    glm::vec3 position = GetObject()->LocalPosition();
    // Takes off the height that PlaceAt added, which would otherwise count as part of the way.
    position.y = 0;
    glm::vec3 way = _destPos - position;
    if (way.x != 0 && way.z != 0)
        Face(way.z > 0 ? (way.x < 0 ? TopLeft : TopRight) : (way.x < 0 ? BottomLeft : BottomRight));
    float length = glm::length(way), step = WalkSpeed * delta;
    // With a step of 0.045 and 0.09 to go it covers half of the way; with 0.03 to go it lands
    // exactly on the end. A length of 0 counts as arrived, so the division below is never reached
    // with it.
    _isMoving = length > step;
    PlaceAt(_isMoving ? position + way * (step / length) : _destPos);
    if (!_isMoving && _seat) SitDown();
}

// Straight on over free cells, in one of the four directions; now and then to a seat close by.
void RoomOperator::ChooseWalk() {
    if (Random::Below(4) == 0 && GoToSeat(NearReach)) return _animator->PlayAni(UnitAniType::Walk);
    constexpr std::pair<int, int> MoveDir[] = {{0, 1}, {0, -1}, {1, 0}, {-1, 0}};
    Vec2 cell = RoomGeometry::GetCoordinatePosition(GetObject()->LocalPosition());
    std::vector<Vec2> ends;
    for (auto [x, y] : MoveDir) {
        Vec2 step{float(x), float(y)};
        int most = PathLength(_manager->Cells, cell, step);
        // With three free cells ahead the end is one to three cells away. Each open direction
        // gives one candidate, so a long path is no likelier than a short one.
        if (most > 0) ends.push_back(cell + step * float(1 + Random::Below(most)));
    }
    UnitAniType ani = ends.empty() ? UnitAniType::Wait : UnitAniType::Walk;
    // A figure that is shut in comes here at every update, and its waiting animation must not
    // start over each time.
    if (_animator->LastPlayAni() != ani) _animator->PlayAni(ani);
    if (ends.empty()) return Face(BottomRight);
    Vec2 end = ends[size_t(Random::Below(int(ends.size())))];
    _destPos = RoomGeometry::GetWorldPosition(end.x, end.y);
    _isMoving = true;
}

// ---- seats ----

bool RoomOperator::GoToSeat(float reach) {
    std::vector<RoomSeat> seats = RoomSeat::FindFree(*_manager, GetObject()->LocalPosition(), reach);
    if (seats.empty()) return false;
    // Set before it arrives, so Seat() already names the seat while the figure is on its way.
    _seat = seats[size_t(Random::Below(int(seats.size())))];
    _destPos = _seat->Place();
    _isMoving = true;
    return true;
}

void RoomOperator::SitDown() {
    // The seat may have gone during the walk; then the figure remains standing and forgets it.
    if (!_seat->IsThere()) return _seat.reset();
    _isMoving = false;
    _isSitting = true;
    _aniPlayTimer = 0;
    _aniPlayTime = SecondsBetween(10, 30);
    PlaceAt(_seat->Place());
    Face(_seat->Object->IsFlip() ? BottomLeft : BottomRight);
    RefreshWaitAni();
    _animator->PlayAni(UnitAniType::Wait);
    shadow->Off();
}

// Onto the next free cell.
void RoomOperator::StandUp() {
    // Both are cleared before RefreshWaitAni, which would otherwise choose the sitting animation
    // again.
    _seat.reset();
    _isSitting = false;
    shadow->On();
    RefreshWaitAni();
    const std::vector<Vec2>& cells = _manager->Cells.Empty();
    glm::vec3 place = GetObject()->LocalPosition();
    auto distance = [place](Vec2 cell) {
        glm::vec3 way = RoomGeometry::GetWorldPosition(cell.x, cell.y) - place;
        // The square of the distance is enough to find the nearest cell. If no cell is empty the
        // figure stays where it is.
        return way.x * way.x + way.z * way.z;
    };
    if (!cells.empty()) SetPosition(*std::ranges::min_element(cells, {}, distance));
}

// ---- before and behind others ----

void RoomOperator::RefreshDepth() {
    Vec2 cell = RoomGeometry::GetCoordinatePosition(GetObject()->LocalPosition());
    BoxCollider::Box box = boxCollider->Bounds();
    const RoomObjectBase *behind = nullptr, *front = nullptr;
    for (const Ref<RoomObjectBase>& object : _manager->DepthCheckObjectList()) {
        RoomPicture::Box other = object->spriteRenderer->Bounds();
        // The y of a picture's box is z in the world, so it is compared with z here. Objects that
        // do not overlap the figure have no say in its depth.
        if (other.Min.x > box.Max.x || other.Max.x < box.Min.x || other.Min.y > box.Max.z ||
            other.Max.y < box.Min.z)
            continue;
        const QzRect& rect = object->ObjectRect();
        // From the object's lower corner onwards on both axes the figure is drawn over it;
        // otherwise, up to its last cell on both axes, under it. For x and y from 2 to 4, cell (3,
        // 2) is over and (1, 3) is under, while (9, 0) is neither.
        if (cell.x >= rect.xMin() && cell.y >= rect.yMin()) {
            if (!behind || object->DepthPoint() > behind->DepthPoint()) behind = object;
        } else if (cell.x <= rect.xMax() - 1 && cell.y <= rect.yMax() - 1) {
            if (!front || object->DepthPoint() < front->DepthPoint()) front = object;
        }
    }
    // Between the highest object behind and the lowest in front: 3 and 5 give 4. With only one of
    // them it is 3.1 or 4.9, and with none 0.
    if (behind && front) return SetDepth((behind->DepthPoint() + front->DepthPoint()) / 2);
    SetDepth(behind ? behind->DepthPoint() + 0.1f : (front ? front->DepthPoint() - 0.1f : 0));
}

// Of two at the same depth the one that is nearer hides the other.
void RoomOperator::SetDepth(float depth) {
    // A z of 2 takes away just 0.002, far less than the 0.1 that separates a figure from an
    // object, so it only settles ties.
    _animator->SetMaterialFloat("_Depth", depth - GetObject()->LocalPosition().z * 0.001f);
}

}  // namespace vyr
