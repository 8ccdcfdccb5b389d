/*
 * Turns a batch of records into bytes, text and play time, and back. On the wire a batch is its
 * count followed by that many records, and a stored match is a count of batches followed by the
 * batches. The reading and writing methods share one running index, so each call starts where the
 * last one ended.
 */
#include "match/rules/VyrBattleNotice.h"

#include "match/rules/VyrBattleActionPlayTime.h"

namespace vyr {

float VyrBattleNotice::GetPlayTimeSeconds() const {
    float seconds = 0;
    for (const IBattleActionResult& data : *this) seconds += VyrBattleActionPlayTime::GetPlayTime(data);
    return seconds;
}

// The scratch buffer must hold the whole batch; it is free again after the call.
VyrBattleNotice VyrBattleNotice::Copy(Bytes scratch) const {
    int32_t length = 0;
    Serialize(scratch, length);
    VyrBattleNotice copy;
    int32_t index = 0;
    copy.Deserialize(scratch.first(static_cast<size_t>(length)), index);
    return copy;
}

// Reads what VyrBattleOnAirPlay::MakeRandomReplay writes.
List<std::shared_ptr<VyrBattleNotice>> VyrBattleNotice::GetNoticeList(ConstBytes allBuffers) {
    List<std::shared_ptr<VyrBattleNotice>> notices(Present);
    int32_t index = 0;
    int32_t count = ReadCount(allBuffers, index, sizeof(NoticeCount));
    if (count < 0) ThrowBadCount(count);
    for (int32_t i = 0; i < count; i++) {
        auto notice = std::make_shared<VyrBattleNotice>();
        notice->Deserialize(allBuffers, index);
        notices.push_back(std::move(notice));
    }
    return notices;
}

std::string VyrBattleNotice::ToString() const {
    std::string out;
    for (const IBattleActionResult& data : *this) out += data.ToString() + "\n";
    return out;
}

void VyrBattleNotice::Serialize(Bytes buffer, int32_t& index) const {
    WriteFields(buffer, index, NoticeCount);
    // Iteration ends at NoticeCount, so leftover records in the spare room are not written.
    for (const IBattleActionResult& data : *this) data.Serialize(buffer, index);
}

void VyrBattleNotice::Deserialize(ConstBytes buffer, int32_t& index) {
    Clear();
    _owners.clear();
    int32_t count = ReadCount(buffer, index, 1);
    if (count < 0) ThrowBadCount(count);
    // Room grows but does not shrink: reading 3 records into a batch with room for 50 leaves it at
    // 50.
    if (Datas.size() < static_cast<size_t>(count)) Datas.resize(static_cast<size_t>(count));
    for (int32_t i = 0; i < count; i++) {
        auto [result, owner] = IBattleActionResult::Read(buffer, index);
        Datas[static_cast<size_t>(i)] = result;
        // Keeps the memory of a large record alive for as long as the batch refers to it.
        if (owner) _owners.push_back(std::move(owner));
    }
    // Set last: if a record cannot be read, the batch stays empty instead of half filled.
    NoticeCount = count;
}

void VyrBattleNotice::VisitFields(FieldVisitor& visitor) {
    std::string datas = ToString();
    VisitNamed(visitor, "NoticeCount, Datas", NoticeCount, datas);
}

}  // namespace vyr
