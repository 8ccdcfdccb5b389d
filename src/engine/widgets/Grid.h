// Lays out the children of its object in equal cells: when it wakes, and whenever it is asked to.
#pragma once
#include <vector>

#include "engine/Component.h"
#include "engine/widgets/Widget.h"

namespace engine {

ENUM(GridOrder, int32_t, Rows, Columns)  // whether the second child stands beside the first or below it

class Grid : public Component {
  public:
    GridOrder Order = Authored("order", GridOrder::Rows);
    float CellWidth = Authored("cellWidth", 200.0f), CellHeight = Authored("cellHeight", 200.0f);
    // For the automatic placement: room for cells of this size. Reposition makes them as large as the largest
    // child needs, as long as nobody sets them; the corner of the first one stays.
    void GuessCells(glm::vec2 size);
    int MaxPerLine = Authored("maxPerLine", 0);  // 0: all in one
    bool SkipsInactive = Authored("skipsInactive", true);
    Pivot Corner = Authored("pivot", Pivot::TopLeft);  // which point of the whole lies at the grid's place
    bool SortsByName = Authored("sortsByName", false);
    glm::vec2 Start = Authored("start", glm::vec2(0));  // the grid's place, from the origin of its object

    void Reposition();
    std::vector<Object*> Shown() const;  // those that take a cell, in their order

    void OnWake() override { Reposition(); }
    void OnCopy(const Component& original) override;

  private:
    glm::vec2 FitCells(const std::vector<Object*>& shown);  // by how much that moves the first one's middle

    glm::vec2 _room{0.0f};  // the cell that the placement knew
    glm::vec2 _guessed =
        FindAuthored("cellWidth") || FindAuthored("cellHeight") ? glm::vec2(-1) : glm::vec2(200);
};

}  // namespace engine
