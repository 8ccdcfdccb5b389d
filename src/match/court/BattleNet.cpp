/*
 * Builds posts and net as meshes when it wakes, then lets the cloth swing. PlayNet starts one of
 * two animator states, and OnLateStep turns the progress of that state into a bulge that BendCloth
 * writes into the mesh. The state names tie these together and must match in all of them.
 */
#include "match/court/BattleNet.h"

#include <cmath>

#include "app/GameManager.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleGround.h"

COMPONENT(vyr::BattleNet)

namespace vyr {

namespace {

constexpr float clothHeight = 1, tapeHeight = 0.08f, cordWidth = 0.025f;
constexpr int columns = 36, rows = 5;  // of the meshes
constexpr Color tape{1, 1, 1}, cord{1, 1, 1, 0.55f}, post{0.85f, 0.2f, 0.2f};

// Lies in the plane x = 0: lower and upper are heights, left and right are places along z. Colors
// must grow with Places, one for each corner.
void AddStrip(Mesh& mesh, float lower, float upper, float left, float right, Color color) {
    auto first = static_cast<uint32_t>(mesh.Places.size());
    mesh.Places.insert(mesh.Places.end(),
                       {{0, upper, left}, {0, lower, left}, {0, upper, right}, {0, lower, right}});
    mesh.Colors.insert(mesh.Colors.end(), 4, color);
    for (uint32_t corner : {0, 1, 2, 1, 3, 2}) mesh.Triangles.push_back(first + corner);
}

float GetHalfWidth() { return BattleGround::GroundRect().height / 2 + 0.3f; }

}  // namespace

void BattleNet::OnWake() {
    animator->AddState("New State", "net_rest", true);
    animator->AddState("Left", "net_swing");
    animator->AddState("Right", "net_swing");

    float halfWidth = GetHalfWidth(), height = BattleGround::NetHeight();
    const Mesh pole = Mesh::Box({0.06f, height + 0.1f, 0.06f});
    Mesh::Entry poles[2] = {{&pole, glm::mat4(1.0f)}, {&pole, glm::mat4(1.0f)}};
    // Raised by half their length, the posts stand on the floor and end 0.1 above the net.
    for (int side = 0; side < 2; side++)
        poles[side].Place[3] = glm::vec4(0, height / 2 + 0.05f, side == 0 ? -halfWidth : halfWidth, 1);
    posts->Mesh = std::make_shared<Mesh>(Mesh::Combine(poles));
    posts->Mesh->Colors.assign(posts->Mesh->Places.size(), post);

    // Cords across are cut at each column, so that the net can bend.
    auto mesh = std::make_shared<Mesh>();
    float width = 2 * halfWidth / columns, drop = (clothHeight - tapeHeight) / rows;
    for (int column = 0; column <= columns; column++) {
        float z = -halfWidth + width * static_cast<float>(column);
        AddStrip(*mesh, height - clothHeight, height, z, z + cordWidth, cord);
        // There is one upright cord more than there are fields, so the last round adds just that
        // cord.
        if (column == columns) break;
        AddStrip(*mesh, height - tapeHeight, height, z, z + width, tape);
        for (int row = 1; row <= rows; row++) {
            // The last row lands on the lower edge: 1.95 - 0.08 - 5 * 0.184 = 0.95.
            float y = height - tapeHeight - drop * static_cast<float>(row);
            AddStrip(*mesh, y, y + cordWidth, z, z + width, cord);
        }
    }
    cloth->Mesh = std::move(mesh);
    cloth->OwnMaterial().Queue = 3000;  // one sees through it
    GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleNet));
}

void BattleNet::PlayNet(glm::vec3 ballPosition) { animator->Play(ballPosition.z < 0 ? "Left" : "Right"); }
void BattleNet::StopNet() { animator->Play("New State"); }

void BattleNet::OnLateStep() {
    bool isSwinging = !animator->IsPlaying("New State");
    // After a swing one more pass runs with amount 0, which puts the cloth flat again; after that
    // the mesh is left alone.
    if (!isSwinging && !_isBent) return;
    float left = 1 - animator->Part();  // of the swing
    // The square lets the swing die away: at half time 0.35 has shrunk to 0.0875, and at the end
    // it is 0.
    float amount = isSwinging ? 0.35f * left * left * std::sin(20 * animator->Part()) : 0;
    BendCloth(amount, animator->IsPlaying("Left") ? -GetHalfWidth() / 2 : GetHalfWidth() / 2);
    _isBent = isSwinging;
}

void BattleNet::BendCloth(float amount, float middle) {
    for (glm::vec3& place : cloth->Mesh->Places) {
        // The bulge is widest at middle and falls off like a bell: 1.5 metres away about 37
        // percent is left.
        float away = (place.z - middle) / 1.5f;
        // The tape gives half as much as the cords. This limit must be computed as in OnWake,
        // since the tape's lower corners lie exactly on it.
        bool isTape = place.y >= BattleGround::NetHeight() - tapeHeight;
        // Only x is written, and from scratch, so bends do not add up and the heights and z read
        // above stay true.
        place.x = amount * (isTape ? 0.5f : 1.0f) * std::exp(-away * away);
    }
}

}  // namespace vyr
