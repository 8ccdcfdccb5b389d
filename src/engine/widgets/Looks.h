// What a sprite looks like, found by its name alone: by the rules of assets/looks.txt, where the first line
// that fits counts. So screens show a state by changing the name, and new names need no art. Where art/ has a
// picture of that name, it is shown.
//
// "kit/" before a name says the look itself: "kit/button:sun", "kit/square:mint arrow-up/F05E".
#pragma once
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

#include "core/common/Enum.h"
#include "engine/Engine.h"
#include "engine/draw/Color.h"
#include "engine/draw/Emoji.h"

namespace engine {

class Texture;

// The first lines are grounds, stretched to the widget.
ENUM(LookStyle, int32_t, Button, Tab, Pill, Row, Panel, Well, Paper, Tag, Toggle, Popup, PopupHead, Header,
     Menu, Glass, Currency, Toast, Tooltip, Field, Bar, Bands, Hall, Gym, Dim, Speech, Pager, Scene, Court,
     Crowd, Rays, Floor, Stadium, Card,
     // with something on them
     Square, Tool, Close, Disc, Badge, Sign, Tile, Slot, Count, Check, Stripe, Line, Scroll, Picture, Bubble,
     Face, Mascot,
     // by themselves
     Icon, Glyph, Good, Star, Dot, Digit, Word, Ball, Ring, Cell,
     // made from the number or word in the name
     Tier, Frame, Kind, Place, Condition, Emblem, Crest, KindCoin, Stand)
ENUM(LookTint, int32_t, None, Sun, Steel, Sky, Mint, Coral, Plum, Grey)
ENUM(LookState, int32_t, Plain, On, Off)

struct SpriteLook {
    LookStyle Style = LookStyle::Card;
    LookTint Tint = LookTint::None;
    LookState State = LookState::Plain;
    bool IsBig = false;
    std::optional<Color> Own;  // a colour that the rule names, for what is made from a number or word
    // What stands on it: one of them.
    char32_t Sign = 0;
    engine::Emoji Emoji;
    std::string People;  // a group of Cast.h
    std::string Text;
    bool IsTextKey = false;  // it stands in the table of texts
    std::shared_ptr<const Texture> Drawing;  // its own picture
    bool IsGuess = false;                    // no rule knows the name
};

class Looks : public Service {
  public:
    Looks() { Read(Engine::AssetPath("looks.txt")); }
    void Read(const std::string& path);  // a line that can't be read is logged

    // Of a name, which may have the folder of its picture before it. Stays where it is.
    const SpriteLook& Of(const std::string& name);
    // "color" lines: what is made from a number or word gets its colour from it.
    Color ColorOf(std::string_view word) const;

  private:
    struct Rule {
        std::string Pattern;
        SpriteLook What;
        enum { Nothing, Sign, Emoji, People, Text, Star, Initials } Shows = Nothing;
        bool HasState = false;
    };
    static Rule ReadRule(std::string_view line);
    SpriteLook Find(const std::string& name) const;
    SpriteLook Apply(const Rule& rule, const std::string& name, std::string_view star) const;

    std::vector<Rule> _rules;
    std::map<std::string, Color, std::less<>> _colors;
    std::unordered_map<std::string, SpriteLook> _found;  // never walked
};

}  // namespace engine
