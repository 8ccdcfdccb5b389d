#include "app/start/StartTeam.h"

#include "core/client/RenderQueueModifier.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"

COMPONENT(vyr::StartTeam)

namespace vyr {
namespace {

constexpr float FigureHeight = 1.8f;  // in its own units, with some room above

struct Player {
    uint32_t Shirt, Hair;
    const char* Number;
};
// From left to right, those behind first.
constexpr Player Players[] = {{0x337755, 0x1D9E75, "1"},  {0x11AABB, 0x6A1F8A, "5"},
                              {0x8855CC, 0x4A5A8A, "7"},  {0xEE7722, 0xB03A5A, "9"},
                              {0x225599, 0x4A5A8A, "10"}, {0x667788, 0x6A1F8A, "8"}};
constexpr const char* Moves[] = {"EmoteGreat", "EmoteNice", "EmoteFighting", "EmoteLaugh"};

Color ToColor(uint32_t rgb) {
    return {float(rgb >> 16 & 255) / 255, float(rgb >> 8 & 255) / 255, float(rgb & 255) / 255};
}

}  // namespace

void StartTeam::OnWake() {
    for (int i = 0; i < places.Count(); i++) {
        const Player& player = Players[i];
        FigureLook look = FigureLook::Somebody(i);
        look.Shirt = ToColor(player.Shirt);
        look.Hair = ToColor(player.Hair);
        look.Number = player.Number;
        Animator* animator = MakeFigure("player", places[i].GetObject(), look);
        animator->AddState("Wait", "c_Idle_" + std::to_string(1 + i % 3), true);
        for (const char* move : Moves) animator->AddState(move, std::string("c_") + move);
        auto* figure = animator->GetObject()->GetComponentInChildren<Figure>(true);
        animator->Entered.Add([figure](const std::string& state) {
            figure->Look.Face = static_cast<int>(state == "Wait" ? Mood::Calm : Mood::Glad);
        });
        Rect area = places[i].Area();
        Object& object = *animator->GetObject();
        object.SetLocalPosition({area.x + area.width / 2, area.y, 0});
        object.SetLocalScale(glm::vec3(area.height / FigureHeight));
        object.SetLocalAngles({0, 180, 0});
        object.SetLayerOfAll(GetObject()->Layer());
        // The interface is flat: what comes later lies above.
        figure->OwnMaterial().SetFloat("_Depth", 0);
        auto* queue = object.AddComponent<RenderQueueModifier>();
        queue->SetDepthGap(0);
        queue->Set(&places[i], RenderQueueModifier::RenderType::FRONT, true);
        animator->Play(Moves[static_cast<size_t>(i) % std::size(Moves)]);
        _players.push_back(animator);
    }
}

void StartTeam::OnStep() {
    if ((_untilMove -= Clock::RealDelta()) > 0) return;
    _untilMove = Random::Between(0.6f, 1.6f);
    Animator& player = *_players[static_cast<size_t>(Random::Below(static_cast<int>(_players.size())))];
    if (player.IsPlaying("Wait")) player.Play(Moves[Random::Below(static_cast<int>(std::size(Moves)))]);
}

}  // namespace vyr
