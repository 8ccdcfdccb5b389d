#include "engine/look/Cast.h"

#include <cmath>
#include <map>

#include "engine/Engine.h"
#include "engine/draw/Texture.h"
#include "engine/widgets/Brush.h"
#include "engine/world/FigurePicture.h"

namespace engine {

namespace {

struct Person {
    const char* Clip;
    float Seconds, Turn;
    Mood Face;
    uint32_t Shirt;
    const char *Number, *Label;
    int Who;  // hair, skin and face
    float X = 0, Size = 1;
};

struct Group {
    const char* Name;
    float Width;  // metres; all are as high
    std::initializer_list<Person> People;
};

constexpr float Height = 2.05f,
                Feet = 0.07f;  // what their pictures show, and how much of it lies below the feet
constexpr uint32_t Garam = 0x225599, Solbat = 0x337755, Noeul = 0xEE7722, Maru = 0x667788, Yulha = 0x11AABB,
                   Danbi = 0x8855CC, Chadong = 0x222233;

const Group Groups[] = {
    {"ace", 1.1f, {{"c_SpikeHit", 0.06f, 30, Mood::Shouting, Garam, "10", "WS", 5}}},
    {"server", 1.2f, {{"c_Serve", 1.0f, 25, Mood::Eager, Garam, "10", "WS", 5}}},
    {"setter", 1.0f, {{"c_TossHit", 0.25f, 10, Mood::Calm, Garam, "1", "S", 6}}},
    {"receiver", 1.2f, {{"c_Receive", 0.3f, 30, Mood::Eager, Garam, "2", "Li", 8}}},
    {"blockers",
     1.5f,
     {{"c_Block", 0.4f, -10, Mood::Shouting, Garam, "5", "MB", 7, -0.34f},
      {"c_Block", 0.45f, 10, Mood::Eager, Garam, "11", "MB", 4, 0.34f}}},
    {"friends",
     1.6f,
     {{"c_EmoteGreat", 0.7f, 10, Mood::Glad, Garam, "10", "WS", 5, -0.38f},
      {"c_EmoteNice", 0.6f, -15, Mood::Glad, Solbat, "5", "MB", 1, 0.38f, 0.94f}}},
    {"harbour",
     1.6f,
     {{"c_Idle_1", 0, 10, Mood::Calm, Garam, "10", "WS", 5, -0.38f},
      {"c_EmoteFighting", 0.5f, -10, Mood::Shouting, Danbi, "9", "WS", 8, 0.38f}}},
    {"rivals",
     1.7f,
     {{"c_Idle_3", 0, -25, Mood::Eager, Garam, "7", "WS", 7, -0.42f},
      {"c_Idle_3", 0, 25, Mood::Eager, Chadong, "10", "WS", 1, 0.42f}}},
    {"versus",
     3.2f,
     {{"c_Idle_3", 0, -25, Mood::Eager, Garam, "7", "WS", 7, -1.0f},
      {"c_Idle_3", 0, 25, Mood::Eager, Chadong, "10", "WS", 1, 1.0f}}},
    {"trio",
     2.0f,
     {{"c_Idle_2", 0, 0, Mood::Calm, Solbat, "3", "WS", 6, -0.62f, 0.78f},
      {"c_Idle_1", 0, 0, Mood::Calm, Maru, "8", "WS", 2, 0, 0.9f},
      {"c_Idle_3", 0, 0, Mood::Glad, Danbi, "9", "WS", 8, 0.62f}}},
    {"team",
     2.1f,
     {{"c_Idle_2", 0, 8, Mood::Calm, Garam, "7", "WS", 7, -0.6f, 0.92f},
      {"c_Idle_2", 0, -8, Mood::Calm, Garam, "1", "S", 6, 0.6f, 0.92f},
      {"c_Idle_3", 0, 0, Mood::Glad, Garam, "10", "WS", 5, 0}}},
    {"cheer",
     2.1f,
     {{"c_EmoteGreat", 0.7f, 0, Mood::Glad, Garam, "1", "S", 6, -0.66f, 0.86f},
      {"c_EmoteGreat", 0.7f, 0, Mood::Glad, Garam, "5", "MB", 7, 0.66f, 0.8f},
      {"c_EmoteFighting", 1.1f, 0, Mood::Shouting, Garam, "10", "WS", 5, 0}}},
    {"star", 1.0f, {{"c_EmoteFighting", 1.1f, 0, Mood::Glad, Noeul, "10", "WS", 8}}},
    {"fan", 1.0f, {{"c_EmoteGreat", 0.7f, 0, Mood::Glad, Yulha, "7", "WS", 2}}},
};

const Group* FindGroup(std::string_view name) {
    for (const Group& group : Groups) {
        if (group.Name == name) return &group;
    }
    return nullptr;
}

std::shared_ptr<const Texture> Draw(const Group& group, int height, bool isGrey) {
    constexpr int Fineness = 2;
    auto fine =
        std::make_shared<Texture>(int(float(height) * group.Width / Height) * Fineness, height * Fineness);
    std::vector<StillFigure> figures;
    for (const Person& person : group.People) {
        StillFigure figure{FigureLook::Somebody(person.Who), PoseAt(person.Clip, person.Seconds, person.Turn),
                           person.Size};
        figure.Look.Shirt = Color::Hex(person.Shirt);
        figure.Look.Number = person.Number, figure.Look.Label = person.Label;
        figure.Look.Face = int(person.Face);
        // They stand: what has left the ground comes back to it.
        float ground =
            std::min(figure.Bones[int(Bone::LeftFoot)].Place.y, figure.Bones[int(Bone::RightFoot)].Place.y);
        for (Joint& joint : figure.Bones)
            joint.Place = (joint.Place - glm::vec3(0, ground, 0)) * person.Size + glm::vec3(person.X, 0, 0);
        figures.push_back(figure);
    }
    DrawStill(fine, figures, {0, Height / 2 - Feet}, Height);
    std::shared_ptr<Texture> picture = Shrink(*fine, Fineness);
    for (int i = 0; isGrey && i < picture->Width() * picture->Height(); i++) {
        Texture::Pixel& pixel = picture->Pixels()[i];
        pixel = Texture::ToPixel(Texture::ToColor(pixel).ToGrey());
    }
    return picture;
}

// In a few sizes, so that a widget which grows needs no new one in each frame.
struct GroupPictures : Service {
    std::map<std::tuple<const Group*, int, bool>, std::shared_ptr<const Texture>> Found;

    std::shared_ptr<const Texture> Get(const Group& group, float height, bool isGrey) {
        int size = 32;
        while (float(size) < height && size < 1024) size += size / 2;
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
    float height = std::min(area.height, area.width * Height / group->Width),
          width = height * group->Width / Height;
    float pixels = std::hypot(brush.On.Up.x, brush.On.Up.y) * height;
    if (!(pixels >= 1)) return;
    auto picture = Engine::Get<GroupPictures>().Get(*group, pixels, isGrey);
    brush.To.Keep(picture);
    brush.To.Image(brush.DrawOrder, brush.On, {area.x + (area.width - width) / 2, area.y, width, height},
                   *picture, {0, 0, 1, 1}, brush.Tint);
}

}  // namespace engine
