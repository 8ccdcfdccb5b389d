/*
 * Fits widgets to the screen, moves endless backgrounds and sets the look of labels. The layout
 * methods change a widget once, from the current screen size and safe area, and some start from
 * the widget's present size or place, so calling them again adds up. The two flow routines run
 * without end: they place the sprites and then let Flow move each row once per frame.
 */
#include "client/rules/ScreenStyles.h"

#include "client/ClientHost.h"
#include "core/common/Numbers.h"
#include "data/enums/LanguageKey.h"
#include "data/records/GameTexts.h"
#include "data/tables/ClientConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/Device.h"
#include "engine/Object.h"
#include "engine/draw/Screen.h"
#include "engine/input/Clipboard.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"

namespace vyr {

namespace {

constexpr float Margin = 5;  // so that no edge shows while something moves

// Keeps the height at which the widget stands; only x and the depth change.
void MoveTo(Widget& widget, float x, float zPos) {
    Object& object = *widget.GetObject();
    object.SetLocalPosition({x, object.LocalPosition().y, zPos});
}
float XOf(const Widget& widget) { return widget.GetObject()->LocalPosition().x; }

// One frame of an endless row. Whoever has left it on one side comes in on the other.
void Flow(const std::vector<Ref<Widget>>& row, float end, float speed, float zPos) {
    for (const Ref<Widget>& widget : row) {
        if (!widget) continue;
        // The sign of end follows the direction. With end 100 and speed 2, a widget at 100 jumps
        // to -100 and steps on to -98. With end -100 and speed -2, one at -102 comes in at 98.
        // Speed is a step per frame, not per second.
        bool hasLeft = speed > 0 ? XOf(*widget) >= end : XOf(*widget) < end;
        MoveTo(*widget, (hasLeft ? -end : XOf(*widget)) + speed, zPos);
    }
}

// Every other one begins beside its neighbour.
void PlaceSecond(const std::vector<Ref<Widget>>& row, float x, float zPos) {
    // The places 1 and 3 are fixed, so this serves rows of up to four; in a shorter row the
    // missing places are skipped.
    for (size_t index : {1u, 3u}) {
        if (index < row.size() && row[index]) MoveTo(*row[index], x, zPos);
    }
}

}  // namespace

// ---- the screen ----

// The interface is always as high as the design, so only a wider screen leaves something uncovered.
void ScreenStyles::SetScreenRateWidget(Widget& widget, float baseWidth, float baseHeight) {
    float ratio = static_cast<float>(Screen::Width()) / static_cast<float>(Screen::Height());
    // The factor never goes below 1. A design of 2000 x 1000 has ratio 2; on a screen of 3000 x
    // 1000 the factor is 1.5, and a width of 2000 becomes 3000 plus the margin. The present width
    // is the base, so a second call would widen the widget again.
    float factor = std::max(1.0f, ratio / (baseWidth / baseHeight));
    widget.SetKeptAspect(KeptAspect::BasedOnWidth);
    widget.SetWidth(std::trunc(factor * widget.Width()) + Margin);
}

void ScreenStyles::SetNotchScreenUi(const std::vector<Object*>& objects, bool isLeft, float moveRate) {
    constexpr float wide = 100, cut = 70;
    float way = (static_cast<float>(Screen::Width()) - Screen::SafeArea().width) / moveRate;
    // Wide gaps are shortened: a screen of 2400 with a safe width of 2160 and moveRate 2 gives
    // 120, which becomes 50, while a gap of 90 stays 90. moveRate divides, so it must not be 0.
    if (way > wide) way -= cut;
    if (way <= 0) return;
    for (Object* object : objects)
        object->SetLocalPosition(object->LocalPosition() + glm::vec3(isLeft ? way : -way, 0, 0));
}

// Sets the place outright, with x and depth 0, so the object must be one that belongs at 0 within
// its parent.
void ScreenStyles::SetHomeBarUi(Object& object, float moveY) {
    if (Screen::SafeArea().height < static_cast<float>(Screen::Height()))
        object.SetLocalPosition({0, moveY, 0});
}

void ScreenStyles::SetScreenSleepTime() {
    Engine::Get<Device>().SetSleepTimeout(ClientConstantInfo::Game.GameSleepSecond);
}

void ScreenStyles::ScrollViewPosInit(ScrollView& view, Panel& panel) {
    // The view is stopped first, so that a scroll still under way doesn't carry the panel off from
    // its start again.
    view.Stop();
    panel.GetObject()->SetLocalPosition({0, 0, 0});
    panel.SetClipOffset({0, 0});
}

// ---- backgrounds that flow ----

Routine ScreenStyles::CoFlowBg(std::vector<Ref<Widget>> sprites, int32_t spriteDistance, float flowSpeed,
                               float zPos) {
    if (sprites.size() < 2) co_return;
    // spriteDistance is how far neighbours overlap: a width of 1000 and a distance of 4 put the
    // second sprite at 996. That sprite is used unchecked here, so it must exist when the routine
    // starts.
    float end = sprites[1]->Width() - static_cast<float>(spriteDistance);
    MoveTo(*sprites[1], end, zPos);
    for (;;) {
        Flow(sprites, end, flowSpeed, zPos);
        co_await NextFrame();
    }
}

Routine ScreenStyles::CoTwoWayFlowBg(std::vector<Ref<Widget>> left, std::vector<Ref<Widget>> right,
                                     int32_t spriteDistance, float flowSpeed, float zPos) {
    if (left.size() < 2 || right.size() < 2) co_return;
    // The left row mirrors the right one: with width 1000 and distance 4 its end is -996, its
    // second sprite starts at 996, and its speed is negated. flowSpeed is therefore given as a
    // positive number.
    float leftEnd = static_cast<float>(spriteDistance) - left[1]->Width();
    float rightEnd = right[1]->Width() - static_cast<float>(spriteDistance);
    PlaceSecond(left, -leftEnd, zPos);
    PlaceSecond(right, rightEnd, zPos);
    for (;;) {
        Flow(left, leftEnd, -flowSpeed, zPos);
        Flow(right, rightEnd, flowSpeed, zPos);
        co_await NextFrame();
    }
}

// ---- texts ----

void ScreenStyles::SetCommonBtnTextEffectColor(CommonBtnColor color, Label& label) {
    // The colours are picked by the enum's value, so their order must follow CommonBtnColor. A
    // value beyond the last entry makes at() throw.
    constexpr std::array outlines = {"9A7448", "3E76EE", "6076A2", "4C4C4C", "1F8718"};
    constexpr glm::vec2 distance{2.6f, 2.6f};
    label.SetColor(color == CommonBtnColor::Gray ? Color::FromHex("C0C0C0") : Color{1, 1, 1});
    label.SetEffect(LabelEffect::Outline, Color::FromHex(outlines.at(static_cast<size_t>(color))), distance);
}

void ScreenStyles::SetCustomColorBtnText(Label& label, Color color, Color effectColor) {
    label.SetColor(color);
    // A label without an effect keeps none; the second colour is then ignored.
    if (label.Effect() != LabelEffect::None) label.SetEffectColor(effectColor);
}

void ScreenStyles::SetGoodNameAndTextEllipsis(Label& label, GoodType type, int32_t typeValue1,
                                              int32_t typeValue2) {
    UseGoodNameTextEllipsis(label, GameTexts::GetGoodName(type, typeValue1, typeValue2), 2);
}

void ScreenStyles::UseGoodNameTextEllipsis(Label& label, const std::string& text, int32_t maxLineCount) {
    label.SetOverflow(TextOverflow::ResizeHeight);
    label.SetMaxLines(maxLineCount);
    label.SetEllipsis(true);
    label.SetText(text);
}

void ScreenStyles::CopyClipboard(const std::string& text) {
    Clipboard::Set(text);
    ClientHost::Get().ShowNews(LanguageManager::GetText(LanguageKey::CopyCodeClipboard) + " (" + text + ")");
}

}  // namespace vyr
