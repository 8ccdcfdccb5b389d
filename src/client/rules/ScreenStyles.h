// What screens do with their widgets again and again: fit a background to the screen, let it flow, colour a
// button's text, cut a long name. Backdrops of units and effects among widgets stand in UnitStyles.cpp.
#pragma once
#include <string>
#include <vector>

#include "core/client/RenderQueueModifier.h"
#include "data/enums/GameEnums.h"
#include "data/enums/TagType.h"
#include "engine/Ref.h"
#include "engine/Routine.h"
#include "engine/draw/Color.h"

namespace engine {
class Label;
class Object;
class Panel;
class ParticleEffect;
class Picture;
class ScrollView;
class Sprite;
class Widget;
}  // namespace engine

namespace vyr {

ENUM(CommonBtnColor, int32_t, Yellow, YellowBlue, White, Gray, Green)

class ScreenStyles {
  public:
    // Covers the screen with a widget that was designed for that size.
    static void SetScreenRateWidget(Widget& widget, float baseWidth = 2200, float baseHeight = 1080);
    static void SetScreenSleepTime();
    static void ScrollViewPosInit(ScrollView& view, Panel& panel);  // back to its start, at rest

    static void UseGoodNameTextEllipsis(Label& label, const std::string& text, int32_t maxLineCount);
    static void CopyClipboard(const std::string& text);

    // The backdrop of a kind of unit; units of the league have one of their own.
    struct UnitBackground {
        Picture* Bg = nullptr;
        Picture* BgDeco = nullptr;
        std::vector<Picture*> BigCrow;
        std::vector<Sprite*> SmallCrow;
        Object* NotVyrTvObj = nullptr;
        Object* VyrTvObj = nullptr;
    };
    static void SetUnitBackGroundImg(UnitType type, const UnitBackground& background);
    static std::string GetUnitTypeSpriteName(const std::string& spriteName, UnitType type);

    // ---- nobody uses these so far ----

    static bool IsTag(const Object& object, TagType type);
    static void SetNotchScreenUi(const std::vector<Object*>& objects, bool isLeft, float moveRate);
    static void SetHomeBarUi(Object& object, float moveY);
    // Endless rows; whoever starts them stops them.
    static Routine CoFlowBg(std::vector<Ref<Widget>> sprites, int32_t spriteDistance, float flowSpeed,
                            float zPos);
    static Routine CoTwoWayFlowBg(std::vector<Ref<Widget>> left, std::vector<Ref<Widget>> right,
                                  int32_t spriteDistance, float flowSpeed, float zPos);
    static void SetCommonBtnTextEffectColor(CommonBtnColor color, Label& label);
    static void SetCustomColorBtnText(Label& label, Color color, Color effectColor);
    static void SetGoodNameAndTextEllipsis(Label& label, GoodType type, int32_t typeValue1,
                                           int32_t typeValue2);
    // Draws an effect just in front of a widget, or just behind it.
    static RenderQueueModifier* AddRenderQueueModifier(ParticleEffect& effect, Widget* target,
                                                       RenderQueueModifier::RenderType type,
                                                       bool isUseNewMaterial);
    static void SetRenderQueue(ParticleEffect& effect, int32_t queue);
};

}  // namespace vyr
