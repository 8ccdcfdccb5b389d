// Draws the widgets below it, up to the next panel. A widget's depth orders widgets within one.
//
// A panel without a depth of its own belongs to the panel around it and lies directly above it; among several
// there, the one shown last is on top. A depth, once set, orders it among all panels of the program.
//
// A panel that clips shows only what lies in its region. Scrolling moves the panel one way and the offset of
// its region the other, so that the window stands still.
#pragma once
#include <glm/vec4.hpp>
#include <optional>
#include <vector>

#include "engine/widgets/UiElement.h"
#include "engine/world/Visible.h"

namespace engine {

class Widget;

class Panel : public UiElement, public Visible {
  public:
    Panel();
    ~Panel() override;

    int Depth() const { return _depth; }  // 0 while none is set
    void SetDepth(int depth);

    bool IsClipping() const { return _isClipping; }
    void SetClipping(bool isClipping) { _isClipping = isClipping; }
    // Middle and size, in its own units.
    void SetClipRegion(glm::vec2 middle, glm::vec2 size);
    glm::vec2 ClipMiddle() const { return _clipMiddle; }
    glm::vec2 ClipSize() const { return _clipSize; }
    glm::vec2 ClipOffset() const { return _clipOffset; }
    void SetClipOffset(glm::vec2 offset) { _clipOffset = offset; }
    glm::vec4 FinalClipRegion() const;  // middle with offset, size

    // Its widgets begin at this queue instead of behind those of the panels below.
    void SetFirstQueue(std::optional<int> queue);
    std::optional<int> FirstQueue() const { return _firstQueue; }

    // The clip region; of a panel that doesn't clip, what the camera sees.
    Rect Area() const override;
    void SetArea(Rect area) override;
    bool Shows(glm::vec3 worldPoint) const;  // neither this panel nor one above clips it off

    void Draw(Painter& painter, const View& view) override;
    uint32_t Layers() const override { return ~0u; }  // its widgets may lie on others than itself

    // For the order of all panels: which number it has in it, and the numbers that decide on it.
    int Place() const;
    std::vector<int64_t> OrderKey() const;
    void SetAutomatic();  // made for widgets without a panel: the lowest of its scene

    void OnEnable() override;
    void OnDisable() override;
    void OnDestroy() override;
    void OnCopy(const Component& original) override;

  protected:
    void FindPanel() override;

  private:
    friend class Panels;
    friend class Widget;
    void Add(Widget& widget);
    void Remove(Widget& widget);
    void SortWidgets();
    int AssignQueues(int first);  // returns the next free one
    void Reorder();
    Rect ClipInPicture(const Painter& painter) const;

    int _depth = Authored("depth", 0);
    bool _hasDepth = FindAuthored("depth").has_value(), _isAutomatic = false;
    bool _isClipping = Authored("clip", false);
    glm::vec2 _clipMiddle = Authored("clipMiddle", glm::vec2(0));
    glm::vec2 _clipSize = Authored("clipSize", glm::vec2(400, 300));
    glm::vec2 _clipOffset{0.0f};
    std::optional<int> _firstQueue;
    uint64_t _shownAt = 0;
    int _place = 0, _lastQueue = 0;
    int64_t _height = 0;  // the depth of the window that it belongs to
    std::vector<Widget*> _widgets;  // running ones by depth, then creation; with gaps while not sorted
    bool _isSorted = true;
};

}  // namespace engine
