// The cuts of hair that figures may have.
#pragma once
#include <glm/vec2.hpp>
#include <vector>

namespace engine {

struct HairCut {
    // Where hair begins, around the head from -180 degrees over the left of the face, as one sees it, to 180;
    // and how many degrees above the middle of the head.
    std::vector<glm::vec2> Edge;
    // Around all of the hair as seen from ahead, from the right over the top, in radii of the head.
    std::vector<glm::vec2> Silhouette;
    bool IsSharp = false;  // its points are not rounded
    bool CoversEars = false;
    bool HasBand = false;      // around the forehead
    float Knot = 0, Tail = 0;  // behind the head: how large
};

const HairCut& FindHairCut(int number);  // any number has its cut

}  // namespace engine
