/*
 * Draws still pictures of units, coaches and skills, and keeps them for whoever asks for the same
 * one again. Each public getter packs its request into a Subject, the key of the cache in Gallery.
 * For a key without a picture the cache runs Make, which finds the look, arranges a Sitting
 * through Bust, Whole or Doing, and hands it to Draw. Draw lays the ground, sets the posed figure
 * on it at double size, and halves the result. A skill takes its picture from SkillPictures first,
 * if there is one.
 */
#include "ui/figure/Portraits.h"

#include <map>

#include "core/client/VyrCachedObject.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitModelInfo.h"
#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/world/FigurePicture.h"
#include "ui/figure/FigureLooks.h"
#include "ui/figure/GradeGround.h"
#include "ui/figure/SkillPictures.h"

namespace vyr::Portraits {

namespace {

// Sizes are given for this height and scaled by the real one: on a screen 2160 pixels high, a unit
// is two pixels.
constexpr float ScreenHeight = 1080;  // of the interface

// What lies behind a figure: that of a grade, or stripes from the upper to the lower colour; none where the
// colours are see-through.
struct Ground {
    Color Upper{0, 0, 0, 0}, Lower{0, 0, 0, 0};
    UnitType Grade{};
};

// All that Draw needs for one picture. Bust, Whole and Doing start from these defaults and change
// what differs.
struct Sitting {
    FigureLook Look;
    std::string Clip;
    float Seconds = 0;
    float Turn = 0;             // about its upright axis, in degrees
    glm::vec2 Middle{0, 0.8f};  // of the picture, in metres above the floor
    float Height = 2;           // of what the picture shows
    bool IsFromTop = false;     // its highest part stands near the upper edge, wherever it jumps to
    glm::vec2 Size{240, 240};   // in units of the interface
    Ground Behind;
};

// Part 0 gives a, part 1 gives b; the alpha is mixed like the colours.
Color Mix(Color a, Color b, float part) {
    return {a.r + (b.r - a.r) * part, a.g + (b.g - a.g) * part, a.b + (b.b - a.b) * part,
            a.a + (b.a - a.a) * part};
}

// Each is drawn once, and copied into the portraits. Goes with the engine.
struct Grounds : Service {
    // One for each grade, in the size that was last asked for.
    std::map<UnitType, std::shared_ptr<const Texture>> ByGrade;
};

// Draws the ground again when the size differs from the kept one. The reference is to the entry in
// the map, and a later call with another size replaces that texture, so copy from it at once.
const Texture& GroundOf(UnitType grade, int width, int height) {
    std::shared_ptr<const Texture>& ground = Engine::Get<Grounds>().ByGrade[grade];
    if (!ground || ground->Width() != width || ground->Height() != height)
        ground = std::make_shared<Texture>(Engine::Get<Drawings>().Find(GradeGround::Behind(grade)), width,
                                           height);
    return *ground;
}

// Writes every pixel of the picture, so it has to come before the figure is drawn.
void FillGround(Texture& picture, const Ground& ground) {
    constexpr int Stripes = 6;
    if (ground.Grade != UnitType{}) {
        const Texture& drawn = GroundOf(ground.Grade, picture.Width(), picture.Height());
        // One run of pixels is enough, as GroundOf has made the ground exactly as large as the
        // picture.
        std::copy_n(drawn.Pixels(), drawn.Width() * drawn.Height(), picture.Pixels());
        return;
    }
    for (int y = 0; y < picture.Height(); ++y) {
        // With 480 rows, rows 0 to 79 are stripe 0 and rows 400 to 479 are stripe 5. Dividing by
        // Stripes - 1 below makes the last one the pure lower colour.
        int stripe = y * Stripes / picture.Height();
        Texture::Pixel color =
            Texture::ToPixel(Mix(ground.Upper, ground.Lower, float(stripe) / (Stripes - 1)));
        std::fill_n(picture.Row(y), picture.Width(), color);
    }
}

// The highest of the crown of the head and the raised hands, with 6 cm added for what reaches past
// the hand joint. It never falls below 1.45 m, so a crouching figure does not pull the view down
// with it.
float TopOf(const Joints& joints) {
    float hands = std::max(joints[int(Bone::LeftHand)].Place.y, joints[int(Bone::RightHand)].Place.y);
    return std::max({joints[int(Bone::Head)].Place.y + BodySize::HeadRadius, hands + 0.06f, 1.45f});
}

std::shared_ptr<const Texture> Draw(const Sitting& sitting) {
    float pixels = float(Screen::Height()) / ScreenHeight;
    // Twice the final size, since Halved smooths the edges at the end: 240 units on a screen of
    // 1080 are drawn as 480 pixels and returned as 240. The lower limit of 1 keeps a tiny window
    // from asking for an empty texture.
    auto fine = std::make_shared<Texture>(std::max(int(sitting.Size.x * pixels), 1) * 2,
                                          std::max(int(sitting.Size.y * pixels), 1) * 2);
    FillGround(*fine, sitting.Behind);
    StillFigure figure{sitting.Look, PoseAt(sitting.Clip, sitting.Seconds, sitting.Turn)};
    glm::vec2 middle = sitting.Middle;
    // The upper edge is half the height above the middle, so 0.44 leaves 6 % free above the
    // figure. With a top of 1.8 m and a height of 2.2 m the middle is at 0.83 m and the edge at
    // 1.93 m.
    if (sitting.IsFromTop) middle.y = TopOf(figure.Bones) - sitting.Height * 0.44f;
    DrawStill(fine, {&figure, 1}, middle, sitting.Height);
    return Halved(*fine);
}

// Shows 0.9 m around a middle of 1.17 m, that is from 0.72 to 1.62 m above the floor. The shadow
// would lie outside that.
Sitting Bust(const FigureLook& look, UnitType grade) {
    Sitting sitting;
    sitting.Look = look;
    sitting.Look.HasShadow = false;
    sitting.Clip = "c_Wait";
    sitting.Middle = {0, 1.17f};
    sitting.Height = 0.9f;
    sitting.Behind.Grade = grade;
    return sitting;
}

// Shows from 0.2 m below the floor to 1.9 m above it. Behind keeps its clear colours, so the
// picture can be laid over anything.
Sitting Whole(const FigureLook& look, const char* clip) {
    Sitting sitting;
    sitting.Look = look;
    sitting.Clip = clip;
    sitting.Seconds = 0.4f;
    sitting.Middle = {0, 0.85f};
    sitting.Height = 2.1f;
    sitting.Size = WholeSize;
    return sitting;
}

struct Act {
    const char* Clip;
    float Seconds;
    Mood Face;
    Ground Behind;
};

// Takes red, green and blue from the high byte to the low one: 0xFF8877 becomes 1, 0.53, 0.47.
constexpr Color Hex(uint32_t color) {
    return {float(color >> 16 & 255) / 255, float(color >> 8 & 255) / 255, float(color & 255) / 255};
}

// The rows are found by the number of the skill type, so they must stay in the order of that enum.
const Act& ActOf(SkillInfo::SkillType type) {
    constexpr Ground Reds{Hex(0xFF8877), Hex(0xC04A50)}, Blues{Hex(0x77BBFF), Hex(0x4A66B0)},
        Greens{Hex(0x77DDAA), Hex(0x2F8A6A)}, Plums{Hex(0xC794FF), Hex(0x6A45B5)};
    static constexpr Act Acts[] = {
        {"c_Serve", 1.33f, Mood::Shouting, Reds},   {"c_Receive", 0.3f, Mood::Eager, Blues},
        {"c_TossHit", 0.25f, Mood::Calm, Greens},   {"c_SpikeHit", 0.1f, Mood::Shouting, Reds},
        {"c_Block", 0.4f, Mood::Shouting, Blues},   {"c_EmoteFighting", 0.5f, Mood::Eager, Plums},
        {"c_EmoteGreat", 0.45f, Mood::Glad, Greens}};
    // A type past the end of the table takes the last row.
    return Acts[std::min(size_t(type), std::size(Acts) - 1)];
}

// How the pictures of the skills of one kind differ.
struct Side {
    float Turn;
    float Height;
    Color Light;
};

// Adds the last two digits of the group and takes away 1, so that neighbouring groups look
// different: 123 gives 2 + 3 - 1 = 4, the side turned by -65 degrees. Larger sums start again from
// the first side, and a sum below zero becomes 0.
const Side& SideOf(int32_t skillGroupId) {
    static constexpr Side Sides[] = {{0, 2.2f, Hex(0xFFFFFF)},   {40, 1.8f, Hex(0xFFC34B)},
                                     {-40, 2.0f, Hex(0x23C0E8)}, {20, 1.6f, Hex(0xFF5FA2)},
                                     {-65, 2.2f, Hex(0x9BE564)}, {65, 1.8f, Hex(0x8C6BFF)},
                                     {-20, 1.5f, Hex(0xFF8A3C)}};
    int32_t number = skillGroupId / 10 % 10 + skillGroupId % 10 - 1;
    return Sides[size_t(std::max(number, 0)) % std::size(Sides)];
}

Sitting Doing(const SkillInfo& skill, const FigureLook& look) {
    const Act& act = ActOf(skill.Type);
    const Side& side = SideOf(skill.GroupId);
    Sitting sitting;
    sitting.Look = look;
    sitting.Look.HasShadow = false;
    sitting.Look.Face = int(act.Face);
    sitting.Clip = act.Clip;
    sitting.Seconds = act.Seconds;
    sitting.IsFromTop = true;
    sitting.Turn = side.Turn;
    sitting.Height = side.Height;
    sitting.Size = {240, 320};
    // Only the upper colour moves towards the light of the side; the lower one stays, so skills of
    // a kind still look related.
    sitting.Behind = {Mix(act.Behind.Upper, side.Light, 0.4f), act.Behind.Lower};
    return sitting;
}

// ---- Which pictures there are ----

struct Subject {
    // The getters fill these fields by position, so their order matters.
    enum Kind { Unit, Coach, WholeUnit, SadUnit, WholeCoach, Skill } What;
    // 0 for a skill shown without a certain unit.
    int32_t Id;  // of the unit or coach
    Uniform Shirt;
    int32_t SkillGroup = 0;
    // Read whenever a Subject is made. After a change of the screen's height the keys differ, and
    // pictures are drawn anew in the right size.
    int ScreenHeight = Screen::Height();

    friend bool operator==(const Subject&, const Subject&) = default;
};

// Coaches come first, as their Id belongs to another table than that of units. Of a coach's shirt
// only the school counts.
FigureLook LookOf(const Subject& subject) {
    if (subject.What == Subject::Coach || subject.What == Subject::WholeCoach)
        return FigureLooks::OfCoach(*InfoManager::CoachInfos().At(subject.Id), subject.Shirt.School);
    if (subject.Id == 0) return {};
    const UnitInfo& unit = *InfoManager::UnitInfos().At(subject.Id);
    return FigureLooks::OfUnit(unit, FigureLooks::FindModel(unit, subject.Shirt.Costume),
                               subject.Shirt.School, subject.Shirt.IsAway);
}

std::shared_ptr<const Texture> Make(const Subject& subject) {
    FigureLook look = LookOf(subject);
    switch (subject.What) {
        case Subject::Unit: return Draw(Bust(look, InfoManager::UnitInfos().At(subject.Id)->Type));
        case Subject::Coach: return Draw(Bust(look, InfoManager::CoachInfos().At(subject.Id)->Type));
        case Subject::WholeUnit: return Draw(Whole(look, "c_EmoteNice"));
        case Subject::SadUnit: return Draw(Whole(look, "c_EmoteCry"));
        case Subject::WholeCoach: return Draw(Whole(look, "c_Wait"));
        case Subject::Skill:
            // Null means that the group has no card of its own; then a pose and colours by the
            // type of the skill take its place.
            if (auto picture = SkillPictures::Draw(subject.SkillGroup, look)) return picture;
            return Draw(Doing(*InfoManager::SkillInfos().At(subject.SkillGroup), look));
    }
    return nullptr;
}

}  // namespace
}  // namespace vyr::Portraits

// Must stand before Gallery, whose cache has Subject as its key.
template <>
struct std::hash<vyr::Portraits::Subject> {
    size_t operator()(const vyr::Portraits::Subject& subject) const {
        // The screen height and IsAway's partners may collide here without harm: a hash need not
        // be unique, and operator== compares all fields.
        return (size_t(subject.What) * 1000003u + size_t(subject.Id)) * 1000003u +
               size_t(subject.SkillGroup + subject.Shirt.Costume) * 31 + size_t(subject.Shirt.School) * 2 +
               subject.Shirt.IsAway;
    }
};

namespace vyr::Portraits {

// Goes with the engine.
struct Gallery : Service {
    VyrCachedObject<Subject, std::shared_ptr<const Texture>> Pictures{300, Make};
};

static std::shared_ptr<const Texture> Get(const Subject& subject) {
    return Engine::Get<Gallery>().Pictures.Get(subject);
}

std::shared_ptr<const Texture> OfUnit(const UnitInfo& unit, Uniform shirt) {
    return Get({Subject::Unit, unit.ClassId, shirt});
}
std::shared_ptr<const Texture> OfCoach(const CoachInfo& coach, Uniform shirt) {
    return Get({Subject::Coach, coach.ClassId, shirt});
}
std::shared_ptr<const Texture> WholeUnit(const UnitInfo& unit, Uniform shirt) {
    return Get({Subject::WholeUnit, unit.ClassId, shirt});
}
std::shared_ptr<const Texture> SadUnit(const UnitInfo& unit, Uniform shirt) {
    return Get({Subject::SadUnit, unit.ClassId, shirt});
}
std::shared_ptr<const Texture> WholeCoach(const CoachInfo& coach, Uniform shirt) {
    return Get({Subject::WholeCoach, coach.ClassId, shirt});
}
std::shared_ptr<const Texture> OfSkill(const SkillInfo& skill, const UnitInfo* unit, Uniform shirt) {
    return Get({Subject::Skill, unit ? unit->ClassId : 0, shirt, skill.GroupId});
}

// Drops the kept pictures but not the grounds, which stay in Grounds. Whoever still holds a
// picture keeps it alive.
void Clear() { Engine::Get<Gallery>().Pictures.Clear(); }

}  // namespace vyr::Portraits
