// A parabola through three values, at the progress 0, t and 1; for curved ways. The values must not lie on
// one line.
#pragma once
#include <glm/vec3.hpp>

namespace vyr {

class QzParabola {
  public:
    float A = 0, B = 0, C = 0;  // B + C * (x - A)^2

    void Set(float p1, float p2, float p3, float t) {
        A = (p2 - t * t * p3 + (t * t - 1) * p1) / (2 * (p2 - p1 + (p1 - p3) * t));
        C = (p1 - p2) / (2 * A * t - t * t);
        B = p2 - (t - A) * ((t - A) * C);
    }
    float GetValue(float x) const { return B + (x - A) * (C * (x - A)); }
    float GetGradient(float x) const { return 2 * C * x - 2 * C * A; }
};

class QzParabolaVector3 {
  public:
    void Set(glm::vec3 p1, glm::vec3 p2, glm::vec3 p3, float t) {
        for (int axis = 0; axis < 3; axis++) _axes[axis].Set(p1[axis], p2[axis], p3[axis], t);
    }
    glm::vec3 GetValue(float progress) const {
        return {_axes[0].GetValue(progress), _axes[1].GetValue(progress), _axes[2].GetValue(progress)};
    }

  private:
    QzParabola _axes[3];
};

}  // namespace vyr
