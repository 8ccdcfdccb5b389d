/*
 * Paints the scenery of four places onto a StandsSketch, as a fixed list of pictures, people and
 * shades. Later things cover earlier ones, so far rows come before near ones. Things put at a
 * plain x belong to the court as a whole, and the sketch drops what misses its half; those put
 * through Aside or AddAside count metres from the middle, whichever half is painted. The number of
 * AddFan calls must not depend on the mood, since each call takes the next random person.
 */
#include "match/court/place/PlaceStands.h"

#include <iterator>

#include "match/court/place/CourtPlace.h"
#include "match/court/place/StandsSketch.h"

namespace vyr {

namespace {

constexpr float seat = 0.98f, rowWidth = 9.8f, boardWidth = 3;
// Eight boards of 3 m fill the 24 m of a half. Rows run beyond that because distance shrinks them:
// 32 seats are 31.4 m, but about 25.3 m in the hall's last row.
constexpr int seats = 32, rowParts = 4, boards = 8;  // of a half

// Odd rows are moved by half a seat.
float ShiftOf(int row) { return row % 2 == 0 ? seat / 2 : 0; }
float PlaceOf(int part, float width) { return width * (static_cast<float>(part) + 0.5f); }

Color AboveOf(CourtPlace::Map map) { return CourtPlace::Of(map).Background.Above; }

}  // namespace

// ---- The town hall: seven rows of seats ----

static void AddHallRow(StandsSketch& sketch, int row) {
    float rise = 0.74f * static_cast<float>(row), back = 0.95f * static_cast<float>(row), shift = ShiftOf(row);
    for (int i = -rowParts; i < rowParts; i++)
        sketch.Add(i % 2 == 0 ? "stand_row_1" : "stand_row_2",
                   {PlaceOf(i, rowWidth) + shift, 0.21f + rise, 9.2f + back});
    // The shift is taken off here but added to the row picture above. Even rows have people at
    // 0.49 and a picture's middle at 5.39, odd rows at 0.98 and 4.9: both gaps are whole seats, so
    // people stay in step with the pictures.
    for (int i = -seats; i < seats; i++)
        sketch.AddFan({PlaceOf(i, seat) + seat / 2 - shift, 1.27f + rise, 9.5f + back},
                      {.Shirts = 3, .Pale = 0.35f, .Paler = 0.75f, .HasEmptySeats = true});
    // This covers the whole picture so far, so the rows behind gather more of it: the last one
    // lies under seven such veils and keeps 0.85^7, about a third, of its own colour.
    sketch.Shade(Color::Hex(0x2A4C8E, 0.15f));
}

void PaintHall(StandsSketch& sketch) {
    constexpr int rows = 7;
    constexpr float shadeFrom = 2.9f, shadeTo = 5.8f;  // behind the interface it is darker
    constexpr Color night = Color::Hex(0x0C1833);
    sketch.Shade(Color::Hex(0x1D2F60));
    for (int row = rows - 1; row >= 0; row--) AddHallRow(sketch, row);
    sketch.Shade(Color::Hex(0x2A4C8E, 0.2f));

    enum Board { Plain, Arrows, PlayFair, School };
    // Read from the middle outwards on both halves. An entry left off at the end would become
    // Plain.
    static constexpr Board fromMiddle[boards] = {PlayFair, School, Arrows, Plain, School, Arrows, PlayFair, School};
    for (int i = 0; i < boards; i++) {
        float x = PlaceOf(i, boardWidth);
        if (fromMiddle[i] == School) {
            sketch.AddSchoolBoard(x, 0);
            continue;
        }
        sketch.Add(fromMiddle[i] == PlayFair ? "board_play_fair" : "board_plain", sketch.Aside(x, 0));
        if (fromMiddle[i] == Arrows)
            sketch.AddAside("board_arrows_tint", x, 0, {.Tint = Lerp(sketch.School(), Color::Hex(0xFFD45C), 0.5f)});
    }

    // At z 5 the shafts are nearer than the boards and grow by 25.8 / 21.8, which puts their foot
    // about 1.2 m below the picture's lower edge.
    for (float x : {-9.5f, -4.5f, 1.0f, 6.5f}) sketch.Add("light_shaft", {x, 0, 5}, {.Pivot = {0, 0}});
    sketch.Shade(shadeFrom, shadeTo, night.WithAlpha(0), night.WithAlpha(0.85f));
    sketch.Shade(shadeTo, StandsSketch::Height, night.WithAlpha(0.85f), night.WithAlpha(0.85f));
}

// ---- The gym of a school: a stage, windows, and pupils on terraces ----

void PaintGym(StandsSketch& sketch) {
    constexpr float shadeFrom = 3.1f, shadeTo = 6.4f;
    const Color above = AboveOf(CourtPlace::Gym);
    for (float x : {6.0f, 18.0f}) sketch.AddAside("gym_wall", x, 0);
    for (float x : {12.9f, 21.5f}) sketch.AddAside("gym_bars", x, 0);
    if (sketch.IsRight())
        sketch.Add("gym_clock", {4.95f, 3.4f, StandsSketch::Distance}, {.Pivot = {0.5f, 0.5f}});
    // It straddles the middle, so both halves paint it and their pictures meet at x 0.
    sketch.Add("gym_stage", {0, 0, StandsSketch::Distance});

    // These come before the terraces, which then cover the part of them that they overlap.
    for (float x : {5.1f, 5.9f, 7.4f, 8.3f, 9.1f, 10.6f, 15.9f, 16.8f, 18.9f}) sketch.AddFan(sketch.Aside(x, 1.95f), {});
    for (float x : {7.8f, 17.4f}) {
        sketch.AddAside("gym_terrace", x, 0);
        sketch.AddSchoolBoard(x, 0.2f, 0.85f);
    }
    // Legs hang this far below their fan, which puts them at y 0; a fan who hops takes them along.
    constexpr float benchHeight = 0.78f;
    sketch.AddAside("gym_seat", 12.9f, 0);
    for (float x : {12.0f, 12.8f, 13.7f})
        sketch.AddFan(sketch.Aside(x, benchHeight), {.Legs = "fan_legs", .LegsBelow = benchHeight});

    for (float x : {-9.0f, -1.0f, 7.0f}) sketch.Add("gym_light", {x, 0, 5}, {.Pivot = {0, 0}});
    sketch.Shade(shadeFrom, shadeTo, above.WithAlpha(0), above.WithAlpha(0.55f));
    sketch.Shade(shadeTo, StandsSketch::Height, above.WithAlpha(0.55f), above);
}

// ---- The arena: two tiers in the dark, screens, and beams of light ----

static void AddArenaRow(StandsSketch& sketch, int row) {
    constexpr int upperTier = 6;
    constexpr Color dark = Color::Hex(0x141043);
    // A step parts the tiers: row 5 is at 3.0 m, and row 6 at 4.65 instead of 3.55.
    float number = static_cast<float>(row), shift = ShiftOf(row), back = 12.5f + 0.95f * number,
          rise = 0.25f + 0.55f * number + (row >= upperTier ? 1.1f : 0);
    for (int i = -rowParts - 1; i <= rowParts; i++) sketch.Add("arena_row", {PlaceOf(i, rowWidth) + shift, rise, back});
    // A quarter more seats than in the hall: in the last row, 22 m back, 32 seats would shrink to
    // 20.9 m and leave the end of the half bare, while 40 still reach 26 m.
    for (int i = -seats - seats / 4; i < seats + seats / 4; i++) {
        glm::vec3 place(PlaceOf(i, seat) + seat / 2 - shift, rise + 0.95f, back);
        bool isThere = sketch.AddFan(place, {.HasEmptySeats = true});
        // Adding 5 * seats keeps the sum positive even for seat -40 and leaves the remainder as it
        // was. Two seats in five get a stick, and 2 * row moves the pattern along from row to row.
        int stick = (i + 2 * row + 5 * seats) % 5;
        if (isThere && (stick == 0 || stick == 2))
            sketch.Add("arena_stick_tint", place + glm::vec3(0.36f, 0, 0), {.Size = 1.25f, .Tint = sketch.School()});
    }
    sketch.Shade(dark.WithAlpha(0.17f + 0.012f * number));
    if (row != upperTier) return;
    // Drawn after the shade of its own row, but before the lower tier, which stands in front of
    // it.
    for (int i = -rowParts - 1; i <= rowParts; i++)
        sketch.Add("arena_ribbon", {PlaceOf(i, rowWidth), rise - 0.62f, back});
}

void PaintArena(StandsSketch& sketch) {
    constexpr int rows = 11;
    constexpr float shadeFrom = 2.8f, shadeTo = 6.2f;
    const Color above = AboveOf(CourtPlace::Arena);
    sketch.Shade(above);
    for (int row = rows - 1; row >= 0; row--) AddArenaRow(sketch, row);
    sketch.Shade(Color::Hex(0x141043, 0.1f));
    sketch.Shade(shadeFrom, shadeTo, above.WithAlpha(0), above.WithAlpha(0.85f));
    sketch.Shade(shadeTo, StandsSketch::Height, above.WithAlpha(0.85f), above.WithAlpha(0.85f));

    // What follows comes after the shades and so keeps its full brightness.
    sketch.Add("arena_aisle", {0, 0.75f, StandsSketch::Distance});
    sketch.Add("arena_cube", {0, 4.05f, 12});
    for (float x : {2.5f, 9.5f, 16.5f}) sketch.AddAside("arena_beam", x, 0);
    for (float x : {6.0f, 18.0f}) sketch.AddAside("arena_truss", x, 6.1f);
    sketch.AddAside("arena_screen", 7.6f, 0.9f);
    sketch.AddSchoolBoard(7.6f, 1.5f, 1.2f);
    // This may depend on the mood because it adds no people.
    if (sketch.IsGlad()) {
        for (float x : {5.2f, 13.0f}) sketch.AddAside("arena_burst", x, 0.8f, {.Size = 0.9f});
    }
    for (int i = 0; i < boards; i++) {
        float x = PlaceOf(i, boardWidth);
        if (i % 3 == 1)
            sketch.AddSchoolBoard(x, 0);
        else
            sketch.AddAside("arena_board", x, 0);
    }
}

// ---- The beach: people in the sand under parasols, before the sea ----

void PaintBeach(StandsSketch& sketch) {
    constexpr float wall = StandsSketch::Distance, skyFrom = 4.6f;
    const Color above = AboveOf(CourtPlace::Beach), sun = Color::Hex(0xFFC94A);
    for (float x : {6.0f, 18.0f}) sketch.AddAside("beach_sea", x, 0);
    // Drawn before the clouds, which would otherwise fade into it.
    sketch.Shade(skyFrom, StandsSketch::Height, above.WithAlpha(0), above);
    for (glm::vec2 place : {glm::vec2(-10, 3.4f), {3.5f, 2.75f}, {15, 3.6f}})
        sketch.Add("beach_cloud", {place, wall});
    sketch.Add("beach_cape", {-15.5f, 2.42f, wall});
    sketch.Add("beach_boat", {-2.1f, 2.3f, wall});
    sketch.Add("beach_boat", {1.9f, 2.44f, wall}, {.Size = 0.6f, .IsFlipped = true});
    for (glm::vec2 place : {glm::vec2(3.9f, 0.95f), {11.4f, 0.8f}, {12.9f, 0.9f}, {20.5f, 0.85f}})
        sketch.AddAside("beach_palm", place.x, place.y);
    if (sketch.IsRight()) sketch.AddAside("beach_hut", 15.9f, 0.75f);

    bool isSchools = true;
    for (float x : {5.9f, 9.6f, 14.4f, 18.3f}) {
        sketch.AddAside("beach_parasol_tint", x, 0.62f, {.Tint = isSchools ? sketch.School() : sun});
        sketch.AddAside("beach_parasol", x, 0.62f);
        isSchools = !isSchools;
    }
    constexpr float people[] = {4.7f, 5.6f, 6.6f, 7.9f, 9, 10.1f, 10.9f, 13.2f, 14.1f, 15, 17.6f, 18.6f, 19.7f};
    for (size_t i = 0; i < std::size(people); i++) {
        // i * 3 % 4 runs 0, 3, 2, 1 and repeats, so neighbours are at 0.84, 1.02, 0.96 and 0.90 m
        // and form no straight line.
        float y = 0.84f + 0.06f * static_cast<float>(i * 3 % 4);
        sketch.AddFan(sketch.Aside(people[i], y), {.Legs = "beach_legs", .LegsBelow = 0.36f});
    }
    for (int i = 0; i < boards; i++) {
        float x = PlaceOf(i, boardWidth);
        sketch.AddAside("beach_rope", x, 0);
        sketch.AddAside("beach_pennants_tint", x, 0, {.Tint = sketch.School()});
    }
    for (float x : {3.0f, 12.0f})
        sketch.Add("beach_flag_tint", sketch.Aside(x, 0), {.Pivot = {0.2f, 0}, .Tint = sketch.School()});
}

}  // namespace vyr
