/*
 * Steps a real Engine by hand and compares what the widget helpers show after each frame: fades,
 * shakes, typed text, depths, button scaling, sprite sheets, columns of text and touches. Make
 * builds an object with the component in question, and Watch runs frames of a tenth of a second
 * and collects one value after each. Since the effects advance with the frames, the expected
 * numbers follow from the count of frames times their length.
 */
#include <gmock/gmock.h>

#include "core/client/QzButtonScale.h"
#include "core/client/QzInputManager.h"
#include "core/client/QzWidgetExtension.h"
#include "core/client/RenderQueueModifier.h"
#include "core/client/SceneObjectExtension.h"
#include "core/client/spare/QzArraySpriteAnimation.h"
#include "core/client/spare/QzVerticalLabel.h"
#include "engine/Engine.h"
#include "engine/input/Input.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/Renderer.h"

using namespace vyr;
using testing::ElementsAre;

namespace {

class WidgetHelpersTest : public testing::Test {
  protected:
    // Returns the new component, not its object; a test that needs the object asks the component
    // for it.
    template <class T>
    T* Make(const char* name, Object* parent = nullptr) {
        return Object::Create(name, parent)->AddComponent<T>();
    }
    // The values of a few frames of 0.1 s.
    template <class Value>
    auto Watch(int frames, Value value) {
        // The element type follows from what the callable returns. One that returns a constant
        // serves just to let time pass.
        std::vector<decltype(value())> values;
        for (int i = 0; i < frames; i++) {
            program.Frame(0.1f);
            values.push_back(value());
        }
        return values;
    }

    // A fresh Engine for each test, as gtest builds a new fixture every time; objects of one test
    // can not disturb the next.
    Engine program;
};

}  // namespace

TEST_F(WidgetHelpersTest, FadesAreHeldBetweenTheirEnds) {
    Widget* widget = Make<Widget>("widget");
    bool isOver = false;
    // The alpha heads from 0 to 2 within 1 s. After 0.2 s it is 0.4; after 0.8 s it would be 1.6
    // but is held at 1. The callback waits for the whole second, not for the moment the alpha
    // stops changing, so it is still silent after 0.9 s.
    SceneObjectExtension::PlayUiAlpha(*widget, 0, 2, 1, 0, [&] { isOver = true; });
    std::vector<float> alphas = Watch(9, [&] { return widget->Alpha(); });
    EXPECT_NEAR(alphas[1], 0.4f, 0.01f);
    EXPECT_EQ(alphas[7], 1);
    EXPECT_FALSE(isOver);
    Watch(3, [&] { return 0; });
    EXPECT_TRUE(isOver);

    SceneObjectExtension::PlayUiAlpha(*widget, 1, 0.25f, 0);  // no time: at once
    EXPECT_EQ(widget->Alpha(), 0.25f);
    // Rises from 0.5 to 1 and is on its way back, at 0.6, after 0.9 s. Once 1.05 s have passed the
    // alpha settles on 0.75, which is neither of the two ends.
    SceneObjectExtension::PlayUiAlphaPingPong(*widget, 0.5f, 1, 0.75f, 2, 1.05f);
    alphas = Watch(12, [&] { return widget->Alpha(); });
    EXPECT_NEAR(*std::max_element(alphas.begin(), alphas.end()), 1, 0.01f);
    EXPECT_NEAR(alphas[8], 0.6f, 0.01f);
    EXPECT_EQ(alphas[11], 0.75f);
}

TEST_F(WidgetHelpersTest, ShakenObjectsComeToRestWhereTheyWere) {
    Object* target = Object::Create("target");
    target->SetLocalPosition({5, 6, 7});
    // The widget only runs the effect; it is the target that moves, by at most 2 in x, for half a
    // second.
    SceneObjectExtension::PlayShakeObject(*Make<Widget>("runner"), *target, 2, 0.5f);
    auto places = Watch(8, [&] { return target->LocalPosition(); });
    EXPECT_NE(places[0], glm::vec3(5, 6, 7));
    EXPECT_LE(std::abs(places[0].x - 5), 2);
    // Eight frames are 0.8 s, longer than the shake. The place is compared exactly, since a small
    // rest would let an object drift with each further shake.
    EXPECT_EQ(places[7], glm::vec3(5, 6, 7));
}

TEST_F(WidgetHelpersTest, TypesWholeCharacters) {
    Label* label = Make<Label>("label");
    QzWidgetExtension::PlayTextLabel(*label, "a한🏐b", 10);  // the ball counts twice
    EXPECT_EQ(label->GetText(), "");
    // Ten units a second make one a frame. After 0.3 s only half of the ball is due, so the text
    // waits at two characters instead of showing a broken one, and the ball appears with the
    // fourth frame.
    EXPECT_THAT(Watch(5, [&] { return label->GetText(); }),
                ElementsAre("a", "a한", "a한", "a한🏐", "a한🏐b"));
}

TEST_F(WidgetHelpersTest, MovesAWidgetWithAllBelowToAnotherDepth) {
    Widget* widget = Make<Widget>("top");
    Widget* first = Make<Widget>("first", widget->GetObject());
    Widget* second = Make<Widget>("second", first->GetObject());
    widget->SetDepth(5);
    first->SetDepth(6);
    second->SetDepth(10);
    // The step from 5 to 8 is added to the whole tree, so 6 becomes 9 and 10 becomes 13. Gaps
    // between the depths, and with them the drawing order, are kept.
    QzWidgetExtension::SetDepth(*widget, 8);
    EXPECT_EQ(widget->Depth(), 8);
    EXPECT_EQ(first->Depth(), 9);
    EXPECT_EQ(second->Depth(), 13);
}

TEST_F(WidgetHelpersTest, ButtonsGrowUnderAFinger) {
    Object* pulsing = Make<QzButtonScale>("pulsing")->GetObject();
    Object* held = Make<QzButtonScale2>("held")->GetObject();
    for (Object* object : {pulsing, held}) {
        // Make added only the scaling component, yet a TouchBox is expected beside it. Running its
        // Pressed event stands for the finger.
        TouchBox* box = object->GetComponent<TouchBox>();
        box->Pressed.Run(*box, true);
    }
    program.Frame(0.02f);
    EXPECT_GT(pulsing->LocalScale().x, 1.02f);
    // Another 0.2 s without a release: the pulsing button is back at 1 by itself, while the held
    // one stays at 1.05 until the release below.
    Watch(2, [] { return 0; });
    EXPECT_EQ(pulsing->LocalScale(), glm::vec3(1));
    EXPECT_FLOAT_EQ(held->LocalScale().x, 1.05f);
    TouchBox* box = held->GetComponent<TouchBox>();
    box->Pressed.Run(*box, false);
    Watch(2, [] { return 0; });
    EXPECT_EQ(held->LocalScale(), glm::vec3(1));
}

TEST_F(WidgetHelpersTest, EffectsStayBesideTheirWidget) {
    Make<Camera>("camera")->IsOrthographic = true;
    Panel* panel = Make<Panel>("panel");
    Widget* below = Make<Sprite>("below", panel->GetObject());
    Label* target = Make<Label>("target", panel->GetObject());
    target->SetText("here");
    target->SetDepth(5);
    MeshRenderer* renderer = Make<MeshRenderer>("effect");
    // The modifier must change the renderer's own material. A queue written into the shared one
    // would move other renderers that use it, so that one has to keep the default.
    auto shared = std::make_shared<Material>();
    renderer->SetSharedMaterial(shared);
    RenderQueueModifier* modifier = renderer->GetObject()->AddComponent<RenderQueueModifier>();
    modifier->Set(target, RenderQueueModifier::RenderType::BACK, true);

    program.Frames(2);
    // DrawQueue is optional; the assertion ends the test here rather than let the lines below
    // dereference an empty one.
    ASSERT_TRUE(target->DrawQueue());
    EXPECT_EQ(renderer->OwnMaterial().Queue, *target->DrawQueue() - 1);
    EXPECT_EQ(shared->Queue, Material::DefaultQueue);
    // The panel's widgets are now numbered from 4000 on. The effect has to follow the label's new
    // queue and not keep the number it took before.
    panel->SetFirstQueue(4000);
    program.Frame(0.02f);  // not one picture without it
    EXPECT_EQ(renderer->OwnMaterial().Queue, *target->DrawQueue() - 1);
    EXPECT_GE(*below->DrawQueue(), 4000);
}

TEST_F(WidgetHelpersTest, SheetsAreLeafedThrough) {
    struct Case {
        QzArraySpriteAnimation::ePlayType Type;
        int Loops;
        // The cell visible after each frame, or -1 once the renderer is switched off.
        std::vector<int> Cells;
    };
    using enum QzArraySpriteAnimation::ePlayType;
    // Each cell lasts one frame, so the first look already finds cell 1. Going back and forth
    // shows the turning cell twice: 2, 2 and 0, 0. A loop count of 0 goes on without end, except
    // for ePT_ONCE; a count of 1 ends the back and forth after the first way up.
    const Case cases[] = {{ePT_LOOP, 0, {1, 2, 0, 1, 2, 0, 1}},
                          {ePT_PINGPONG, 0, {1, 2, 2, 1, 0, 0, 1}},
                          {ePT_PINGPONG, 1, {1, 2, -1, -1, -1, -1, -1}},
                          {ePT_ONCE, 0, {1, 2, -1, -1, -1, -1, -1}}};
    for (const Case& test : cases) {
        Object* object = Object::Create("sheet");
        // Switched off while its fields are filled, so that the component starts with the case's
        // values when On is called.
        object->Off();
        MeshRenderer* renderer = object->AddComponent<MeshRenderer>();
        auto* sheet = object->AddComponent<QzArraySpriteAnimation>();
        sheet->CountX = 3;
        sheet->terms = {0.1f, 0.1f, 0.1f};
        sheet->playtype = test.Type;
        sheet->loopCount = test.Loops;
        // The renderer is still asked after the sheet has finished, so the object must survive its
        // end.
        sheet->isDestroyWhenFinish = false;
        object->On();
        auto cells = Watch(7, [&] {
            // With three cells side by side the offset is a multiple of a third; times 3 and
            // rounded it gives the cell, 0.333 becoming 1.
            return renderer->IsEnabled()
                       ? static_cast<int>(std::lround(renderer->OwnMaterial().MainOffset.x * 3))
                       : -1;
        });
        EXPECT_EQ(cells, test.Cells) << EnumName(test.Type) << test.Loops;
    }
}

TEST_F(WidgetHelpersTest, TextsStandInColumns) {
    Object* object = Object::Create("vertical");
    object->Off();
    QzVerticalLabel* vertical = object->AddComponent<QzVerticalLabel>();
    // Disabled labels are left out, so that columns still there from a longer text do not count.
    auto columns = [&] {
        std::vector<std::string> texts;
        for (Label* label : vertical->GetObject()->GetComponentsInChildren<Label>()) {
            if (label->IsEnabled()) texts.push_back(label->GetText());
        }
        return texts;
    };
    vertical->SetFontSize(31);
    // Line breaks part the columns and an empty line keeps an empty one, while the break at the
    // end of "C\n" below opens no further column.
    vertical->SetString("AB\n\n한");  // before it is shown
    object->On();
    for (Label* label : object->GetComponentsInChildren<Label>()) EXPECT_EQ(label->FontSize(), 31);
    EXPECT_THAT(columns(), ElementsAre("A\nB\n", "", "한\n"));
    vertical->SetString("C\n");
    EXPECT_THAT(columns(), ElementsAre("C\n"));
}

TEST_F(WidgetHelpersTest, FollowsOneFinger) {
    Input& input = Engine::Get<Input>();
    glm::vec2 place;
    input.Press(4, {10, 20});
    input.Press(2, {50, 60});
    program.Frame(0.1f);
    // Both fingers came down before the same frame, and the one pressed first is reported. A frame
    // later no touch is new, hence the -1 below.
    EXPECT_EQ(QzInputManager::GetTouchId(), 4);
    input.Move(4, {13, 20});
    program.Frame(0.1f);
    EXPECT_EQ(QzInputManager::GetTouchId(), -1);
    // The way since the frame before: 13 - 10 = 3 for the finger that moved, zero for the one at
    // rest.
    EXPECT_EQ(QzInputManager::GetMove(4), glm::vec2(3, 0));
    EXPECT_EQ(QzInputManager::GetMove(2), glm::vec2(0));
    EXPECT_TRUE(QzInputManager::GetTouchPosition(4, place));
    EXPECT_EQ(place, glm::vec2(13, 20));
    EXPECT_FALSE(QzInputManager::EndTouch(4));
    input.Release(4);
    program.Frame(0.1f);
    EXPECT_TRUE(QzInputManager::EndTouch(4));
    EXPECT_TRUE(QzInputManager::EndTouch());
    EXPECT_FALSE(QzInputManager::GetTouchPosition(4, place));
    // A failed question clears the place, so the old (13, 20) can not be taken for a current one.
    EXPECT_EQ(place, glm::vec2(0));
    program.Frame(0.1f);
    // One frame later the two questions differ: finger 4 is still gone, but the end of a touch as
    // an event is reported for one frame only.
    EXPECT_TRUE(QzInputManager::EndTouch(4));
    EXPECT_FALSE(QzInputManager::EndTouch());
}
