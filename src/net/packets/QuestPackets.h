// Quests.
#pragma once
#include "data/records/QuestInstance.h"
#include "data/tables/Rewards.h"
#include "net/Packet.h"

namespace vyr {

struct RequestQuestStart : Request<PacketType::QuestStart> {
    uint32_t EventId = 0;
    // A quest is started by its class, and the answer brings its record. The reward request below
    // uses a 64-bit QuestId instead, so the two can't be swapped.
    int32_t QuestClassId = 0;
    FIELDS(EventId, QuestClassId)
};
struct ResponseQuestStart : Response<PacketType::QuestStart> {
    // Repeated from the request, so the receiver can tell which event the quest belongs to.
    uint32_t EventId = 0;
    std::shared_ptr<QuestInstance> Quest;
    FIELDS(EventId, Quest)
};

// Has no request of its own kind. One packet can update several quests, but they share a single
// EventId, so quests of two events need two packets.
struct ResponseQuestProgress : Response<PacketType::QuestProgress> {
    uint32_t EventId = 0;
    Array<std::shared_ptr<QuestInstance>> Quests{Present};
    FIELDS(EventId, Quests)
};

struct RequestQuestReward : Request<PacketType::QuestReward> {
    uint32_t EventId = 0;
    uint64_t QuestId = 0;
    // Further quests to claim in the same go, besides QuestId. They share the request's EventId
    // and IsClanQuest, so quests that differ in either need a request of their own.
    Array<uint64_t> ExtraQuestIds;
    bool IsClanQuest = false;
    FIELDS(EventId, QuestId, ExtraQuestIds, IsClanQuest)
};
struct ResponseQuestReward : Response<PacketType::QuestReward> {
    uint32_t EventId = 0;
    std::shared_ptr<QuestInstance> Quest;
    Array<std::shared_ptr<QuestInstance>> ExtraQuests;
    // One set of rewards for the main quest and the extra ones together.
    std::shared_ptr<vyr::Rewards> Rewards;
    FIELDS(EventId, Quest, ExtraQuests, Rewards)
};

struct RequestQuestClientProgress : Request<PacketType::QuestClientProgress> {
    uint32_t EventId = 0;
    int32_t QuestClassId = 0;
    // The progress so far goes along with the amount to add, which lets a receiver compare it with
    // its own count before adding.
    int32_t CurrentProgress = 0;
    int32_t AddProgress = 0;
    FIELDS(EventId, QuestClassId, CurrentProgress, AddProgress)
};

}  // namespace vyr
