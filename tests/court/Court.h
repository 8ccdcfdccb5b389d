// A court for tests: two schools, the client's tables, and playback of what the test tells it.
//
//   TEST_F(Rally, …) {
//       Begin();                                              // both teams stand on the court
//       Tell(VyrBattleActionResultReadyServe{Unit(1, 0).Id});
//       engine.Frames(60);
#pragma once
#include <gmock/gmock.h>

#include "engine/Engine.h"
#include "match/League.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleGround.h"
#include "match/court/BattleUnit.h"
#include "match/play/BattleBase.h"

namespace vyr {

class TestCourt : public BattleBase {
  public:
    std::vector<std::string> Steps;  // what was asked of the court, in order
    std::vector<IVyrBattleOrder> Orders;
    std::function<Routine(std::string)> Wait;  // in steps that may

    void SetLocalPlayDetail(VyrBattlePlay&) override {}
    bool IsShowLog() const override { return false; }
    bool IsAuto() const override { return true; }
    Routine CoPlayLoading() override {  // without a match of its own
        StartRoutine(_coPlayNotice, CoPlayNotice());
        return {};
    }
    void SendOrder(const IVyrBattleOrder& order) override {
        Orders.push_back(order);
        BattleBase::SendOrder(order);
    }
    void SetTimeScale(float scale) override {
        Steps.push_back("time " + std::to_string(scale).substr(0, 3));
        BattleBase::SetTimeScale(scale);
    }
    void ShowAddFanCoin(const BattleAddFanCoinData& data) override {
        Steps.push_back("fans " + std::to_string(data.AddFan));
    }
    void FinishSelect(const VyrBattleActionResultFinishSelect& data) override {
        Steps.push_back("selected " + std::to_string(GetSelectSkillClassId(data.UnitId)));
    }
    Routine NoticeActionUseSpecialDetail(VyrBattleActionResultUseSpecial data) override {
        return Step("special " + std::to_string(data.SkillClassId));
    }
    Routine NoticeActionScoreDetailPrevMoveBall(VyrBattleActionResultScore) override { return Step("score"); }

    void PlayReferee(BattleReferee::RefereeType type, RefereeAniType aniType) override {
        Steps.push_back("referee " + EnumName(type) + " " + EnumName(aniType));
    }
    void PlaySkillCardShow(const SkillCardArg& left, const SkillCardArg& right, uint8_t winCard) override {
        Steps.push_back("cards " + std::to_string(left.SkillClassId) + " " +
                        std::to_string(right.SkillClassId) + " wins " + std::to_string(winCard));
    }

    void SetWaitingSelect() { _isWaitingSelect = true; }
    void SetChangingOrder() { _isChangingOrder = true; }
    void SetSpecialAttack(int32_t skillClassId) { _specialAttackSkillClassId = skillClassId; }
    int32_t TotalFans() const { return _currentTotalAddFan; }

  private:
    Routine Step(std::string step) {
        Steps.push_back(step);
        return Wait ? Wait(step) : Routine();
    }
};

// What courts need besides the rules.
League::Documents CourtDocuments();
constexpr int32_t HealingBlock = 56;  // a special that heals after a point by a block

class CourtTest : public testing::Test {
  protected:
    League league;
    Engine engine;
    TestCourt& court = *Object::Create("court")->AddComponent<TestCourt>();

    explicit CourtTest(const League::Documents& documents = CourtDocuments());

    // All that a match tells, from its seed.
    std::vector<std::shared_ptr<VyrBattleNotice>> MakeMatch(int32_t seed) const;
    void Begin();  // up to the first serve, with everybody in place
    template <class... Records>
    void Tell(const Records&... records) {
        VyrBattleNotice notice(sizeof...(Records));
        (notice.AddData(records), ...);
        court.NoticeAction(notice, 0);
    }
    BattleUnit& Unit(uint8_t team, size_t place) const { return *court.GetTeamUnits(team)[place]; }
};

}  // namespace vyr
