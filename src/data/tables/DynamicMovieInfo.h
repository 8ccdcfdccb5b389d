// A film that the player takes part in: touches and drags at certain frames score and do damage.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"

namespace vyr {

class DynamicMovieInfo : public CommonInfo {
  public:
    CLASS_ENUM(ActionType, int32_t, None, Drag, Touch, MultiTouch)

    // Its element is named by its type.
    struct ActionData {
        virtual ~ActionData() = default;
        virtual void SetDetail(const XElement& e) = 0;
        void SetData(const XElement& e);
        static std::unique_ptr<ActionData> MakeNew(ActionType type);

        ActionType Type{};
        int32_t StartFrame = 0;
        int32_t EndFrame = 0;
        int32_t FailedDamagePlayer = 0;
        int32_t FailedDamageEnemy = 0;
        int32_t SuccessDamagePlayer = 0;
        int32_t SuccessDamageEnemy = 0;
        int32_t PerfectDamagePlayer = 0;
        int32_t PerfectDamageEnemy = 0;
        std::string FailedFileName;  // the film that follows a failure
        int32_t SuccessScore = 0;
        int32_t PerfectScore = 0;
    };
    struct ActionDataDrag : ActionData {
        int32_t PerfectFrame = 0;
        Vec3 Pos;
        float Rotation = 0;
        void SetDetail(const XElement& e) override;
    };
    struct ActionDataTouch : ActionData {
        int32_t SuccessFrame = 0;
        int32_t PerfectFrame = 0;
        Vec3 Pos;
        void SetDetail(const XElement& e) override;
    };
    struct ActionDataMultiTouch : ActionData {
        int32_t TouchCount = 0;
        int32_t SuccessCount = 0;
        int32_t PerfectCount = 0;
        void SetDetail(const XElement& e) override;
    };

    struct Subtitle {
        int32_t StartFrame = 0;
        int32_t EndFrame = 0;
        int32_t TextId = 0;
        int32_t FontSize = 0;
    };

    std::string FileName;
    int32_t AllyIcon = 0;
    int32_t EnemyIcon = 0;
    int32_t TotalScore = 0;  // when every action is perfect
    std::vector<std::unique_ptr<const ActionData>> Actions;
    std::vector<Subtitle> Subtitles;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
