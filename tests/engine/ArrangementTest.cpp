/*
 * Checks the arithmetic by which Arrange gives the parts of a Cell a start and a length on each
 * axis, for boxes, rows, columns, grids and lines that break. The helpers build cells from sizes
 * or edges, arrange a copy and return the places along one axis. The expected pairs can be worked
 * out by hand from room, gaps and sizes.
 */
#include "engine/widgets/Arrangement.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

using namespace engine;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

Cell Sized(float width, float height) {
    Cell cell;
    cell.Sides[Cell::Across].Size = width;
    cell.Sides[Cell::Down].Size = height;
    return cell;
}
// An edge is the distance kept from that side, and an empty one leaves the side free. Without a
// width, the two edges decide the length.
Cell Edges(std::optional<float> left, std::optional<float> right, float width = Undecided) {
    Cell cell = Sized(width, 10);
    cell.Sides[Cell::Across].Low = left;
    cell.Sides[Cell::Across].High = right;
    return cell;
}

// Where each part begins, and how long it is.
std::vector<std::pair<float, float>> Places(const Cell& cell, Cell::Axis axis) {
    std::vector<std::pair<float, float>> places;
    for (const Cell& part : cell.Parts) places.emplace_back(part.Sides[axis].At, part.Sides[axis].Length);
    return places;
}
// The cell is taken by value, so a test can change one field of its own cell and arrange it again
// from a fresh state.
std::vector<std::pair<float, float>> Arranged(Cell cell, glm::vec2 room, Cell::Axis axis = Cell::Across) {
    Arrange(cell, room);
    return Places(cell, axis);
}
std::pair<float, float> P(float at, float length) { return {at, length}; }

}  // namespace

TEST(Arrangement, BoxesPlaceByEdges) {
    Cell box{.Parts = {Edges({}, {}, 20), Edges(5, {}, 20), Edges({}, 5, 20), Edges(5, 10), Edges({}, -5, 20),
                       Edges({}, {}, 500)}};
    // Without edges a part is centred, (100 - 20) / 2 = 40. A right edge of 5 gives 100 - 5 - 20 =
    // 75, and one of -5 lets the part stick out by 5. Two edges leave 100 - 5 - 10 = 85, and a
    // width of 500 is cut to the room.
    EXPECT_THAT(Arranged(box, {100, 100}),
                ElementsAre(P(40, 20), P(5, 20), P(75, 20), P(5, 85), P(85, 20), P(0, 100)));
}

TEST(Arrangement, RowsShareWhatIsLeftAndShrinkAlike) {
    Cell row{.How = Flow::Row, .Gap = 10, .Parts = {Sized(30, 10), Cell(), Sized(20, 10)}};
    // The part without a size gets the rest: 200 - 30 - 20 - 2 * 10 = 130.
    EXPECT_THAT(Arranged(row, {200, 50}), ElementsAre(P(0, 30), P(40, 130), P(180, 20)));
    EXPECT_THAT(Arranged(row, {200, 50}, Cell::Down), ElementsAre(P(0, 10), P(0, 10), P(0, 10)));
    row.Sides[Cell::Down].TakesRest = true;
    // Now the row is 50 high, not 10. Sized parts are centred in it and the open one fills it.
    EXPECT_THAT(Arranged(row, {200, 50}, Cell::Down), ElementsAre(P(20, 10), P(0, 50), P(20, 10)));

    Cell full{.How = Flow::Row, .Parts = {Sized(100, 10), Sized(300, 10)}};
    full.Sides[Cell::Across].Size = 200;
    // The parts want 400 and have 200, so each is halved.
    EXPECT_THAT(Arranged(full, {200, 50}), ElementsAre(P(0, 50), P(50, 150)));
    full.Sides[Cell::Across].Size = 500;
    full.Aligned = Align::Spread;
    // Spread puts the spare 100 between the parts. A part with IsOver takes no share of the row
    // and covers its full length.
    EXPECT_THAT(Arranged(full, {500, 50}), ElementsAre(P(0, 100), P(200, 300)));
    full.Parts.push_back(Cell{.IsOver = true});
    EXPECT_EQ(Arranged(full, {500, 50}).back(), P(0, 500));
}

TEST(Arrangement, WhatHoldsSizedPartsIsAsLargeAsTheyNeed) {
    Cell column{.How = Flow::Column, .Gap = 5, .Parts = {Sized(30, 10), Sized(50, 20)}};
    column.Sides[Cell::Down].Before = 7;
    // 7 before, 10 + 5 + 20 for parts and gap. Across the column the widest part decides.
    EXPECT_EQ(column.Wanted(Cell::Down), 42);
    EXPECT_EQ(column.Wanted(Cell::Across), 50);
    column.Parts.emplace_back().Sides[Cell::Across].Letters = 60;  // a text decides, too
    EXPECT_EQ(column.Wanted(Cell::Across), 60);
    column.Parts.back().IsOpen = true;  // a list wants all
    EXPECT_EQ(column.Wanted(Cell::Across), Undecided);
    column.Parts.pop_back();
    column.Scale = 2;
    EXPECT_EQ(column.Wanted(Cell::Down), 84);
    Cell around{.How = Flow::Column, .Parts = {column, Cell()}};
    // The inner column keeps its scaled 84, and the open cell gets the remaining 16.
    EXPECT_THAT(Arranged(around, {100, 100}, Cell::Down), ElementsAre(P(0, 84), P(84, 16)));
}

TEST(Arrangement, GridsAndLinesThatBreak) {
    Cell grid{.How = Flow::Grid, .Gap = 10, .Columns = 2, .Parts = {Cell(), Sized(20, 30), Sized(20, 10)}};
    EXPECT_THAT(Arranged(grid, {110, 100}), ElementsAre(P(0, 50), P(75, 20), P(15, 20)));
    EXPECT_THAT(Arranged(grid, {110, 100}, Cell::Down), ElementsAre(P(0, 30), P(0, 30), P(40, 10)));

    Cell wrap{.How = Flow::Wrap, .Gap = 10, .Parts = {Sized(40, 10), Sized(40, 20), Sized(40, 10), Cell()}};
    // Two parts need 90 of 100, and a third would need 140, so it starts a new line. The part
    // without a size gets a line to itself and the height left over, 200 - 50 = 150.
    EXPECT_THAT(Arranged(wrap, {100, 200}), ElementsAre(P(0, 40), P(50, 40), P(0, 40), P(0, 100)));
    EXPECT_THAT(Arranged(wrap, {100, 200}, Cell::Down),
                ElementsAre(P(5, 10), P(0, 20), P(30, 10), P(50, 150)));

    Cell empty{.How = Flow::Wrap};
    EXPECT_THAT(Arranged(empty, {100, 200}, Cell::Down), IsEmpty());
}

// A list is longer than its window.
TEST(Arrangement, WhatScrollsDoesNotShrink) {
    Cell list{.How = Flow::Column, .Parts = {Sized(10, 80), Sized(10, 80)}};
    list.Sides[Cell::Down].Size = 100;
    EXPECT_THAT(Arranged(list, {100, 100}, Cell::Down), ElementsAre(P(0, 50), P(50, 50)));
    list.Sides[Cell::Down].Scrolls = true;
    // Without Scrolls the two parts are squeezed into 100. With it they keep their 80 each, and
    // the second ends at 160, outside the window.
    EXPECT_THAT(Arranged(list, {100, 100}, Cell::Down), ElementsAre(P(0, 80), P(80, 80)));
}
