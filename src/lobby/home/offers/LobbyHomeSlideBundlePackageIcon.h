// Bundles of packages that are on offer now.
#pragma once
#include <functional>
#include <memory>
#include <vector>

#include "core/common/Collections.h"
#include "data/records/RecordNames.h"
#include "engine/Component.h"

namespace engine {
class Label;
class Picture;
}  // namespace engine

namespace vyr {
using namespace engine;

class Badge;
class HomeSlide;
struct ResponseBundlePackageGetMine;

class LobbyHomeBundlePackageObj : public Component {
  public:
    using Schedule = std::shared_ptr<BundlePackageScheduleInstance>;

    void Set(Schedule schedule, std::function<void(uint32_t)> clicked);
    void Refresh();         // its time
    void RefreshNewIcon();  // something in it is free, and was not taken yet
    const BundlePackageScheduleInstance& Scheduled() const { return *_schedule; }

  private:
    void ClickSelf();

    Schedule _schedule;
    std::function<void(uint32_t)> _clicked;
    Click NAMED(bundleButton, &LobbyHomeBundlePackageObj::ClickSelf);
    Child<Picture> NAMED(imgTexture, Inside(bundleButton));
    Child<Label> NAMED(titleLabel, Inside(bundleButton));
    Child<Label> NAMED(remainTimeLabel, Inside(bundleButton));
    Child<Badge> NAMED(newBadge);
};

class LobbyHomeSlideBundlePackageIcon : public Component {
  public:
    void Refresh();
    void RefreshRemainTime();  // once a second
    // What the player has bought of them, once each; the marks depend on it.
    void FetchRecords(std::function<void()> end);

  private:
    void TakeRecord(const ResponseBundlePackageGetMine& answer);
    void RefreshNewIcons();
    void ClickBundle(uint32_t scheduleId);

    std::vector<Ref<LobbyHomeBundlePackageObj>> _objList;
    HashSet<uint32_t> _fetched{Present};  // schedules
    Child<HomeSlide> NAMED(slide);
};

}  // namespace vyr
