// Something flat with a size, a colour and a depth: sprites, pictures, labels and all that is made of them.
// A plain widget shows nothing: it holds others, and others hold on to its edges. Only those that the
// automatic placement puts beside things without a picture have a frame with the name of their object.
//
// In layout files: size="200 50" depth="3" pivot="Left" color="FFD000" alpha="0.5"
#pragma once
#include <glm/vec2.hpp>
#include <optional>

#include "engine/widgets/UiElement.h"

namespace engine {

struct Brush;
enum class GroundTone : uint8_t;

// Which point of a widget lies at its object's place.
ENUM(Pivot, int32_t, TopLeft, Top, TopRight, Left, Center, Right, BottomLeft, Bottom, BottomRight)
glm::vec2 PartOf(Pivot pivot);  // from the lower left, (0, 0) to (1, 1)

ENUM(KeptAspect, int32_t, Free, BasedOnWidth, BasedOnHeight)

class Widget : public UiElement {
  public:
    Widget();

    Color GetColor() const { return _color.WithAlpha(Alpha()); }
    void SetColor(Color color);  // and the opacity
    int Depth() const { return _depth; }
    void SetDepth(int depth);

    virtual glm::vec2 Size() const { return _size; }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    void SetSize(float width, float height);
    void SetWidth(float width);
    void SetHeight(float height);
    // One side follows the other from now on, with the ratio that they have now.
    void SetKeptAspect(KeptAspect kept);
    virtual void MakePixelPerfect() {}  // takes the natural size of what it shows

    Pivot GetPivot() const { return _pivot; }
    void SetPivot(Pivot pivot);  // the widget stays where it is; its object moves

    Rect Area() const override;
    void SetArea(Rect area) override;

    // Where it stands among all that is drawn; none before its first frame and while it is off. Effects that
    // belong in front of or behind it take the next or the last queue.
    std::optional<int> DrawQueue() const { return _queue; }

    virtual void Draw(const Brush& brush) const;
    virtual GroundTone Tone() const;  // of what letters on it see; none when they don't lie on it
    virtual std::string Caption() const { return {}; }  // what it says or shows, for lists of what was drawn

    void OnEnable() override;  // enters its panel; those who override these two call them, too
    void OnDisable() override;
    void OnCopy(const Component& original) override;

    bool IsSized() const { return _isSized; }  // somebody has decided on its size
    void ShowGroup() { _isGroup = true; }      // what nobody has arranged has a faint ground around it
    // Widgets of one depth are drawn by rank: at first in the order of their creation.
    uint64_t Rank() const { return _rank; }
    void SetRank(uint64_t rank) { _rank = rank; }

  protected:
    void FindPanel() override;
    void LeavePanel();
    // Neighbours in the order of drawing with the same number share a queue.
    virtual uint64_t DrawCall() const { return 0; }
    void DrawCallChanged();

  private:
    friend class Panel;
    glm::vec2 _size;
    Color _color;
    int _depth;
    Pivot _pivot;
    KeptAspect _keptAspect = KeptAspect::Free;
    float _ratio = 1;
    bool _isSized;
    bool _isGroup = false;
    uint64_t _rank;
    Panel* _drawnBy = nullptr;  // the panel that lists it, and where
    size_t _slot = 0;
    std::optional<int> _queue;
};

}  // namespace engine
