/*
 * Collects the lines of all subjects in one table, and finds the line for a packet by its type.
 */
#include "client/answers/Answers.h"

namespace vyr {

void AddClanAnswers(Answers& all);
void AddContentAnswers(Answers& all);
void AddEventAnswers(Answers& all);
void AddPlayerAnswers(Answers& all);
void AddQuestAnswers(Answers& all);
void AddRoomAnswers(Answers& all);
void AddStoreAnswers(Answers& all);
void AddUnitAnswers(Answers& all);

const Answers& Answers::All() {
    // Built on first use and const from then on, so every line must be added by one of these
    // functions.
    static const Answers all = [] {
        Answers lines;
        AddClanAnswers(lines);
        AddContentAnswers(lines);
        AddEventAnswers(lines);
        AddPlayerAnswers(lines);
        AddQuestAnswers(lines);
        AddRoomAnswers(lines);
        AddStoreAnswers(lines);
        AddUnitAnswers(lines);
        return lines;
    }();
    return all;
}

void Answers::Apply(const IPacketData& answer, Player& player, const IPacketData* order) {
    // A type without a line is ignored. A line that needs the order does nothing when it is null.
    if (const Line* line = All()._lines.Find(answer.DataType())) (*line)(answer, player, order);
}

const std::vector<PacketType>& Answers::Pushes() { return All()._pushes; }

}  // namespace vyr
