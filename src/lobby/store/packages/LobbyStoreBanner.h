// The packages that a store features, one after the other. A tap buys the one in view.
//
//   Child<LobbyStoreBanner> NAMED(storeBanner);
//   storeBanner->Init(PackageGroup::Store, Bound(this, &Store::BuyPackage));
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "data/enums/GameEnums.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"
#include "engine/Event.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class HomeSlide;

class LobbyStoreBannerObj : public Component {
  public:
    using BuyAction = std::function<void(const PackageScheduleInstance&)>;
    void Set(std::shared_ptr<PackageScheduleInstance> schedule, BuyAction buyAction);

  private:
    void ClickSelf() { _buyAction(*_schedule); }

    std::shared_ptr<PackageScheduleInstance> _schedule;
    BuyAction _buyAction;

    Click NAMED(bannerButton, &LobbyStoreBannerObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(bannerButton));
    Child<Label> NAMED(nameLabel, Inside(bannerButton));
    Child<Object> NAMED(efficiencyObj, Inside(bannerButton));
    Child<Label> NAMED(efficiencyLabel, Inside(efficiencyObj));
};

class LobbyStoreBanner : public Component {
  public:
    Event<> Changed;  // there are others, or none; they show after it

    void Init(PackageGroup group, LobbyStoreBannerObj::BuyAction buyAction);
    bool IsEmpty() const { return _schedules.empty(); }
    void Refresh();  // by itself as long as it can be seen
    void OnEnable() override;

  private:
    using Schedules = std::vector<std::shared_ptr<PackageScheduleInstance>>;

    Schedules FindSchedules() const;
    void RefreshCurrentSchedule();
    Routine CoPackageScheduleCheck();

    PackageGroup _group{};
    LobbyStoreBannerObj::BuyAction _buyAction;
    Schedules _schedules;
    std::vector<Ref<LobbyStoreBannerObj>> _objList;

    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr
