/*
 * Projects a place through ToClip into Area, turning y round: clip space counts upwards, pictures
 * count downwards.
 */
#include "engine/draw/View.h"

namespace engine {

glm::vec3 View::ToPixel(glm::vec3 place) const {
    glm::vec4 clip = ToClip * glm::vec4(place, 1.0f);
    if (clip.w <= 0) return {0, 0, -1};
    return {Area.x + (clip.x / clip.w + 1) * 0.5f * Area.width,
            Area.y + (1 - clip.y / clip.w) * 0.5f * Area.height, clip.z / clip.w};
}

}  // namespace engine
