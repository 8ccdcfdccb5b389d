// What a component that can be seen has beside: panels, models, effects. Each camera asks those on its layers
// to draw themselves.
#pragma once
#include <cstdint>
#include <vector>

namespace engine {

class Component;
class Painter;
struct View;

class Visible {
  public:
    Visible(const Visible&) = delete;
    virtual ~Visible();

    virtual void Draw(Painter& painter, const View& view) = 0;
    virtual uint32_t Layers() const;  // one bit each: that of its object

    Component& Self() const { return _self; }
    static const std::vector<Visible*>& All() { return _all; }  // running or not, as they were made

  protected:
    explicit Visible(Component& self);

  private:
    Component& _self;
    static std::vector<Visible*> _all;
};

}  // namespace engine
