#include "match/court/CourtStands.h"

#include "engine/look/LookArtist.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "match/court/BattleCamera.h"
#include "match/court/CourtFloor.h"

COMPONENT(vyr::CourtStands)

namespace vyr {

// Muted, so that names and the ball stand out before it.
static std::shared_ptr<Texture> MakeCrowd(int width, int height, float pixelsPerUnit) {
    constexpr float muted = 0.45f;
    auto crowd = std::make_shared<Texture>(*PictureOf("kit/crowd", width, height, pixelsPerUnit));
    for (int y = 0; y < height; y++) {
        for (int x = 0; x < width; x++) {
            Color color = crowd->GetPixel(x, y);
            crowd->SetPixel(x, y, color + (BattleCamera::Hall - color) * muted);
        }
    }
    return crowd;
}

// A row of the same picture, each as wide as 30 people.
void CourtStands::OnWake() {
    constexpr float width = 16.25f, bottom = 1, top = 5.2f, unitsPerMetre = 72, pixelsPerUnit = 0.7f;
    constexpr int count = 4;
    auto mesh = std::make_shared<engine::Mesh>();
    for (int i = 0; i < count; i++) {
        float left = (static_cast<float>(i) - count / 2.0f) * width;
        uint32_t first = static_cast<uint32_t>(mesh->Places.size());
        for (glm::vec2 corner : {glm::vec2(0, 0), {0, 1}, {1, 1}, {1, 0}}) {
            mesh->Places.push_back({left + corner.x * width, bottom + corner.y * (top - bottom), Distance});
            mesh->Uvs.push_back(corner);
        }
        for (uint32_t corner : {0, 1, 2, 0, 2, 3}) mesh->Triangles.push_back(first + corner);
    }
    Mesh = std::move(mesh);
    CourtFloor::DrawAsGround(OwnMaterial());
    OwnMaterial().SetTexture(
        "_MainTex",
        MakeCrowd(static_cast<int>(width * unitsPerMetre * pixelsPerUnit),
                  static_cast<int>((top - bottom) * unitsPerMetre * pixelsPerUnit), pixelsPerUnit));
}

}  // namespace vyr
