// A batch of action results. Written one after another, batches form the stream of a stored match.
#pragma once
#include "match/rules/VyrBattleAction.h"

namespace vyr {

class VyrBattleNotice : public SerializeData {
  public:
    int32_t NoticeCount = 0;
    std::vector<IBattleActionResult> Datas;  // as many as there is room for; the first NoticeCount count

    VyrBattleNotice() = default;  // gets its room when it is read
    explicit VyrBattleNotice(int32_t maxNotice) : Datas(static_cast<size_t>(maxNotice)) {}

    bool IsEmpty() const { return NoticeCount == 0; }
    bool IsFull() const { return static_cast<size_t>(NoticeCount) >= Datas.size(); }
    void Clear() { NoticeCount = 0; }
    template <class T>
    bool AddData(const T& data) {  // false when it is full
        if (IsFull()) return false;
        Datas[static_cast<size_t>(NoticeCount++)] = data;
        return true;
    }
    float GetPlayTimeSeconds() const;

    const IBattleActionResult* begin() const { return Datas.data(); }
    const IBattleActionResult* end() const { return Datas.data() + NoticeCount; }

    // One that depends on nothing else. A match uses its notice again as soon as it was handed over, so
    // whoever keeps it keeps this. It is written into the scratch buffer and read back.
    VyrBattleNotice Copy(Bytes scratch) const;
    static List<std::shared_ptr<VyrBattleNotice>> GetNoticeList(ConstBytes allBuffers);

    std::string ToString() const;  // a record in each line
    void Serialize(Bytes buffer, int32_t& index) const override;
    void Deserialize(ConstBytes buffer, int32_t& index) override;
    void VisitFields(FieldVisitor& visitor);  // only for logs

  private:
    std::vector<std::shared_ptr<const void>> _owners;  // of large records that were read
};

}  // namespace vyr
