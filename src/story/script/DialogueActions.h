// What pictures and texts of a story do by themselves once they are shown: one action after the other changes
// a colour, a place, a value.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "core/common/EaseType.h"
#include "core/common/Vectors.h"
#include "core/common/XElement.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

class DialogueXml;

struct DialogueActions {
    CLASS_ENUM(ImageActionType, int32_t, None, Color, Position, Scale, Rotate, Alpha, Invert, Brightness, Hue,
               Blur, Grayscale, WaterWave, Shake, Sprite)

    struct IImageAction {
        const ImageActionType ActionType;  // also the name of its element
        float StartDelay = 0;
        bool ForceWait = true;  // the next action waits for its end
        bool IsPingPong = false;
        int32_t LoopCount = 1;

        explicit IImageAction(ImageActionType type) : ActionType(type) {}
        virtual ~IImageAction() = default;
        virtual void Visit(DialogueXml& xml) = 0;
        void Set(const XElement& e);
        XElement ToXElement(const XElement& parent) const;  // a new child of it
    };
    using ActionList = std::vector<std::unique_ptr<IImageAction>>;

    struct BasicImageAction : IImageAction {  // all but Sprite
        float PlayingTime = 0.5f;             // seconds of one pass
        EaseType TweenType = EaseType::linear;

        using IImageAction::IImageAction;
        void Visit(DialogueXml& xml) override;
    };
    struct ImageActionNone : BasicImageAction {  // a pause
        using BasicImageAction::BasicImageAction;
    };
    struct ImageActionColor : BasicImageAction {
        Color ToColor{0, 0, 0, 0};
        using BasicImageAction::BasicImageAction;
        void Visit(DialogueXml& xml) override;
    };
    struct ImageActionVector3 : BasicImageAction {  // Position, Scale, Shake
        Vec3 ToVector3;
        using BasicImageAction::BasicImageAction;
        void Visit(DialogueXml& xml) override;
    };
    struct ImageActionFloat : BasicImageAction {
        float ToFloat = 0;
        using BasicImageAction::BasicImageAction;
        void Visit(DialogueXml& xml) override;
    };

    struct SpriteFrame {
        std::string FileName;
        float Term = 0.1f;  // seconds
        void Visit(DialogueXml& xml);
    };
    struct ImageActionSprite : IImageAction {  // one picture after the other
        std::vector<SpriteFrame> Frames;
        explicit ImageActionSprite(ImageActionType type) : IImageAction(type) { ForceWait = false; }
        void Visit(DialogueXml& xml) override;
    };

    static std::unique_ptr<IImageAction> MakeImageAction(ImageActionType type);  // none for other values
    static std::unique_ptr<IImageAction> ParseImageAction(const XElement& e);    // DataError

  protected:
    // All that stand in the child "Actions"; without it there are none.
    static void VisitActions(DialogueXml& xml, ActionList& actions);
};

}  // namespace vyr
