// A unit or a coach who lives in the room: walks about, rests, or works at an object.
#pragma once
#include <optional>

#include "data/enums/GameEnums.h"
#include "engine/Component.h"
#include "lobby/myroom/RoomSeat.h"

namespace engine {
class BoxCollider;
}

namespace vyr {

class IUnit;
class RoomManager;
class RoomObjectNormal;
class RoomPicture;
class UnitAnimator;

class RoomOperator : public Component {
  public:
    CLASS_ENUM(MyRoomOperatorEmoticonType, int32_t, None, Fighting, Laugh, Greate, Nice, Wait, Text)
    using EmoticonKind = MyRoomOperatorEmoticonType;

    void Init(RoomManager& manager);
    bool Set(RewardInstanceType type, uint64_t id);  // false: there is nobody with that id
    IUnit* Operator() const;                         // or none
    RewardInstanceType Type() const { return _type; }
    uint64_t Id() const { return _id; }
    bool Is(RewardInstanceType type, uint64_t id) const { return _type == type && _id == id; }
    int32_t TextId() const;  // of what it says; 0: nothing

    RoomObjectNormal* SetObject() const { return _setObject; }  // where it works, or none
    void SetMyRoomObject(RoomObjectNormal* object);

    const std::optional<RoomSeat>& Seat() const { return _seat; }  // where it sits, or is about to
    bool IsSitting() const { return _isSitting; }
    void StandUp();

    bool IsShow() const { return _isShow; }
    void Show();
    void Hide();
    void SetPosition(Vec2 cell);
    void ForceResetPosition(Vec2 cell);  // it stops there

    MyRoomOperatorEmoticonType EmoticonType() const { return _emoticonType; }
    void SetEmoticonType(MyRoomOperatorEmoticonType type);  // PlayEmoticon follows
    void PlayEmoticon(float time);
    void StopEmoticon();
    static MyRoomOperatorEmoticonType GetRandomEmoticonType(const IUnit& unit);

    void UpdateMove(float delta);
    void SetHealth(float health);

    Child<Object> NAMED(obj);  // lies flat: seen from above, the figure stands upright in the picture
    Child<BoxCollider> NAMED(boxCollider);
    Child<RoomPicture> NAMED(shadow);

  private:
    void RefreshMyRoomObjectPos();
    void PlaceAt(glm::vec3 position);
    void Face(float angle);
    void ResetRandomPosition();  // into the room where it lives
    void UpdateEmoticon(float delta);
    bool StartEmoticon();  // false: it goes on with something else
    void UpdateWork();
    void PlayOnce(const std::string& aniName);
    bool GoToSeat(float reach);
    void SitDown();
    std::string OwnWaitAni() const;  // none while it stands
    void RefreshWaitAni();
    void Walk(float delta);
    void ChooseWalk();
    void RefreshDepth();
    void SetDepth(float depth);

    Ref<RoomManager> _manager;
    Ref<UnitAnimator> _animator;
    Ref<RoomObjectNormal> _setObject;
    std::optional<RoomSeat> _seat;
    RewardInstanceType _type{};
    uint64_t _id = 0;
    MyRoomOperatorEmoticonType _emoticonType{};
    bool _isShow = false, _isMoving = false, _isSitting = false, _isWorking = false,
         _isLockEmoticonTimer = false;
    float _emoticonPlayTime = 0, _emoticonPlayTimer = 0;
    float _aniPlayTime = 0, _aniPlayTimer = 0;
    float _angle = 0, _health = 100;
    glm::vec3 _destPos{0.0f};
};

}  // namespace vyr
