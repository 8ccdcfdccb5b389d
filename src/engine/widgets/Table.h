// Lays out the children of its object one after the other, each with the room that its widgets take: when it
// wakes, and whenever it is asked to.
#pragma once
#include <glm/vec2.hpp>

#include "engine/Component.h"

namespace engine {

class Table : public Component {
  public:
    int Columns = Authored("columns", 1);                   // 0: all in one row
    glm::vec2 Padding = Authored("padding", glm::vec2(0));  // around each child
    bool SkipsInactive = Authored("skipsInactive", true);
    bool GoesUp = Authored("goesUp", false);  // the first row is the lowest

    void Reposition();

    void OnWake() override { Reposition(); }
    void OnCopy(const Component& original) override;
};

}  // namespace engine
