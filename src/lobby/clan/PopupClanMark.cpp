/*
 * Lets the player combine a clan mark with a colour, both packed into one number. Each press goes
 * through Select, which stores the new number and fills both grids again; only the OK button hands
 * it to the caller.
 */
#include "lobby/clan/PopupClanMark.h"

#include "client/rules/ClanRules.h"
#include "data/load/InfoManager.h"
#include "data/tables/ClanMarkInfo.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Sprite.h"
#include "lobby/clan/ClanMark.h"

COMPONENT(vyr::PopupClanMark)
COMPONENT(vyr::PopupClanMarkObj)

namespace vyr {

void PopupClanMark::ShowDetail() { Select(_values.mark); }

// The marks show in the chosen colour.
void PopupClanMark::Select(int32_t mark) {
    _values.mark = mark;
    auto [color, markId] = ClanRules::SplitClanMark(mark);
    auto fill = [this, mark](PopupClanMarkObj& obj, int32_t shown, int32_t chosen) {
        obj.Set(shown, chosen == mark, [this, chosen] { Select(chosen); });
    };
    const auto marks = InfoManager::ClanMarkInfos().Values();
    _marks.Show(*markPattern, static_cast<int>(marks.size()), [&](int i, PopupClanMarkObj& obj) {
        // Keeps the current colour and changes only the mark.
        int32_t one = ClanRules::GetClanMarkId(color, marks[static_cast<size_t>(i)]->ClassId);
        fill(obj, one, one);
    });
    _colors.Show(*colorPattern, ClanRules::ClanMarkColorCount, [&](int i, PopupClanMarkObj& obj) {
        uint8_t one = static_cast<uint8_t>(i);
        // Shows the bare colour with mark 0, but a press chooses that colour together with the
        // current mark.
        fill(obj, ClanRules::GetClanMarkId(one, 0), ClanRules::GetClanMarkId(one, markId));
    });
}

void PopupClanMark::ClickOkBtn() {
    if (_values.chosen) _values.chosen(_values.mark);
    Close();
}

// ---- one to choose from ----

void PopupClanMarkObj::OnWake() {
    _touches->Clicked.Add([this](TouchBox&) {
        // The call leads through Select back to Set, which replaces _clicked; without the copy,
        // the function would be destroyed while it runs.
        std::function<void()> clicked = _clicked;  // which sets another one
        clicked();
    });
}

void PopupClanMarkObj::Set(int32_t mark, bool isSelected, std::function<void()> clicked) {
    _clicked = std::move(clicked);
    clanMark->Set(mark);
    selectSprite->SetActive(isSelected);
}

}  // namespace vyr
