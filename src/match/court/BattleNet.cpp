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

constexpr float clothHeight = 1, tapeHeight = 0.08f;
constexpr int columns = 24;         // of the cloth, so that it can bend
constexpr int cornersInColumn = 4;  // the tape's two, then the cloth's two
constexpr Color tape{1, 1, 1}, cords{0.1f, 0.12f, 0.16f, 0.35f}, post{0.85f, 0.2f, 0.2f};

float GetHalfWidth() { return BattleGround::GroundRect().height / 2 + 0.3f; }

}  // namespace

void BattleNet::OnWake() {
    animator->AddState("New State", "net_rest", true);
    animator->AddState("Left", "net_swing");
    animator->AddState("Right", "net_swing");

    float halfWidth = GetHalfWidth(), height = BattleGround::NetHeight();
    const Mesh pole = Mesh::Box({0.06f, height + 0.1f, 0.06f});
    Mesh::Entry poles[2] = {{&pole, glm::mat4(1.0f)}, {&pole, glm::mat4(1.0f)}};
    for (int side = 0; side < 2; side++)
        poles[side].Place[3] = glm::vec4(0, height / 2 + 0.05f, side == 0 ? -halfWidth : halfWidth, 1);
    posts->Mesh = std::make_shared<Mesh>(Mesh::Combine(poles));
    posts->Mesh->Colors.assign(posts->Mesh->Places.size(), post);

    auto mesh = std::make_shared<Mesh>();
    for (int column = 0; column <= columns; column++) {
        float z = halfWidth * (2.0f * static_cast<float>(column) / columns - 1);
        for (float y : {height, height - tapeHeight, height - tapeHeight, height - clothHeight})
            mesh->Places.push_back({0, y, z});
        mesh->Colors.insert(mesh->Colors.end(), {tape, tape, cords, cords});
        if (column == 0) continue;
        uint32_t at = static_cast<uint32_t>(cornersInColumn * column), before = at - cornersInColumn;
        for (uint32_t row : {0u, 2u}) {
            for (uint32_t corner : {before, before + 1, at, before + 1, at + 1, at})
                mesh->Triangles.push_back(corner + row);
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
    if (!isSwinging && !_isBent) return;
    float left = 1 - animator->Part();  // of the swing
    float amount = isSwinging ? 0.35f * left * left * std::sin(20 * animator->Part()) : 0;
    BendCloth(amount, animator->IsPlaying("Left") ? -GetHalfWidth() / 2 : GetHalfWidth() / 2);
    _isBent = isSwinging;
}

void BattleNet::BendCloth(float amount, float middle) {
    for (size_t i = 0; i < cloth->Mesh->Places.size(); i++) {
        glm::vec3& place = cloth->Mesh->Places[i];
        float away = (place.z - middle) / 1.5f;
        bool isTape = i % cornersInColumn < 3;
        place.x = amount * (isTape ? 0.5f : 1.0f) * std::exp(-away * away);
    }
}

}  // namespace vyr
