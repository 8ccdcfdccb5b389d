// Rooms in rooms: where the parts of an interface come to lie when it gets a certain size. It knows nothing
// of objects. How layout files ask for it stands in engine/Layout.h.
//
//   Cell row{.How = Flow::Row, .Parts = {button, rest}};
//   Arrange(row, {600, 90});                       // the row wants no size, so it has all of this
//   row.Parts[1].Sides[Across].Length;
#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <vector>

#include "core/common/Enum.h"

namespace engine {

// How the parts of a cell stand: each by its own edges, side by side, one below the other, in equal cells, or
// in lines that break where the room ends.
ENUM(Flow, int32_t, Box, Row, Column, Grid, Wrap)
ENUM(Align, int32_t, Start, Center, End, Spread)

inline constexpr float Undecided = -1;  // as much room as there is

struct Cell {
    enum Axis { Across, Down };
    struct Side {
        std::optional<float> Low, High;  // free room to the edges around: left and right, top and bottom
        float Size = Undecided;          // what is asked for; otherwise its parts decide
        bool TakesRest = false;          // whatever its parts need
        float Letters = 0;               // the room that its text needs, where its size is open
        float Before = 0, After = 0;     // free room inside of its edges
        bool Scrolls = false;            // its parts may be longer than itself

        float At = 0, Length = 0;  // the result, from the upper left corner of the cell around
    };

    Side Sides[2];
    Flow How = Flow::Box;
    Align Aligned = Align::Start;
    float Gap = 0;
    int Columns = 1;      // of a grid
    bool IsOver = false;  // takes no room in the flow around it, but has all of it, up to the edges
    float Scale = 1;      // of what stands in it
    bool IsOpen = false;  // a list or picture: where its size is undecided, so is that of a flow around it
    int What = -1;        // for those who know what stands in it
    std::vector<Cell> Parts;

    // The size that it or its parts decide on, or Undecided. The height of what wraps is known once the width
    // is.
    float Wanted(Axis axis) const;
    glm::vec2 Corner() const { return {Sides[Across].At, Sides[Down].At}; }
    glm::vec2 Size() const { return {Sides[Across].Length, Sides[Down].Length}; }

    std::vector<size_t> LineEnds;  // of what wraps, as the width made them
};

// Gives the cell the size that it wants, or else all the room, and all within it their places.
void Arrange(Cell& cell, glm::vec2 room);

}  // namespace engine
