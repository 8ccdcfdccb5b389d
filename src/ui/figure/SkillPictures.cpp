/*
 * Draws the pictures of skill cards from layers: a back drawing, the posed player, and a front
 * drawing over him. CardKinds reads the table of cards once, when it is first wanted, and lets
 * each skill group find its CardKind. Draw looks the group up and places the player so that his
 * head is where the table puts it. It returns null for a group without a card, which lets the
 * caller draw something else.
 */
#include "ui/figure/SkillPictures.h"

#include <fstream>
#include <map>
#include <sstream>

#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/draw/Drawings.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Texture.h"
#include "engine/media/Words.h"
#include "engine/world/FigurePicture.h"

namespace vyr::SkillPictures {

namespace {

constexpr glm::vec2 size(226, 306);  // of a card's picture, in units of the interface

// One row of the table, shared by the skills that the row lists.
struct CardKind {
    std::string Name;
    glm::vec2 Head{0.0f};  // from the upper left
    float Metre = 110;     // so many units
    float Turn = 0;        // away from the viewer
    Mood Face = Mood::Calm;
    Joints Bones;
};

// An empty or unknown word gives a calm face and no error.
Mood MoodOf(std::string_view word) {
    constexpr std::pair<std::string_view, Mood> moods[] = {
        {"shout", Mood::Shouting}, {"blink", Mood::Blinking}, {"eager", Mood::Eager}, {"glad", Mood::Glad}};
    for (auto [name, mood] : moods) {
        if (name == word) return mood;
    }
    return Mood::Calm;
}

// Goes with the engine.
struct CardKinds : Service {
    std::map<int32_t, std::shared_ptr<const CardKind>> BySkill;

    // A row that cannot be read is logged and left out, and the others still count. Without the
    // file the map stays empty, and Draw returns null for each skill.
    CardKinds() {
        std::string path = Engine::AssetPath("../art/match/cards.csv"), line;
        std::ifstream file(path);
        std::getline(file, line);  // the names of the columns
        while (std::getline(file, line)) {
            try {
                Read(line);
            } catch (const Error& error) {
                Log::Error(path + ": " + error.what());
            }
        }
    }

  private:
    // Takes the columns strictly in order, so each call of next must stay in its place. A column
    // that is absent comes back as an empty string.
    void Read(const std::string& line) {
        std::istringstream columns(line);
        auto next = [&] {
            std::string column;
            std::getline(columns, column, ',');
            return column;
        };
        auto kind = std::make_shared<CardKind>();
        kind->Name = next();
        std::string skills = next();
        kind->Head.x = ParseFloat<float>(next());
        kind->Head.y = ParseFloat<float>(next());
        kind->Metre = ParseFloat<float>(next());
        // The table counts from the back: 180 there means no turn, and 135 becomes -45.
        kind->Turn = ParseFloat<float>(next()) - 180;
        kind->Face = MoodOf(next());
        // The pose is solved and turned once here, so Draw can use the bones as they are.
        kind->Bones = Turned(Solve(ReadPose(next())), kind->Turn);
        // Done last, so that a row with a bad number or pose before this adds no skills. A later
        // row for the same skill replaces the earlier one.
        for (Words words(skills); !words.AtEnd();) BySkill[ParseInteger<int32_t>(words.Next())] = kind;
    }
};

}  // namespace

std::shared_ptr<const Texture> Draw(int32_t skillGroupId, const FigureLook& look) {
    const auto& kinds = Engine::Get<CardKinds>().BySkill;
    auto found = kinds.find(skillGroupId);
    if (found == kinds.end()) return nullptr;
    const CardKind& kind = *found->second;
    float pixels = 2 * static_cast<float>(Screen::Height()) / 1080;  // twice as fine, and then halved
    // Rounded down to an even number, so that halving comes out whole: at a screen height of 1050
    // the width 439 becomes 438.
    auto fine = std::make_shared<Texture>(static_cast<int>(size.x * pixels) / 2 * 2,
                                          static_cast<int>(size.y * pixels) / 2 * 2);
    // Paints one layer over the whole picture; a card without that drawing goes without the layer.
    auto add = [&](const char* layer) {
        auto drawing = Engine::Get<Drawings>().Find("match/card_" + kind.Name + layer);
        if (!drawing) return;
        Texture picture(std::move(drawing));
        Painter painter(fine);
        float width = static_cast<float>(fine->Width()), height = static_cast<float>(fine->Height());
        painter.Begin({.Area = {0, 0, width, height}});
        painter.Image({}, {{0, height}}, {0, 0, width, height}, picture, {0, 0, 1, 1}, {});
        painter.End();
    };
    add("_back");
    StillFigure figure{look, kind.Bones};
    figure.Look.HasShadow = false;
    figure.Look.Face = static_cast<int>(kind.Face);
    glm::vec3 head = kind.Bones[static_cast<size_t>(Bone::Head)].Place;
    // Finds the middle of the view from where the head must appear. With Head.x 168 and 110 units
    // to the metre, the middle is (168 - 113) / 110 = 0.5 m left of the head. The sign differs for
    // y, because the card counts downwards and the world upwards.
    glm::vec2 middle(head.x - (kind.Head.x - size.x / 2) / kind.Metre,
                     head.y + (kind.Head.y - size.y / 2) / kind.Metre);
    DrawStill(fine, {&figure, 1}, middle, size.y / kind.Metre);
    add("_front");
    return Halved(*fine);
}

}  // namespace vyr::SkillPictures
