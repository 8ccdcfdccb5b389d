// What makes a reward every so many minutes on the home screen, and how it looks there.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"
#include "data/load/Kinded.h"
#include "data/tables/RewardGood.h"

namespace vyr {

ENUM(CoolTimeRewardModelType, int32_t, None, AutoTrainingCoach, Unit, Furniture)

class CoolTimeRewardInfo : public CommonInfo {
  public:
    class ModelData : public Kinded<CoolTimeRewardModelType> {
      public:
        using Kinded::Kinded;
        virtual void SetData(const XElement& e) = 0;

        static const char* GetElementName(CoolTimeRewardModelType type);
        // None without its element
        static std::unique_ptr<ModelData> MakeData(const XElement& e, CoolTimeRewardModelType type);
    };

    class ModelUnitData : public ModelData {
      public:
        static constexpr auto Kind = CoolTimeRewardModelType::Unit;  // of the training coach too
        ModelUnitData() : ModelData(Kind) {}

        struct MoveData {
            Vec3 Pos;
            Vec3 Rotate;

            explicit MoveData(const XElement& e);
        };

        int32_t DefaultModelId = 0;
        int32_t DefaultSchoolId = 0;
        int32_t DefaultClothId = 0;
        std::vector<MoveData> MoveDatas;  // where it walks

        void SetData(const XElement& e) override;
    };

    class ModelFurnitureData : public ModelData {
      public:
        static constexpr auto Kind = CoolTimeRewardModelType::Furniture;
        ModelFurnitureData() : ModelData(Kind) {}

        int32_t FurnitureId = 0;
        Vec3 Pos;
        Vec3 Rotate;

        void SetData(const XElement& e) override;
    };

    struct InGameInfo {
        Vec3 ColliderPos;
        Vec3 ColliderSize;
        int32_t ImgId = 0;
    };

    bool IsEnable = false;
    RewardGoodFixed Reward;  // once a period
    int32_t RewardMinutes = 0;
    int32_t MaxRewardCoolCount = 0;  // as many can wait
    std::string Name;
    CoolTimeRewardModelType ModelType{};
    std::shared_ptr<const ModelData> Data;
    InGameInfo InGameData;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
