/*
 * Draws small shapes into a picture of 40 by 30 pixels and reads single pixels or sums of them
 * back, to hold the painter to its order, clipping, blending, depth, coverage and picture reading.
 * What is drawn between Begin and End is looked at only after End, since a later call may still
 * have to go below an earlier one. The fixture has already begun a frame with a flat view; tests
 * that need another view or several frames call Begin again. Places on the plane count upward from
 * the lower left, while rows of the picture count downward from the top. The last tests turn to
 * lists of what was drawn and to textures in files.
 */
#include "engine/draw/Painter.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <glm/common.hpp>
#include <glm/ext/matrix_clip_space.hpp>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/draw/BoxLook.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Texture.h"

using namespace engine;

namespace {

constexpr Color Red{1, 0, 0}, Green{0, 1, 0}, Blue{0, 0, 1};

// The members are built in the order they stand, so the picture exists before the painter takes
// it. With the plane's origin at row 30, a box from y 0 to 3 fills rows 27 to 29.
struct PainterTest : testing::Test {
    std::shared_ptr<Texture> picture = std::make_shared<Texture>(40, 30);
    Painter painter{picture};
    Plane plane{{0, 30}};  // units are pixels, from the lower left
    View view;

    PainterTest() {
        view.Area = {0, 0, 40, 30};
        view.Background = Color{0, 0, 0};
        painter.Begin(view);
    }
    Color At(int x, int y) { return picture->GetPixel(x, y); }
};

// The boxes come in a jumbled order and grow narrower the later they should be drawn, so each
// stays visible in a strip of its own. Sorted, they are green over everything (queue 3000), blue
// 10 wide (panel -1), white 7 wide (depth -1), red 5 wide and green 2 wide. The queue counts
// before the panel, or panel 9 and depth 9 would put the first green on top. The last two are
// equal in all three, so the order of the calls decides.
TEST_F(PainterTest, DrawsByQueueThenPanelThenDepthThenAsTheyCame) {
    Rect all{0, 0, 40, 30};
    painter.Box({.Queue = 3001, .Panel = 0, .Depth = 0}, plane, {0, 0, 5, 30}, Red);
    painter.Box({.Queue = 3000, .Panel = 9, .Depth = 9}, plane, all, Green);
    painter.Box({.Queue = 3001, .Panel = -1, .Depth = 7}, plane, {0, 0, 10, 30}, Blue);
    painter.Box({.Queue = 3001, .Panel = 0, .Depth = -1}, plane, {0, 0, 7, 30}, {1, 1, 1});
    painter.Box({.Queue = 3001, .Panel = 0, .Depth = 0}, plane, {0, 0, 2, 30}, Green);
    painter.End();
    EXPECT_EQ(At(1, 5), Green);
    EXPECT_EQ(At(3, 5), Red);
    EXPECT_EQ(At(6, 5), (Color{1, 1, 1}));
    EXPECT_EQ(At(8, 5), Blue);
    EXPECT_EQ(At(20, 5), Green);
}

TEST_F(PainterTest, ClipsAndBlends) {
    // The clip is given in pixels of the picture, with rows from the top: it leaves columns and
    // rows 10 to 14. Counted from below it would be rows 15 to 19, and the red at row 14 would be
    // missing.
    painter.SetClip({10, 10, 5, 5});
    painter.Box({}, plane, {0, 0, 40, 30}, Red);
    painter.ClearClip();
    // Half of 255 is rounded to 128 for the blue, which leaves 127 for what lies below. Column 9
    // was kept free of red by the clip and so shows blue over black only.
    painter.Box({}, plane, {0, 0, 12, 30}, {0, 0, 1, 0.5f});
    painter.End();
    EXPECT_EQ(At(14, 14), Red);
    EXPECT_EQ(At(15, 14), (Color{0, 0, 0}));
    EXPECT_EQ(At(9, 12), (Color{0, 0, 128 / 255.0f}));
    EXPECT_EQ(At(10, 12), (Color{127 / 255.0f, 0, 128 / 255.0f}));
}

// Many pixels are copied or mixed at once, each as if it were alone.
TEST_F(PainterTest, PicturesAreMixedPixelByPixel) {
    Texture image(40, 30, Red);
    // The clear pixels stand alone (19 and 38) and in a run of four (32 to 35), and 19 touches the
    // half clear one at 20. A shortcut that judges several pixels together by one of them would
    // spoil a neighbour.
    const int clear[] = {19, 32, 33, 34, 35, 38}, half = 20;
    for (int x : clear) image.SetPixel(x, 15, {0, 0, 0, 0});
    image.SetPixel(half, 15, {0, 0, 1, 0.5f});
    painter.Box({}, plane, {0, 0, 40, 30}, Green);
    // The picture is as large as its area, so column x of the image lands on column x of the
    // screen and nothing is mixed between neighbours.
    painter.Image({}, plane, {0, 0, 40, 30}, image, {0, 0, 1, 1}, {});
    painter.End();
    for (int x = 0; x < 40; x++) {
        bool isClear = std::ranges::count(clear, x) > 0;
        Color mixed{0, 127 / 255.0f, 128 / 255.0f};
        EXPECT_EQ(At(x, 15), isClear ? Green : x == half ? mixed : Red) << x;
    }
}

TEST_F(PainterTest, TheGroundIsKeptOnlyAsLongAsItStays) {
    Texture stripes(4, 1, Red), plain(4, 1, Green);
    stripes.SetPixel(1, 0, Blue), stripes.SetPixel(3, 0, Blue);
    // Returns a copy of all pixels, so that whole frames can be compared after the painter has
    // drawn over them. The corners are in clip space, where -1 to 1 spans the view.
    auto draw = [&](const Texture& ground, float left) {
        painter.Begin(view);
        Vertex corners[4] = {
            {{left, -1, 0}, {0, 0}}, {{left, 1, 0}, {0, 1}}, {{1, 1, 0}, {1, 1}}, {{1, -1, 0}, {1, 0}}};
        painter.Quad({.Queue = 1000}, {.Picture = &ground, .TestsDepth = false, .HidesOthers = false},
                     corners);
        painter.Box({}, plane, {0, 0, 4, 4}, Green);
        painter.End();
        return picture->GetBlock(0, 0, 40, 30);
    };
    auto first = draw(stripes, -1);
    // Four stripes over 40 columns are 10 wide each. Column 5 lies near the middle of the first
    // and column 15 near the middle of the second, where hardly anything of the neighbouring
    // colour is mixed in.
    EXPECT_GT(At(5, 10).r, 0.9f);
    EXPECT_GT(At(15, 10).b, 0.9f);
    // Repeating the frame must give the same pixels whether the ground is drawn anew or kept. Then
    // the ground changes in two ways: first its corners move, which bares two columns at the left
    // (0.1 of 2, times 40), and later another picture takes the same corners. A ground kept by
    // only one of these would show stale pixels.
    for (int i = 0; i < 3; i++) EXPECT_EQ(draw(stripes, -1), first);
    EXPECT_NE(draw(stripes, -0.9f), first);
    EXPECT_EQ(draw(stripes, -1), first);
    draw(plain, -1);
    EXPECT_EQ(At(15, 10), Green);
}

TEST_F(PainterTest, SolidThingsHideWhatIsBehindThemAndNothingBehindTheCameraIsDrawn) {
    // The camera looks along positive z, and depth runs from 0 to 1 between the near and far
    // planes.
    view.ToClip = glm::perspectiveLH_ZO(1.0f, 4 / 3.0f, 0.1f, 100.0f);
    painter.Begin(view);
    auto wall = [&](float distance, Color color) {
        Vertex corners[4] = {
            {{-9, -9, distance}}, {{9, -9, distance}}, {{9, 9, distance}}, {{-9, 9, distance}}};
        painter.Quad({}, {.Tint = color}, corners);
    };
    wall(5, Green);
    // The farther wall is drawn after the nearer one with the same draw order, so only the depth
    // test can keep it hidden. The third has a negative z; divided by its negative depth it would
    // land, mirrored, in the middle of the view.
    wall(8, Red);
    wall(-3, Blue);
    painter.End();
    EXPECT_EQ(At(20, 15), Green);

    // A floor that reaches from behind the camera to far away is cut at the camera, not turned inside out.
    painter.Begin(view);
    Vertex floor[4] = {{{-50, -1, -50}}, {{50, -1, -50}}, {{50, -1, 90}}, {{-50, -1, 90}}};
    painter.Quad({}, {.Tint = Red}, floor);
    painter.End();
    // The floor lies one unit below the camera, so it can only show under the horizon at the
    // middle of the picture. Row 29 is at the bottom and row 5 is above the horizon.
    EXPECT_EQ(At(20, 29), Red);
    EXPECT_EQ(At(20, 5), (Color{0, 0, 0}));
}

// Corners are round and their edges smooth; what is narrower than its corners too.
TEST_F(PainterTest, BoxesHaveRoundCorners) {
    BoxLook look{.Upper = Red, .Lower = Red, .Radius = 6, .Edge = Green, .EdgeWidth = 2};
    // Both areas cover rows 5 to 24 and start at column 4, so the same places can be checked; only
    // the right side moves, from column 33 to 16.
    for (Rect area : {Rect{4, 5, 30, 20}, Rect{4, 5, 13, 20}}) {
        painter.Begin(view);
        painter.RoundBox({}, plane, area, look);
        painter.End();
        int right = int(area.Right()) - 1;
        EXPECT_EQ(At(4, 5), (Color{0, 0, 0}));
        EXPECT_EQ(At(right, 24), (Color{0, 0, 0}));
        EXPECT_EQ(At(4, 15), Green);
        EXPECT_EQ(At(right, 15), Green);
        EXPECT_EQ(At(10, 15), Red);
        EXPECT_EQ(At(right + 1, 15), (Color{0, 0, 0}));
        // The middle of this pixel is 4.5 from the centre of the corner's circle both ways, about
        // 6.4 in all. With a radius of 6 the outline only grazes it, so its green must be between
        // none and full.
        float corner = At(5, 6).g;  // the edge runs through it
        EXPECT_GT(corner, 0);
        EXPECT_LT(corner, 1);
    }
}

TEST_F(PainterTest, CutsWhatIsDrawnInside) {
    Rect all{0, 0, 40, 30};
    {
        // A cut holds from here to the end of its block. A radius of 10 on a square of 20 makes it
        // a circle around (20, 15).
        Painter::Cut round(painter, plane, {10, 5, 20, 20}, 10);
        painter.Box({}, plane, all, Red);
        // Cuts add up: green gets only the left half of the circle, while the red drawn before
        // this cut keeps the right half. At the end of the block they are undone in reverse order,
        // and the blue box after it is whole again.
        Painter::Cut left(painter, plane, {0, 0, 20, 30});
        painter.Box({}, plane, all, Green);
    }
    painter.Box({}, plane, {0, 0, 3, 3}, Blue);
    {
        // A quarter leaves the upper right part of the square, columns 35 to 39 and rows 20 to 24.
        // The points checked below lie in it, to its left and under it.
        Painter::Cut quarter(painter, plane, {30, 0, 10, 10}, 0.25f, false);  // clockwise from the top
        painter.Box({}, plane, all, Red);
    }
    painter.End();
    EXPECT_EQ(At(11, 6), (Color{0, 0, 0}));
    EXPECT_EQ(At(14, 15), Green);
    EXPECT_EQ(At(25, 15), Red);
    EXPECT_EQ(At(1, 28), Blue);
    EXPECT_EQ(At(38, 22), Red);
    EXPECT_EQ(At(32, 22), (Color{0, 0, 0}));
    EXPECT_EQ(At(38, 28), (Color{0, 0, 0}));
}

TEST_F(PainterTest, PolygonsAndRingsCoverTheirArea) {
    glm::vec2 corners[] = {
        {2.5f, 2.5f}, {12.5f, 2.5f}, {12.5f, 12.5f}, {7.5f, 7.5f}, {2.5f, 12.5f}};  // with a dent
    painter.Polygon({}, plane, corners, Red);
    painter.Ring({}, plane, {28, 15}, 10, 4, Green, 0.5f);
    painter.End();
    // Each pixel's colour is the share of it that is covered, so the sum over the picture is the
    // area in pixels. The polygon is a square of 100 less a dent of 10 * 5 / 2 = 25. The ring runs
    // from radius 6 to 10, and half of it is the right side. The two do not overlap, and each has
    // a colour channel to itself.
    float red = 0, green = 0;
    for (int y = 0; y < 30; y++) {
        for (int x = 0; x < 40; x++) red += At(x, y).r, green += At(x, y).g;
    }
    EXPECT_NEAR(red, 75, 1);
    EXPECT_NEAR(green, 3.1416f * (100 - 36) / 2, 2);
    EXPECT_EQ(At(36, 15), Green);
    EXPECT_EQ(At(20, 15), (Color{0, 0, 0}));
}

// Those without dents are drawn in a way of their own.
TEST_F(PainterTest, ShapesOfTheWorldCoverTheirArea) {
    // Turns corners given in pixels into clip space, draws them as one shape in a frame of its own
    // and returns the covered area. The ends hold where each shape's corners stop in the list,
    // here just their number. The picture stays as drawn, so single pixels can be read afterwards.
    auto covered = [&](std::span<const glm::vec2> corners) {
        std::vector<Vertex> places;
        for (glm::vec2 corner : corners)
            places.push_back({{corner.x / 20 - 1, corner.y / 15 - 1, 0.5f}, {}, Red});
        uint32_t ends[] = {uint32_t(places.size())};
        painter.Begin(view);
        painter.Shapes({}, {}, places, ends);
        painter.End();
        float red = 0;
        for (int y = 0; y < 30; y++) {
            for (int x = 0; x < 40; x++) red += At(x, y).r;
        }
        return red;
    };
    for (int count : {3, 4, 7, 24}) {
        for (float radius : {2.0f, 5.5f, 12.0f}) {
            for (float turn = 0; turn < 2; turn += 0.37f) {
                std::vector<glm::vec2> corners;
                for (int i = 0; i < count; i++) {
                    // The middle lies off the pixel grid and the turn varies, so the edges cross
                    // pixels at many slants. At radius 12 the shape still fits the picture, or the
                    // sum would lose area.
                    float angle = turn + 6.2831853f * float(i) / float(count);
                    corners.push_back(glm::vec2(19.3f, 14.8f) +
                                      radius * glm::vec2(std::cos(angle), std::sin(angle)));
                }
                // A regular polygon is made of count triangles around its middle: 4 corners at
                // radius 2 give 0.5 * 4 * 4 * sin(90°) = 8. The allowed error grows with the area
                // but never falls below 2.5 pixels.
                float area = 0.5f * float(count) * radius * radius * std::sin(6.2831853f / float(count));
                EXPECT_NEAR(covered(corners), area, 2.5f + 0.08f * area)
                    << count << " corners, " << radius << " wide, turned by " << turn;
            }
        }
    }
    // Twice around its middle and always to the same side, and yet with dents
    glm::vec2 star[5];
    for (int i = 0; i < 5; i++) {
        // The step is 144 degrees, two fifths of a turn, so each line skips a corner.
        float angle = 2.513274f * float(i);
        star[i] = glm::vec2(20, 15) + 12.0f * glm::vec2(std::cos(angle), std::sin(angle));
    }
    covered(star);
    EXPECT_EQ(At(20, 15), Red);
    // This pixel is 8.5 from the middle, where the star reaches only about 4.6 between its points.
    // A way meant for shapes without dents could fill it.
    EXPECT_EQ(At(11, 15), (Color{0, 0, 0})) << "between two points";
    // Both sides of it are as smooth.
    glm::vec2 leaning[] = {{8.5f, 0}, {20.5f, 0}, {26.5f, 30}, {14.5f, 30}};
    covered(leaning);
    for (int y = 2; y < 28; y++) {
        float before = 0, after = 0;
        // The smaller of covered and uncovered is zero for full and empty pixels, so only the
        // smooth edge counts. Column 17 separates the sides in every row: the left edge stays
        // between 8.5 and 14.5, the right one between 20.5 and 26.5.
        for (int x = 0; x < 40; x++) (x < 17 ? before : after) += std::min(At(x, y).r, 1 - At(x, y).r);
        EXPECT_NEAR(before, after, 0.02f) << "row " << y;
    }
}

// A picture in which each pixel tells its place shows where they were read, and that what lies between is
// mixed.
TEST_F(PainterTest, PicturesOfTheWorldAreReadBetweenTheirPixels) {
    Texture places(64, 48);
    for (int y = 0; y < 48; y++) {
        for (int x = 0; x < 64; x++)
            places.Row(y)[x] = 0xFF000000 | uint32_t(x * 4) << 16 | uint32_t(y * 5) << 8;
    }
    struct Case {
        const char* Name;
        glm::vec2 Start, Right, Down;  // in the picture, for a pixel of the screen
    };
    for (const Case& way : {Case{"enlarged", {2, 2}, {0.4f, 0}, {0, 0.5f}},
                            {"as large", {2, 3}, {1, 0}, {0, 1}},
                            {"reduced", {1, 2}, {1.5f, 0}, {0, 1.4f}},
                            {"flipped", {62, 2}, {-0.7f, 0}, {0, 1}},
                            {"leaning", {3, 3}, {0.8f, 0.12f}, {-0.05f, 1.2f}},
                            {"leaning the other way", {3, 45}, {1.4f, -0.13f}, {0, -1.1f}},
                            {"turned", {10, 4}, {0, 1}, {1, 0}},
                            {"to its edges", {0, 0}, {1.6f, 0}, {0, 1.6f}}}) {
        Vertex corners[4];
        for (int i = 0; i < 4; i++) {
            glm::vec2 at(i == 1 || i == 2 ? 40 : 0, i >= 2 ? 30 : 0),
                place = way.Start + way.Right * at.x + way.Down * at.y;
            // The texture coordinate counts from the bottom of the picture, the place from its
            // top, hence the 1 - y.
            corners[i] = {{at.x / 20 - 1, 1 - at.y / 15, 0.5f}, {place.x / 64, 1 - place.y / 48}, {}};
        }
        painter.Begin(view);
        painter.Quad({}, {.Picture = &places, .HidesOthers = false}, corners);
        painter.End();
        for (int y = 0; y < 30; y++) {
            for (int x = 0; x < 40; x++) {
                // The screen is read at the middle of each pixel, and a picture's pixel has its
                // pure value at its own middle, hence the half added and the half taken off.
                // Enlarged, column 10 reads 2 + 0.4 * 10.5 - 0.5 = 5.7, a red of 22.8. The
                // tolerance of 3 is less than a step of one pixel, 4 in red and 5 in green, so
                // being a whole pixel off fails.
                glm::vec2 place = way.Start + way.Right * (float(x) + 0.5f) + way.Down * (float(y) + 0.5f);
                place = glm::clamp(place - 0.5f, glm::vec2(0), glm::vec2(63, 47));
                ASSERT_NEAR(At(x, y).r * 255, place.x * 4, 3) << way.Name << " at " << x << ", " << y;
                ASSERT_NEAR(At(x, y).g * 255, place.y * 5, 3) << way.Name << " at " << x << ", " << y;
            }
        }
    }
}

// Else the gap between two words is no wider than that between two letters.
TEST(Painter, SmallLettersStandWhereTheirTextHasThem) {
    // A fraction, so that the letters do not start on whole pixels.
    constexpr float Left = 4.3f;
    TextLayout text = LayOutText("가 가가 가가가", {.FontSize = 11});
    auto picture = std::make_shared<Texture>(120, 20);
    Painter painter(picture);
    View view;
    view.Area = {0, 0, 120, 20};
    view.Background = Color{0, 0, 0};
    painter.Begin(view);
    painter.Text({}, {{0, 20}}, {Left, 16}, text, {});
    painter.End();
    std::vector<float> middles;  // of their ink, from their place
    for (const TextLayout::Letter& letter : text.Letters) {
        // A space has no ink, and the division by the sum below would fail.
        if (letter.Code == ' ') continue;
        float sum = 0, moment = 0, from = Left + letter.X;
        for (int x = int(from); x <= int(from + 10); x++) {
            for (int y = 0; y < 20; y++) {
                float ink = picture->GetPixel(x, y).r;
                sum += ink, moment += ink * (float(x) + 0.5f - from);
            }
        }
        middles.push_back(moment / sum);
    }
    // All letters are the same, so their ink should sit equally far from where the layout puts
    // them. Moving each to a whole pixel by itself could spread these middles by nearly a pixel.
    auto [least, most] = std::ranges::minmax(middles);
    EXPECT_LT(most - least, 0.4f);
}

TEST_F(PainterTest, ListsWhatWasDrawnWithoutAPicture) {
    Painter list(nullptr);
    list.SetListing(true);
    list.Begin(view);
    // A description goes with what is drawn next, so it has to come before it.
    list.Describe("Menu/title", "Hello");
    list.Text({.Queue = 3000, .Depth = 2}, plane, {0, 20}, LayOutText("Hello", {}), {});
    list.Describe("Menu/back", "bg_1");
    list.Box({.Queue = 3000, .Depth = 1}, plane, {10, 10, 100, 5}, Red);
    list.Describe("Menu/outside", "");
    list.Box({.Queue = 3000}, plane, {50, 10, 5, 5}, Red);
    list.End();
    // The list is in drawing order, not in the order of the calls: depth 1 comes before depth 2.
    // The box outside the view is left out, and the other is cut at column 40, from 100 wide to
    // 30. Its y is 30 - 15 = 15, counted from the top.
    ASSERT_EQ(list.Drawn().size(), 2u);
    EXPECT_EQ(list.Drawn()[0].Subject, "Menu/back");
    EXPECT_EQ(list.Drawn()[0].Area, (Rect{10, 15, 30, 5}));
    EXPECT_EQ(list.Drawn()[1].Text, "Hello");
    EXPECT_EQ(list.Drawn()[1].DrawOrder.Depth, 2);
}

TEST(Texture, KeepsItsPixelsInAFile) {
    Texture texture(3, 2, Red);
    texture.SetPixel(2, 1, {0, 1, 0, 0.5f});
    std::string path = testing::TempDir() + "texture_test.png";
    texture.SavePng(path);
    std::shared_ptr<Texture> loaded = Texture::Load(path);
    EXPECT_EQ(loaded->GetBlock(0, 0, 3, 2), texture.GetBlock(0, 0, 3, 2));
    // Columns 1 to 3 are asked for, but the last one is 2.
    EXPECT_THROW(texture.GetBlock(1, 0, 3, 1), IndexError);
    EXPECT_THROW(texture.SavePng("/nowhere/a.png"), DataError);
    EXPECT_THROW(Texture::Decode("no picture"), DataError);
}

TEST(Texture, MissingFileIsLoggedOnceAndShowsItsName) {
    Log::Clear();
    // Being quiet does not keep the log from recording, as the warning is still counted
    // afterwards. The log is shared by all tests, so it is cleared first and made loud again.
    Log::SetQuiet(true);
    std::shared_ptr<Texture> texture = Texture::Load("/nowhere/face_7.png");
    Texture::Load("/nowhere/face_7.png");
    Log::SetQuiet(false);
    EXPECT_EQ(Log::Count(LogLevel::Warning), 1u);
    EXPECT_TRUE(Log::Contains("/nowhere/face_7.png"));
    EXPECT_EQ(texture->Name(), "face_7.png");
    // What stands in for the missing picture is opaque, so that it can be seen.
    EXPECT_EQ(texture->GetPixel(5, 5).a, 1);
}

}  // namespace
