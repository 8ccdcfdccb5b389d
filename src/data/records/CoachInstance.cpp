/*
 * Keeps a coach's level in step with its experience and carries the record through its binary and
 * its named form. The level is not stored: it is found from TotalExp in the experience table, when
 * the experience is set and after a read. The tables must therefore be loaded before a coach is
 * set up or read.
 */
#include "data/records/CoachInstance.h"

#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/CoachInfo.h"
#include "data/tables/ConstantInfo.h"
#include "data/tables/ExpTableInfo.h"

namespace vyr {

void CoachInstance::SetNewCoach(int32_t classId, bool isBorned) {
    _classId = classId;
    _id = 0;
    Piece = 0;
    // GetOverall adds nothing for rank 1.
    _rank = 1;
    _isBorned = isBorned;
    SetTotalExp(0);
    ResetMyRoomHealth();
}

void CoachInstance::SetTotalExp(int32_t totalExp) { SetTotalExp(totalExp, ConstantInfo::Coach.MaxLevel); }

void CoachInstance::SetTotalExp(int32_t totalExp, int32_t customMaxLevel) {
    TotalExp = totalExp;
    _level = InfoManager::ExpTableInfos()
                 .At(ConstantInfo::Coach.ExpTableId)
                 ->StopAtLevel(customMaxLevel, TotalExp);
}

bool CoachInstance::IsKnown() const { return InfoManager::CoachInfos().Contains(_classId); }
vyr::UnitType CoachInstance::UnitType() const { return InfoManager::CoachInfos().At(_classId)->Type; }
int32_t CoachInstance::School() const { return InfoManager::CoachInfos().At(_classId)->School; }

// Level and rank count from 1. A base of 50, 0.5 a level and 4 a rank give 50 + 4.5 + 8 = 62.5 at
// level 10 and rank 3, cut to 62.
int32_t CoachInstance::GetOverall(int32_t coachClassId, int32_t coachLevel, int32_t coachRank) {
    const CoachInfo* info = InfoManager::CoachInfos().At(coachClassId);
    float value = info->OverallLevelFactor * static_cast<float>(coachLevel - 1);
    value += static_cast<float>(info->OverallBase);
    float byRank = info->OverallRankFactor * static_cast<float>(coachRank - 1);
    value += byRank;
    return Truncate(value);
}

void CoachInstance::Serialize(Bytes buffer, int32_t& index) const {
    // The order is the format: Deserialize must list the same fields in the same order.
    WriteFields(buffer, index, _id, _classId, TotalExp, _rank, Piece, _pieceBuyCount, _isBorned, IsFavorite,
                _myRoomHealth);
}

void CoachInstance::Deserialize(ConstBytes buffer, int32_t& index) {
    ReadFields(buffer, index, _id, _classId, TotalExp, _rank, Piece, _pieceBuyCount, _isBorned, IsFavorite,
               _myRoomHealth);
    InitReadInfo();
}

void CoachInstance::InitReadInfo() {
    SetTotalExp(TotalExp);
    // An unknown class is logged and the record kept; its level is still right, since the
    // experience table is the same for each class.
    if (!IsKnown()) {
        Log::Error("coach " + std::to_string(_id) + " is of class " + std::to_string(_classId) +
                   ", which the tables lack");
    }
}

void CoachInstance::VisitFields(FieldVisitor& visitor) {
    VisitNamed(visitor,
               "Id, ClassId, TotalExp, Rank, Piece, PieceBuyCount, IsBorned, IsFavorite, MyRoomHealth", _id,
               _classId, TotalExp, _rank, Piece, _pieceBuyCount, _isBorned, IsFavorite, _myRoomHealth);
    if (visitor.IsReading()) InitReadInfo();
}

}  // namespace vyr
