// What panels and widgets have in common: an opacity that multiplies down the tree, and an area.
#pragma once
#include "engine/Component.h"
#include "engine/draw/Color.h"

namespace engine {

class Panel;

class UiElement : public Component {
  public:
    float Alpha() const { return _alpha; }
    void SetAlpha(float alpha) { _alpha = alpha; }
    float FinalAlpha() const;  // with those of all elements above
    // Takes the colours from all that is drawn here and below.
    void SetGrey(bool isGrey) { _isGrey = isGrey; }
    bool IsFinallyGrey() const;  // it, or an element above

    virtual Rect Area() const = 0;  // in the units of its object
    virtual void SetArea(Rect area) = 0;
    Panel* GetPanel() const;  // the one that draws it: the nearest above

    void OnParentChange() override;
    void OnCopy(const Component& original) override;

  protected:
    friend class Panel;
    UiElement();
    ~UiElement() override;
    virtual void FindPanel();  // looks up the tree again

    Ref<UiElement> _above;
    Ref<Panel> _panel;

  private:
    float _alpha = Authored("alpha", 1.0f);
    bool _isGrey = Authored("grey", false);
};

// What gives an object its area: its widget, or else its panel.
const UiElement* ElementOn(const Object& object);

// The area of an object in the units of another one, or of the world. Without a panel or widget it is a
// point.
Rect AreaIn(const Object& target, const Object* units);

// What the widgets on an object and below it cover, in its units. Those that are switched off don't count.
Rect AreaBelow(const Object& object);

// "RRGGBB" or "RRGGBBAA" from a layout file.
Color AuthoredColor(const char* key, Color value);

}  // namespace engine
