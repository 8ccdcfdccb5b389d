// Animations that fill the screen, frame by frame, cut from one packed texture each.
#pragma once
#include "core/common/CommonBases.h"
#include "core/common/Vectors.h"
#include "core/common/XElement.h"

namespace vyr {

class SkillSpriteInfo : public CommonInfo {
  public:
    // One image within the texture, whose sides are 1 long.
    struct RectData {
        int32_t Id = 0;
        QzRect Rect;
        RectData(int32_t id, float x, float y, float width, float height)
            : Id(id), Rect(x, y, width, height) {}
        explicit RectData(const XElement& e);
        XElement ToXElement(const XElement& parent) const;  // a new element below the parent, here and below
    };

    struct EffectData {
        int32_t EffectId = 0;
        float X = 0, Y = 0;
        explicit EffectData(const XElement& e);
        XElement ToXElement(const XElement& parent) const;
    };

    struct FrameData {
        int32_t FrameId = 0;  // the image that is shown
        float Time = 0;       // for so many seconds
        std::optional<EffectData> Effect;
        FrameData(int32_t id, float time) : FrameId(id), Time(time) {}
        explicit FrameData(const XElement& e);
        XElement ToXElement(const XElement& parent) const;
    };

    SkillSpriteInfo() = default;
    explicit SkillSpriteInfo(const XElement& e) { Set(e); }
    SkillSpriteInfo(int32_t classId, std::vector<RectData> rects, std::vector<FrameData> frames);

    Dict<int32_t, RectData> RectDatas;
    std::vector<FrameData> FrameDatas;

    XElement ToXElement(const XElement& parent) const;

  protected:
    void SetData(const XElement& e) override;
};

}  // namespace vyr
