// The player or coach that a drawn good stands for, whole or in pieces.
//
//   if (auto who = GachaCharacter::Of(good)) film->SetStar({who->Look(), who->IsCoach()});
#pragma once
#include <memory>
#include <optional>
#include <string>

#include "data/tables/RewardGood.h"
#include "engine/world/FigureShape.h"

namespace vyr {
using namespace engine;

class CoachInfo;
class CoachInstance;
class UnitInfo;
class UnitInstance;

class GachaCharacter {
  public:
    static std::optional<GachaCharacter> Of(const RewardGoodFixed& good);  // none for other goods

    bool IsCoach() const { return _coach != nullptr; }
    UnitType Type() const { return _type; }
    int32_t School() const { return _school; }
    const UnitInfo& Unit() const { return *_unit; }
    const CoachInfo& Coach() const { return *_coach; }
    std::string Name() const;
    FigureLook Look() const;

    // The common pieces that another one of him becomes; none where the table gives none.
    std::optional<RewardGoodFixed> PieceGold() const;

    // The player's own, or a new one of the class.
    std::shared_ptr<const UnitInstance> UnitRecord() const;
    std::shared_ptr<const CoachInstance> CoachRecord() const;

  private:
    const UnitInfo* _unit = nullptr;
    const CoachInfo* _coach = nullptr;
    UnitType _type = UnitType::Normal;
    int32_t _school = 0;
};

}  // namespace vyr
