// The show after a draw, from its start to its end action.
#include <gmock/gmock.h>

#include <random>

#include "LeagueTables.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Errors.h"
#include "data/records/PlayerInstance.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/EquipmentInfo.h"
#include "data/tables/SkillInfo.h"
#include "data/tables/UnitInfo.h"
#include "engine/Clock.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/media/Media.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "lobby/gacha/show/GachaShowCoachResult.h"
#include "lobby/gacha/show/GachaShowManager.h"
#include "lobby/gacha/show/GachaShowTotalResult.h"
#include "lobby/gacha/show/GachaShowTotalResultIcon.h"
#include "lobby/gacha/show/GachaShowUnitResult.h"
#include "lobby/gacha/show/GachaShowUnitShow.h"
#include "lobby/gacha/show/GachaShowWho.h"
#include "ui/front/BackKey.h"
#include "ui/front/FrontUiManager.h"

namespace vyr {
namespace {

using testing::ElementsAre;
using Goods = std::vector<RewardGoodFixed>;

// Each test calls Play to start a show on the object "screen" and then RunUntil, which moves the
// engine on and taps for the player until a condition holds. The end action only raises ends, so a
// test can tell a show that never ended from one that ended twice.
class DrawShow : public LeagueTables {
  protected:
    // The log is cleared last, after the base class and the members are built, so that the
    // destructor counts just the errors of the test itself.
    DrawShow() {
        SetMyPlayer(&player);
        Log::Clear();
    }
    // This body runs before the members are destroyed, so the pointer to player is withdrawn while
    // the player still exists.
    ~DrawShow() override {
        // An error in the log fails the test here, even if all its own expectations held.
        EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
        SetMyPlayer(nullptr);
    }

    // Goes through the table in its own order and returns the id of the first entry that passes,
    // or 0 if none does. Callers don't check for 0, so the tables must hold at least one entry of
    // the wanted kind.
    template <class Infos, class Test>
    static int32_t First(const Infos& infos, Test test) {
        for (const auto& [id, info] : infos) {
            if (test(*info)) return id;
        }
        return 0;
    }
    // The same type gives the same unit each time, so a list with two Normal units holds one unit
    // twice.
    static RewardGoodFixed Unit(UnitType type) {
        int32_t id = First(InfoManager::UnitInfos(), [=](const UnitInfo& unit) { return unit.Type == type; });
        return {GoodType::Unit, id, 0, 1};
    }

    // Creates or fetches the show for this screen and starts it. A test that plays more than once
    // and looks at ends has to set it back to 0 itself.
    GachaShowManager& Play(GachaType type, const Goods& goods, std::vector<int32_t> duplicates = {}) {
        GachaShowManager& show = *GachaShowManager::GetInstance(screen);
        show.Play(type, 0, goods, std::move(duplicates), {});
        // The action is set after Play and keeps a pointer to the fixture, so it must not run once
        // the test object is gone.
        show.SetEndAction([this] { ends++; });
        return show;
    }
    // Frame by frame, while the player taps wherever the show waits for it.
    bool RunUntil(const std::function<bool()>& isSo, float seconds, bool taps = true) {
        // Play has to come first: the instance is used here without a test for null.
        GachaShowManager& show = *GachaShowManager::GetInstance();
        // The limit is measured on the engine's clock, not in real time. At 1/30 of a second for
        // each frame, a limit of 60 seconds means about 1800 passes.
        for (double end = Clock::Time() + double(seconds); Clock::Time() < end; engine.Frame(1 / 30.0f)) {
            // Asked once in each pass, before any tap, so a condition may also act for the player.
            // What comes true only in the very last frame is not seen any more and gives false.
            if (isSo()) return true;
            // The argument taps rules only this tap. The result panels below are closed in any
            // case, as soon as they allow it.
            if (taps && show.touchText->IsActive()) Tap(*show.touchArea);
            if (show.unitResult->CanClose) Tap(*show.unitResult->okBtn);
            if (show.coachResult->CanClose) Tap(*show.coachResult->okBtn);
            if (show.totalResult->CanClose()) Tap(*show.totalResult->closeBtnObj);
        }
        return false;
    }
    // Counts starts since the log of the media was last cleared, not whether the clip is running
    // now.
    int Played(std::string_view clip) const {
        return Engine::Get<Media>().GetStartLog().Count(StartKind::Video, clip);
    }

    ClientPlayerInstance player{PlayerInstance()};
    Object* screen = Object::Create("screen");
    int ends = 0;
};

// Plays one show after another on the same screen, so whatever one left locked or switched off
// would show up in the checks after it or in the next show.
TEST_F(DrawShow, EachKindOfDrawComesToItsEndAndLeavesNothingBehind) {
    int32_t coach = First(InfoManager::CoachInfos(), [](const CoachInfo&) { return true; });
    int32_t gear = First(InfoManager::EquipmentInfos(), [](const EquipmentInfo&) { return true; });
    int32_t skill = First(InfoManager::SkillInfos(), [](const SkillInfo&) { return true; });
    // The last entry has no goods at all, and even that show must call its end action.
    const std::pair<GachaType, Goods> draws[] = {
        {GachaType::UnitPremium, {Unit(UnitType::Normal)}},
        {GachaType::UnitPickUp, {{GoodType::UnitPiece, Unit(UnitType::Special).TypeValue, 0, 5}}},
        {GachaType::Coach, {{GoodType::Coach, coach, 0, 1}}},
        {GachaType::Equipment,
         {{GoodType::EquipmentPiece, gear, 1, 1}, {GoodType::EquipmentPiece, gear, 2, 1}}},
        {GachaType::Skill, {{GoodType::SkillPiece, skill, 0, 1}}},
        // Neither a panel nor a row of a table: the list of all shows them.
        {GachaType::UnitPremium, {{GoodType::StackItem, 103, 0, 2}, {GoodType::Unit, -5, 0, 1}}},
        {GachaType::None, {}}};
    for (const auto& [type, goods] : draws) {
        ends = 0;
        GachaShowManager& show = Play(type, goods);
        EXPECT_TRUE(show.IsShow());
        EXPECT_TRUE(RunUntil([&] { return ends > 0; }, 60)) << EnumName(type);
        // Another second of frames gives a wrong second call of the end action time to happen
        // before ends is compared with 1.
        engine.Frames(30);
        EXPECT_EQ(ends, 1);
        EXPECT_FALSE(show.IsActive());
        // The show switches the camera off while it runs, as ItsScreenMayGoInTheMiddleOfIt checks,
        // so it has to be on again here.
        EXPECT_TRUE(camera->IsEnabled());
        EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    }
}

// The screen is switched off in the middle of a show, first for a show that began on an active
// screen and then for one that began while the screen was already off.
TEST_F(DrawShow, AScreenThatGoesTakesItsShowWithIt) {
    player.Tutorial = 100;
    player.RealFinishTutorial = true;
    int pressed = 0;
    // The count is raised before it is compared, so the handler returns true at each press.
    BackKey::Add(camera, BackKeyOrder::Lobby, [&pressed] { return ++pressed > 0; });
    for (bool isGoneBefore : {false, true}) {
        screen->SetActive(!isGoneBefore);
        GachaShowManager& show = Play(GachaType::UnitPremium, {Unit(UnitType::Normal)});
        engine.Frames(30);
        screen->Off();
        // The key is held for two frames and then released, so that the input sees both a press
        // and a release.
        Engine::Get<Input>().PressKey(Key::Escape);
        engine.Frames(2);
        Engine::Get<Input>().ReleaseKey(Key::Escape);
        engine.Frames(2);
        // Exactly one call means that the hidden show did not keep the key for itself and that the
        // key was not handled twice. The exchange also sets the count back for the second round.
        EXPECT_EQ(std::exchange(pressed, 0), 1);
        EXPECT_FALSE(FrontUiManager::IsScreenLocked());
        // Switching the screen on again must not bring the show back.
        screen->On();
        EXPECT_FALSE(show.IsShow());
    }
}

TEST_F(DrawShow, TheBestOneDecidesWhatIsSeenBefore) {
    // The Legend unit stands in the middle, so neither the first nor the last place can be what
    // decides.
    Play(GachaType::UnitPremium, {Unit(UnitType::Normal), Unit(UnitType::Legend), Unit(UnitType::Buff)});
    ASSERT_TRUE(RunUntil([&] { return Played("7_1") > 0; }, 60));
    // A count of 1 shows that a clip was neither left out nor started again before 7_1 began.
    for (const char* clip : {"1_1", "2_1", "3_4", "4_4", "5_4"}) EXPECT_EQ(Played(clip), 1) << clip;
}

TEST_F(DrawShow, EachGradeHasItsFanfareOnceAndNoneAfterABetterOne) {
    // Three Normal and two Iconic units are shown, yet Draw_1 and Draw_3 are each expected once.
    // The fourth unit, a Normal one after an Iconic one, must not start Draw_1 again.
    Play(GachaType::UnitPremium, {Unit(UnitType::Normal), Unit(UnitType::Normal), Unit(UnitType::Iconic),
                                  Unit(UnitType::Normal), Unit(UnitType::Iconic)});
    ASSERT_TRUE(RunUntil([&] { return ends > 0; }, 200));
    auto count = [](const char* piece) {
        return Engine::Get<Media>().GetStartLog().Count(StartKind::Music, piece);
    };
    EXPECT_EQ(count("Draw_1"), 1);
    EXPECT_EQ(count("Draw_2"), 0);
    EXPECT_EQ(count("Draw_3"), 1);
}

// From the tap at the door on, the player does nothing.
TEST_F(DrawShow, TheFirstOneStandsThereWithinFifteenSeconds) {
    for (int i = 0; i < 4; i++) {  // chance decides how much is told before
        Engine::Get<Media>().GetStartLog().Clear();
        // A round stops as soon as who is active, so from the second round on Play begins over a
        // show that has not ended.
        GachaShowManager& show = Play(GachaType::UnitIconic, {Unit(UnitType::Iconic)});
        ASSERT_TRUE(RunUntil([&] { return show.touchText->IsActive(); }, 5, false));
        // The 15 seconds start while the show waits at its touch text. The first pass of RunUntil
        // taps there, and after that it taps only if the show asks again.
        EXPECT_TRUE(RunUntil([&] { return show.who->IsActive(); }, 15));
    }
}

TEST_F(DrawShow, SkippingLeadsToTheNextIconicOneAndThenToTheList) {
    Goods goods{Unit(UnitType::Iconic), Unit(UnitType::Normal), Unit(UnitType::Iconic), Unit(UnitType::Buff)};
    for (int round = 0; round < 2; round++) {  // the second show begins anew
        // In the second round the list of the first show is still open, as nothing here closes it,
        // so Play must clear it away and start from the beginning.
        GachaShowManager& show = Play(GachaType::UnitPremium, goods);
        ASSERT_TRUE(RunUntil([&] { return show.touchText->IsActive(); }, 5, false));
        Tap(*show.skipButton);
        // A few plain frames let the skip take effect. RunUntil would also tap and close panels
        // and so move the show on by itself.
        engine.Frames(5);
        EXPECT_TRUE(show.unitShow->IsActive());
        Tap(*show.skipButton);
        engine.Frames(5);
        // The label fits a count of the units still to come, the present one included: the Iconic
        // unit at index 0 of four reads 4 / 4, and the one at index 2 reads 2 / 4 after the next
        // skip.
        EXPECT_EQ(show.currentIndexLabel->GetText(), "4 / 4");
        Tap(*show.skipButton);
        engine.Frames(5);
        EXPECT_EQ(show.currentIndexLabel->GetText(), "2 / 4");
        Tap(*show.skipButton);
        engine.Frames(5);
        // No Iconic unit follows index 2, so this skip passes over the Buff unit and opens the
        // list.
        EXPECT_TRUE(show.totalResult->IsShow());
        EXPECT_FALSE(show.skipPanel->IsActive());
    }
}

TEST_F(DrawShow, TapsHurryWhatRunsButDoNotCloseWhatFollows) {
    GachaShowManager& show = Play(GachaType::UnitPremium, {Unit(UnitType::Normal)});
    // Taps the area ten times a second without asking whether the show waits for it, and returns
    // the seconds this took. If the condition never holds it returns about 30, which breaks both
    // limits below.
    auto hurry = [&](auto isSo) {
        float seconds = 0;
        for (; !isSo() && seconds < 30; seconds += 0.1f) {
            Tap(*show.touchArea);
            engine.Frame(0.1f);
        }
        return seconds;
    };
    ASSERT_TRUE(RunUntil([&] { return show.touchText->IsActive(); }, 5, false));
    EXPECT_LT(hurry([&] { return show.unitShow->IsActive(); }), 2);
    EXPECT_LT(hurry([&] { return show.unitResult->CanClose; }), 12);
    // The result can be closed by now, but a further tap of the hurrying kind must leave it open,
    // so that the player doesn't miss it. Its own button closes it.
    Tap(*show.touchArea);
    engine.Frames(10);
    EXPECT_TRUE(show.unitResult->IsShow());
}

TEST_F(DrawShow, ATapInTheLineUpLeadsToTheNextLight) {
    // Measures how long unitShow stays active when the given number of taps is made from firstTap
    // seconds on. Each call starts a new show over the one before.
    auto secondsOfLineUp = [&](float firstTap, int taps) {
        GachaShowManager& show =
            Play(GachaType::UnitPremium, {Unit(UnitType::Legend), Unit(UnitType::Normal)});
        EXPECT_TRUE(RunUntil([&] { return show.unitShow->IsActive(); }, 20));
        double start = Clock::Time();
        // The limit of 30 seconds keeps a line-up that never ends from hanging the test.
        while (show.unitShow->IsActive() && Clock::Time() < start + 30) {
            // The number of taps goes down only once the time has come, because the left side is
            // tested first. From then on there is one tap in each frame: nine taps from second 2
            // on are spent in about 0.3 seconds.
            if (Clock::Time() - start >= firstTap && taps-- > 0) Tap(*show.touchArea);
            engine.Frame(1 / 30.0f);
        }
        return float(Clock::Time() - start);
    };
    // Without any tap, this is the length that the others are compared with.
    float whole = secondsOfLineUp(0, 0);
    EXPECT_NEAR(secondsOfLineUp(0, 2), whole, 0.1f);  // they are still running into the hall
    float once = secondsOfLineUp(2, 1);
    EXPECT_LT(once, whole - 1);
    // One tap must save more than a second, and nine must save more than a second beyond that. If
    // the whole took 10 seconds and one tap made it 8, nine taps would have to end it in less than
    // 7.
    EXPECT_LT(secondsOfLineUp(2, 9), once - 1);
}

// Taps, skips and the back key whenever the player likes.
TEST_F(DrawShow, WhateverThePlayerTouchesTheShowComesToItsEnd) {
    int32_t gear = First(InfoManager::EquipmentInfos(), [](const EquipmentInfo&) { return true; });
    int32_t skill = First(InfoManager::SkillInfos(), [](const SkillInfo&) { return true; });
    const std::pair<GachaType, Goods> draws[] = {
        {GachaType::UnitPremium, {Unit(UnitType::Iconic), Unit(UnitType::Normal), Unit(UnitType::Iconic)}},
        {GachaType::Equipment, Goods(3, {GoodType::EquipmentPiece, gear, 1, 1})},
        {GachaType::Skill, Goods(3, {GoodType::SkillPiece, skill, 0, 1})}};
    // A fixed seed gives the same touches in each run, so a failure can be repeated.
    std::mt19937 chance(7);
    for (int round = 0; round < 9; round++) {
        // Nine rounds play each of the three draws three times.
        const auto& [type, goods] = draws[round % 3];
        ends = 0;
        GachaShowManager& show = Play(type, goods, {1});
        // The condition is also the restless player: RunUntil asks it once in each frame, and on
        // average every 25th time it touches something, which is a little more than once a second.
        auto isOver = [&] {
            // The null entry stands for the back key, which is thus as likely as each of the five
            // buttons.
            TouchBox* buttons[] = {show.touchArea.Get(),          show.skipButton.Get(),
                                   show.unitResult->okBtn.Get(),  show.totalResult->closeBtnObj.Get(),
                                   show.coachResult->okBtn.Get(), nullptr};
            if (chance() % 25 > 0 || ends > 0) return ends > 0;
            TouchBox* button = buttons[chance() % std::size(buttons)];
            if (!button) Engine::Get<Input>().PressKey(Key::Escape);
            // Only the refusal of a tap is caught here, so another kind of exception still fails
            // the test.
            try {
                if (button) Tap(*button);
            } catch (const ArgumentError&) {  // hidden, or something lies over it
            }
            // Asked again, as the touch itself may have ended the show.
            return ends > 0;
        };
        // In the last three rounds the touch area gets no helpful taps, only the ones by chance,
        // while the result panels are still closed by RunUntil.
        EXPECT_TRUE(RunUntil(isOver, 90, round < 6)) << EnumName(type);
        engine.Frames(10);
        EXPECT_EQ(ends, 1);
        EXPECT_TRUE(camera->IsEnabled());
        EXPECT_FALSE(FrontUiManager::IsScreenLocked());
    }
}

TEST_F(DrawShow, ItsScreenMayGoInTheMiddleOfIt) {
    GachaShowManager& show = Play(GachaType::UnitPremium, {Unit(UnitType::Normal)});
    ASSERT_TRUE(RunUntil([&] { return show.touchText->IsActive(); }, 5, false));
    // Makes sure that the show had really switched the camera off, or the check after the screen
    // is gone would prove nothing.
    EXPECT_FALSE(camera->IsEnabled());
    // The show goes with its screen, so neither show nor screen may be used after this line.
    screen->Destroy();
    engine.Frames(2);
    EXPECT_TRUE(camera->IsEnabled());
    EXPECT_EQ(GachaShowManager::GetInstance(), nullptr);
    // A show that is cut off is not a show that ended, so its end action stays uncalled.
    EXPECT_EQ(ends, 0);
}

TEST_F(DrawShow, RarerGoodsRankHigherInTheList) {
    // Looks for gear of exactly this tier, so the table must have at least one entry for each tier
    // from 1 to 7.
    auto rankOf = [](int tier) {
        int32_t id = First(InfoManager::EquipmentInfos(),
                           [=](const EquipmentInfo& gear) { return gear.Tier == tier; });
        return GachaShowTotalResultIcon::GetRewardRarity({GoodType::EquipmentPiece, id, 1, 1});
    };
    std::vector<int32_t> ranks;
    for (int tier = 1; tier <= 7; tier++) ranks.push_back(rankOf(tier));
    // Tiers 1 and 2 give rank 1, tiers 3 to 5 give 2, and tiers 6 and 7 give 4; no gear has rank
    // 3.
    EXPECT_THAT(ranks, ElementsAre(1, 1, 2, 2, 2, 4, 4));
    // For units only the order is checked, so their numbers may change as long as Iconic stays
    // above Legend.
    EXPECT_GT(GachaShowTotalResultIcon::GetRewardRarity(Unit(UnitType::Iconic)),
              GachaShowTotalResultIcon::GetRewardRarity(Unit(UnitType::Legend)));
}

}  // namespace
}  // namespace vyr
