#include "engine/look/Scenery.h"

#include <cmath>

#include "engine/look/Palette.h"
#include "engine/look/Parts.h"

namespace engine {

void DrawHall(const Brush& brush, Rect area) {
    DrawBox(brush, area, {.Upper = Color::Hex(0x4F86D6), .Lower = Color::Hex(0x264D90), .Bands = 6});
}

// The hall, and its floor before it.
void DrawGym(const Brush& brush, Rect area) {
    DrawHall(brush, area);
    Rect floor{area.x, area.y, area.width, area.height * 0.25f};
    DrawBox(brush, floor, {.Upper = Color::Hex(0xD9975F), .Lower = Color::Hex(0xC27A45)});
    DrawBox(brush, {area.x, floor.Top() - 6, area.width, 6}, {});
}

// The court from behind one of its ends: heights are parts of the area.
void DrawFloor(const Brush& brush, Rect area, float upper, float lower) {
    constexpr float Far = 0.3f, Near = 0.48f;       // half the width, as parts of the area's
    auto corner = [&](float across, float along) {  // across -1 to 1, along 0 (far) to 1 (near)
        float y = upper + (lower - upper) * along;
        return glm::vec2((area.x + area.width / 2) + across * (Far + (Near - Far) * along) * area.width,
                         area.y + y * area.height);
    };
    auto patch = [&](float left, float right, float from, float to, Color color) {
        glm::vec2 corners[] = {corner(left, from), corner(right, from), corner(right, to), corner(left, to)};
        DrawShape(brush, corners, color);
    };
    constexpr float Line = 0.012f;
    patch(-1, 1, 0, 1, {});
    patch(-1 + Line, 1 - Line, 0.02f, 0.98f, Color::Hex(0xD9975F));
    patch(-1 + Line, 1 - Line, 0.33f, 0.64f, Color::Hex(0xC27A45));
    for (float along : {0.32f, 0.47f, 0.63f}) patch(-1, 1, along, along + 0.02f, {});
}

void DrawCourt(const Brush& brush, Rect area) {
    DrawHall(brush, area);
    DrawFloor(brush, area, 0.5f, 0.04f);
}

// Rows of heads and shoulders, every second half a place further. Pictures of whole places fit together.
void DrawCrowd(const Brush& brush, Rect area) {
    static constexpr Color colors[] = {Color::Hex(0x6B93D8), Color::Hex(0x5C82C9), Color::Hex(0x4E74BB),
                                       Color::Hex(0x3C62AA), Color::Hex(0x44689E)};
    constexpr float Row = 45, Step = 39, Head = 27, Body = 33;
    DrawBox(brush, area, {.Upper = Color::Hex(0x21376F), .Lower = Color::Hex(0x1D2F60), .Bands = 4});
    Painter::Cut cut(brush.To, brush.On, area);
    uint32_t chance = 7;
    auto next = [&chance] { return (chance = chance * 1664525 + 1013904223) >> 24; };
    auto shape = [&](Rect place, float radius, int isOpenBelow) {
        Color color = colors[next() % std::size(colors)];
        DrawBox(brush, place, {.Upper = color, .Lower = color, .Radius = radius, .IsOpenBelow = isOpenBelow});
    };
    int row = 0;
    for (float y = area.Top() - Row; y > area.y - Row; y -= Row, row++) {
        uint32_t first = chance;
        for (float x = area.x - Step * 0.5f * float(row % 2); x < area.Right(); x += Step) {
            if (x + Step > area.Right() + 1) chance = first;  // half of who begins the row
            float middle = x + Step / 2 + float(next() % 9) - 4;
            shape({middle - Body / 2, y, Body, 21}, 12, 1);
            shape({middle - Head / 2, y + 19, Head, Head}, 999, 0);
        }
    }
}

static void DrawRaysFrom(const Brush& brush, Rect area, glm::vec2 source, Color color, float radius = 0) {
    constexpr int Count = 24;
    Painter::Cut cut(brush.To, brush.On, area, radius);
    float reach = area.width + area.height;
    for (int i = 0; i < Count; i++) {
        float from = float(i) * 6.2831853f / Count, to = from + 3.1415927f / Count;
        glm::vec2 corners[] = {source, source + glm::vec2(std::sin(from), std::cos(from)) * reach,
                               source + glm::vec2(std::sin(to), std::cos(to)) * reach};
        DrawShape(brush, corners, color);
    }
}

// From a place above the middle, where the best of a screen stands. They may bring their own ground.
void DrawRays(const Brush& brush, Rect area, LookTint ground) {
    bool hasGround = ground != LookTint::None;
    Color upper = Color::Hex(0x5C95E8), lower = Color::Hex(0x2A59A4);
    if (ground != LookTint::Sky) {
        upper = palette::ColorsOf(ground).Upper;
        lower = palette::ColorsOf(ground).Lower;
    }
    // Inside of a panel they have its corners; those of a whole screen have none.
    float radius = hasGround && area.width < 1600 && area.height < 1000 ? 20 : 0;
    if (hasGround) DrawBox(brush, area, {.Upper = upper, .Lower = lower, .Radius = radius, .Bands = 6});
    DrawRaysFrom(brush, area, {area.x + area.width / 2, area.y + area.height * (hasGround ? 0.64f : 0.5f)},
                 Color::Grey(1, hasGround ? 0.1f : 0.18f), radius);
}

// Of the title: the court runs towards the viewer and out of the picture.
void DrawStadium(const Brush& brush, Rect area) {
    glm::vec2 middle(area.x + area.width / 2, area.y + area.height / 2);
    DrawBox(brush, area, {.Upper = Color::Hex(0x7FC4FF), .Lower = Color::Hex(0x3475CB), .Bands = 6});
    DrawRaysFrom(brush, area, middle, Color::Grey(1, 0.1f));
    Painter::Cut cut(brush.To, brush.On, area);
    // Half its width at the far end and at the picture's edge, as parts of the height.
    auto field = [&](float far, float near, float top, Color color) {
        float upper = area.y + area.height * top, unit = area.height;
        glm::vec2 corners[] = {{middle.x - far * unit, upper},
                               {middle.x + far * unit, upper},
                               {middle.x + near * unit, area.y},
                               {middle.x - near * unit, area.y}};
        DrawShape(brush, corners, color);
    };
    constexpr float Top = 0.281f, Line = 0.0075f;
    field(0.642f, 0.953f, Top, {});
    field(0.633f, 0.942f, Top - Line, Color::Hex(0xD9975F));
    field(0.240f, 0.364f, Top - Line, {});
    field(0.235f, 0.358f, Top - Line, Color::Hex(0xC27A45));
}

}  // namespace engine
