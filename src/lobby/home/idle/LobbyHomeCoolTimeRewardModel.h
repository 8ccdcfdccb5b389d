// Who or what earns a reward in the home's room: the coach of the squad in training, somebody who walks up
// and down, or a piece of furniture.
#pragma once
#include <glm/vec3.hpp>

#include "data/enums/VyrClientEnums.h"
#include "data/tables/CoolTimeRewardInfo.h"
#include "engine/Component.h"
#include "lobby/home/HomeCourt.h"

namespace vyr {
using namespace engine;

class TempAnimator;

class LobbyHomeCoolTimeRewardModel : public Component {
  public:
    void Init(const CoolTimeRewardInfo& info);
    virtual float Height() const = 0;  // its icon stands above that

  protected:
    virtual void InitDetail() = 0;
    const CoolTimeRewardInfo* _info = nullptr;
};

// One with a figure.
class LobbyHomeCoolTimeRewardModelPerson : public LobbyHomeCoolTimeRewardModel {
  public:
    float Height() const override { return 1.75f * HomeFigureSize; }

  protected:
    using Data = CoolTimeRewardInfo::ModelUnitData;
    const Data& GetData() const;
    void MakeFigure(int32_t modelId, int32_t schoolId, int32_t clothId);
    void StandAt(const Data::MoveData& point);

    Ref<TempAnimator> _animator;
};

class LobbyHomeCoolTimeRewardModelCoach : public LobbyHomeCoolTimeRewardModelPerson {
  public:
    void PlayAni(RefereeAniType aniType);

  private:
    void InitDetail() override;
};

class LobbyHomeCoolTimeRewardModelUnit : public LobbyHomeCoolTimeRewardModelPerson {
  private:
    void InitDetail() override;
    void NextMove();

    size_t _moveIndex = 0;
};

class LobbyHomeCoolTimeRewardModelFurniture : public LobbyHomeCoolTimeRewardModel {
  public:
    float Height() const override { return 1.6f; }

  private:
    void InitDetail() override;
};

}  // namespace vyr
