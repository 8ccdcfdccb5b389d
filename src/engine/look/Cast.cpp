/*
 * Finds a group of people by name and puts its picture into an area of the interface. DrawGroup
 * works out the size on the screen and asks the GroupPictures service, which keeps what it has by
 * group, size and greyness. On the first demand Draw does the slow part: it poses and dresses the
 * figures, sets them on the ground and renders them.
 */
#include "engine/look/Cast.h"

#include <cmath>
#include <map>

#include "engine/Engine.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "engine/world/FigurePicture.h"

namespace engine {

namespace {

// One figure, frozen at a moment of its clip. X is its distance from the middle of the group in
// metres, Size a factor on its whole body.
struct Person {
    const char* Clip;
    float Seconds, Turn;
    Mood Face;
    uint32_t Shirt;
    const char* Number;
    int Who;  // hair, skin and face
    float X = 0, Size = 1;
};

struct Group {
    const char* Name;
    float Width;  // metres; all are as high
    // Refers to an array that lives as long as the table entry, so pass groups by reference and
    // leave them in the table.
    std::initializer_list<Person> People;
};

constexpr float Height = 2.05f,
                Feet = 0.07f;  // what their pictures show, and how much of it lies below the feet
constexpr uint32_t BlueShirt = 0x225599, GreenShirt = 0x337755, OrangeShirt = 0xEE7722, DarkShirt = 0x222233;

const Group Groups[] = {
    {"ace", 1.1f, {{"c_SpikeHit", 0.1f, -25, Mood::Shouting, BlueShirt, "10", 5}}},
    {"stage",  // on the right, beside its title
     5.2f,
     {{"c_EmoteFighting", 1.1f, 0, Mood::Glad, BlueShirt, "7", 7, 1.1f, 0.9f},
      {"c_SpikeHit", 0.1f, -25, Mood::Shouting, BlueShirt, "10", 5, 1.95f}}},
    {"libero", 1.2f, {{"c_Receive", 0.3f, 30, Mood::Eager, DarkShirt, "2", 8}}},
    {"tired", 1.1f, {{"c_Wait_2", 0.2f, 35, Mood::Tired, BlueShirt, "7", 7}}},
    {"coach", 1.1f, {{"c_Idle_3", 0, 0, Mood::Calm, BlueShirt, "", 3}}},
    {"star", 1.1f, {{"c_EmoteFighting", 1.1f, 0, Mood::Glad, OrangeShirt, "10", 8}}},
    {"friends",
     1.6f,
     {{"c_EmoteGreat", 0.7f, 10, Mood::Glad, BlueShirt, "10", 5, -0.38f},
      {"c_EmoteNice", 0.6f, -15, Mood::Glad, GreenShirt, "5", 1, 0.38f, 0.94f}}},
    {"rivals",
     1.7f,
     {{"c_Idle_3", 0, -25, Mood::Eager, BlueShirt, "7", 7, -0.42f},
      {"c_Idle_3", 0, 25, Mood::Eager, OrangeShirt, "10", 1, 0.42f}}},
    // One comes on for another.
    {"change",
     2.2f,
     {{"c_Wait_2", 0.2f, 50, Mood::Tired, BlueShirt, "7", 7, -0.46f},
      {"c_EmoteFighting", 1.1f, 10, Mood::Glad, BlueShirt, "12", 10, 0.46f}}},
    {"team",
     2.1f,
     {{"c_Idle_2", 0, 8, Mood::Calm, BlueShirt, "7", 7, -0.6f, 0.92f},
      {"c_Idle_2", 0, -8, Mood::Calm, BlueShirt, "1", 6, 0.6f, 0.92f},
      {"c_Idle_3", 0, 0, Mood::Glad, BlueShirt, "10", 5, 0}}},
    // What each position does
    {"positions",
     2.8f,
     {{"c_TossHit", 0.25f, 0, Mood::Calm, BlueShirt, "1", 6, -1.0f, 0.9f},
      {"c_SpikeHit", 0.1f, -25, Mood::Shouting, BlueShirt, "10", 5, -0.34f, 0.9f},
      {"c_Block", 0.4f, 0, Mood::Eager, BlueShirt, "5", 7, 0.34f, 0.9f},
      {"c_Receive", 0.3f, 20, Mood::Eager, DarkShirt, "2", 8, 1.0f, 0.9f}}},
};

const Group* FindGroup(std::string_view name) {
    for (const Group& group : Groups) {
        if (group.Name == name) return &group;
    }
    return nullptr;
}

std::shared_ptr<const Texture> Draw(const Group& group, int height, bool isGrey) {
    // Truncated before it is doubled, so that halving gives whole pixels: "ace" at 32 is 32 * 1.1
    // / 2.05 = 17 wide and is drawn as 34 by 64.
    auto fine = std::make_shared<Texture>(int(float(height) * group.Width / Height) * 2, height * 2);
    std::vector<StillFigure> figures;
    for (const Person& person : group.People) {
        StillFigure figure{FigureLook::Somebody(person.Who), PoseAt(person.Clip, person.Seconds, person.Turn),
                           person.Size};
        figure.Look.Shirt = Color::Hex(person.Shirt);
        figure.Look.Number = person.Number;
        figure.Look.Face = int(person.Face);
        if (figure.Look.Number.empty()) figure.Look.Clothes = FigureLook::Jacket;
        // They stand: what has left the ground comes back to it.
        float ground =
            std::min(figure.Bones[int(Bone::LeftFoot)].Place.y, figure.Bones[int(Bone::RightFoot)].Place.y);
        // The ground goes before scaling and X comes after it, so Size moves neither feet nor
        // place: with the lower foot at 0.3 and Size 0.9, a joint at 1.3 ends at 0.9.
        for (Joint& joint : figure.Bones)
            joint.Place = (joint.Place - glm::vec3(0, ground, 0)) * person.Size + glm::vec3(person.X, 0, 0);
        figures.push_back(figure);
    }
    // The view's middle is 2.05 / 2 - 0.07 = 0.955 above the ground, so it reaches from -0.07 to
    // 1.98.
    DrawStill(fine, figures, {0, Height / 2 - Feet}, Height);
    std::shared_ptr<Texture> picture = Halved(*fine);
    for (int i = 0; isGrey && i < picture->Width() * picture->Height(); i++) {
        Texture::Pixel& pixel = picture->Pixels()[i];
        pixel = Texture::ToPixel(Texture::ToColor(pixel).ToGrey());
    }
    return picture;
}

// In a few sizes, so that a widget which grows needs no new one in each frame.
struct GroupPictures : Service {
    std::map<std::tuple<const Group*, int, bool>, std::shared_ptr<const Texture>> Found;

    // Sizes grow by half, from 32, 48, 72 and 108 up to 1228 at most: 100 pixels get the picture
    // of 108.
    std::shared_ptr<const Texture> Get(const Group& group, float height, bool isGrey) {
        int size = 32;
        while (float(size) < height && size < 1024) size += size / 2;
        // A new key starts with a null pointer, which the reference then fills in place. The key
        // holds the group's address, so it must be the table's own entry.
        auto& picture = Found[{&group, size, isGrey}];
        if (!picture) picture = Draw(group, size, isGrey);
        return picture;
    }
};

}  // namespace

bool HasGroup(std::string_view name) { return FindGroup(name) != nullptr; }

void DrawGroup(const Brush& brush, Rect area, std::string_view name, bool isGrey) {
    const Group* group = FindGroup(name);
    if (!group) return;
    // The width limits wide groups: "stage" in an area of 260 by 200 becomes 260 * 2.05 / 5.2 =
    // 102.5 high.
    float height = std::min(area.height, area.width * Height / group->Width),
          width = height * group->Width / Height;
    // The length of the plane's upward step turns units into pixels, also when the plane is
    // rotated.
    float pixels = std::hypot(brush.On.Up.x, brush.On.Up.y) * height;
    // Written with a negation so that a height that is not a number is turned away, too.
    if (!(pixels >= 1)) return;
    auto picture = Engine::Get<GroupPictures>().Get(*group, pixels, isGrey);
    brush.To.Keep(picture);
    brush.To.Image(brush.DrawOrder, brush.On, {area.x + (area.width - width) / 2, area.y, width, height},
                   *picture, {0, 0, 1, 1}, brush.Tint);
}

}  // namespace engine
