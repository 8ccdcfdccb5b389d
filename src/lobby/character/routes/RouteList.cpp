/*
 * Keeps the ways to a good and fills a row for each, whose button leads there. Show stores the
 * good and the routes before it sets the count, because the rows read them by index. A tap comes
 * back to ClickGo with that index, and ItemRoute::GoTo does the rest.
 */
#include "lobby/character/routes/RouteList.h"

#include "data/enums/LanguageKey.h"
#include "data/tables/LanguageManager.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Placement.h"
#include "engine/widgets/Sprite.h"

COMPONENT(vyr::RouteList)
COMPONENT(vyr::PopupItemGetObj)

namespace vyr {

void RouteList::Show(const RewardGoodFixed& good, std::vector<ItemRoute::Data> routes) {
    _good = good;
    _routes = std::move(routes);
    SetCount(static_cast<int>(_routes.size()), true);
}

void RouteList::ClickGo(int index) {
    // A copy of the shared pointer keeps the route alive during the jump, even if Show replaces
    // the list meanwhile.
    ItemRoute::Data route = _routes[static_cast<size_t>(index)];
    ItemRoute::GoTo(*route, {.good = _good, .stageReadyClosed = stageReadyClosed, .back = back});
}

// ---- a row ----

void PopupItemGetObj::Set(int index, const ItemRoute& route, bool isOpen) {
    // The button reports this index, so it has to change along with the content.
    _index = index;
    titleSprite->SetColor(route.TitleColor);
    titleLabel->SetText(route.Title);
    nameLabel->SetText(route.Name);
    noteLabel->SetText(route.Note);
    noteLabel->SetActive(!route.Note.empty());
    difficultySprite->SetActive(route.Difficulty != Difficulty::None);
    difficultySprite->SetColor(route.Difficulty == Difficulty::Hard ? Color::Hex(0xF35B8D)
                                                                    : Color::Hex(0x28C6E8));
    difficultyLabel->SetText(LanguageManager::GetText(route.Difficulty == Difficulty::Hard
                                                          ? LanguageKey::StageDifficultyHard
                                                          : LanguageKey::StageDifficultyNormal));
    for (int i = 0; i < clearStars.Count(); i++) {
        clearStars[i].SetActive(route.Stars != ItemRoute::NoStage);
        // Bit i lights star i: 3 (binary 011) lights the first two. NoStage is -1 and has all bits
        // set, but the stars are hidden then.
        clearStars[i].SetName(route.Stars >> i & 1 ? "cha_rank_star_on" : "cha_rank_star_off");
    }
    GetComponent<Sprite>()->SetGrey(!isOpen);
    lockSprite->SetActive(!isOpen);
    LayOutAgain(*GetObject());
}

}  // namespace vyr
