/*
 * Turns six stats into shares of their highest values and draws them as a filled hexagon. Of makes
 * the shares, Show moves the graph to them at once or over half a second, and both ways end in
 * SetApexes, which keeps _shown and the corners of _graph in step. Draw then reads the corners
 * from the mesh and the colours from _shown, so a change that went round SetApexes would make the
 * two disagree.
 */
#include "lobby/character/detail/LobbyCharacterStatGraph.h"

#include "client/rules/StatLimits.h"
#include "client/rules/UnitStats.h"
#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/look/Palette.h"
#include "engine/widgets/Brush.h"

COMPONENT(vyr::LobbyCharacterStatGraph)

namespace vyr {

namespace {

constexpr float Least = 0.6f;  // of the way to the edge, for a stat of 0

constexpr StatType GraphStats[] = {StatType::Power, StatType::Receive, StatType::Block,
                                   StatType::Jump,  StatType::Toss,    StatType::Serve};
// Runs parallel to GraphStats: the same index must mean the same stat in both, since Of reads one
// and NameOf the other.
constexpr LanguageKey GraphStatTextKeys[] = {LanguageKey::GraphPower, LanguageKey::GraphReceive,
                                             LanguageKey::GraphBlock, LanguageKey::GraphJump,
                                             LanguageKey::GraphToss,  LanguageKey::GraphServe};

using Corners = std::array<glm::vec2, LobbyCharacterStatGraph::Count>;

Corners CornersAt(float distance) {
    Corners corners;
    for (size_t i = 0; i < corners.size(); i++) {
        // Corner 0 is (0, distance), corner 1 at 60 degrees about (-0.87, 0.5) times distance. The
        // minus before the sine makes them run counter-clockwise.
        float angle = glm::radians(60.0f * static_cast<float>(i));
        corners[i] = glm::vec2(-std::sin(angle), std::cos(angle)) * distance;
    }
    return corners;
}

Corners Inside(Corners corners, float width) {
    // Moves a corner towards the centre along its own spoke: at length 100 and width 3 it is
    // multiplied by 0.97. A corner at the centre would divide by zero; Least keeps the tips away
    // from it.
    for (glm::vec2& corner : corners) corner *= 1 - width / glm::length(corner);
    return corners;
}

}  // namespace

LobbyCharacterStatGraph::Values LobbyCharacterStatGraph::Of(const UnitInstance& unit) {
    Values values;
    for (size_t i = 0; i < Count; i++) {
        values[i] = static_cast<float>(UnitStats::GetUnitStat(unit, GraphStats[i])) /
                    static_cast<float>(std::max(1, StatLimits::GetStatMaxValue(GraphStats[i])));
    }
    return values;
}

std::string LobbyCharacterStatGraph::NameOf(int index) {
    return LanguageManager::GetText(GraphStatTextKeys[index]);
}

void LobbyCharacterStatGraph::OnWake() {
    // The graph needs its size and number of corners before SetApexes can place them.
    _graph.Init(static_cast<int>(Count), std::min(Width(), Height()) / 2);
    SetApexes({});
}

void LobbyCharacterStatGraph::Show(const Values& values, bool isUseTween) {
    constexpr float Time = 0.5f;
    _change.Cancel();
    if (!isUseTween) return SetApexes(values);
    // Starts from what is on the screen now, so a change that comes while another runs goes on
    // from there without a jump. Both ends are copied, as _shown is overwritten at each step.
    _change = TweenValue(GetObject(), 0, 1, Time, [this, from = _shown, to = values](float part) {
        Values between;
        for (size_t i = 0; i < Count; i++) between[i] = from[i] + (to[i] - from[i]) * part;
        SetApexes(between);
    });
}

void LobbyCharacterStatGraph::SetApexes(const Values& values) {
    _shown = values;
    // Squeezes 0 to 1 into 0.6 to 1: a stat at half its highest value stands at 0.6 + 0.4 * 0.5 =
    // 0.8 of the way.
    for (size_t i = 0; i < Count; i++) _graph.SetApex(static_cast<int>(i), Least + (1 - Least) * values[i]);
}

// From bronze to gold, among the unit's own: its strong sides show where all of its stats are low or high.
Color LobbyCharacterStatGraph::ColorOf(float value) const {
    constexpr Color Weakest = Color::Hex(0x7A4E1E), Strongest = Color::Hex(0xFFC94D);
    auto [least, most] = std::ranges::minmax(_shown);
    // With shares from 0.2 to 0.6, one of 0.4 gets the colour halfway. Six equal shares have no
    // span to divide by and get the strongest colour.
    return most > least ? Lerp(Weakest, Strongest, (value - least) / (most - least)) : Strongest;
}

// A stat of 0 reaches the shaded hub, the highest that exists the edge.
void LobbyCharacterStatGraph::Draw(const Brush& brush) const {
    constexpr float EdgeWidth = 3;
    constexpr Color Edge = Color::Hex(0x4A76BC), Ground = Color::Hex(0x13264D), Line = Color::Hex(0xFFE9A8),
                    Hub = Color::Hex(0x13264D, 0.55f);
    auto polygon = [&](const auto& corners, Color color) {
        brush.To.Polygon(brush.DrawOrder, brush.On, corners, color * brush.Tint);
    };
    Corners rim = CornersAt(std::min(Width(), Height()) / 2), tips;
    for (size_t i = 0; i < Count; i++) tips[i] = glm::vec2(_graph.GetMesh()->Places[i]);
    polygon(rim, Edge);
    polygon(Inside(rim, EdgeWidth), Ground);
    polygon(tips, Line);
    tips = Inside(tips, EdgeWidth);
    for (size_t i = 0; i < Count; i++) {
        // Adding Count before subtracting keeps the unsigned index from wrapping: for corner 0 the
        // one before is (0 + 6 - 1) % 6 = 5.
        glm::vec2 before = tips[(i + Count - 1) % Count], after = tips[(i + 1) % Count];
        // A stat owns the piece from the centre to its tip, bounded by the middles of the two
        // sides that meet there, so the six pieces fill the shape without overlap.
        std::array part{glm::vec2(0), (before + tips[i]) / 2.0f, tips[i], (tips[i] + after) / 2.0f};
        polygon(part, ColorOf(_shown[i]));
    }
    // Drawn last and half transparent, so that the colours of the pieces still show through it.
    polygon(CornersAt(std::min(Width(), Height()) / 2 * Least), Hub);
}

}  // namespace vyr
