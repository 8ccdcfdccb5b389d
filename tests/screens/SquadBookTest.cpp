// The squad book: who may go where, what is kept on the device, and planning by touches.
#include "Game.h"
#include "app/PlayerPrefs.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/RecommendSquadInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Scene.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "lobby/shell/LobbyManager.h"
#include "lobby/squadbook/LobbySquadBookManager.h"
#include "lobby/squadbook/LobbySquadBookUnitIcon.h"
#include "lobby/squadbook/SquadPlanRules.h"
#include "lobby/squadbook/SquadPlans.h"
#include "tools/Explorer.h"

namespace vyr {
namespace {

// A unit with nothing set but its class, its group and its position, which is all that these cases
// differ in. The type is written vyr::Position because inside the struct the bare name means the
// member.
struct PlannedUnit : UnitInfo {
    PlannedUnit(int32_t classId, int32_t group, vyr::Position position) {
        ClassId = classId;
        GroupId = group;
        Position = position;
    }
};

TEST(SquadPlanRulesTest, TellsWhoMayGoWhere) {
    using enum PositionSelectAbleType;
    // The two spikers have different classes but one group, so they are versions of the same
    // player. The two liberos have different groups, so only their position can bring them into
    // conflict.
    PlannedUnit spiker(1, 1, Position::WS), otherSpiker(2, 1, Position::WS), libero(3, 3, Position::Li),
        otherLibero(4, 4, Position::Li), setter(5, 5, Position::S);
    // From is the place that the chosen one comes from, or -1 if he comes from the list. To is the
    // place that is asked about.
    struct Case {
        const char* What;
        const UnitInfo* Chosen;
        int From, To;
        PositionSelectAbleType Expected;
    };
    // The spiker plays in place 0, the libero in 1, all others are empty.
    const Case places[] = {
        {"a new player in the libero's place", &setter, -1, 1, SelectAble},
        {"another version in his place", &otherSpiker, -1, 0, SelectAble},
        {"another version elsewhere", &otherSpiker, -1, 4, AlreadyExistSameGroupId},
        {"a second libero", &otherLibero, -1, 2, AlreadyExistLibero},
        {"a libero for the other", &otherLibero, -1, 1, SelectAble},
        {"a libero at the net", &otherLibero, -1, 3, WrongLiberoPosition},
        {"a change with himself", &spiker, 0, 0, SelectUnable},
        {"a change with the libero", &spiker, 0, 1, SelectAble},
        {"the libero to the net", &libero, 1, 5, WrongLiberoPosition},
        {"from the net for the libero", &setter, 4, 1, WrongLiberoPosition},
    };
    for (const Case& one : places) {
        SCOPED_TRACE(one.What);
        // A change moves both players, so both must fit. The setter going from 4 to 1 would send
        // the libero to 4, at the net, and is refused for that reason although the setter himself
        // could play in 1.
        SquadPlanRules rules{{&spiker, &libero, nullptr, nullptr, nullptr, nullptr}, one.Chosen, one.From};
        EXPECT_EQ(rules.OfPlace(one.To), one.Expected);
    }
    // Now the question is turned round: who in the list may replace the chosen one? The other
    // spiker may, as his namesake leaves, but the other libero would be a second one beside the
    // libero in place 1.
    SquadPlanRules rules{{&spiker, &libero, nullptr, nullptr, nullptr, nullptr}, &spiker, 0};
    EXPECT_EQ(rules.OfListed(otherSpiker), SelectAble);
    EXPECT_EQ(rules.OfListed(otherLibero), AlreadyExistLibero);
    // With the libero chosen the answers swap: another libero takes over his place, while the
    // other spiker would stand beside his own group in place 0.
    rules = {rules.Units, &libero, 1};
    EXPECT_EQ(rules.OfListed(otherLibero), SelectAble);
    EXPECT_EQ(rules.OfListed(otherSpiker), AlreadyExistSameGroupId);
    // The setter himself comes from the list, and two players of the list have no place to
    // exchange.
    rules = {rules.Units, &setter, -1};
    EXPECT_EQ(rules.OfListed(otherLibero), SelectUnable);
}

class SquadBookTest : public GameTest {
  protected:
    SquadBookTest() { GoToLobby(); }

    const std::string stage = "LobbySquadBookManager/rootObj/stageObj/";
    // The squad with the lowest SchoolId. The tests compare taps on the screen with its plan, so
    // they count on the book opening at this squad. The result is dereferenced at once, so the
    // table must not be empty.
    static const RecommendSquadInfo& FirstSquad() {
        return *std::ranges::min_element(InfoManager::RecommendSquadInfos(), {}, [](const auto& entry) {
                    return entry.second->SchoolId;
                })->second;
    }
    // Loads a new SquadPlans each time, so it shows what is really kept on the device and not what
    // the open screen has in memory. With nothing stored it gives the recommended plan, which the
    // tests use as their starting point.
    static SquadPlans::Plan Stored(RecommendSquadType type = RecommendSquadType::Attack) {
        SquadPlans plans;
        plans.Load();
        return plans.Get(FirstSquad(), type);
    }
    void Open() {
        LobbyManager::GetInstance()->AddLobbyScene(SceneType::LobbySquadBook);
        Until([] { return IsCurrent(SceneType::LobbySquadBook); });
        Explorer::Settle();
        if (IsShown("PopupHelp/closeButton")) TapAndSettle("PopupHelp/closeButton");
    }
    static void TapAndSettle(std::string_view path) {
        Tap(path);
        Explorer::Settle();
    }
    const LobbySquadBookUnitIcon& Icon(const std::string& path) {
        return *Scenes::FindObject(stage + path)->GetComponent<LobbySquadBookUnitIcon>();
    }
};

TEST_F(SquadBookTest, WhatCannotBeReadOfStoredPlansIsLeftOut) {
    std::string first = std::to_string(FirstSquad().ClassId);
    int32_t known = InfoManager::UnitInfos().Keys()[0], coach = InfoManager::CoachInfos().Keys()[0];
    SquadPlans::Plan recommended = Stored();
    // One known unit, an unknown number, a text and nine zeros make the twelve places of a full
    // plan. The opening bracket is in the literal below.
    std::string places = std::to_string(known) + R"(,999999,"x",0,0,0,0,0,0,0,0,0])";
    // The key "x" names no squad, the Attack list has two entries and not twelve, and "Odd" is no
    // type. Only the Defence plan can be used, and the rest must not spoil it.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::CustomSquadBook,
                               R"({"x":{},")" + first + R"(":{"Attack":[1,2],"Defence":[)" + places + R"(,"Odd":3}})");
    // The coach of the Defence plan is stored under the number "2" and is found all the same. The
    // Attack coach doesn't exist, so the recommended one stays.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::CustomSquadCoach,
                               R"({")" + first + R"(":{"2":)" + std::to_string(coach) + R"(,"Attack":999999}})");
    EXPECT_EQ(Stored().Units, recommended.Units);
    EXPECT_EQ(Stored().Coach, recommended.Coach);
    SquadPlans::Plan defence = Stored(RecommendSquadType::Defence);
    EXPECT_EQ(defence.Units[0], known);
    // The unknown number and the text have become empty places, which makes 2 + 9 = 11 zeros
    // beside the known unit.
    EXPECT_EQ(std::ranges::count(defence.Units, 0), 11);
    EXPECT_EQ(defence.Coach, coach);

    // Text that breaks off makes the whole entry useless, and then the recommended plan comes back
    // without an error.
    PlayerPrefs::SetLocalValue(PlayerPrefKey::CustomSquadBook, "{\"1\":");
    EXPECT_EQ(Stored().Units, recommended.Units);
}

TEST_F(SquadBookTest, TapsPlanASquadAndResetBringsTheOldOneBack) {
    SquadPlans::Plan recommended = Stored();
    Open();
    TapAndSettle(stage + "resetButton");  // there is nothing to reset
    // The first tap chooses a player and the second one names his new place, so the two change
    // places.
    TapAndSettle(stage + "mainIcons0");
    TapAndSettle(stage + "mainIcons1");
    SquadPlans::Plan changed = Stored();
    EXPECT_EQ(changed.Units[0], recommended.Units[1]);
    EXPECT_EQ(changed.Units[1], recommended.Units[0]);

    // One of the list takes a place; who was there is in the list.
    std::string cell = "unitInven/list/dragPanel/LobbySquadBookUnitIcon";
    // Read before the tap, because the list is arranged anew once the player has a place.
    int32_t listed = Icon(cell + "3").Info->ClassId;
    TapAndSettle(stage + cell + "3");
    // Works only while someone is chosen, since the icons then carry the answer for him. The
    // search below takes the first free place from 0 to 4, and otherwise 5 without asking.
    auto isFree = [&](int i) {
        return Icon("mainIcons" + std::to_string(i)).SelectAbleType == PositionSelectAbleType::SelectAble;
    };
    int place = 0;
    while (place < 5 && !isFree(place)) place++;
    TapAndSettle(stage + "mainIcons" + std::to_string(place));
    EXPECT_EQ(Stored().Units[size_t(place)], listed);
    LobbyManager::GetInstance()->ClickBackBtn();
    Until([] { return IsCurrent(SceneType::LobbyHome); });

    // The screen is built anew, so the player can be in his place only if the plan was read back
    // from the device.
    Open();
    EXPECT_EQ(Icon("mainIcons" + std::to_string(place)).Info->ClassId, listed);
    TapAndSettle(stage + "resetButton");
    EXPECT_EQ(Stored().Units, recommended.Units);
}

TEST_F(SquadBookTest, AHeldPlayerIsCarriedToAnotherPlace) {
    Open();
    SquadPlans::Plan before = Stored();
    Input& input = Engine::Get<Input>();
    auto pointOf = [&](const char* name) {
        return PointOn(*Scenes::FindObject(stage + name)->GetComponent<TouchBox>());
    };
    // The finger stays down for 150 frames without moving, which turns the touch into a hold, and
    // the carried icon appears.
    input.Press(0, pointOf("mainIcons0"));
    Frames(150);
    EXPECT_TRUE(IsShown(stage + "iconSelect"));
    input.Move(0, pointOf("mainIcons2"));
    // The screen needs a few frames to follow the finger before it is lifted, as the place below
    // it at that moment counts.
    Frames(5);
    input.Release(0);
    Frames(5);
    EXPECT_FALSE(IsShown(stage + "iconSelect"));
    EXPECT_EQ(Stored().Units[2], before.Units[0]);

    // Let go beside all places he stays where he was.
    before = Stored();
    // The reset button is no place for a player, so letting go there must change nothing. It must
    // not count as a tap on the button either: the plan already differs from the recommended one,
    // and a reset would show.
    input.Press(0, pointOf("mainIcons0"));
    Frames(150);
    input.Move(0, pointOf("resetButton"));
    Frames(5);
    input.Release(0);
    Frames(5);
    EXPECT_EQ(Stored().Units, before.Units);
    // He must not stay chosen either, or the next tap on a place would move him.
    EXPECT_FALSE(Scenes::FindObject("LobbySquadBookManager")->GetComponent<LobbySquadBookManager>()->HasSelection());
}

}  // namespace
}  // namespace vyr
