// A sheet of paper through a figure, turned to the viewer: so a figure is drawn like a picture, and still
// stands in the world, before and behind others.
//
//   FigurePaper paper(view, place, Color::Hex(0x14141F), 0.018f);
//   Form arm = paper.Tube(paper.At(elbow), paper.At(hand), 0.04f, 0.035f, skin);
//   paper.Outline({arm, hand});  // one line around both, none where they meet
//   paper.Fill(paper.Oval(eye, {0.02f, 0.03f}, black));
//   paper.Draw(painter, order, paint);
//
// Places on it are metres of the figure's own size, x to the viewer's right, y up, from its hips.
#pragma once
#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <initializer_list>
#include <span>
#include <vector>

#include "engine/draw/Color.h"
#include "engine/draw/Painter.h"

namespace engine {

struct FigurePlace;

// A shape with straight or round sides, whose corners go around it.
struct Form {
    static constexpr size_t Most = 40;

    Color Fill;
    size_t Count = 0;
    std::array<glm::vec2, Most> Corners;

    explicit Form(Color fill, std::initializer_list<glm::vec2> corners = {}) : Fill(fill) {
        for (glm::vec2 corner : corners) Add(corner);
    }
    void Add(glm::vec2 corner) {
        if (Count < Most) Corners[Count++] = corner;
    }
    // A part of an ellipse, as corners; angles in radians, from the right over the top.
    void AddArc(glm::vec2 middle, glm::vec2 half, float from, float to, int steps);
    Form Grown(float width, Color fill) const;
    Form Rounded() const;  // each corner cut off
};

enum class Ends { Round, OnlyStart, Flat };

class FigurePaper {
  public:
    // A flat one does not lean: for who stands among widgets, close before the camera.
    FigurePaper(const View& view, const FigurePlace& place, Color line, float lineWidth, bool isFlat = false);

    glm::vec2 At(glm::vec3 place) const;
    glm::vec3 PlaceOf(glm::vec2 at) const;  // in the world
    glm::vec2 Across(glm::vec3 way) const { return {glm::dot(way, _right), glm::dot(way, _up)}; }
    float Towards(glm::vec3 way) const { return glm::dot(way, _toEye); }  // the viewer
    float PixelsPerMetre() const { return _pixels; }

    // Half as wide as given at each end. Small forms have few corners.
    Form Tube(glm::vec2 from, glm::vec2 to, float fromWidth, float toWidth, Color fill,
              Ends ends = Ends::Round) const;
    Form Oval(glm::vec2 middle, glm::vec2 half, Color fill, float turn = 0) const;

    // From now on only lines are drawn, of this width: so they lie around the figure as a whole.
    void OnlyLines(Color line, float width);
    void Fill(const Form& form) {
        if (!_hasOnlyLines) Add(form);
    }
    void Lift(float metres) { _near += _isFlat ? 0 : metres; }  // what comes lies so much before the rest
    void Outline(std::initializer_list<Form> forms) { Outline({forms.begin(), forms.size()}); }
    void Outline(std::span<const Form> forms);
    void Draw(Painter& painter, const Order& order, const Paint& paint);  // what came since the last time

  private:
    void Lean(const FigurePlace& place);
    void Add(const Form& form);
    int CornersOf(float radius) const;

    glm::vec3 _middle, _toEye, _right, _up;
    float _distance;  // to the eye; 0: no perspective
    float _scale, _pixels = 0;
    float _near = 0;  // to the viewer, at the hips and how it changes across the paper
    glm::vec2 _slope{0.0f};
    Color _line;
    float _lineWidth;
    bool _hasOnlyLines = false, _isFlat;
    std::vector<Vertex> _corners;
    std::vector<uint32_t> _ends;  // of the forms among them
};

}  // namespace engine
