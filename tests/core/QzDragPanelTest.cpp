#include "core/client/QzDragPanel.h"

#include <gmock/gmock.h>

#include "core/common/Errors.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Camera.h"

using namespace vyr;
using testing::ElementsAre;

namespace {

struct Cell : Component {
    Beside<Widget> NAMED(background);
};

class QzDragPanelTest : public testing::Test {
  protected:
    // A window of 500 with a gap of 100: 11 lines of views.
    QzDragPanelTest() {
        panel = Object::Create("list")->AddComponent<QzDragPanel>();
        panel->GetPanel()->SetClipRegion({0, 0}, {300, 500});
        panel->gapX = 80;
        panel->gapY = 100;
    }
    void Init(int countInLine = 1) {
        panel->countInLine = countInLine;
        panel->Init<Cell>([this](int, Cell&) { made++; }, [this](int index, Cell&) { set.push_back(index); },
                          [this](int index, Cell&) { return extra ? extra(index) : 0; });
    }
    // The items on show, with their places along the way the list scrolls.
    std::map<int, float> Shown() const {
        std::map<int, float> shown;
        for (const auto& object : panel->AllObjects()) {
            if (object.Obj->IsActive())
                shown[object.ObjectIndex] = -object.Obj->GetObject()->LocalPosition().y;
        }
        return shown;
    }
    std::vector<int> TakeSet() { return std::exchange(set, {}); }
    void Drag(float way) {
        panel->ScrollView()->DragStarted.Run();
        panel->ScrollView()->MoveBy({0, way, 0});
        program.Frame(0.01f);
    }
    void MakeCamera() {
        Camera* camera = Object::Create("camera")->AddComponent<Camera>();
        camera->IsOrthographic = true;
        camera->Size = 360;
        camera->GetObject()->SetLocalPosition({0, 0, -10});
    }
    // So many pixels a frame, until the finger lets go.
    void Fling(float way, float frame) {
        Input& input = Engine::Get<Input>();
        input.Press(0, {640, 200});
        for (int step = 1; step <= 4; step++) {
            program.Frame(frame);
            input.Move(0, {640, 200 + float(step) * way});
        }
        input.Release(0);
    }

    Engine program;
    QzDragPanel* panel;
    int made = 0;
    std::vector<int> set;
    std::function<int(int)> extra;
};

}  // namespace

COMPONENT(Cell)

TEST_F(QzDragPanelTest, MovesLinesFromOneEndToTheOther) {
    Init();
    panel->SetTotalCount(1000, true);
    EXPECT_EQ(made, 11);
    EXPECT_EQ(TakeSet().size(), 11u);
    EXPECT_EQ(Shown().rbegin()->first, 10);

    Drag(450);  // line 5 leads, three stay before it
    EXPECT_THAT(TakeSet(), ElementsAre(11, 12));
    Drag(100);
    EXPECT_THAT(TakeSet(), ElementsAre(13));
    EXPECT_EQ(Shown().begin()->first, 3);
    EXPECT_EQ(Shown().at(13), 1300);
    Drag(-100);
    EXPECT_THAT(TakeSet(), ElementsAre(2));
    Drag(50'000);  // beyond all views: each is used again once
    EXPECT_EQ(TakeSet().size(), 11u);
    EXPECT_EQ(made, 11);
}

TEST_F(QzDragPanelTest, FillsTheWindowWhileAFingerFlingsIt) {
    MakeCamera();
    GetTemplate<Cell>()->background->SetSize(80, 100);
    panel->initY = 200;  // the first one fills the top of the window
    Init();
    panel->SetTotalCount(1000, true);
    float farthest = 0;
    for (int fling = 0; fling < 5; fling++) {
        Fling(70, 0.02f);
        do {
            program.Frame(0.02f);
            float top = panel->GetObject()->LocalPosition().y;
            std::map<int, float> shown = Shown();
            ASSERT_LE(shown.begin()->second, top - 200);
            ASSERT_GE(shown.rbegin()->second, top + 200);
            farthest = std::max(farthest, top);
        } while (panel->ScrollView()->IsMoving());
    }
    EXPECT_GT(farthest, 2000);
    EXPECT_EQ(made, 11);
}

// If lines came only after the frame, the end of the views would look like the end of the list.
TEST_F(QzDragPanelTest, AFastFlingRunsOnOverShortLines) {
    MakeCamera();
    panel->gapY = 50;
    panel->initY = 225;
    GetTemplate<Cell>()->background->SetSize(80, 50);
    Init();
    panel->SetTotalCount(1000, true);
    Fling(240, 1 / 30.0f);
    float atRelease = panel->GetObject()->LocalPosition().y;
    while (panel->ScrollView()->IsMoving()) program.Frame(1 / 30.0f);
    EXPECT_GT(panel->GetObject()->LocalPosition().y, atRelease + 800);
}

TEST_F(QzDragPanelTest, EndsWithTheLastLine) {
    Init(3);
    panel->SetTotalCount(50, true);  // 17 lines, the last one with 2 items
    panel->MoveByScroll(1);
    EXPECT_FLOAT_EQ(panel->ScrollProgress(), 1);
    EXPECT_EQ(Shown().begin()->first, 18);
    EXPECT_EQ(Shown().rbegin()->first, 49);
    EXPECT_EQ(Shown().size(), 32u);
    panel->SetTotalCount(4, false);  // all of it would lie above the window
    EXPECT_EQ(panel->GetObject()->LocalPosition().y, 0);
    EXPECT_EQ(Shown().size(), 4u);
    panel->SetTotalCount(0, false);
    EXPECT_TRUE(Shown().empty());
    panel->MoveByScroll(0);
}

TEST_F(QzDragPanelTest, TellsHowFarItHasScrolled) {
    panel->GetObject()->SetLocalPosition({30, 40, 0});  // wherever it stands
    Init();
    panel->SetTotalCount(50, true);
    EXPECT_FLOAT_EQ(panel->ScrollBarSize(), 500.f / 5100);
    EXPECT_EQ(panel->ScrollProgress(), 0);
    panel->MoveByScroll(1);
    EXPECT_EQ(panel->GetObject()->LocalPosition().y, 4640);
    EXPECT_EQ(panel->GetPanel()->ClipOffset().y, -4600);  // the window stands still
    EXPECT_EQ(panel->ScrollProgress(), 1);
    panel->MoveToRefresh(20);
    EXPECT_EQ(panel->GetObject()->LocalPosition().y, 2040);
    EXPECT_EQ(Shown().begin()->first, 18);
    panel->MoveToRefresh(49);
    EXPECT_EQ(panel->GetObject()->LocalPosition().y, 4540);  // the last five fill the window
    panel->SetTotalCount(3, false);
    panel->MoveToRefresh(2);
    EXPECT_EQ(panel->GetObject()->LocalPosition().y, 40);
    panel->SetTotalCount(50, true);
    EXPECT_EQ(panel->GetObject()->LocalPosition(), glm::vec3(30, 40, 0));
}

TEST_F(QzDragPanelTest, BeginsAtItsPlaceWhenItIsMadeAnew) {
    panel->GetObject()->SetLocalPosition({30, 40, 0});
    panel->GetObject()->SetLocalScale({2, 2, 1});
    Init();
    panel->SetTotalCount(50, true);
    panel->MoveByScroll(1);
    Init();
    panel->SetTotalCount(50, true);
    EXPECT_EQ(panel->GetObject()->LocalPosition(), glm::vec3(30, 40, 0));
    EXPECT_EQ(panel->GetPanel()->ClipOffset(), glm::vec2(0));
}

TEST_F(QzDragPanelTest, MarksOnlyTheEnd) {
    Widget* marker = Object::Create("marker")->AddComponent<Widget>();
    panel->_dummyWidget = marker;
    Init();
    panel->SetTotalCount(50, true);
    panel->MoveByScroll(1);
    EXPECT_TRUE(marker->IsActive());
    EXPECT_EQ(marker->GetObject()->Parent()->LocalPosition().y, -4900);
    panel->MoveByScroll(0.5f);  // the view of the last item shows another one now
    EXPECT_FALSE(marker->IsActive());
    panel->MoveByScroll(1);
    EXPECT_TRUE(marker->IsActive());
}

TEST_F(QzDragPanelTest, LongerItemsPushTheLaterLines) {
    extra = [](int index) { return index == 2 ? 40 : index == 3 ? 60 : 0; };  // both in the second line
    Init(2);
    panel->SetTotalCount(30, true);
    EXPECT_EQ(Shown().at(2), 100);
    EXPECT_EQ(Shown().at(4), 260);
    EXPECT_FLOAT_EQ(panel->ScrollBarSize(), 500.f / (100 * 16 + 60));

    // Lines in another order, and the same items anew: nothing is counted twice or lost.
    Drag(900);
    EXPECT_GT(Shown().begin()->first, 3);
    panel->SetTotalCount(30, false);
    Drag(1);
    EXPECT_EQ(Shown().at(20), 1060);
    EXPECT_FLOAT_EQ(panel->ScrollBarSize(), 500.f / (100 * 16 + 60));
}

TEST_F(QzDragPanelTest, LaysItselfOutWithoutGaps) {
    GetTemplate<Cell>()->background->SetSize(90, 46);
    panel->gapX = panel->gapY = 0;
    Init();
    panel->SetTotalCount(3, true);
    Cell* first = panel->GetAll<Cell>()[0];
    EXPECT_EQ(AreaIn(*first->GetObject(), panel->GetObject()), (Rect{-45, 204, 90, 46}));
    EXPECT_EQ(panel->gapY, 58);

    panel->GetPanel()->SetClipRegion({0, 10}, {300, 520});  // what stood above it has gone
    program.Frame(0.01f);
    EXPECT_EQ(AreaIn(*first->GetObject(), panel->GetObject()), (Rect{-45, 224, 90, 46}));
    panel->GetPanel()->SetClipRegion({0, 0}, {300, 500});

    panel->gapX = panel->gapY = 0;
    Init(5);  // half as large
    panel->SetTotalCount(5, true);
    EXPECT_EQ(panel->gapX, 62);
    EXPECT_NEAR(AreaIn(*panel->GetAll<Cell>()[4]->GetObject(), panel->GetObject()).Right(), 150, 10);
}

TEST_F(QzDragPanelTest, RefusesSettingsThatMakeNoList) {
    EXPECT_THROW(Init(0), ArgumentError);
    panel->gapY = 0;
    EXPECT_THROW(Init(), ArgumentError);
    panel->gapY = 1;
    panel->GetPanel()->SetClipRegion({0, 0}, {300, 1000});
    EXPECT_THROW(Init(), ArgumentError);
    EXPECT_EQ(made, 0);
}
