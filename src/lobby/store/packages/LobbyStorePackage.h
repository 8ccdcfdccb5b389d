// The packages of a store, side by side: those that go on giving, offers for this player alone, and those
// that everybody can buy for some time. The list follows the time and the player by itself.
//
//   Child<LobbyStorePackage> NAMED(storePackage);
//   storePackage->Init(Bound(this, &Store::CountUp));    // what runs when the player has seen what came
//   storePackage->Show(PackageGroup::Store);                // those that this store sells
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "ui/Rows.h"

namespace engine {
class Label;
class ScrollView;
}  // namespace engine

namespace vyr {

class LobbyStorePackageObj;
class LobbyStorePackagePopupObj;
class LobbyStoreStepPackageObj;
class StepPackageInfo;
struct Gains;

class LobbyStorePackage : public Component {
  public:
    using Schedules = std::vector<std::shared_ptr<PackageScheduleInstance>>;

    static Schedules FindSchedules(PackageGroup group);  // that can be seen, in the order shown
    void Init(std::function<void(const Gains&)> rewarded = {});
    void Show(PackageGroup group);
    void Hide() { Off(); }
    void MoveFocusScroll(int32_t packageClassId);  // to the start when it is not for sale
    // Asks first. If it can't be bought now, the player is told why.
    void BuyPackage(const PackageScheduleInstance& schedule);
    void OnEnable() override;

  private:
    using Offers = std::vector<std::shared_ptr<PackagePopupInstance>>;

    std::vector<const StepPackageInfo*> FindStepPackages() const;
    Offers FindOffers() const;
    void Refresh();
    void RefreshCurrentSchedule();
    Routine CoUpdate();
    Object* FindCard(int32_t packageClassId) const;

    void ClickStepPackage(const StepPackageInfo& info);
    void Buy(int32_t packageClassId);

    PackageGroup _group = PackageGroup::Store;
    std::function<void(const Gains&)> _rewarded;
    Offers _offers;
    Schedules _schedules;
    Rows<LobbyStoreStepPackageObj> _stepObjList;
    Rows<LobbyStorePackagePopupObj> _popupObjList;
    Rows<LobbyStorePackageObj> _packageObjList;

    Child<ScrollView> NAMED(scrollView);
    Child<Object> NAMED(stepRow, Inside(scrollView));
    Template<LobbyStoreStepPackageObj> NAMED(stepPattern, Inside(stepRow));
    Child<Object> NAMED(popupRow, Inside(scrollView));
    Template<LobbyStorePackagePopupObj> NAMED(popupPattern, Inside(popupRow));
    Child<Object> NAMED(packageRow, Inside(scrollView));
    Template<LobbyStorePackageObj> NAMED(packagePattern, Inside(packageRow));
    Child<Label> NAMED(emptyLabel);
};

}  // namespace vyr
