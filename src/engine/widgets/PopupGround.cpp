#include "engine/widgets/PopupGround.h"

#include "engine/input/TouchBox.h"
#include "engine/widgets/Brush.h"

COMPONENT(engine::PopupGround)

namespace engine {

TouchBox& PopupGround::Touches() const { return *_touches; }

void PopupGround::OnWake() {
    constexpr float Everywhere = 100000;
    _touches->SetArea({0, 0}, {Everywhere, Everywhere});
    _touches->SetPassesDrag(false);
}

void PopupGround::Draw(const Brush& brush) const {
    Rect area = Area();
    brush.To.Box(brush.DrawOrder, brush.On, area, Color{0.13f, 0.15f, 0.22f} * brush.Tint,
                 Color{0.2f, 0.23f, 0.33f} * brush.Tint);
    brush.To.Frame(brush.DrawOrder, brush.On, area, 3, Color{0.8f, 0.82f, 0.9f} * brush.Tint);
    brush.To.TextIn(brush.DrawOrder, brush.On, {area.x + 8, area.Top() - 24, area.width - 16, 20},
                    GetObject()->Name(), 16, Color::Grey(0.8f, brush.Tint.a), -1);
}

}  // namespace engine
