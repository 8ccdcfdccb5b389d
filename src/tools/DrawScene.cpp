/*
 * Shows the draws of the game in endless rounds, without a server's answer behind them. When a
 * scene is ready, Play asks the derived type for its Kind and its Drawn goods, hands them to
 * GachaShowManager and sets itself as the end action, so each round starts the next. The goods are
 * either the first fitting rows of the tables, the same in each round, or drawn by chance from a
 * gacha's own table.
 */
#include "tools/DrawScene.h"

#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/records/GachaInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/GachaInfo.h"
#include "data/tables/GachaOutcomes.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "tools/ToolSetUp.h"
#include "ui/InterfaceCamera.h"

namespace vyr::draw_scene {

using Goods = std::vector<RewardGoodFixed>;

struct DrawScene : Component {
    virtual GachaType Kind() const { return GachaType::UnitPremium; }
    virtual Goods Drawn() const = 0;

    Child<InterfaceCamera> NAMED(camera);

    void OnReady() override { Play(); }
    virtual void Play() {
        GachaShowManager* show = GachaShowManager::GetInstance(GetObject());
        Goods goods = Drawn();
        std::vector<int32_t> duplicates;
        // Marks every third good, from the second on, as a duplicate by its position: 1, 4, 7 and
        // 10 of eleven, none of a single one.
        for (int32_t i = 1; i < static_cast<int32_t>(goods.size()); i += 3) duplicates.push_back(i);
        int32_t gachaClassId = 0;
        // Takes the first gacha of this kind; the id stays 0 if the table has none.
        for (const auto& [id, gacha] : InfoManager::GachaInfos()) {
            if (gachaClassId == 0 && gacha->GachaType == Kind()) gachaClassId = id;
        }
        show->Play(Kind(), gachaClassId, goods, duplicates, {});
        show->SetEndAction(Bound(this, &DrawScene::Play));
    }

    // As a member it exists before OnReady runs and lasts as long as the scene.
    ToolPlayer _player;
};

// The first so many of a table that fit.
template <class Infos, class Test>
void Add(Goods& goods, GoodType type, const Infos& infos, size_t count, Test test) {
    // If fewer rows fit than asked for, the list is just shorter; nobody fills it up.
    for (const auto& [id, info] : infos) {
        if (count == 0) return;
        if (!test(*info)) continue;
        goods.emplace_back(type, id, 0, 1);
        count--;
    }
}
// School 0 stands for any school. Units that aren't usable are left out.
void AddUnits(Goods& goods, UnitType type, size_t count, int school = 0) {
    Add(goods, GoodType::Unit, InfoManager::UnitInfos(), count, [=](const UnitInfo& unit) {
        return unit.IsUsable && unit.Type == type && (school == 0 || unit.School == school);
    });
}

// A single good, so the base marks no duplicate.
struct DrawPlayer : DrawScene {
    Goods Drawn() const override {
        Goods goods;
        AddUnits(goods, UnitType::Normal, 1);
        return goods;
    }
};

// Ten and one on top, of a draw that is open.
struct DrawPlayers : DrawScene {
    void Play() override {
        auto schedule = std::make_shared<GachaScheduleInstance>();
        // The schedule's id and the player's GachaScheduleId have to agree, since that number is
        // what ties his points to this draw.
        schedule->Id = schedule->ClassId = 1;
        auto own = std::make_shared<PlayerGachaInstance>();
        own->GachaScheduleId = 1;
        own->Point = 42;
        MyPlayer()->AddPlayerGachaList(own);
        GachaShowManager* show = GachaShowManager::GetInstance(GetObject());
        show->totalResult->SetPrevInfo(0, 22);
        // The numbers 1 and 4 are positions among the goods, the second and the fifth.
        show->Play(schedule, GachaBuyType::Tenth, Drawn(), {1, 4}, {}, {});
        // The pointer is to a virtual method, so the next round runs this Play and not the base's.
        show->SetEndAction(Bound(this, &DrawScene::Play));
    }
    Goods Drawn() const override {
        Goods goods;
        // Two from each of four schools make 8; with 2 of Buff and 1 of Special there are 11, if
        // the table has enough.
        for (int school : {2, 3, 4, 5}) AddUnits(goods, UnitType::Normal, 2, school);
        AddUnits(goods, UnitType::Buff, 2);
        AddUnits(goods, UnitType::Special, 1);
        return goods;
    }
};

// Also eleven: 1 Iconic, 3 times 2 Normal, 1 Legend, 2 Buff and 1 Special. It uses the base's
// Play, so duplicates fall on 1, 4, 7 and 10.
struct DrawIconic : DrawScene {
    Goods Drawn() const override {
        Goods goods;
        AddUnits(goods, UnitType::Iconic, 1);
        for (int school : {2, 3, 4}) AddUnits(goods, UnitType::Normal, 2, school);
        AddUnits(goods, UnitType::Legend, 1);
        AddUnits(goods, UnitType::Buff, 2);
        AddUnits(goods, UnitType::Special, 1);
        return goods;
    }
};

struct DrawCoach : DrawScene {
    GachaType Kind() const override { return GachaType::Coach; }
    Goods Drawn() const override {
        Goods goods;
        // Just the first usable coach of type Legend; if there is none, the goods are empty.
        Add(goods, GoodType::Coach, InfoManager::CoachInfos(), 1,
            [](const CoachInfo& coach) { return coach.IsUsable && coach.Type == UnitType::Legend; });
        return goods;
    }
};

// As many as ten bring, by chance: the last one comes from the better groups, where there are any.
Goods DrawFromTable(GachaType type) {
    for (const auto& [id, gacha] : InfoManager::GachaInfos()) {
        if (gacha->GachaType != type) continue;
        Goods goods;
        // Asked once before the loop, so all draws of a round share the same pick-up.
        int32_t pickUp = gacha->GetPickUpIndex(InfoManager::Now(), InfoManager::Now());
        for (int i = 0; i < 11; i++) {
            // The last of eleven is drawn with -1 in place of the pick-up. Without BonusDatas it
            // is drawn like the ten before it.
            bool isOnTop = i == 10 && !gacha->BonusDatas.empty();
            goods.push_back(GachaOutcomes::Draw(*gacha, isOnTop, isOnTop ? -1 : pickUp));
            // Whatever number the table gives, one is shown.
            goods.back().Count = 1;
        }
        return goods;
    }
    // No gacha of this type gives an empty list, and Play then marks no duplicates.
    return {};
}

// Drawn runs again in each round, so the goods change from one to the next.
struct DrawGear : DrawScene {
    GachaType Kind() const override { return GachaType::Equipment; }
    Goods Drawn() const override { return DrawFromTable(Kind()); }
};

struct DrawSkills : DrawScene {
    GachaType Kind() const override { return GachaType::Skill; }
    Goods Drawn() const override { return DrawFromTable(Kind()); }
};

}  // namespace vyr::draw_scene

// DrawScene itself isn't listed: it leaves Drawn open, so no object of it can be made.
COMPONENT(vyr::draw_scene::DrawPlayer)
COMPONENT(vyr::draw_scene::DrawPlayers)
COMPONENT(vyr::draw_scene::DrawIconic)
COMPONENT(vyr::draw_scene::DrawCoach)
COMPONENT(vyr::draw_scene::DrawGear)
COMPONENT(vyr::draw_scene::DrawSkills)

void vyr::DefineDrawScenes() {
    using namespace draw_scene;
    Scenes::Define<DrawPlayer>("draw player");
    Scenes::Define<DrawPlayers>("draw players");
    Scenes::Define<DrawIconic>("draw iconic");
    Scenes::Define<DrawCoach>("draw coach");
    Scenes::Define<DrawGear>("draw gear");
    Scenes::Define<DrawSkills>("draw skills");
}
