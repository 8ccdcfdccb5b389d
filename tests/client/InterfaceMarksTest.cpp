/*
 * Checks the marks for what the player has already been shown: help pages that open by themselves
 * once, and offers that open as often as they were announced. The marks belong to the whole
 * program and are kept in the host's settings, so a change to the settings takes effect once the
 * marks are loaded again. That loading also stands for a restart, after which a mark must still
 * hold.
 */
#include "PlayerFixture.h"
#include "client/rules/InterfaceMarks.h"
#include "data/records/StageInstances.h"

namespace vyr {
using ::testing::ElementsAre;

namespace {

class InterfaceMarksTest : public PlayerFixture {
  protected:
    InterfaceMarksTest()
        : PlayerFixture({{"help",
                          "<Help Key='Store'><Data Id='1' NameId='1' IsFirstShow='True'/>"
                          "<Data Id='2' NameId='1'/><Data Id='3' NameId='1' IsFirstShow='True'/></Help>"}}) {
        InterfaceMarks::LoadInterfaceMarks();
    }
    void TearDown() override {  // they are those of the whole program
        host.Settings.Clear();
        InterfaceMarks::LoadInterfaceMarks();
    }
    void Store(PlayerPrefKey key, const std::string& text) {
        host.Settings.Set(key, text);
        InterfaceMarks::LoadInterfaceMarks();
    }
    static bool IsNew(int32_t id) { return InterfaceMarks::IsShowFirstHelp(HelpType::Store, id); }
};

}  // namespace

TEST_F(InterfaceMarksTest, AHelpShowsByItselfOnce) {
    int32_t ends = 0;
    auto show = [&] { InterfaceMarks::ShowFirstHelpCheck(HelpType::Store, 1, [&] { ends++; }); };
    show();  // there are enough new things yet
    EXPECT_THAT(host.Calls, ElementsAre());
    // Help 1 stays back until this stage is cleared; before that, a request still calls its end.
    player->AddStageClearList(
        Make<StageClearInstance>([](auto& clear) { clear.Set(110103, StageClearInstance::Star::Star_1); }));
    EXPECT_FALSE(IsNew(2));
    show();
    show();
    EXPECT_THAT(host.Calls, ElementsAre("help: Store 1"));
    // Each of the three requests ends, whether or not a page was shown, so a caller can go on.
    EXPECT_EQ(ends, 3);
    InterfaceMarks::LoadInterfaceMarks();
    EXPECT_FALSE(IsNew(1));
    EXPECT_TRUE(IsNew(3));
    Store(PlayerPrefKey::FirstNewHelpCheck, R"({"Store":{"1":true}})");
    EXPECT_FALSE(IsNew(3));  // it has come since

    // What is stored may come from another version, or be damaged.
    Store(PlayerPrefKey::FirstNewHelpCheck, R"({"Other":{"1":true},"Store":{"x":true,"2":true}})");
    EXPECT_TRUE(IsNew(1));
    EXPECT_FALSE(IsNew(2));
    Store(PlayerPrefKey::FirstNewHelpCheck, R"({"Store":)");
    EXPECT_TRUE(IsNew(1));
}

TEST_F(InterfaceMarksTest, AnOfferOpensAsOftenAsItWasAnnounced) {
    for (int32_t offer : {5, 6, 5}) InterfaceMarks::AddAutoShowPackagePopup(offer);
    EXPECT_TRUE(InterfaceMarks::IsAutoShowPackagePopup(5));
    InterfaceMarks::LoadInterfaceMarks();
    // Offer 5 was added twice and each yes uses one up, so the third question is answered with no.
    EXPECT_TRUE(InterfaceMarks::IsAutoShowPackagePopup(5));
    EXPECT_FALSE(InterfaceMarks::IsAutoShowPackagePopup(5));
    EXPECT_TRUE(InterfaceMarks::IsAutoShowPackagePopup(6));
}

}  // namespace vyr
