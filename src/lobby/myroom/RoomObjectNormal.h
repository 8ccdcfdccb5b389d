// A piece of furniture, a carpet, or something on a wall.
#pragma once
#include "data/enums/UIEffect.h"
#include "data/records/RecordNames.h"
#include "engine/draw/Color.h"
#include "lobby/myroom/RoomObjectBase.h"

namespace engine {
class BoxCollider;
}

namespace vyr {

class CommonEffect;
class RoomLivePicture;

class RoomObjectNormal : public RoomObjectBase {
  public:
    CLASS_ENUM(ShowType, int32_t, Show, Hide, Except)  // Except: it stays hidden while another copy is moved

    void Set(int32_t objectClassId);  // one that is not placed yet
    void Set(const MyRoomObjectInstance& record);
    const MyRoomObjectInfo& Info() const { return *_info; }
    bool HasInfo() const { return _info; }
    uint64_t Seq() const { return _seq; }  // 0 for one that is not placed
    MyRoomObjectInstance* Obj() const;     // its record, or none
    bool IsInOpenRoom() const;
    Vec2 Pos() const { return _pos; }           // on a wall one of both is -1
    int16_t Height() const { return _height; }  // steps up the wall, from 1
    bool IsFlip() const { return _isFlip; }
    ShowType CurrentShowType() const { return _showType; }

    void SetShowType(ShowType type);
    void SetPosition(Vec2 pos, int16_t height);
    void SetFlip(bool isFlip);
    void RefreshPosition();
    void SetColor(Color color);
    void SetColliderEnabled(bool isEnabled);

    void SleepEffectCheck();  // whether it makes goods or rests
    void PlayLevelUpEffect();
    void HideEffect();

    Child<BoxCollider> NAMED(boxCollider);
    Child<RoomLivePicture> NAMED(livePicture);

  protected:
    void InitDetail() override;

  private:
    float GetWorldCenterZ() const;
    void PlayEffect(Ref<CommonEffect>& effect, UIEffect type);

    const MyRoomObjectInfo* _info = nullptr;
    uint64_t _seq = 0;
    Vec2 _pos;
    int16_t _height = 0;
    bool _isFlip = false;
    ShowType _showType{};
    Ref<CommonEffect> _sleepEffect, _workEffect, _levelUpEffect;
};

}  // namespace vyr
