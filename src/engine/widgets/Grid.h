// Lays out the children of its object in equal cells: when it wakes, and whenever it is asked to.
#pragma once
#include <optional>
#include <vector>

#include "engine/Component.h"
#include "engine/widgets/Widget.h"

namespace engine {

ENUM(GridOrder, int32_t, Rows, Columns)  // whether the second child stands beside the first or below it

class Grid : public Component {
  public:
    GridOrder Order = Authored("order", GridOrder::Rows);
    float CellWidth = Authored("cellWidth", 200.0f), CellHeight = Authored("cellHeight", 200.0f);
    // As long as nobody sets them, cells are as large as the largest child needs, and so much more.
    float Gap = Authored("gap", 12.0f);
    int MaxPerLine = Authored("maxPerLine", 0);  // 0: as many as there is room for, or all in one
    bool SkipsInactive = Authored("skipsInactive", true);
    Pivot Corner = Authored("pivot", Pivot::TopLeft);  // which point of the whole lies at the grid's place
    bool SortsByName = Authored("sortsByName", false);

    // The cells then begin in the corner of this area, in the units of the grid's object.
    void SetRoom(Rect area) { _room = area; }
    glm::vec2 RoomForEach() const;

    void Reposition();
    std::vector<Object*> Shown() const;  // those that take a cell, in their order

    void OnWake() override { Reposition(); }
    void OnCopy(const Component& original) override;

  private:
    bool HasOwnCells() const { return glm::vec2(CellWidth, CellHeight) != _guessed; }
    void FitCells(const std::vector<Object*>& shown);
    int PerLine(int count) const;
    glm::vec2 FirstPlace(glm::vec2 reach) const;

    std::optional<Rect> _room;
    glm::vec2 _guessed =
        FindAuthored("cellWidth") || FindAuthored("cellHeight") ? glm::vec2(-1) : glm::vec2(200);
};

}  // namespace engine
