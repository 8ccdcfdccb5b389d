/*
 * Gives an object its looks as its authored values ask: a widget, the ground of its style, a sign,
 * a caption and letters. Dress runs a Dresser, which reads the style first, because widget,
 * letters and size follow from it. Ground, sign and caption can be child objects with a tag of
 * their own, by which a later call finds them again. When the object is not new, nothing is made
 * or changed: the call finds what is there and returns it with the size and the letters for what
 * lies inside.
 */
#include "engine/widgets/Dressing.h"

#include <algorithm>

#include "core/common/Numbers.h"
#include "engine/Builder.h"
#include "engine/TextTable.h"
#include "engine/input/TouchBox.h"
#include "engine/widgets/Dropdown.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Table.h"
#include "engine/widgets/TextInput.h"
#include "engine/widgets/Toggle.h"
#include "engine/world/Camera.h"

namespace engine {

Object* FindOrnament(const Object& parent, std::string_view name, const LayoutNode* node) {
    for (Object* child : parent.Children()) {
        // Other children may have the same name, so the tag has to match as well.
        if (child->Tag() != OrnamentTag || child->Name() != name) continue;
        // With a node, the child must also come from that node; without one the name is enough.
        if (!node || std::find(child->Layout().begin(), child->Layout().end(), node) != child->Layout().end())
            return child;
    }
    return nullptr;
}

namespace {

constexpr float LineHeight = 1.3f;  // of the letters' size

Object* OrnamentOf(Object& parent, const char* name, bool isNew) {
    Object* there = FindOrnament(parent, name, nullptr);
    // Null when it is not there and none may be made, so callers go on with it only for a new
    // object.
    return there || !isNew ? there : &MakeOrnament(parent, name, nullptr);
}

// Grounds that hold others; on all the rest a text stands in the middle.
bool IsContainer(std::string_view ground) {
    constexpr std::string_view containers[] = {"row",    "card",  "panel", "popup",   "popuphead",
                                               "header", "glass", "paper", "tooltip", "well"};
    // "kit/card:red" is looked up as "card". The smaller of both lengths keeps the cut within a
    // short name.
    ground.remove_prefix(std::min(ground.size(), std::string_view("kit/").size()));
    return std::ranges::count(containers, ground.substr(0, ground.find(':'))) > 0;
}

// "player/F004" is a sign of the icon font, an emoji stands for itself, anything else is the name of a
// sprite.
std::string SpriteOfSign(const std::string& sign) {
    // Comes first, because these names have a slash too and would pass for icons.
    if (sign.starts_with("kit/")) return sign;
    if (sign.find('/') != std::string::npos) return "kit/icon " + sign;
    // In UTF-8 all bytes of a character beyond ASCII have the top bit set, which makes them
    // negative as signed chars.
    bool isEmoji = std::ranges::any_of(sign, [](char c) { return static_cast<signed char>(c) < 0; });
    return isEmoji ? "kit/good " + sign : sign;
}

// The text of a list's member stands at its index: keys="Players Coaches".
std::optional<std::string> KeyFromList(const Object& object) {
    std::optional<std::string> keys = FindAuthored("keys");
    if (!keys) return std::nullopt;
    const std::string& name = object.Name();
    // The digits at the end of the name are the index: with the keys above, "Tab1" gets Coaches,
    // "Tab" counts as 0 and gets Players, and "Tab2" finds nothing left.
    std::optional<int> index = TryParseInteger<int>(name.substr(name.find_last_not_of("0123456789") + 1));
    std::string_view rest = Trim(*keys);
    for (int i = index.value_or(0); i > 0 && !rest.empty(); i--) {
        rest.remove_prefix(std::min(rest.find(' '), rest.size()));
        rest = Trim(rest);
    }
    return rest.empty() ? std::nullopt : std::optional(std::string(rest.substr(0, rest.find(' '))));
}

std::optional<std::string> AuthoredText(const Object& object) {
    std::optional<std::string> key = FindAuthored("key");
    if (!key) key = KeyFromList(object);
    // A key goes before a text, which is not tried after it.
    return key ? Engine::Get<TextTable>().Find(*key) : FindAuthored("text");
}

void SetLetters(Label& label, const Letters& letters) {
    // The look comes first, so that the authored values below replace what it has set.
    Dress(label, letters.Look);
    if (FindAuthored("fontSize")) label.SetFontSize(Authored("fontSize", label.FontSize()));
    if (FindAuthored("bold")) label.SetBold(Authored("bold", label.IsBold()));
    if (FindAuthored("color")) label.SetColor(AuthoredColor("color", {}));
    if (!FindAuthored("alignment") && !FindAuthored("pivot"))
        label.SetAlignment(letters.IsCentered ? TextAlignment::Center : TextAlignment::Left);
}

// -1 leaves a side open, as does having no widget at all. A label with letters of 20 and two lines
// is 2 * 20 * 1.3 = 52 high.
glm::vec2 SizeOfKind(const Widget* widget) {
    if (const auto* label = dynamic_cast<const Label*>(widget))
        return {-1, float(std::max(1, label->MaxLines()) * label->FontSize()) * LineHeight};
    if (dynamic_cast<const Toggle*>(widget)) return {108, 54};
    if (dynamic_cast<const Slider*>(widget)) return {-1, 48};
    if (dynamic_cast<const ProgressBar*>(widget)) return {-1, 27};
    if (dynamic_cast<const TextInput*>(widget) || dynamic_cast<const Dropdown*>(widget)) return {-1, 69};
    return {-1, -1};
}

class Dresser {
  public:
    Dresser(Object& object, const Letters& around, bool isNew, bool isTop)
        : _object(object), _isNew(isNew), _isTop(isTop), _widget(object.GetComponent<Widget>()) {
        // Without a style of its own, the object passes on the letters from around it.
        _result.Inner = around;
    }

    Dressed Run() {
        ReadStyle();
        AddWidget();
        if (auto* label = dynamic_cast<Label*>(_widget)) {
            if (_isNew) SetLetters(*label, _result.Inner);
            if (std::optional<std::string> text = AuthoredText(_object); text && _isNew)
                label->SetText(*text);
        } else {
            AddContents();
        }
        // Comes last, because the height of a label follows from the font size that SetLetters may
        // have changed.
        SetSize();
        return _result;
    }

  private:
    void ReadStyle() {
        std::optional<std::string> name = FindAuthored("style");
        bool isBareButton = !_widget && _object.GetComponent<TouchBox>() && !_object.GetComponent<Panel>();
        // A touch box without widget, panel, sprite or style looks like a button; the style "none"
        // prevents that.
        if (!name && isBareButton && !FindAuthored("sprite")) name = "button";
        if (!name || *name == "none") return;
        _style = FindStyle(*name);
        if (!_style) return LogBadAuthored("style");
        // Decides how texts stand: left where there is no ground or one that holds others, in the
        // middle on the rest.
        bool isInner = _style->Ground.empty() || IsContainer(_style->Ground);
        _result.Inner = {*_style, !isInner};
    }

    // What lays out its children itself, or moves with them, has its ground below it.
    bool IsList() const {
        return _object.GetComponent<ScrollView>() || _object.GetComponent<Grid>() ||
               _object.GetComponent<Table>();
    }

    // A camera, or something visible without a panel, gets no widget here.
    bool IsOfWorld() const {
        return _object.GetComponent<Camera>() ||
               (_object.GetComponent<Visible>() && !_object.GetComponent<Panel>());
    }

    void AddWidget() {
        bool hasGround = _style && !_style->Ground.empty(), isShown = hasGround || FindAuthored("sprite");
        if (!_widget && !IsList() && !IsOfWorld() && _isNew) {
            // A plain object gets a widget without a picture, so it still has a size and a depth
            // to go by.
            _widget = isShown ? _object.AddComponent<Sprite>() : _object.AddComponent<Widget>();
        }
        if (!hasGround) return;
        if (auto* sprite = dynamic_cast<Sprite*>(_widget)) {
            // The sprite is the ground itself, so no ornament is needed. A name that it has
            // already stays.
            if (_isNew && sprite->Name().empty()) sprite->SetName(_style->Ground);
            return;
        }
        // The ground of a list goes into its parent, where it does not move with the content. At
        // the top there is no place for it, and the list goes without.
        if (IsList() && (_isTop || !_object.Parent())) return;
        Object& place = IsList() ? *_object.Parent() : _object;
        // It lies among the list's siblings, so it is named after its list: "Players" has
        // "PlayersGround".
        std::string name = IsList() ? _object.Name() + "Ground" : "ground";
        _result.Ground = OrnamentOf(place, name.c_str(), _isNew);
        if (_isNew) _result.Ground->GetOrAddComponent<Sprite>()->SetName(_style->Ground);
    }

    void AddContents() {
        if (std::optional<std::string> sign = FindAuthored("sign")) {
            _result.Sign = OrnamentOf(_object, "sign", _isNew);
            if (_isNew) {
                Sprite& picture = *_result.Sign->GetOrAddComponent<Sprite>();
                picture.SetName(SpriteOfSign(*sign));
                picture.SetDepth(OwnDepth());
            }
        }
        std::optional<std::string> text = AuthoredText(_object);
        if (!text) return;
        _result.Caption = OrnamentOf(_object, "caption", _isNew);
        if (!_isNew) return;
        Label& label = *_result.Caption->GetOrAddComponent<Label>();
        SetLetters(label, _result.Inner);
        label.SetText(*text);
        label.SetDepth(OwnDepth());
    }

    // What is written on something is not hidden by what lies below that.
    int OwnDepth() const { return _widget ? _widget->Depth() : 0; }

    void SetSize() {
        if (_style) _result.Size = _style->Size;
        glm::vec2 ofKind = SizeOfKind(_widget);
        for (int i = 0; i < 2; i++) {
            // Each side by itself: a style of 300 by -1 on a slider gives 300 by 48.
            if (_result.Size[i] <= 0) _result.Size[i] = ofKind[i];
        }
    }

    Object& _object;
    bool _isNew, _isTop;
    Widget* _widget;
    std::optional<Style> _style;
    Dressed _result;
};

}  // namespace

Object& MakeOrnament(Object& parent, std::string name, const LayoutNode* node) {
    Object& object = Builder::MakeOrnament(name, parent, node);
    // Without this tag FindOrnament would pass it over, and the next call for a new object would
    // make a second one.
    object.SetTag(OrnamentTag);
    return object;
}

Dressed Dress(Object& object, const Letters& around, bool isNew, bool isTop) {
    return Dresser(object, around, isNew, isTop).Run();
}

}  // namespace engine
