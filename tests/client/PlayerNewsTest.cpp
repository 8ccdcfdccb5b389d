/*
 * Notes on the player's parts are gathered and passed on when the engine runs its frames, so
 * eleven changes cost the listening component one refresh, and a part it did not name costs none.
 */
#include "client/PlayerNews.h"

#include <gtest/gtest.h>

#include "engine/Component.h"
#include "engine/Engine.h"
#include "engine/Object.h"

namespace vyr {

namespace {

struct PurseBar : engine::Component {
    int Refreshes = 0;
    void Refresh() { Refreshes++; }
};

}  // namespace
}  // namespace vyr
COMPONENT(vyr::PurseBar)

namespace vyr {

TEST(PlayerNews, ManyChangesMakeOneRefresh) {
    engine::Engine engine;
    auto* object = engine::Object::Create("bar");
    auto* bar = object->AddComponent<PurseBar>();
    PlayerNews::Listen(bar, {PlayerPart::Purse, PlayerPart::Level}, &PurseBar::Refresh);
    for (int i = 0; i < 10; i++) PlayerNews::Note(PlayerPart::Purse);
    PlayerNews::Note(PlayerPart::Level);
    EXPECT_EQ(bar->Refreshes, 0);
    engine.Frames(2);
    EXPECT_EQ(bar->Refreshes, 1);
    PlayerNews::Note(PlayerPart::Mail);
    engine.Frame(0.1f);
    EXPECT_EQ(bar->Refreshes, 1);
    // Destroying the object has to end the listening too, or the next frame would call Refresh on
    // a component that is gone.
    object->Destroy();
    PlayerNews::NoteAll();
    engine.Frame(0.1f);  // nobody is there any more
}

}  // namespace vyr
