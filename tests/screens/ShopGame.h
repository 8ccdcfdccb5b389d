// What the tests of all that sells and makes goods share.
#pragma once
#include "Game.h"
#include "PlayerState.h"
#include "engine/input/Finger.h"
#include "tools/Explorer.h"

namespace vyr {

class ShopGame : public GameTest {
  protected:
    void TapAndWait(const std::string& path) {
        Tap(path);
        Explorer::Settle();
    }
    // What was paid and what came, as the server has stored it.
    void ExpectSamePlayer() const { EXPECT_EQ(FindDifferences(*server), ""); }
};

}  // namespace vyr
