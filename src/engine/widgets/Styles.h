// The named styles of the kit, for layout files: <buyButton style="main button"/>.
//
// A style is a kind and words that change it, in any order: "button sun big", "row chosen", "text soft".
// - Kinds with a ground: button, tool, close, pager, tab, pill, row, card, panel, popup, popup head, header,
//   menu, glass, paper, well, speech, tag, new, count, toast, tooltip, field, tile, slot, check, currency,
//   stripe, line, scroll; over a whole screen hall, gym (with a floor), dim.
// - Kinds of letters alone: text, title, subtitle, name, note, number, mark, score.
// - Tints: sun (or main), steel (or second), sky, mint, coral, plum, grey. States: chosen (or on), off; a
//   panel below tabs is "tabbed". Sizes: big, small.
// - Colours of letters: soft, faint, dark, highlight, gain, lack, attack, defence.
#pragma once
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "engine/draw/Color.h"

namespace engine {

class Label;

struct Style {
    std::string Ground;  // the picture that lies below, for Sprite::SetName; empty: none
    glm::vec2 Size{0};   // in units of the interface; 0 where the parent or the contents decide
    int FontSize = 27;
    bool IsBold = false;
    Color Ink;
    Color Outline{0, 0, 0, 0};  // around the letters, if it can be seen
};

std::optional<Style> FindStyle(std::string_view name);  // none when it has a word that no style knows
void Dress(Label& label, const Style& style);           // its letters: size, weight, colour and outline

}  // namespace engine
