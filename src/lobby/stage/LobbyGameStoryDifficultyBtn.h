// The tab of a difficulty, above acts and stages. A locked one says how it opens.
//
//   difficultyBtns[i].Init(static_cast<Difficulty>(i + 1), Bound(this, &Screen::ClickDifficultyTab));
#pragma once
#include "data/enums/GameEnums.h"
#include "ui/pieces/PickButton.h"

namespace vyr {

class LobbyGameStoryDifficultyBtn : public PickButton {
  public:
    Difficulty difficulty{};

    void Init(Difficulty difficulty, std::function<void(Difficulty)> clickAction);
    void SetLock(bool isLock);

  protected:
    void ClickSelf() override;

  private:
    bool _isLock = false;
    std::function<void(Difficulty)> _clickAction;
};

}  // namespace vyr
