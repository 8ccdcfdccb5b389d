/*
 * Checks small rules around the lobby: where a shortcut leads, which gacha or package is on offer,
 * which texts players may write, how times are told and when bets are taken. Shortcuts are
 * observed through the host, which records calls such as opening a screen or showing a toast and
 * keeps the argument of the scene. The clock is moved by hand to start and end schedules. The text
 * tests load a language without texts, so a result shows the key in place of a sentence.
 */
#include "client/PlayerFixture.h"
#include "client/rules/OnAirTimes.h"
#include "client/rules/SceneShortcuts.h"
#include "client/rules/StageOrder.h"
#include "client/rules/StoreRules.h"
#include "client/rules/TextChecks.h"
#include "client/rules/TimeTexts.h"
#include "client/scenes/SceneArgs.h"
#include "core/common/Utf8.h"
#include "data/enums/MoveSceneType.h"
#include "data/records/ClanInstances.h"
#include "data/records/OnAirInstances.h"
#include "data/records/ScheduleInstances.h"
#include "data/records/StageInstances.h"
#include "data/records/StoreInstances.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/LanguageManager.h"
#include "engine/draw/TextLayout.h"
#include "net/packets/OnAirPackets.h"

using namespace vyr;
using ::testing::_;
using ::testing::ElementsAre;
using ::testing::IsEmpty;

namespace {

// Both gachas are of the equipment type, so a shortcut to that type has to choose between their
// schedules.
const std::map<std::string, std::string> shortcutTables = {
    {"gacha", R"(<Gacha ClassId="1" GachaType="Equipment"/><Gacha ClassId="2" GachaType="Equipment"/>)"},
    {"questmovescene", ""},
    {"package", R"(<Package ClassId="7" GroupId="1"/>)"},
    {"packagequickmove", ""}};

class ShortcutsTest : public PlayerFixture {
  protected:
    ShortcutsTest() : PlayerFixture(shortcutTables) {}

    // What the game does then.
    std::vector<std::string> Go(MoveSceneType target, uint32_t value = 0) {
        // Clears the record first, so the result holds only what this shortcut did. The scene
        // argument stays in the host and can be read afterwards.
        host.Calls.clear();
        SceneShortcuts::QuickMoveScene(static_cast<int32_t>(target), value, {});
        return host.Calls;
    }
    // Works only for targets that open the gacha screen, because it reads that screen's argument.
    // 0 means that no schedule was chosen.
    uint32_t GachaOf(MoveSceneType target, uint32_t value = 0) {
        Go(target, value);
        return host.SceneArg.As<SceneLobbyGachaArg>()->InitScheduleId;
    }
    // Each schedule began a day ago. With 0 days it ends at the present time, so it is over once
    // the clock moves on.
    void AddGacha(uint32_t id, int32_t classId, int32_t priority, int32_t days) {
        player->AddGachaSchedule(Make<GachaScheduleInstance>([&](auto& schedule) {
            schedule.Id = id, schedule.ClassId = classId, schedule.Priority = priority;
            schedule.StartDate = Now.AddDays(-1), schedule.EndDate = Now.AddDays(days);
        }));
    }
};

class TextsTest : public PlayerFixture {
  protected:
    // The root has no entries. Checks that depend on the language work, while lookups of texts
    // give back the key.
    void Speak(LanguageCode code) {
        LanguageManager::UpdateLanguageXmlInit(code, XDocument::Parse("<Category/>", "no texts").Root());
    }
};

// Whatever a foreign program sends: no code for colours, no end of a line, nothing that can't be seen.
TEST(PlainTextTest, HoldsNothingButLetters) {
    // Put together at random, these make codes such as "[b]" and "[FF0000]", whole or broken,
    // mixed with line ends, a control character, a direction override and a zero-width space.
    const std::vector<std::string> pieces = {"[",      "]",      "b",      "/b", "-", "FF0000",
                                             "{0}",    "\n",     "\r",     "\t", "😀", "\x01",
                                             "\u202E", "\u2028", "\u200B", "가", "W", "ش"};
    // A fixed seed makes the same 1000 texts in each run, so a failure can be repeated. The
    // unsigned arithmetic may wrap around, and the division drops the low bits, which vary least
    // in such a generator.
    uint32_t seed = 1;
    for (int i = 0; i < 1000; i++) {
        std::string text;
        for (int j = 0; j < 20; j++)
            text += pieces[(seed = seed * 1103515245 + 12345) / 65536 % pieces.size()];
        std::string plain = TextChecks::GetPlainText(text);
        // Removing a code can join its neighbours into a new one: "[[b]b]" without its inner "[b]"
        // is "[b]" again. So stripping the plain text once more must change nothing.
        EXPECT_EQ(StripMarkup(plain), plain) << text;
        EXPECT_EQ(TextChecks::GetSingleLineText(plain), plain) << text;
        EXPECT_EQ(plain.find("\u202E"), std::string::npos) << text;
        EXPECT_LE(CountCharacters(TextChecks::GetPlainName(text)), 24U) << text;
    }
}

}  // namespace

// A target opens a screen, shows a toast with the reason why it can't, or does nothing if it names
// no screen.
TEST_F(ShortcutsTest, LeadsToScreensOrTellsWhyNot) {
    EXPECT_THAT(Go(MoveSceneType::None), IsEmpty());
    EXPECT_THAT(Go(static_cast<MoveSceneType>(28)), IsEmpty());
    EXPECT_THAT(Go(MoveSceneType::Story), ElementsAre("add: LobbyGameStory"));
    EXPECT_THAT(Go(MoveSceneType::HomeStamina), ElementsAre("change: LobbyHome"));
    for (MoveSceneType closed : {MoveSceneType::PvP, MoveSceneType::DayDungeon})
        EXPECT_TRUE(Go(closed).at(0).starts_with("toast")) << EnumName(closed);

    // This constant is shared by the whole program. Level 1 lets the player of the fixture into
    // the clan screen.
    ConstantInfo::Clan.ClanNeedPlayerLevel = 1;
    EXPECT_THAT(Go(MoveSceneType::Clan), ElementsAre("add: LobbyClan"));
    // Donating needs a clan. Without one a toast appears; with one the clan screen opens on the
    // donation tab.
    EXPECT_TRUE(Go(MoveSceneType::ClanDonate)[0].starts_with("toast"));
    player->PlayerClan = std::make_shared<ClanInstance>();
    EXPECT_THAT(Go(MoveSceneType::ClanDonate), ElementsAre("add: LobbyClan"));
    EXPECT_EQ(host.SceneArg.As<SceneLobbyClanArg>()->ShowTabType, ClanTabType::Donation);
}

TEST_F(ShortcutsTest, TellsEachNewDayInTheDayDungeon) {
    for (int day = 0; day < 2; day++) {
        host.Calls.clear();
        // The action is registered anew in each round. It runs only after the player has confirmed
        // the notice, and before the scene changes.
        player->SetResetDayDungeonEnterErrorAction([this] { host.Calls.push_back("close"); });
        player->ResetDayDungeonStepCheck();
        // Stops the test if there is no notice, because Ok below needs one to confirm.
        ASSERT_EQ(host.Calls.size(), 1u);  // the notice
        host.Ok();
        EXPECT_THAT(host.Calls, ElementsAre(_, "server time", "close", "change: LobbyGameWorld"));
    }
}

// Among running schedules the highest priority wins, unless one of them has a free draw.
TEST_F(ShortcutsTest, ChoosesTheGachaThatMattersMost) {
    EXPECT_EQ(GachaOf(MoveSceneType::GachaEquipment), 0u);
    AddGacha(11, 1, 5, 1);
    AddGacha(12, 2, 9, 1);
    AddGacha(13, 2, 20, 0);  // over by now
    InfoManager::SetNow(Now.AddHours(1));
    // Schedule 13 has the highest priority, 20, but is over, so 12 with 9 wins against 11 with 5.
    EXPECT_EQ(GachaOf(MoveSceneType::GachaEquipment), 12u);
    EXPECT_EQ(GachaOf(MoveSceneType::GachaSchedule, 11), 11u);
    // Naming a schedule skips the choice by priority, but one that is over still isn't opened.
    EXPECT_EQ(GachaOf(MoveSceneType::GachaSchedule, 13), 0u);
    player->GachaScheduleList.At(11u)->OneDayFree = true;
    EXPECT_EQ(GachaOf(MoveSceneType::GachaEquipment), 11u);  // nobody pays for a mission without need
}

TEST_F(ShortcutsTest, OffersPackagesWhileTheyCanBeBought) {
    // The sale runs from day 2 to day 5, and one can be bought. With one preview day it would be
    // shown from day 1 on, which is still ahead.
    auto schedule = Make<PackageScheduleInstance>([&](auto& one) {
        one.PackageId = 3, one.PackageClassId = 7, one.MaxBuyCount = 1;
        one.StartDate = Now.AddDays(2), one.EndDate = Now.AddDays(5), one.PreviewDay = 1;
    });
    player->AddPackageSchedule(schedule);
    EXPECT_FALSE(StoreRules::IsShowAblePackageSchedule(*schedule, PackageGroup::Store));
    // Three preview days reach back to a day before now, so the package is shown, though it can't
    // be bought yet and GetPackageId gives -1.
    schedule->PreviewDay = 3;
    EXPECT_TRUE(StoreRules::IsShowAblePackageSchedule(*schedule, PackageGroup::Store));
    EXPECT_FALSE(StoreRules::IsShowAblePackageSchedule(*schedule, PackageGroup::EventStore));
    EXPECT_EQ(player->GetPackageId(7), -1);

    InfoManager::SetNow(Now.AddDays(3));
    // The result is the class id 7, not the package id 3 of the schedule.
    EXPECT_EQ(player->GetPackageId(7), 7);
    // The purchase belongs to the schedule through package id 3. One bought of one allowed ends
    // the offer, although the sale is still running.
    player->AddPackage(Make<PackageInstance>(
        [&](auto& one) { one.PackageId = 3, one.BuyCount = 1, one.LastBuyDate = InfoManager::Now(); }));
    EXPECT_EQ(player->GetPackageId(7), -1);
    EXPECT_FALSE(StoreRules::IsShowAblePackageSchedule(*schedule));
}

TEST_F(TextsTest, ChecksWhatPlayersWrite) {
    struct Case {
        LanguageCode Language;
        const char* Text;
        bool IsName, IsChat;
    };
    // A name takes only letters and digits that suit the language, while a chat text may also have
    // signs, spaces and line ends. An empty text is neither, and the four-byte character at the
    // end is refused in both.
    const Case cases[] = {{LanguageCode::Eng, "Mina7", true, true},
                          {LanguageCode::Eng, "미나", false, false},
                          {LanguageCode::Kor, "미나", true, true},
                          {LanguageCode::Kor, "ㅋㅋ!", false, true},
                          {LanguageCode::Jpn, "みなミナ", true, true},
                          {LanguageCode::Jpn, "★→", false, true},
                          {LanguageCode::Kor, "a\nb c", false, true},
                          {LanguageCode::Kor, "", false, false},
                          {LanguageCode::Eng, "\xF0\x9F\x8F\x90", false, false}};
    for (const Case& one : cases) {
        Speak(one.Language);
        EXPECT_EQ(TextChecks::IsMatchName(one.Text), one.IsName) << one.Text;
        EXPECT_EQ(TextChecks::IsMatchChatText(one.Text), one.IsChat) << one.Text;
    }

    Speak(LanguageCode::Eng);
    // One letter is too few and 13 are too many; the 12 below are accepted. Each refusal makes
    // exactly one call to the host, hence the five.
    for (const char* name : {"a", "abcdefghijklm", "xFORBIDDENx", "secret", "HeroOfTests"})
        EXPECT_FALSE(TextChecks::CheckNickNames(name)) << name;
    EXPECT_EQ(host.Calls.size(), 5u);
    EXPECT_TRUE(TextChecks::CheckNickNames("abcdefghijkl"));
    // The same word is refused as a nickname but allowed as the name of a clan.
    EXPECT_TRUE(TextChecks::CheckClanName("HeroOfTests"));
}

// Full-width characters become plain ones, small letters become capitals, and spaces and hyphens
// are dropped.
TEST(TextChecks, CodesAreReadHoweverTheyAreTyped) {
    for (const char* typed : {"ABC234", " abc234 ", "ＡＢＣ２３４", "abc-234", "ａｂｃ　２３４"})
        EXPECT_EQ(TextChecks::GetCode(typed), "ABC234") << typed;
}

TEST_F(TextsTest, FindsNamesByTheirInitialsAndHoweverTheyAreWritten) {
    // ㄱ and ㄴ are the first consonants of 가 and 나. The space between the syllables doesn't count,
    // but the order does.
    EXPECT_TRUE(TextChecks::ContainsTarget("가 나", "ㄱㄴ"));
    EXPECT_FALSE(TextChecks::ContainsTarget("가나", "ㄴㄱ"));
    EXPECT_TRUE(TextChecks::ContainsTarget("ab cd", "bc"));
    // A lone bracket is looked for as it stands and not read as a pattern.
    EXPECT_FALSE(TextChecks::ContainsTarget("abcd", "[a"));
    // Hiragana and katakana count as the same, and the middle dot is ignored in the name as well
    // as in the search.
    for (const char* target : {"ラアジュン", "あじゅん", "ら・ア"})
        EXPECT_TRUE(TextChecks::ContainsTarget("ラ・アジュン", target)) << target;
    EXPECT_EQ(TextChecks::GetSingleLineText("a\r\nb\tc"), "abc");
}

TEST_F(TextsTest, TellsTimesAsPlayersReadThem) {
    Speak(LanguageCode::Eng);
    EXPECT_EQ(TimeTexts::GetTimeString(TimeSpan(0, 0, 59)), "00:00:59");
    // The hours start again after a full day, and the days stand in front of them.
    EXPECT_TRUE(TimeTexts::GetTimeString(TimeSpan(1, 2, 3, 4)).ends_with(" 02:03:04"));
    EXPECT_EQ(TimeTexts::GetRemainTimeString(TimeSpan(0, 0, 0)), "");
    // With no texts loaded the key shows which wording was chosen: days from one day on, and hours
    // with minutes for 2:05.
    EXPECT_EQ(TimeTexts::GetRemainTimeString(TimeSpan(1, 23, 0, 0)), "RemainDays");
    EXPECT_EQ(TimeTexts::GetRemainTimeString(TimeSpan(2, 5, 0), 1, true), "RemainHourMinutes2");
    // 2024 is a leap year, so the day after 29 February is 1 March, and the time of day is
    // dropped.
    EXPECT_EQ(TimeTexts::GetNextDay(DateTime(2024, 2, 29, 23, 59)), DateTime(2024, 3, 1));
}

TEST(OnAirTimes, TakesBetsBeforeTheGameOfTheDay) {
    ResponseOnAirGetInfo info;
    info.Season = std::make_shared<OnAirGameSeasonInstance>();
    info.Season->SeasonId = 3;
    info.Season->StartDate = DateTime(2024, 3, 5, 12);
    info.Season->EndDate = DateTime(2024, 3, 9, 12);
    info.CurrentDayId = 1;
    DateTime start = OnAirTimes::GetBettingStartTime(info), end = OnAirTimes::GetBettingEndTime(info);
    // The start and the end themselves both lie outside the betting time.
    EXPECT_FALSE(OnAirTimes::IsBettingTime(info, start));
    EXPECT_FALSE(OnAirTimes::IsBettingTime(info, end));
    EXPECT_FALSE(OnAirTimes::IsGetReward(&info));
    EXPECT_FALSE(OnAirTimes::IsGetReward(nullptr));

    OnAirBettingInstance bet;
    bet.Set(3, 1, 1, 5);
    // A bet alone brings no reward while its day is still running. It is there once the current
    // day has moved from 1 to 2.
    OnAirTimes::SetBetting(info, bet);
    EXPECT_FALSE(OnAirTimes::IsGetReward(&info));
    info.CurrentDayId = 2;
    EXPECT_TRUE(OnAirTimes::IsGetReward(&info));

    // Season 3 starts on 5 March, so on 1 March the result is 3 - 1 = 2. Without any information
    // it is 0.
    EXPECT_EQ(OnAirTimes::GetCurrentSeasonId(&info, DateTime(2024, 3, 1)), 2u);  // the last one still counts
    EXPECT_EQ(OnAirTimes::GetCurrentSeasonId(&info, DateTime(2024, 3, 6)), 3u);
    EXPECT_EQ(OnAirTimes::GetCurrentSeasonId(nullptr, DateTime(2024, 3, 6)), 0u);
}
