/*
 * Tries the small building blocks of the screens one at a time, each placed under a common root
 * object. The tests tap a piece by its path as a player would, then read its labels, its choice
 * and the areas it covers. Listeners count what a piece reports, which separates changes made by a
 * tap from those made by code. Movement needs engine frames to pass, and countdowns also need the
 * clock of InfoManager to be set forward. A test also fails if anything was logged as an error
 * while it ran.
 */
#include <gmock/gmock.h>

#include "Interface.h"
#include "client/ClientPlayerInstance.h"
#include "client/MyPlayer.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "ui/pieces/Badge.h"
#include "ui/pieces/CountChooser.h"
#include "ui/pieces/Countdown.h"
#include "ui/pieces/Price.h"
#include "ui/pieces/RowList.h"
#include "ui/pieces/ScrollTabRow.h"
#include "ui/pieces/TabRow.h"

namespace vyr {

using testing::ElementsAre;

struct PieceRow : Component {
    Child<Label> NAMED(nameLabel);
};

struct PiecesTest : InterfaceTest {
    Object* screen = Object::Create("screen");
    // The base fixture has been set up by now, so whatever it logged is dropped and the count in
    // the destructor covers the test alone.
    PiecesTest() { Log::Clear(); }
    ~PiecesTest() { EXPECT_EQ(Log::Count(LogLevel::Error), 0u); }

    template <class T>
    T* Make(const char* name) {
        return Object::Create(name, screen)->AddComponent<T>();
    }
};

TEST_F(PiecesTest, OneTabOfARowIsChosen) {
    TabRow* tabs = Make<TabRow>("tabs");
    std::vector<int> chosen;
    tabs->Chosen.Add([&](int index) { chosen.push_back(index); });
    tabs->SetTabs({"Players", "Coaches", "Collection"});
    // A choice made by code is not reported: the listener ends up with the tapped 2 alone and no 0
    // before it.
    tabs->Select(0);
    Tap("tabs/tabPattern2");
    Tap("tabs/tabPattern2");  // it is that one already
    EXPECT_THAT(chosen, ElementsAre(2));
    EXPECT_EQ(tabs->Selected(), 2);
    EXPECT_NE((*tabs)[2].GetComponent<Sprite>()->Name(), (*tabs)[0].GetComponent<Sprite>()->Name());

    (*tabs)[1].SetUsable(false);
    // Tap throws when its target cannot be touched, which is how these tests see that a button is
    // disabled.
    EXPECT_THROW(Tap("tabs/tabPattern1"), std::exception);
    // The chosen index 2 does not exist in a row of two, so it falls back to the last tab, 1.
    tabs->SetTabs({"Players", "Coaches"});
    EXPECT_EQ(tabs->Selected(), 1);
    Rect first = AreaIn(*(*tabs)[0].GetObject(), screen), second = AreaIn(*(*tabs)[1].GetObject(), screen);
    EXPECT_GE(second.x, first.Right());
}

TEST_F(PiecesTest, ManyTabsScrollToTheChosenOne) {
    ScrollTabRow* tabs = Make<ScrollTabRow>("tabs");
    tabs->SetTabs(std::vector<std::string>(30, "Packages"));
    // Both areas are measured in the space of the screen, and one unit of slack on each side
    // absorbs rounding.
    auto isSeen = [&](int index) {
        Rect tab = AreaIn(*(*tabs)[index].GetObject(), screen), window = AreaIn(*tabs->GetObject(), screen);
        return tab.x >= window.x - 1 && tab.Right() <= window.Right() + 1;
    };
    Rect first = AreaIn(*(*tabs)[0].GetObject(), screen), second = AreaIn(*(*tabs)[1].GetObject(), screen);
    EXPECT_GE(second.x, first.Right());
    for (int index : {20, 29, 0}) {
        // Tabs 20 and 29 have to be out of sight before they are selected, or the test would prove
        // no scrolling. Index 0 is exempt from this check.
        EXPECT_FALSE(isSeen(index) && index > 0);
        tabs->Select(index);
        engine.Frames(120);
        EXPECT_TRUE(isSeen(index)) << index;
    }
    // Going from 30 tabs to 2 must not leave the row scrolled to where the longer one stood.
    tabs->SetTabs({"Packages", "Rubies"});
    tabs->Select(1);
    engine.Frames(120);
    EXPECT_TRUE(isSeen(0) && isSeen(1));
}

TEST_F(PiecesTest, CountsStayBetweenOneAndTheMost) {
    CountChooser* chooser = Make<CountChooser>("chooser");
    int changes = 0;
    chooser->Changed.Add([&] { changes++; });
    // Set is silent, so of all the calls down to the jump only the two taps count as changes. At 1
    // the button for fewer is disabled.
    chooser->Set(1, 12);
    EXPECT_THROW(Tap("chooser/countButtons1"), std::exception);
    Tap("chooser/countButtons2");
    EXPECT_EQ(chooser->countLabel->GetText(), "2/12");
    Tap("chooser/countButtons3");
    EXPECT_EQ(chooser->Count(), 12);
    EXPECT_EQ(changes, 2);
    // A count above the most is cut down to it, so 20 of 3 becomes 3.
    chooser->Set(20, 3);
    EXPECT_EQ(chooser->Count(), 3);
    // With a most of 0 the count drops to 0, the one case below the usual minimum of 1, and the
    // button for more is disabled too.
    chooser->Set(1, 0);  // there is none to choose
    EXPECT_EQ(chooser->Count(), 0);
    EXPECT_THROW(Tap("chooser/countButtons2"), std::exception);
    EXPECT_EQ(changes, 2);

    // A jump goes to the next multiple of 10 and stops at the most: from 1 to 10 rather than 11,
    // then 20, then 25 instead of 30.
    chooser->SetJump(10);
    chooser->Set(1, 25);
    for (int32_t count : {10, 20, 25}) {
        Tap("chooser/countButtons3");
        EXPECT_EQ(chooser->Count(), count);
    }
}

TEST_F(PiecesTest, PricesAreRedWhileThePlayerIsShort) {
    ClientPlayerInstance player;
    SetMyPlayer(&player);
    Price* price = Make<Price>("price");
    // Read before a price is set, so it is the colour of the label at rest. A new player has no
    // gold, so 1500 must change it, while a price of 0 brings it back.
    Color plain = price->countLabel->GetColor();
    price->Set(PropertyType::Gold, 1500);
    EXPECT_EQ(price->countLabel->GetText(), "1,500");
    EXPECT_NE(price->countLabel->GetColor(), plain);
    price->Set(PropertyType::Gold, 0);
    EXPECT_EQ(price->countLabel->GetColor(), plain);
    EXPECT_FALSE(price->signSprite->IsActive());
    // The player is local to this test, and the global pointer must not outlive it.
    SetMyPlayer(nullptr);
}

// The caption stands in the middle, with and without a picture before it.
TEST_F(PiecesTest, ButtonsCloseUpWithoutTheirPicture) {
    PickButton* button = Make<PickButton>("button");
    // Joins the areas of the caption and, if shown, the picture, and returns the middle of both.
    // It is measured in the button's own space, where the centre is 0.
    auto middle = [&] {
        Rect all = AreaIn(*button->captionLabel->GetObject(), button->GetObject());
        if (button->pictureSprite->IsActive())
            all = Unite(all, AreaIn(*button->pictureSprite->GetObject(), button->GetObject()));
        return all.x + all.width / 2;
    };
    button->Set("Filter");
    EXPECT_NEAR(middle(), 0, 0.5f);
    button->Set("Filter", "kit/icon star/F4CE");
    EXPECT_NEAR(middle(), 0, 0.5f);
    EXPECT_GT(button->captionLabel->GetObject()->LocalPosition().x, 10);
}

TEST_F(PiecesTest, BadgesStandOverTheCorner) {
    PickButton* button = Make<PickButton>("button");
    Badge& badge = Badge::On(*button->GetObject());
    // Asking twice for the badge of one object gives the same badge, so callers need not remember
    // it.
    EXPECT_EQ(&badge, &Badge::On(*button->GetObject()));
    badge.ShowCount(0);
    EXPECT_FALSE(badge.IsActive());
    badge.ShowCount(250);
    EXPECT_TRUE(badge.IsActive());
    EXPECT_EQ(badge.textLabel->GetText(), "99+");
    Rect corner = AreaIn(*badge.GetObject(), button->GetObject()),
         area = button->GetComponent<Widget>()->Area();
    EXPECT_TRUE(corner.Contains(area.Right() - 1, area.Top() - 1));
}

TEST_F(PiecesTest, CountdownsEndOnce) {
    Countdown* countdown = Make<Countdown>("countdown");
    // Rounding up keeps a started second on show: at 1.2 of 3 seconds 1.8 are left, and the label
    // reads "2". The end is thus not shown as 0 too early.
    countdown->Write = [](TimeSpan left) { return std::to_string(int(std::ceil(left.TotalSeconds()))); };
    int ends = 0;
    InfoManager::SetNow(DateTime(2026, 5, 1));
    countdown->Start(DateTime(2026, 5, 1) + TimeSpan(0, 0, 3), [&] { ends++; });
    EXPECT_EQ(countdown->GetComponent<Label>()->GetText(), "3");
    // The seconds count from the start of the test, not from the last call. The frames let the
    // countdown read the new time.
    auto passTo = [&](double seconds) {
        InfoManager::SetNow(DateTime(2026, 5, 1) + TimeSpan::FromSeconds(seconds));
        engine.Frames(2);
    };
    passTo(1.2);
    EXPECT_EQ(countdown->GetComponent<Label>()->GetText(), "2");
    EXPECT_EQ(ends, 0);
    passTo(3.01);
    EXPECT_EQ(ends, 1);
    countdown->Start(DateTime(2026, 5, 1), [&] { ends++; });  // over before it began
    EXPECT_EQ(ends, 2);

    // Events run up to their last moment, and whoever shows one begins anew as long as it runs.
    DateTime last = InfoManager::Now();
    std::function<void()> show = [&] {
        // The clock stands exactly at the last moment, so this starts a countdown with no time
        // left. If Start called back at once here, show would call itself without end. It has to
        // wait until the moment has passed: ends goes from 2 to 3 now, and to 4 after passTo(4),
        // when the condition no longer holds.
        if (InfoManager::Now() <= last) countdown->Start(last, show);
        ends++;
    };
    show();
    passTo(4);
    EXPECT_EQ(ends, 4);
}

TEST_F(PiecesTest, ListsSayWhenTheyAreEmpty) {
    RowList* list = Make<RowList>("list");
    std::vector<std::string> names(50, "row");
    // The filler reads names by reference, so the vector has to live as long as the list may fill
    // rows.
    list->dragPanel->Init<PieceRow>(
        nullptr, [&](int index, PieceRow& row) { row.nameLabel->SetText(names[size_t(index)]); });
    list->emptyLabel->SetText("Nobody is here");
    list->SetCount(50, true);
    EXPECT_FALSE(list->emptyLabel->IsActive());
    // The first row has to overlap the visible part of the list, or a filled list would look as
    // empty as one without rows.
    const Object& row = *list->dragPanel->GetAll<PieceRow>()[0]->GetObject();
    EXPECT_FALSE(Intersect(AreaIn(row, list->GetObject()), list->GetComponent<Widget>()->Area()).IsEmpty());
    list->SetCount(0, true);
    EXPECT_TRUE(list->emptyLabel->IsActive());
}

}  // namespace vyr

COMPONENT(vyr::PieceRow)
