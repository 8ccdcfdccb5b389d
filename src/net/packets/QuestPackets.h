// Quests.
#pragma once
#include "net/Packet.h"

namespace vyr {

struct RequestQuestStart : Request<PacketType::QuestStart> {
    uint32_t EventId = 0;
    int32_t QuestClassId = 0;
    FIELDS(EventId, QuestClassId)
};

struct RequestQuestReward : Request<PacketType::QuestReward> {
    uint32_t EventId = 0;
    uint64_t QuestId = 0;
    Array<uint64_t> ExtraQuestIds;
    bool IsClanQuest = false;
    FIELDS(EventId, QuestId, ExtraQuestIds, IsClanQuest)
};

struct RequestQuestClientProgress : Request<PacketType::QuestClientProgress> {
    uint32_t EventId = 0;
    int32_t QuestClassId = 0;
    int32_t CurrentProgress = 0;
    int32_t AddProgress = 0;
    FIELDS(EventId, QuestClassId, CurrentProgress, AddProgress)
};

}  // namespace vyr
