// Which parts of an interface stand in what, and how they look: the tree of cells for one object with all
// below it, as its layout files say, or by itself. The arrangement then gives each cell its room, and the
// plan moves the objects.
#pragma once
#include <optional>
#include <unordered_set>
#include <vector>

#include "engine/Layout.h"
#include "engine/widgets/Arrangement.h"
#include "engine/widgets/Dressing.h"

namespace engine {

class Widget;

// What an object is for the layout, with all that stands below it.
struct PartKind {
    bool IsInterface = false;
    bool IsWorld = false;    // a model or camera, on it or below
    bool HasCamera = false;  // moving it would move all that is seen
};

PartKind PartKindOf(const Object& object);

class LayoutPlan {
  public:
    // Without `made` a copy is fitted into another room: its looks stay, all places are new.
    explicit LayoutPlan(const std::vector<Object*>* made, bool isHiddenToo = false)
        : _isFitting(!made), _isHiddenToo(!_isFitting || isHiddenToo) {
        if (made) _made.insert(made->begin(), made->end());
    }

    // The cell of an object, and in it those of all that it holds. Where no file places it, it has a size by
    // itself.
    Cell CellOf(Object& object, const Letters& around, bool isFree);
    Cell CellOfTop(Object& object, bool isFree);  // nothing moves this one
    Cell CellOfMany(const std::vector<Object*>& objects);
    // Puts it all there. The corner and the origin are those of the room, y downwards, in the units around.
    void Apply(const Cell& cell, glm::vec2 corner, glm::vec2 origin);
    // The origin of a screen is told by its camera, that of others by their pivot.
    void ApplyTop(const Cell& cell, std::optional<glm::vec2> origin);
    // In the order of the plan, so that what is named later lies over what was named before.
    void SetRanks(const Cell& top);

    // They are no part of what is seen, and laid out by themselves.
    const std::vector<Object*>& Patterns() const { return _patterns; }

  private:
    // An object, and what its cell decides on.
    struct Thing {
        Object* Target = nullptr;
        bool IsNew = false;       // its place and size are still to be set
        bool HasPlace = false;    // somebody else has given it one
        bool IsGround = false;    // lies below what it stands in
        bool IsAtOrigin = false;  // of the object around, wherever its area lies: its window or camera moves
    };

    bool IsNew(const Object& object) const { return _isFitting || _made.contains(&object); }
    void AddParts(Cell& cell, Object& object, const Letters& letters, bool isFree);
    void AddElement(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters);
    void AddObject(std::vector<Cell>& cells, Object& object, const Letters& letters, bool isFree);
    void AddBox(Cell& cell, const LayoutNode& node, Object& owner, const Letters& letters);
    void AddOthers(Cell& cell, Object& object, const Letters& letters, bool hasElements, bool isFree);
    static void FlowFreely(Cell& cell, Object& object, const std::vector<Cell>& parts, bool isFree);
    void Warn(const Object& object, const std::vector<Cell>& others) const;
    std::vector<Cell> CellsOf(const std::vector<Object*>& objects, const Letters& letters, bool takesAll,
                              bool isFree);
    Dressed DressIt(Object& object, const Letters& around, bool isNew);
    Cell EmptyCellOf(Object& object, glm::vec2 size);
    Cell WithGround(Cell list, Object& ground);
    void AddCaption(Cell& cell, const Dressed& dressed);
    Cell CellOfOrnament(Object& object, glm::vec2 size, bool isGround = false);
    int Add(const Thing& thing) { return _things.push_back(thing), int(_things.size()) - 1; }
    glm::vec2 ApplyTo(const Thing& thing, glm::vec2 at, const Cell& cell, glm::vec2 origin);
    void Collect(const Cell& cell, std::vector<Widget*>& widgets) const;

    bool _isFitting, _isHiddenToo;
    const Object* _top = nullptr;
    bool _isDraft = false;  // there is no class yet: members are boxes
    std::unordered_set<const Object*> _made, _done;
    std::vector<Thing> _things;
    std::vector<Object*> _patterns;
};

// Gives them the ranks that they have, in this order.
void SpreadRanks(const std::vector<Widget*>& widgets);

}  // namespace engine
