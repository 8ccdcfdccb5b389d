/*
 * Draws a person for a story from a name alone. The name is split into kind, number and face, the
 * tables give the look, and the figure is drawn in a fixed pose at twice the size. Marks such as
 * tears are painted over the head before the picture is halved, which smooths its edges. If the
 * name can't be read or the person isn't found, the result is null.
 */
#include "story/player/DialogueFigures.h"

#include <optional>

#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Texture.h"
#include "engine/draw/View.h"
#include "engine/world/FigurePicture.h"
#include "ui/ResourceManager.h"
#include "ui/figure/FigureLooks.h"

namespace vyr {

namespace {

constexpr int pictureWidth = 900, pictureHeight = 1080;
// With 1080 pixels the picture covers about 1.47 metres, from 0.31 to 1.78 above the floor.
constexpr float pixelsPerMetre = 735, middleOfPicture = 1.044f;  // metres above the floor

// By the number of a face in a script
constexpr Mood moods[] = {Mood::Calm,     Mood::Calm,   Mood::Glad, Mood::Glad,    Mood::Eager,
                          Mood::Shouting, Mood::Amazed, Mood::Sad,  Mood::Sad,     Mood::Sad,
                          Mood::Eager,    Mood::Tired,  Mood::Calm, Mood::Blinking};

// What the faces of the game don't show: from the middle of the head, for a head of that width.
constexpr float widthOfHead = 281;
// X and Y are in pixels of a head widthOfHead wide, with Y upwards. A face may have several rows,
// as 9 and 12 do for left and right.
struct Mark {
    int32_t Face;
    const char* Name;
    float X, Y;
};
constexpr Mark marks[] = {{3, "mark_tear", 64, -57},    {7, "mark_sweat", 121, 42}, {8, "mark_tear", 64, -57},
                          {9, "mark_tears", -59, -62},  {9, "mark_tears", 59, -62}, {10, "mark_vein", 84, 87},
                          {12, "mark_blush", -86, -57}, {12, "mark_blush", 86, -57}};

struct Subject {
    bool IsCoach;
    int32_t Id;
    int32_t Face;  // 0: as usual
};

// "unit_203_4" loses "unit_", then "203_4" splits into id 203 and face 4. Without a second
// underscore the face stays 0; one that is there but is no number makes the whole name invalid.
std::optional<Subject> ReadName(std::string_view name) {
    Subject subject{name.starts_with("coach_"), 0, 0};
    if (!subject.IsCoach && !name.starts_with("unit_")) return std::nullopt;
    name.remove_prefix(name.find('_') + 1);
    size_t end = name.find('_');
    std::optional<int32_t> id = TryParseInteger<int32_t>(name.substr(0, end)), face = 0;
    if (end != std::string_view::npos) face = TryParseInteger<int32_t>(name.substr(end + 1));
    if (!id || !face) return std::nullopt;
    subject.Id = *id, subject.Face = *face;
    return subject;
}

// A table that isn't loaded yet counts like an unknown id: no look, and so no picture.
std::optional<FigureLook> LookOf(const Subject& subject) {
    if (subject.IsCoach) {
        const CoachInfo* coach =
            InfoManager::IsLoaded<CoachInfo>() ? InfoManager::CoachInfos().Find(subject.Id) : nullptr;
        return coach ? std::optional(FigureLooks::OfCoach(*coach, 0)) : std::nullopt;
    }
    const UnitInfo* unit =
        InfoManager::IsLoaded<UnitInfo>() ? InfoManager::UnitInfos().Find(subject.Id) : nullptr;
    return unit ? std::optional(FigureLooks::OfUnit(*unit, FigureLooks::FindModel(*unit, 0), 0))
                : std::nullopt;
}

void DrawMarks(const std::shared_ptr<Texture>& fine, int32_t face, glm::vec3 head) {
    constexpr float pixels = 2 * pixelsPerMetre, scale = BodySize::HeadRadius * 2 * pixels / widthOfHead;
    // The picture is drawn doubled here, so pictureWidth and pictureHeight are its middle, not its
    // edges. Heights are turned round because pixels count downwards: a head at 1.5 metres lies at
    // 1080 - 0.456 * 1470, about 410.
    glm::vec2 middle(pictureWidth + head.x * pixels, pictureHeight - (head.y - middleOfPicture) * pixels);
    View view;
    view.Area = {0, 0, static_cast<float>(fine->Width()), static_cast<float>(fine->Height())};
    Painter painter(fine);
    painter.Begin(view);
    for (const Mark& mark : marks) {
        if (mark.Face != face) continue;
        std::shared_ptr<Texture> drawn = ResourceManager::GetExternalTexture(mark.Name);
        // A mark without its image is left out; the figure is still drawn.
        if (!drawn || drawn->IsPlaceholder()) continue;
        glm::vec2 size = glm::vec2(drawn->Width(), drawn->Height()) * scale;
        Plane plane{.Origin = middle + glm::vec2(mark.X, -mark.Y) * scale};
        painter.Image({.Queue = 3000}, plane, {-size.x / 2, -size.y / 2, size.x, size.y}, *drawn,
                      {0, 0, 1, 1}, {});
        painter.Keep(drawn);
    }
    painter.End();
}

}  // namespace

std::shared_ptr<Texture> DrawDialogueFigure(const std::string& name) {
    std::optional<Subject> subject = ReadName(name);
    std::optional<FigureLook> look = subject ? LookOf(*subject) : std::nullopt;
    if (!look) return nullptr;
    look->HasShadow = false;
    // The remainder keeps every number inside the table: with its 14 entries, face 15 takes entry
    // 1.
    look->Face = static_cast<int>(moods[static_cast<size_t>(subject->Face) % std::size(moods)]);
    auto fine = std::make_shared<Texture>(pictureWidth * 2, pictureHeight * 2);
    StillFigure figure{*look, PoseAt("c_Wait", 0, 0)};
    DrawStill(fine, {&figure, 1}, {0, middleOfPicture}, pictureHeight / pixelsPerMetre);
    // Has to follow DrawStill, since the marks lie on top of the finished figure. They take their
    // place from the head bone of the same pose.
    DrawMarks(fine, subject->Face, figure.Bones[static_cast<int>(Bone::Head)].Place);
    return Halved(*fine);
}

}  // namespace vyr
