/*
 * Fills a cell with what the layout says about an object's size, edges, flow and free room. For
 * flow, alignment, gap and padding the cell's own values are the fallback, so a caller can set
 * them beforehand.
 */
#include "engine/widgets/CellValues.h"

#include <vector>

#include "core/common/Numbers.h"
#include "engine/Authored.h"
#include "engine/widgets/Label.h"

namespace engine {

namespace {

// No edge is not the same as 0: PlaceIn holds a cell to an edge that is given, even at 0.
std::optional<float> AuthoredEdge(const char* key) {
    return FindAuthored(key) ? std::optional(Authored(key, 0.0f)) : std::nullopt;
}

// One to four numbers: all edges; upper and lower, then left and right; or upper, right, lower, left.
void ReadPadding(Cell& cell) {
    std::optional<std::string> text = FindAuthored("padding");
    if (!text) return;
    float edges[4];
    int count = 0;
    for (std::string_view rest = Trim(*text); !rest.empty() && count < 5; rest = Trim(rest)) {
        size_t end = std::min(rest.find(' '), rest.size());
        std::optional<float> number = TryParseFloat<float>(rest.substr(0, end));
        // A fifth number is refused like a word that is none. The cell is written only after the
        // loop, so it keeps its padding then.
        if (!number || count == 4) return LogBadAuthored("padding");
        edges[count++] = *number;
        rest.remove_prefix(end);
    }
    if (count == 0) return LogBadAuthored("padding");
    // In the order upper, right, lower, left, a missing one takes its opposite: "10 20" gives 10
    // 20 10 20, and "10 20 30" gives 10 20 30 20.
    auto edge = [&](int i) { return edges[i < count ? i : count == 1 ? 0 : i - 2 < count ? i - 2 : 0]; };
    cell.Sides[Cell::Down].Before = edge(0);
    cell.Sides[Cell::Across].After = edge(1);
    cell.Sides[Cell::Down].After = edge(2);
    cell.Sides[Cell::Across].Before = edge(3);
}

// width="300", "rest": what is left, or "fit": as its parts or letters need.
void ReadLength(Cell::Side& side, const char* key, float natural, float letters) {
    std::optional<std::string> text = FindAuthored(key);
    side.TakesRest = text == "rest";
    // Without a text the letters are Undecided, so "fit" leaves the size to the parts.
    side.Size = !text            ? natural
                : side.TakesRest ? Undecided
                : text == "fit"  ? letters
                                 : Authored(key, natural);
}

}  // namespace

void ReadCell(Cell& cell, glm::vec2 size, const Label* label) {
    Cell::Side &across = cell.Sides[Cell::Across], &down = cell.Sides[Cell::Down];
    glm::vec2 letters = label && !label->GetText().empty() ? label->WholeSize() + 3.0f : glm::vec2(Undecided);
    ReadLength(across, "width", size.x > 0 ? size.x : Undecided, letters.x);
    ReadLength(down, "height", size.y > 0 ? size.y : Undecided, letters.y);
    across.Letters = letters.x;
    across.Low = AuthoredEdge("left"), across.High = AuthoredEdge("right");
    down.Low = AuthoredEdge("top"), down.High = AuthoredEdge("bottom");
    cell.How = Authored("flow", cell.How);
    cell.Aligned = Authored("align", cell.Aligned);
    cell.Gap = Authored("gap", cell.Gap);
    cell.IsOver = Authored("over", cell.IsOver);
    if (cell.How == Flow::Grid) cell.Columns = Authored("columns", 2);
    ReadPadding(cell);
}

}  // namespace engine
