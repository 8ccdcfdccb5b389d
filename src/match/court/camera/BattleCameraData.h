// A preset of the match camera.
#pragma once
#include <glm/vec3.hpp>

namespace vyr {

struct BattleCameraData {
    float DefaultCameraFov = 25;  // degrees
    float ZoomSmoothTime = 0.3f;  // seconds
    glm::vec3 DefaultPos{4.6f, 6.5f, -16.8f};
    glm::vec3 DefaultRotation{16.5f, 0, 0};  // degrees

    // Behind who serves on the left half. He stands left of the middle, so that his cards cover nobody.
    glm::vec3 BehindPos{-21.5f, 6.1f, -4.75f};
    float BehindPitch = 13.5f, BehindFov = 27.5f;

    bool UseMoving = true;           // it follows the play
    float MaxCameraMoveDist = 3.4f;  // sideways, at full follow
    float MaxCameraRotateDeg = 6;    // degrees, at full follow
    float MoveSmoothTime = 0.3f;     // seconds
    // How far from the net the play must be: up to the first the camera rests, at the second it has moved all
    // the way, at the third it has turned all the way.
    float NoneMoveDist = 2;
    float MoveCheckDist = 5;
    float RotateCheckDist = 9;
};

}  // namespace vyr
