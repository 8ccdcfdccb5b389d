/*
 * Lays out the game's icons, stat lines, figures and effects in their various states on one
 * screen, filled with made-up units and fixed table ids. OnWake sets up the camera and background,
 * then calls the Show methods one after another. They share a cursor, _place and _step: Row puts
 * it at the start of a row, and Next hands out a place and moves it on. A Show method must
 * therefore call Row before its first Next, or its things would go on from where the method before
 * it stopped.
 */
#include "tools/IconScene.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/FormatText.h"
#include "data/enums/UIEffect.h"
#include "data/load/InfoManager.h"
#include "data/records/CoachInstance.h"
#include "data/records/UnitInstance.h"
#include "data/tables/CharmInfo.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/UnitInfo.h"
#include "data/tables/UnitSkillInfo.h"
#include "engine/Scene.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "tools/ToolSetUp.h"
#include "ui/effect/CommonEffect.h"
#include "ui/figure/CommonUnitAnimator.h"
#include "ui/figure/CommonUnitAnimatorIcon.h"
#include "ui/icon/CommonCharmIcon.h"
#include "ui/icon/CommonCoachIcon.h"
#include "ui/icon/CommonDropEventIcon.h"
#include "ui/icon/CommonItemIcon.h"
#include "ui/icon/CommonLeaderIcon.h"
#include "ui/icon/CommonSkillIcon.h"
#include "ui/icon/CommonUnitIcon.h"
#include "ui/icon/CommonUnitObj.h"
#include "ui/number/ImgNum.h"
#include "ui/stat/CommonSelectCharacterOrderType.h"
#include "ui/stat/CommonStatObj.h"
#include "ui/stat/CommonStatObj2.h"
#include "ui/stat/CommonStatObj3.h"

namespace vyr::icon_scene {

// Builds a unit without a server. The class id serves for both values of Set, so the units made
// here for class 102 all get the same pair. Experience grows with the square of the level: level
// 42 gives 176400, level 12 gives 14400. The level is also used as the number of pieces.
std::shared_ptr<UnitInstance> MakeUnit(int32_t classId, int32_t level, uint8_t rank, uint8_t tier) {
    auto unit = std::make_shared<UnitInstance>();
    unit->Set(uint64_t(classId), classId);
    unit->InitInfo();
    unit->SetBorned(true);
    unit->SetRank(rank);
    unit->SetTier(tier);
    unit->SetTotalExp(level * level * 100);
    unit->Piece = level;
    return unit;
}

// Its things stand in rows, each below a title.
struct IconScene : Component {
    Child<Camera> NAMED(camera);
    Child<Sprite> NAMED(background);
    Child<Object> NAMED(rows);

    void OnWake() override {
        camera->IsOrthographic = true;
        // Half of the background's height of 1080.
        camera->Size = 540;
        camera->GetObject()->SetLocalPosition({0, 0, -1000});
        // The camera stands at z -1000 and the rows at z 0, so they lie halfway to this limit.
        camera->Far = 2000;
        background->SetName("kit/hall");
        background->SetSize(2400, 1080);
        ShowUnits();
        ShowCoaches();
        ShowGoods();
        ShowSkills();
        ShowStats();
        ShowFigures();
    }

    // The next place of the row.
    Object* Next(const char* title) {
        Object* place = Object::Create(title, rows);
        place->SetLocalPosition(_place);
        _place.x += _step;
        return place;
    }
    // A step of 0 keeps x where it is, for things that stand below each other.
    void Row(glm::vec2 place, float step) { _place = {place, 0}, _step = step; }

    // Eleven icons at a step of 150, so the last stands at x 630.
    void ShowUnits() {
        Row({-870, 440}, 150);
        auto unit = MakeUnit(102, 42, 4, 5);
        // The icons share one unit, so a state is set on the icon and not on the unit; changing
        // the unit here would concern all of them.
        auto make = [&](const char* title) {
            auto* icon = MakeIcon<CommonUnitIcon>(Next(title), 10, 0.55f, false);
            icon->Set(unit);
            return icon;
        };
        make("usual")->SetCondition(3);
        make("tired")->SetHealth(35);
        make("chosen")->SetSelect(true);
        make("candidate")->SetSelectAble(true);
        make("new")->SetNew(true);
        make("locked")->SetLock(true);
        make("not owned")->SetHave(false);
        make("grey")->SetGrey(true);
        make("empty")->Set(nullptr);
        // Like the others this icon first gets the shared unit, and the second Set replaces it
        // with bare table data.
        auto* classOnly = make("class only");
        classOnly->Set(InfoManager::UnitInfos().At(304), 0, 1, 2);
        classOnly->overallLabel->On();
        auto* away = make("costume");
        away->Set(MakeUnit(501, 12, 2, 3));
        away->fanTotalObj->On();
        away->fanTotalLabel->SetText("1,204");
        away->SetShowPieceProgressObj(false);
    }

    void ShowCoaches() {
        Row({-870, 220}, 150);
        const CoachInfo* coach = InfoManager::CoachInfos().At(11);
        // Every coach icon starts from the same values, and the caller then changes the one thing
        // that its title names.
        auto make = [&](const char* title) {
            auto* icon = MakeIcon<CommonCoachIcon>(Next(title), 10, 0.55f, false, nullptr);
            icon->Set(coach, 5000, 3, 20, true);
            return icon;
        };
        make("coach");
        make("coach chosen")->SetSelect(true);
        make("coach not owned")->SetHave(false);
        make("coach empty")->Set(nullptr, false);
        MakeIcon<CommonLeaderIcon>(Next("leader"), 10, 0.55f)->Set(204, 0);
        auto unit = MakeUnit(102, 42, 4, 5);
        // Takes whichever charm comes first in the table, so the table must not be empty.
        int32_t charm = InfoManager::CharmInfos().begin()->first;
        // Goes to a unit made for this row, before the icon gets it; the unit of the row above
        // stays without this level.
        unit->SetCharmLevel(charm, 3);
        MakeIcon<CommonCharmIcon>(Next("charm"), 10, 0.55f, nullptr, nullptr, false)->Set(unit, charm);
        MakeIcon<CommonCharmIcon>(Next("no charm"), 10, 0.55f, nullptr, nullptr, false)->SetEmpty();
        MakeIcon<CommonDropEventIcon>(Next("drop event"), 10, false)->Set(1, GoodType::Property, 1, 0, 50);
    }

    void ShowGoods() {
        Row({-880, 10}, 118);
        const RewardGoodFixed goods[] = {
            {GoodType::Property, 1, 0, 128450},    {GoodType::Property, 4, 0, 30},
            {GoodType::Property, 101, 0, 5},       {GoodType::StackItem, 102, 0, 10},
            {GoodType::Equipment, 41, 1, 2},       {GoodType::EquipmentPiece, 32, 1, 7},
            {GoodType::Unit, 102, 0, 1},           {GoodType::UnitPiece, 501, 0, 20},
            {GoodType::Coach, 11, 0, 1},           {GoodType::SkillPiece, 1011, 102, 4},
            {GoodType::RandomUnitPiece, 1, 0, 3},  {GoodType::RandomSkillPiece_T2, 0, 0, 3},
            {GoodType::MasterSkillPiece, 2, 0, 3}, {GoodType::PieceGoldUnit, 11, 0, 3},
            {GoodType::Emoticon, 1, 0, 1},         {GoodType::MyRoomObject, 302, 0, 1}};
        // The title points into a temporary string that is gone after this statement, so Next must
        // not keep the pointer. Sixteen goods at a step of 118 end at x 890.
        for (const RewardGoodFixed& good : goods)
            MakeIcon<CommonItemIcon>(Next(EnumName(good.Type).c_str()), 10, 0.45f, nullptr, false)->Set(good);
        Row({-880, -110}, 118);
        // Each icon begins with goods[0], a count of 128450, and the calls below lay one state
        // over it.
        auto make = [&](const char* title) {
            auto* icon = MakeIcon<CommonItemIcon>(Next(title), 10, 0.45f, nullptr, false);
            icon->Set(goods[0]);
            return icon;
        };
        make("more from an event")->SetDropUp(true);
        // Lower than the 128450 that the icon already has, so that the two counts differ.
        make("with a bonus")->SetOriginalCount(100000);
        make("grey good")->SetGrey(true);
        make("won bet")->SetBettingReward(false);
        make("won bet, open")->SetBettingReward(true);
        make("piece gold")->SetGachaPieceGold(GoodType::PieceGoldUnit, 3, 0, 5);
        make("all gear of a tier")->SetUnifiedGood({GoodType::EquipmentPiece, 5, 1}, true);
        make("skills of a group")->SetUnifiedGood({GoodType::SkillPiece, 2, 102}, true);
    }

    void ShowSkills() {
        Row({-870, -300}, 140);
        auto unit = MakeUnit(102, 12, 1, 2);
        int shown = 0;
        for (const UnitSkillInfo::SkillData* skill : InfoManager::UnitSkillInfo().GetAllSkills(102)) {
            // Stops at the eighth skill, which leaves room in the row for the two icons after the
            // loop.
            if (++shown > 7) break;
            // The first three skills get levels 1, 2 and 3, and the rest stay as they are in a new
            // unit. The level is set before the icon receives the unit. Only the second icon gets
            // true as its last argument.
            if (shown < 4) unit->SetSkillLevel(skill->SkillClassId, uint8_t(shown));
            MakeIcon<CommonSkillIcon>(Next("skill"), 10, 0.5f, nullptr, false, shown == 2)->Set(unit, skill);
        }
        MakeIcon<CommonSkillIcon>(Next("grey skill"), 10, 0.5f, nullptr, false)->Set(1011, 5);
        MakeIcon<CommonSkillIcon>(Next("no skill"), 10, 0.5f, nullptr, false)->SetEmpty();
    }

    void ShowStats() {
        // With a step of 0 the column stays at x 640, and the code moves y itself: 248, 178, 108.
        Row({640, 248}, 0);
        auto* line = MakeInstance(GetTemplate<CommonStatObj>(), Next("stat"));
        line->Init(10, 420, false);
        line->Set(StatType::Power, 12.5f);
        _place.y -= 70;
        auto* bar = MakeInstance(GetTemplate<CommonStatObj2>(), Next("stat with a bar"));
        bar->Init(10, 0.5f);
        bar->SetStatType(StatType::Serve);
        bar->SetValue(70, 12, false);
        _place.y -= 70;
        auto* change = MakeInstance(GetTemplate<CommonStatObj3>(), Next("stat before and after"));
        change->Init(10, 520, false);
        change->Set(CommonStatObj3::ShowStat::Overall, 3482, 3551);
        // Leaves the column for a spot of its own; the step is still 0.
        _place = {760, 420, 0};
        auto* number = MakeInstance(GetTemplate<ImgNum>(), Next("number"));
        number->Init("common", 10, ImgNum::NumPivot::Left, "Normal_");
        number->SetNum(1234);
    }

    void ShowFigures() {
        Row({470, -330}, 230);
        auto* obj = MakeInstance(GetTemplate<CommonUnitObj>(), Next("in a squad"));
        obj->Init(10, nullptr);
        std::shared_ptr<UnitInstance> unit = MakeUnit(102, 42, 4, 5);
        // The squad figure's unit is the only one here that is added to the player's list, and
        // that happens before the figure is set.
        MyPlayer()->AddUnitList(unit);
        obj->Set(unit, 0, BattleType::Story, nullptr, 0, 0);
        auto* figure = MakeInstance(GetTemplate<CommonUnitAnimatorIcon>(), Next("live good"));
        figure->Init(10, 0.7f);
        figure->Set(InfoManager::UnitInfos().At(304), false);
        figure->SetPieceCount(5);
        // Starts a second row within this method, at the lower left. Seven effects at a step of
        // 190 end at x 270.
        Row({-870, -480}, 190);
        for (UIEffect effect :
             {UIEffect::UIVyrPassTwinkleRim, UIEffect::UILobbySquadSelectGlow,
              UIEffect::UiLobbySquadPickFinger, UIEffect::UIGachaCharacterIconicBg,
              UIEffect::UIStageClearStarHit, UIEffect::UIStorePackage, UIEffect::UIBattleGetStarFanfare}) {
            // Each effect gets a button of its own as its parent, which shows how it sits on
            // something of 120 by 60.
            Sprite* button = Next(EnumName(effect).c_str())->AddComponent<Sprite>();
            button->SetName("kit/button:sky");
            button->SetSize(120, 60);
            CommonEffect::Make(button->GetObject(), effect)->Play();
        }
    }

    // A member, not a local of OnWake, so it lasts as long as the scene does.
    ToolPlayer _player;  // who owns the units
    glm::vec3 _place{0.0f};
    float _step = 0;
};

}  // namespace vyr::icon_scene

COMPONENT(vyr::icon_scene::IconScene)

namespace vyr {

void DefineIconScene() { Scenes::Define<icon_scene::IconScene>("icons"); }

}  // namespace vyr
