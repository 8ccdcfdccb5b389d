// Layout files: where the parts of a screen, popup or row stand, and how they look.
//
// A class has its own file, named after it, in the folder of its family: lobby/mail/PopupMail.h and
// assets/layouts/lobby/mail/PopupMail.xml. The root element is the class's object. An element in it is a member
// by its name; a name without number stands for all members of a list ("tabs" for tabs0, tabs1 …). Elements
// with a capital letter are no members: they arrange what stands in them, and may be seen themselves.
//
//     struct LobbyMail : LobbyScene {                        // its parts stand in rootObj
//         Clicks NAMED(tabs, 3, &LobbyMail::ClickTab, Inside(rootObj));
//         Child<MailList> NAMED(list, Inside(rootObj));      // Beside: a Panel, a ScrollView and a Grid
//         Child<Label> NAMED(countLabel, Inside(rootObj));
//         Click NAMED(claimAllButton, &LobbyMail::ClickClaimAll, Inside(rootObj));
//         Template<MailRow> NAMED(rowPattern);               // an itemSprite, labels, a claimButton
//     };
//
//     <LobbyMail base="LobbyScreen">
//         <Row left="36" top="24">
//             <tabs style="tab" keys="Unit Coach Item"/>
//         </Row>
//         <Column style="panel tabbed" left="24" right="24" top="96" bottom="24" padding="24">
//             <list style="well" padding="12"/>
//             <Row>
//                 <countLabel style="number"/>
//                 <claimAllButton style="main button" key="GetAll" width="260"/>
//             </Row>
//         </Column>
//     </LobbyMail>
//
//     <MailRow style="row" height="150" flow="Row" padding="15" gap="24">
//         <itemSprite width="120" height="120"/>
//         <Column align="Center">
//             <nameLabel style="name"/>
//             <noteLabel style="note"/>
//         </Column>
//         <claimButton style="sky button" key="Get"/>
//     </MailRow>
//
// A popup takes its frame, title and close button from a base, as a screen of the lobby its place below the
// header:
//
//     <PopupMailClaim base="PopupFrame" width="960" height="480">
//         <title key="GetAll"/>
//         <questionLabel top="40" maxLines="2" alignment="Center"/>
//         <Row bottom="0">
//             <cancelButton key="Cancel"/>
//             <okButton style="main button" key="Get"/>
//         </Row>
//     </PopupMailClaim>
//
// Places. Units are those of the interface: 1080 from top to bottom, 1440 to 2400 across.
// - left, right, top, bottom: the distance to those edges of the room around. Both of a pair stretch it;
//   below 0 it sticks out. Without any it stands in the middle.
// - width, height: a number; "rest": all the room that is left; "fit": as its parts or letters need.
//   Without one it has the size of its style, else what its parts or letters need, else all the room.
//   Nothing is larger than its room; where a row is too narrow, all in it shrink alike.
// - leastWidth="1920", of what fills the screen: so many units across. On narrower screens all in it is
//   smaller.
// - padding: free room inside of its own edges. "12", "12 24" (above and below, beside) or four, clockwise.
// - <Box> lets each part stand by its own edges; parts may overlap, the later ones on top. <Row> sets them
//   side by side, <Column> below each other, <Grid columns="3"> in equal cells, <Wrap> in lines that break
//   where the room ends. gap (12) parts them; align="Start", "Center", "End" or "Spread" tells where they
//   stand when room is left. Across the flow they stand by their edges, as in a box. An empty <Box/> in a
//   row pushes the others apart. LayOutAgain (widgets/Placement.h) closes a row up when the code has
//   switched members off.
// - A member arranges its parts with flow="Row" and so on. over="true" takes a part out of the flow: it
//   lies over the others, has all the room, and may be larger, as a frame around a picture or a mark in its
//   corner.
// - narrow- before any value is what it is on screens like 4:3: <Row gap="30" narrow-gap="12">.
// - position="x y" is the plain place from the origin of the object around, y upwards, for what fits
//   nowhere. angles, scale, layer, depth, active="false", alpha, color and pivot work everywhere.
//
// Looks.
// - style: a name of the kit (widgets/Styles.h). Touch boxes without one are a "button"; style="none" has
//   no ground, for a touch box over a whole row. Letters in a button or row look as its style says.
// - sprite="btn_close": a picture by its name. sign="lock/F33E", sign="🪙" or sign="icon_star": a small one
//   before the caption.
// - key="GetAll": a text of the language table; keys="A B C" for the members of a list; text="x2" as it
//   stands. On a label it is the text, on anything else a caption in the middle, an object "caption" below
//   it. What the code writes is a declared label: <openButton><priceLabel/></openButton> if that was
//   declared Inside(openButton), else both stand in one <Box>. Labels have one line (maxLines) and begin at
//   the left (alignment="Center", "Right").
// - What the code looks up by name may be made here: <Box name="frame" style="panel"/>.
//
// Lists. A ScrollView stands at the origin, whatever part of the screen it shows (direction="Horizontal").
// A Grid has cells as large as its largest child, or cellWidth and cellHeight with the gap, and as many in
// a line as fit, or maxPerLine. Rows without a width become as wide as the list or cell where their copies
// are put.
//
// Bases. base="PopupFrame" takes over all of that file. Values in the root go over its own, elements of the
// same name too (<title>), and new ones stand where it has its <Contents>. <closeBtn as="closeButton"/>
// puts a member of another name in the place of that one. Members that a class lacks are left out.
//
// Values. What the code reads with Authored("delay", 0.5f) is set here too: <LobbyMail delay="1">. The file
// of a screen may say more about a part than that part's own file: the own one arranges, the screen's
// changes values and adds.
//
// What no file mentions finds a place by itself (widgets/Placement.h). What can't be read, or names no
// member, is logged with its line. To look at it:
//
//     ./play --go LobbyMail --tap LobbyMail/claimAllButton --size 960x720 --names
//
// Before there is a class, ./play --layout LobbyMail shows the file alone. The example can be tried: ./play
// --scene layouts, from assets/layouts/examples.
#pragma once
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/Engine.h"

namespace engine {

class LayoutNode {
  public:
    const std::string* Find(std::string_view key) const;
    // Also one that stands in boxes.
    const LayoutNode* FindChild(std::string_view name) const;
    bool IsBox() const;  // <Row>, <Text> and so on: no declared member

    std::string Kind, Name, Where;  // the element, what it is called, its file and line
    std::vector<std::pair<std::string, std::string>> Values[2];  // by key; the second ones on narrow screens
    std::vector<LayoutNode> Children;
    bool IsInherited = false;  // from a base, whose members need not be there
};

class Layouts : public Service {
  public:
    Layouts();
    // None when the class has no file. One that can't be read is logged with its line.
    const LayoutNode* OfClass(std::string_view name);

    // While it lives, values are those for a screen of this shape: width to height.
    class OtherShape {
      public:
        explicit OtherShape(float shape) { Engine::Get<Layouts>()._otherShape = shape; }
        ~OtherShape() { Engine::Get<Layouts>()._otherShape.reset(); }
        OtherShape(const OtherShape&) = delete;
    };
    float Shape() const;

  private:
    struct File {
        std::string Path;
        std::unique_ptr<LayoutNode> Node;
        bool IsRead = false;
    };
    void AddBase(LayoutNode& node);
    std::optional<float> _otherShape;
    std::map<std::string, File, std::less<>> _files;  // by their name without folder
};

// The nodes that speak of one object, the first before the others.
using LayoutScope = std::vector<const LayoutNode*>;

}  // namespace engine
