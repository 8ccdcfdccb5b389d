/*
 * Builds one still page that shows the styles, sprites, widgets and icons of the interface side by
 * side, for judging their looks. OnWake sets up the camera and the background and then calls one
 * method for each area of the page. These methods place parts by pixel through Picture, Text,
 * Button and Tool, which all end in Add. Add turns pixels into world units and gives each part the
 * next depth, so the order of calls decides what lies on top. The icons take their data from
 * InfoManager, whose tables must be loaded before the scene wakes.
 */
#include "tools/KitScene.h"

#include "core/common/Errors.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Component.h"
#include "engine/Scene.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Styles.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "engine/world/Camera.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/CommonUnitIcon.h"

namespace vyr {
using namespace engine;

// Places are pixels of a picture of 1280 x 720, from its upper left corner.
class KitScene : public Component {
  public:
    Child<Camera> NAMED(camera);

    void OnWake() override;

  private:
    template <class T>
    T* Add(Rect place) {
        // World units per pixel: 1280 x 720 pixels become 1920 x 1080 units.
        constexpr float Unit = 1.5f;
        Object* object = Object::Create("part" + std::to_string(_count++), GetObject());
        // Turns a corner with y downwards into a centre with y upwards, measured from the middle
        // of the picture. The place {24, 12, 48, 48} gives x = (24 + 24 - 640) * 1.5 = -888 and y
        // = (360 - 12 - 24) * 1.5 = 486.
        object->SetLocalPosition(
            {(place.x + place.width / 2 - 640) * Unit, (360 - place.y - place.height / 2) * Unit, 0});
        T* part = object->AddComponent<T>();
        part->SetSize(place.width * Unit, place.height * Unit);
        // The count has already gone up, so part0 gets depth 1. Each later part lies above all
        // earlier ones.
        part->SetDepth(_count);
        return part;
    }
    Sprite* Picture(const std::string& sprite, Rect place) {
        Sprite* picture = Add<Sprite>(place);
        picture->SetName(sprite);
        return picture;
    }
    // A negative side aligns left and any other value centres; for right alignment the caller sets
    // it on the returned label.
    Label* Text(std::string_view text, Rect place, std::string_view style, int side = -1) {
        std::optional<Style> found = FindStyle(style);
        // A misspelt style stops the scene here, rather than leaving a label without its looks on
        // the page.
        if (!found) throw ArgumentError("no style is called \"" + std::string(style) + "\"");
        Label* label = Add<Label>(place);
        Dress(*label, *found);
        label->SetAlignment(side < 0 ? TextAlignment::Left : TextAlignment::Center);
        label->SetText(text);
        return label;
    }
    // A ground with its caption, which can be touched.
    TouchBox* Button(std::string_view text, Rect place, std::string_view style) {
        std::optional<Style> found = FindStyle(style);
        if (!found) throw ArgumentError("no style is called \"" + std::string(style) + "\"");
        Sprite* ground = Picture(found->Ground, place);
        // Made after the ground, so its depth is higher and the text stays readable.
        Label* caption = Text(text, place, style, 0);
        caption->GetObject()->SetParent(ground->GetObject());
        // Ground and caption have the same place and so the same centre, which is zero seen from
        // the new parent. From here on the caption moves with its ground.
        caption->GetObject()->SetLocalPosition({0, 0, 0});
        return ground->GetObject()->AddComponent<TouchBox>();
    }

    // A button that is a single sprite, with no caption and no style; the sign is the rest of the
    // sprite's name.
    TouchBox* Tool(const std::string& sign, Rect place) {
        return Picture("kit/tool " + sign, place)->GetObject()->AddComponent<TouchBox>();
    }

    void Header();
    void Buttons();
    void Rows();
    void Popup();
    void Inputs();
    void Marks();
    void Icons();

    // Parts made so far; it supplies both the name and the depth of the next one.
    int _count = 0;
};

void KitScene::OnWake() {
    camera->IsOrthographic = true;
    // Half the height of the page in world units: 720 * 1.5 / 2 = 540. It has to change together
    // with Unit in Add.
    camera->Size = 540;
    camera->GetObject()->SetLocalPosition({0, 0, -100});
    // Has to come first: it covers the whole page and would hide whatever was made before it.
    Picture("kit/hall", {0, 0, 1280, 720});
    Header();
    Buttons();
    Rows();
    Popup();
    Inputs();
    Marks();
    Icons();
}

void KitScene::Header() {
    Picture("kit/header", {0, 0, 1280, 72});
    Tool("arrow-left/F04D", {24, 12, 48, 48});
    Picture("kit/stripe", {88, 16, 6, 40});
    Text("Title", {104, 10, 330, 34}, "title");
    Text("SUBTITLE", {104, 43, 330, 18}, "subtitle");
    Picture("kit/tool help/F2D6", {191, 20, 32, 32});
    constexpr std::pair<const char*, const char*> goods[] = {
        {"gold", "128,450"}, {"icon_ruby", "3,260"}, {"stamina", "86/120"}};
    // Boxes of 152 with gaps of 12 make steps of 164: they start at 612, 776 and 940. The last
    // ends at 1092, clear of the first tool at 1112.
    float x = 612;
    for (auto [good, count] : goods) {
        Picture("kit/currency", {x, 16, 152, 40});
        Picture(good, {x - 6, 13, 40, 40});
        // Right alignment replaces the centring that side 1 gives, so the counts end at the same
        // distance from the plus sign whatever their length.
        Text(count, {x + 20, 18, 92, 36}, "currency", 1)->SetAlignment(TextAlignment::Right);
        Picture("btn_plus", {x + 116, 20, 32, 32});
        x += 164;
    }
    Tool("email/F1EE", {1112, 12, 48, 48});
    Tool("message-text/F369", {1164, 12, 48, 48});
    Tool("menu/F35C", {1216, 12, 48, 48});
    // Overlaps the upper right corner of the tool at 1112, so it must be made after that tool.
    Button("7", {1144, 6, 26, 26}, "count");
}

void KitScene::Buttons() {
    Text("Buttons: normal, to press, disabled", {24, 84, 300, 20}, "name small highlight");
    constexpr std::pair<const char*, const char*> kinds[] = {{"Main", "button sun"},
                                                             {"Second", "button steel"},
                                                             {"Repeated", "button sky"},
                                                             {"On", "button mint"},
                                                             {"Remove", "button coral"}};
    float y = 110;
    for (auto [text, style] : kinds) {
        // The same button twice: one to leave alone and one to press, so that both states can be
        // compared.
        Button(text, {24, y, 128, 48}, style);
        Button(text, {162, y, 128, 48}, style);
        // A height of 48 and a gap of 10; the five rows start at 110, 168, 226, 284 and 342.
        y += 58;
    }
    // The third column is switched off through the touch box that Button returns.
    Button("Main", {300, 110, 128, 48}, "button sun")->SetEnabled(false);
    Button("\uF33E Second", {300, 168, 128, 48}, "button steel small")->SetEnabled(false);
    Tool("settings/F493", {304, 230, 48, 48});
    Tool("camera/F100", {364, 230, 48, 48});
    Picture("kit/count", {400, 224, 20, 20});
    Button("\uF232 Filter", {300, 290, 128, 44}, "button sky small");
    Button("\uF638 Draw", {300, 346, 128, 48}, "button sun");
}

void KitScene::Rows() {
    Text("Tabs, rows, cards", {456, 84, 300, 20}, "name small highlight");
    // Made before the rows, which lie on it. Its top at 156 is where the tabs end (110 + 46), so
    // that they join without a gap.
    Picture("kit/panel:on", {448, 156, 380, 242});
    Button("Chosen", {456, 110, 106, 46}, "tab chosen");
    Button("Other", {568, 110, 106, 46}, "tab");
    Button("\uF33E Locked", {680, 110, 106, 46}, "tab");
    Picture("kit/count", {664, 104, 20, 20});
    // The caption is empty because Button centres its text; the label of a row is a separate one,
    // aligned left.
    Button("", {460, 170, 340, 48}, "row");
    Text("Row", {476, 182, 300, 24}, "name");
    Button("", {460, 224, 340, 48}, "row chosen");
    Text("Chosen row, dark text", {476, 236, 300, 24}, "name dark");
    Button("", {460, 278, 340, 48}, "row off");
    Text("Row that cannot be used", {476, 290, 300, 24}, "name faint");
    Picture("kit/well", {810, 170, 8, 214});
    // Same corner as the well behind it, but 90 of its 214 pixels long: a list standing at its
    // start.
    Picture("kit/scroll", {810, 170, 8, 90});
    Button("On", {460, 338, 104, 40}, "pill chosen");
    Button("Off", {572, 338, 104, 40}, "pill");
    Button("Empty list", {688, 338, 112, 40}, "well");
}

void KitScene::Popup() {
    Text("Popup, over a dimmed screen", {852, 84, 300, 20}, "name small highlight");
    Picture("kit/popup", {852, 110, 392, 200});
    // Set in by 3 pixels at the left, top and right, 392 - 2 * 3 = 386, which leaves the rim of
    // the popup visible.
    Picture("kit/popuphead", {855, 113, 386, 64});
    Picture("kit/stripe", {879, 129, 6, 32});
    Text("Title", {897, 128, 252, 34}, "title");
    Picture("kit/close", {1185, 121, 44, 44})->GetObject()->AddComponent<TouchBox>();
    Text("Buy 10 × Sports Drink?", {879, 193, 332, 24}, "text", 0);
    Button("Cancel", {879, 235, 150, 52}, "second button");
    Button("Buy", {1041, 235, 176, 52}, "main button");
    // The codes in brackets colour the sign only; the sentence after [-] has the colour of the
    // style again.
    Button("[5FC0FF]\uF2FC[-]  Opens at team level 30.", {852, 326, 392, 56}, "toast");
    Picture("kit/tooltip", {852, 396, 250, 56});
    Text("Attack beats Defence when it is higher.", {866, 400, 226, 48}, "text small");
}

void KitScene::Inputs() {
    Text("Bars, inputs, marks", {24, 412, 300, 20}, "name small highlight");
    struct Bar {
        const char* Text;
        float Value;
        LookTint Tint;
    };
    // Text and fill are written separately, so keep them in step: 5,120 of 9,000 is about 0.57.
    // The fill runs from 0 to 1.
    constexpr Bar bars[] = {{"5,120/9,000", 0.57f, LookTint::Sky},
                            {"90/100", 0.9f, LookTint::Mint},
                            {"80/80", 1, LookTint::Sun},
                            {"25/100", 0.25f, LookTint::Coral}};
    float y = 440;
    for (const Bar& bar : bars) {
        ProgressBar* progress = Add<ProgressBar>({24, y, 200, 22});
        progress->SetValue(bar.Value);
        progress->SetTint(bar.Tint);
        // Made after the bar at the same place, so it lies over it. The outline keeps it legible
        // on both the filled and the empty part.
        Text(bar.Text, {24, y, 200, 22}, "mark", 0)
            ->SetEffect(LabelEffect::Outline, Color::Hex(0x0C1833), {3, 3});
        y += 32;
    }
    Add<Toggle>({244, 438, 72, 36})->SetValue(true);
    Add<Toggle>({328, 438, 72, 36});
    Add<Slider>({244, 484, 176, 32})->SetValue(0.61f);
    Add<TextInput>({244, 526, 184, 44})->SetDefaultText("Search by name");
}

void KitScene::Marks() {
    Button("NEW", {448, 418, 51, 24}, "new");
    Button("7", {512, 418, 26, 26}, "count");
    Picture("kit/count", {556, 421, 20, 20});
    Button("\uF150 2d 4h", {592, 414, 86, 30}, "tag");
    Button("\uF33E Lv.30", {692, 414, 84, 30}, "tag grey");
    Button("FREE", {790, 414, 44, 30}, "new mint small");
    Text("Tier frames 1 to 7, schools 1 to 8", {24, 586, 300, 20}, "name small highlight");
    for (int i = 1; i <= 8; i++) {
        std::string number = std::to_string(i);
        float x = float(i - 1);
        // There are seven tiers but eight schools, so the last round places a school only.
        if (i <= 7) {
            Picture("tier_frame_" + number, {24 + 56 * x, 612, 48, 44});
            Text(number, {24 + 56 * x, 612, 48, 44}, "name", 0);
        }
        Picture("schoolicon_" + number, {22 + 50 * x, 664, 46, 46});
    }
    // Goes with names below by index: both need eight entries, the number that the loop counts to.
    // A caption may differ from its sprite, as "night" does for "tag".
    constexpr const char* colors[] = {"badge:sun",   "badge:sky", "badge:steel", "badge:mint",
                                      "badge:coral", "panel",     "well",        "tag"};
    constexpr const char* names[] = {"sun", "sky", "steel", "mint", "coral", "panel", "well", "night"};
    for (int i = 0; i < 8; i++) {
        float x = 448 + 57 * float(i);
        Picture(std::string("kit/") + colors[i], {x, 660, 50, 28});
        Text(names[i], {x - 4, 690, 58, 18}, "mark", 0);
    }
}

void KitScene::Icons() {
    Text("Players, coach, goods, gear, skill", {448, 462, 300, 20}, "name small highlight");
    // A widget without size to hang an icon on. With width and height 0, x and y are the centre of
    // the icon and not its corner.
    auto place = [&](float x, float y) { return Add<Widget>({x, y, 0, 0})->GetObject(); };
    auto player = [&](float x, int32_t classId, int32_t rank, int32_t tier) {
        auto* icon = MakeIcon<CommonUnitIcon>(place(x, 546), 100, 0.65f, false);
        // The class ids used here and below are rows of the loaded tables; when such a row goes,
        // this page needs another id.
        icon->Set(InfoManager::UnitInfos().At(classId), 180000, rank, tier);
        return icon;
    };
    // One player for each state: with a condition, selected, and not owned.
    player(500, 102, 4, 5)->SetCondition(3);
    player(620, 204, 3, 4)->SetSelect(true);
    player(740, 304, 1, 1)->SetHave(false);
    auto* coach = MakeIcon<CommonCoachIcon>(place(860, 546), 100, 0.65f, false, nullptr);
    coach->Set(InfoManager::CoachInfos().At(11), 5000, 3, 20, false);
    auto good = [&](float x, float y, float scale, const RewardGoodFixed& what) {
        MakeIcon<CommonItemIcon>(place(x, y), 100, scale, nullptr, false)->Set(what);
    };
    // One icon for each of three kinds of goods; the lower two are smaller to fit the space left
    // under the first row.
    good(980, 546, 0.65f, {GoodType::StackItem, 102, 0, 10});
    good(970, 652, 0.52f, {GoodType::Property, 4, 0, 30});
    good(1070, 652, 0.52f, {GoodType::Equipment, 41, 1, 2});
    MakeIcon<CommonSkillIcon>(place(1190, 568), 100, 0.82f, nullptr, false)->Set(102, 1011, 5);
    Button("\uF05E GOOD", {1148, 462, 84, 30}, "new mint");
}

// The scene is registered as "widgets", so that is the name to open it by, not the name of the
// class.
void DefineKitScene() { Scenes::Define<KitScene>("widgets"); }

}  // namespace vyr

// Stands outside the namespace, hence the full name of the class.
COMPONENT(vyr::KitScene)
