/*
 * Builds the net's cloth as two meshes, sets poles beside it and lets the cloth swing. PlayNet and
 * StopNet merely choose an animator state; OnLateStep reads that state, puts the flat or the
 * bending mesh on the renderer and derives the bend from how far the state has played. SetPlace
 * swaps the poles and the cloth's picture, and OnWake falls back to the hall only if no poles
 * stand yet.
 */
#include "match/court/place/BattleNet.h"

#include <cmath>

#include "app/GameManager.h"
#include "engine/draw/Texture.h"
#include "engine/world/Animator.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleGround.h"
#include "match/court/place/CourtPlace.h"

COMPONENT(vyr::BattleNet)

namespace vyr {

namespace {

constexpr float clothHeight = 1, tapeHeight = 0.08f;

float GetHalfWidth() { return BattleGround::GroundRect().height / 2 + 0.3f; }

// It can bend between its columns.
std::shared_ptr<Mesh> MakeCloth(int columns) {
    // Each column has three points: the lower edge, the lower edge of the tape, and the top. One
    // column makes 6 points in all, 36 make 111.
    float halfWidth = GetHalfWidth(), height = BattleGround::NetHeight();
    auto mesh = std::make_shared<Mesh>();
    for (int column = 0; column <= columns; column++) {
        float part = static_cast<float>(column) / static_cast<float>(columns), z = (part * 2 - 1) * (halfWidth + 0.2f);
        for (float y : {height - clothHeight, height - tapeHeight, height}) {
            mesh->Places.push_back({0, y, z});
            mesh->Uvs.push_back({part, 1 - (height - y) / clothHeight});
        }
        if (column == 0) continue;
        // The lowest point of the column before, which column 0 doesn't have. For column 1 it is
        // 0, and row 0 gives the triangles 0 1 3 and 1 4 3.
        uint32_t first = static_cast<uint32_t>(column) * 3 - 3;
        for (uint32_t row : {0, 1}) {
            for (uint32_t corner : {0, 1, 3, 1, 4, 3}) mesh->Triangles.push_back(first + row + corner);
        }
    }
    return mesh;
}

}  // namespace

void BattleNet::AddPole(const CourtPlace& place, const char* name, float z, float bottom) {
    auto drawing = place.FindPicture(name);
    if (!drawing) return;
    Object* object = Object::Create(name, GetObject());
    object->SetLocalPosition({0, bottom, z});
    PictureRenderer* pole = object->AddComponent<PictureRenderer>();
    pole->SetPicture(std::make_shared<Texture>(std::move(drawing)));
    pole->Pivot = {0.5f, 0};
    _poles.push_back(object);
}

// SetPlace doesn't turn the poles it makes, so this has to be called again after it.
void BattleNet::SetEnd(int end) {
    for (const Ref<Object>& pole : _poles) pole->SetLocalAngles({0, 90 * end, 0});
}

void BattleNet::OnWake() {
    animator->AddState("New State", "net_rest", true);
    animator->AddState("Left", "net_swing");
    animator->AddState("Right", "net_swing");
    _still = cloth->Mesh = MakeCloth(1);
    _swinging = MakeCloth(36);
    cloth->OwnMaterial().Queue = 3000;  // one sees through it
    if (_poles.empty()) SetPlace(CourtPlace::Of(CourtPlace::Hall));
}

void BattleNet::SetPlace(const CourtPlace& place) {
    for (const Ref<Object>& pole : _poles) pole->Destroy();
    _poles.clear();
    float halfWidth = GetHalfWidth(), height = BattleGround::NetHeight();
    for (float side : {1.0f, -1.0f}) {
        AddPole(place, "net_post", side * (halfWidth + 0.2f), 0);
        AddPole(place, "antenna", side * halfWidth, height - clothHeight);
    }
    if (auto drawing = place.FindPicture("net_side"))
        cloth->OwnMaterial().SetMainTexture(std::make_shared<Texture>(std::move(drawing)));
    // Comes last, so that the new poles get the layer too.
    GetObject()->SetLayerOfAll(GameManager::GetLayer(CameraLayer::BattleNet));
}

// Only the sign of z counts, not the exact spot; 0 swings the right half.
void BattleNet::PlayNet(glm::vec3 ballPosition) { animator->Play(ballPosition.z < 0 ? "Left" : "Right"); }
void BattleNet::StopNet() { animator->Play("New State"); }

void BattleNet::OnLateStep() {
    bool isSwinging = !animator->IsPlaying("New State");
    cloth->Mesh = isSwinging ? _swinging : _still;
    if (!isSwinging) return;
    // The swing fades with the square of what is left and ends at 0, level with the flat mesh.
    // Halfway it is 0.35 * 0.25 * sin(10), about -0.05.
    float left = 1 - animator->Part();  // of the swing
    float amount = 0.35f * left * left * std::sin(20 * animator->Part());
    BendCloth(amount, animator->IsPlaying("Left") ? -GetHalfWidth() / 2 : GetHalfWidth() / 2);
}

void BattleNet::BendCloth(float amount, float middle) {
    // x is set anew, not added to, so nothing remains of an earlier bend.
    for (glm::vec3& place : _swinging->Places) {
        float away = (place.z - middle) / 1.5f;
        // Both upper rows count as tape and move half as far as the lower edge. At 1.5 from the
        // middle, exp(-1) leaves about 37% of the bend.
        bool isTape = place.y >= BattleGround::NetHeight() - tapeHeight;
        place.x = amount * (isTape ? 0.5f : 1.0f) * std::exp(-away * away);
    }
}

}  // namespace vyr
