/*
 * Gives each cell of a tree its place and length, first all widths, then all heights. It goes from
 * the outside in: PlaceIn sets a cell into the room it gets, PlaceParts shares the inside among
 * the parts and goes on into them. What a part asks for comes from below, as Cell::Wanted and
 * WantedByParts call each other down the tree. Widths must come first, because they decide where
 * lines wrap, and the lines decide the height.
 */
#include "engine/widgets/Arrangement.h"

#include <algorithm>

namespace engine {

namespace {

constexpr float LeastRest = 60;      // what takes the rest keeps so much, even if others must shrink for it,
constexpr float LeastPart = 0.35f;   // or this part of the room where nobody has arranged it
constexpr float AssumedWidth = 400;  // of what takes the rest, when lines are broken

using Axis = Cell::Axis;

// A part of a length: one cell, or a whole line of them.
struct Slot {
    float Wanted = Undecided;
    float Least = LeastRest;
    float At = 0, Length = 0;
};

float WantedOutside(const Cell& cell, Axis axis) {
    float wanted = cell.Wanted(axis);
    const Cell::Side& side = cell.Sides[axis];
    // Undecided is -1, so nothing may be added to it: the sum would pass for a real length.
    return wanted == Undecided ? Undecided : wanted + side.Low.value_or(0) + side.High.value_or(0);
}

Slot SlotOf(const Cell& cell, Axis axis) {
    // An empty cell only keeps others apart and may shrink to nothing.
    bool isSpacer = cell.What < 0 && cell.Parts.empty();
    return {WantedOutside(cell, axis), isSpacer ? 0 : LeastRest};
}

template <class C>  // Cell, constant or not
std::vector<C*> InFlow(C& cell) {
    std::vector<C*> parts;
    for (C& part : cell.Parts) {
        if (!part.IsOver) parts.push_back(&part);
    }
    return parts;
}

float SumOf(const std::vector<Slot>& slots, float gap) {
    // There is one gap fewer than slots. The 1 keeps an empty list from wrapping round to a huge
    // unsigned number.
    float sum = gap * float(std::max<size_t>(slots.size(), 1) - 1);
    for (const Slot& slot : slots) {
        // One slot that takes the rest leaves the whole sum open.
        if (slot.Wanted == Undecided) return Undecided;
        sum += slot.Wanted;
    }
    return slots.empty() ? Undecided : sum;
}

template <class C>
float MostOf(const std::vector<C*>& parts, size_t from, size_t to, Axis axis) {
    float most = Undecided;
    // Undecided lies below every size from 0 up, so open parts do not count here. Callers that
    // must heed them look for themselves.
    for (size_t i = from; i < to; i++) most = std::max(most, WantedOutside(*parts[i], axis));
    return most;
}

// Where each line ends, in so wide a room.
template <class C>
std::vector<size_t> BreakLines(const Cell& cell, const std::vector<C*>& parts, float room) {
    std::vector<size_t> ends;
    float used = 0;
    for (size_t i = 0; i < parts.size(); i++) {
        float width = WantedOutside(*parts[i], Axis::Across);
        if (width == Undecided) width = AssumedWidth;
        bool isOpen = parts[i]->Wanted(Axis::Down) == Undecided;
        // Parts of open height never share a line with those of fixed height; SlotsOfLines relies
        // on it.
        bool isLikeLast = i == 0 || isOpen == (parts[i - 1]->Wanted(Axis::Down) == Undecided);
        // Three parts of 290 with a gap of 10 in a room of 600: the second ends at 590 and fits,
        // the third would end at 890 and starts a new line. A part wider than the room still gets
        // a line, since the first one in a line is never refused.
        if (used > 0 && (used + width > room + 0.5f || !isLikeLast)) {
            ends.push_back(i);
            used = 0;
        }
        used += width + cell.Gap;
    }
    if (!parts.empty()) ends.push_back(parts.size());
    return ends;
}

// The lines of a flow that has them, from the first part to the one after the last.
template <class C>
std::vector<std::pair<size_t, size_t>> LinesOf(const Cell& cell, const std::vector<C*>& parts) {
    std::vector<std::pair<size_t, size_t>> lines;
    if (cell.How == Flow::Grid) {
        size_t columns = size_t(std::max(1, cell.Columns));
        for (size_t i = 0; i < parts.size(); i += columns)
            lines.emplace_back(i, std::min(parts.size(), i + columns));
        return lines;
    }
    std::vector<size_t> ends = cell.LineEnds;
    const Cell::Side& across = cell.Sides[Axis::Across];
    // While widths are still being worked out there may be no line ends yet. A fixed width then
    // serves instead, brought into the units of the parts. Without either there are no lines, and
    // the height stays Undecided.
    if (ends.empty() && across.Size != Undecided)
        ends = BreakLines(cell, parts, across.Size / cell.Scale - across.Before - across.After);
    size_t begin = 0;
    for (size_t end : ends) lines.emplace_back(std::exchange(begin, end), end);
    return lines;
}

// Where lines wrap, what takes the rest has one to itself, or shares it with its like.
template <class C>
std::vector<Slot> SlotsOfLines(const Cell& cell, const std::vector<C*>& parts) {
    std::vector<Slot> slots;
    for (auto [from, to] : LinesOf(cell, parts)) {
        // In a wrapped line the first part speaks for all. The lines of a grid can mix, and there
        // the largest size decides.
        bool isOpen = cell.How == Flow::Wrap && parts[from]->Wanted(Axis::Down) == Undecided;
        slots.push_back({isOpen ? Undecided : MostOf(parts, from, to, Axis::Down)});
    }
    return slots;
}

// One column is as wide as the widest, unless somebody wants the rest.
template <class C>
std::vector<Slot> SlotsOfColumns(const Cell& cell, const std::vector<C*>& parts) {
    float widest = MostOf(parts, 0, parts.size(), Axis::Across);
    for (const Cell* part : parts) {
        if (part->Wanted(Axis::Across) == Undecided) widest = Undecided;
    }
    return std::vector<Slot>(size_t(std::max(1, cell.Columns)), Slot{widest});
}

// Across a row or column the largest part decides; texts may need more. Lists want all that there is.
float WantedAside(const std::vector<const Cell*>& parts, Axis axis) {
    float most = MostOf(parts, 0, parts.size(), axis);
    if (most == Undecided) return most;
    for (const Cell* part : parts) {
        if (part->Wanted(axis) != Undecided) continue;
        if (part->IsOpen) return Undecided;
        // A part of 200 above a text that needs 260 asks for 260. Letters count only beside a part
        // with a size, as the whole is open otherwise.
        most = std::max(most, part->Sides[axis].Letters);
    }
    return most;
}

// In the units of the parts and without the free room around them; Wanted adds both.
float WantedByParts(const Cell& cell, Axis axis) {
    std::vector<const Cell*> parts = InFlow(cell);
    if (parts.empty()) return Undecided;
    bool isAcross = axis == Axis::Across;
    switch (cell.How) {
        case Flow::Box: return Undecided;
        case Flow::Row:
        case Flow::Column: {
            // Along the flow the parts add up, across it the largest counts.
            if ((cell.How == Flow::Row) != isAcross) return WantedAside(parts, axis);
            std::vector<Slot> slots;
            for (const Cell* part : parts) slots.push_back(SlotOf(*part, axis));
            return SumOf(slots, cell.Gap);
        }
        case Flow::Grid:
            return SumOf(isAcross ? SlotsOfColumns(cell, parts) : SlotsOfLines(cell, parts), cell.Gap);
        case Flow::Wrap: return isAcross ? Undecided : SumOf(SlotsOfLines(cell, parts), cell.Gap);
    }
    return Undecided;
}

// Shares a length among them: first what each wants, the rest among those that leave it open. When it does
// not suffice, all shrink alike.
void Share(std::vector<Slot>& slots, const Cell& cell, float start, float length) {
    if (slots.empty()) return;
    // No gap is larger than an equal share of the length, so the gaps can't use up all of it.
    float count = float(slots.size()), gap = std::min(cell.Gap, length / count);
    float room = std::max(0.0f, length - gap * (count - 1)), wanted = 0, open = 0, least = 0;
    for (const Slot& slot : slots) {
        slot.Wanted == Undecided ? open++ : wanted += slot.Wanted;
        if (slot.Wanted == Undecided) least = std::max(least, slot.Least);
    }
    // Open slots of a wrap get 35 percent of the room between them: two in a room of 600 keep 105
    // each, unless an equal share is less.
    if (cell.How == Flow::Wrap) least = room * LeastPart / std::max(open, 1.0f);
    // Wanted 200 and 300 and one open slot, in 500 with gaps of 10: the room is 480, the open slot
    // keeps its 60, and the factor 420 / 500 = 0.84 makes the others 168 and 252.
    float rest = open > 0 ? std::max((room - wanted) / open, std::min(least, room / count)) : 0;
    float factor = wanted > 0 ? std::min(1.0f, (room - rest * open) / wanted) : 1;
    // Something is left only when no slot is open, so alignment has no effect beside one that
    // takes the rest. Spread puts it into the gaps: two slots of 100 in 300 with a gap of 10 leave
    // 90, and the gap becomes 100.
    float left = std::max(0.0f, room - wanted * factor - rest * open);
    if (cell.Aligned == Align::Center) start += left / 2;
    if (cell.Aligned == Align::End) start += left;
    if (cell.Aligned == Align::Spread && count > 1) gap += left / (count - 1);
    for (Slot& slot : slots) {
        slot.At = start;
        slot.Length = slot.Wanted == Undecided ? rest : slot.Wanted * factor;
        start += slot.Length + gap;
    }
}

// By its edges, or in the middle.
void PlaceIn(Cell& cell, Axis axis, float at, float length) {
    Cell::Side& side = cell.Sides[axis];
    float low = side.Low.value_or(0), high = side.High.value_or(0),
          room = std::max(0.0f, length - low - high);
    float wanted = cell.Wanted(axis);
    // With both edges given it is stretched between them, whatever size it wants.
    bool fills = wanted == Undecided || (side.Low && side.High);
    bool standsOut = cell.IsOver && side.Size != Undecided;  // a frame around a picture, a mark at its corner
    side.Length = fills ? room : standsOut ? wanted : std::min(wanted, room);
    // Below 0 for a larger cell that stands out: 220 in a room of 200 gives -20, so without edges
    // it begins at -10 and juts out evenly.
    float left = room - side.Length;
    // A low edge holds it, a high edge alone pushes it to the far end: 50 wide with 10 free on the
    // right of 200 lies at 140.
    side.At = at + low + (side.Low ? 0 : side.High ? left : left / 2);
}

void PlaceLinesAcross(Cell& cell, const std::vector<Cell*>& parts, float start, float length) {
    std::vector<Slot> columns;
    if (cell.How == Flow::Grid) {
        columns = SlotsOfColumns(cell, parts);
        Share(columns, cell, start, length);
    } else {
        // Must be stored before LinesOf reads it, here and later when heights are asked for.
        cell.LineEnds = BreakLines(cell, parts, length);
    }
    for (auto [from, to] : LinesOf(cell, parts)) {
        if (cell.How == Flow::Wrap) {
            // Each wrapped line shares the width anew, while all lines of a grid use the same
            // columns.
            columns.clear();
            for (size_t i = from; i < to; i++) columns.push_back(SlotOf(*parts[i], Axis::Across));
            Share(columns, cell, start, length);
        }
        for (size_t i = from; i < to; i++)
            PlaceIn(*parts[i], Axis::Across, columns[i - from].At, columns[i - from].Length);
    }
}

void PlaceLinesDown(Cell& cell, const std::vector<Cell*>& parts, float start, float length) {
    // One slot for each line, in the order of LinesOf, so the count below keeps in step.
    std::vector<Slot> slots = SlotsOfLines(cell, parts);
    Share(slots, cell, start, length);
    size_t line = 0;
    for (auto [from, to] : LinesOf(cell, parts)) {
        for (size_t i = from; i < to; i++) PlaceIn(*parts[i], Axis::Down, slots[line].At, slots[line].Length);
        line++;
    }
}

void PlaceParts(Cell& cell, Axis axis) {
    const Cell::Side& side = cell.Sides[axis];
    // The length is measured outside, the parts inside of the scale: 300 at a scale of 1.5 is 200
    // for them.
    float whole = side.Length / cell.Scale, start = side.Before,
          length = std::max(0.0f, whole - side.Before - side.After);
    std::vector<Cell*> parts = InFlow(cell);
    if (side.Scrolls) {
        float wanted =
            cell.How == Flow::Box ? MostOf(parts, 0, parts.size(), axis) : WantedByParts(cell, axis);
        // What scrolls lets its parts have all they want. Undecided, as -1, never wins here.
        length = std::max(length, wanted);
    }
    for (Cell& part : cell.Parts) {
        if (part.IsOver)
            PlaceIn(part, axis, 0, whole);
        else if (cell.How == Flow::Box)
            PlaceIn(part, axis, start, length);
    }
    bool isAcross = axis == Axis::Across;
    if (cell.How == Flow::Row || cell.How == Flow::Column) {
        std::vector<Slot> slots;
        bool isAlong = (cell.How == Flow::Row) == isAcross;
        for (const Cell* part : parts) slots.push_back(SlotOf(*part, axis));
        if (isAlong) Share(slots, cell, start, length);
        for (size_t i = 0; i < parts.size(); i++)
            PlaceIn(*parts[i], axis, isAlong ? slots[i].At : start, isAlong ? slots[i].Length : length);
    } else if (cell.How != Flow::Box) {
        (isAcross ? PlaceLinesAcross : PlaceLinesDown)(cell, parts, start, length);
    }
    // Only now do the parts have their own lengths, which their parts in turn share.
    for (Cell& part : cell.Parts) PlaceParts(part, axis);
}

}  // namespace

float Cell::Wanted(Axis axis) const {
    const Side& side = Sides[axis];
    if (side.TakesRest) return Undecided;
    if (side.Size != Undecided) return side.Size;
    float parts = WantedByParts(*this, axis);
    // Parts of 100 with 10 free on both sides, at a scale of 2, ask for 240. A fixed size above is
    // taken as it is, without scale.
    return parts == Undecided ? Undecided : (parts + side.Before + side.After) * Scale;
}

void Arrange(Cell& cell, glm::vec2 room) {
    for (Axis axis : {Cell::Across, Cell::Down}) {
        PlaceIn(cell, axis, 0, room[axis]);
        PlaceParts(cell, axis);
    }
}

}  // namespace engine
