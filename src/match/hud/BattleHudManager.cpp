/*
 * Decides whose hud is shown above the units of a match and where it stands on the interface.
 * OnStep works out who is shown, from _allTime for everyone, _chosenUnits, and _unitTimes for
 * single units, and fades the common container to match. OnLateStep then places the huds:
 * GetPlaceAbove gives the wished places, and StandApart stacks those that overlap. Skill names,
 * debug texts and fan counters come from pools through GetIdle. Init has to come first, since the
 * places need both cameras.
 */
#include "match/hud/BattleHudManager.h"

#include <algorithm>
#include <cmath>

#include "app/GameManager.h"
#include "data/load/InfoManager.h"
#include "data/tables/BuffInfo.h"
#include "engine/Clock.h"
#include "engine/Scene.h"
#include "engine/SmoothDamp.h"
#include "engine/widgets/Widget.h"
#include "engine/world/Camera.h"
#include "engine/world/Renderer.h"
#include "match/court/BattleBall.h"
#include "match/court/BattleUnit.h"
#include "match/court/camera/BattleCamera.h"
#include "match/hud/BattleHudSkillNameText.h"
#include "match/hud/BattleUnitHud.h"
#include "match/play/BattleManager.h"
#include "ui/figure/UnitAnimator.h"

COMPONENT(vyr::BattleHudManager)

namespace vyr {

constexpr float shownSeconds = 3;

// The manager may be null, so whatever reads _manager asks first; the cameras are needed for every
// place.
void BattleHudManager::Init(BattleManager* manager, Camera& uiCamera, Camera& battleCamera) {
    _manager = manager;
    _uiCamera = &uiCamera;
    _battleCamera = &battleCamera;
    _isShowDebugText = GameManager::GetLocalBool(PlayerPrefKey::SettingShowBattleDebugText, true);
    Hide();
}

void BattleHudManager::SetUnits(const std::vector<BattleUnit*>& units) {
    // Destroyed while the dictionary still leads to them; after Clear nothing here would.
    for (const auto& [id, hud] : _unitHuds) hud->GetObject()->Destroy();
    _unitHuds.Clear();
    for (BattleUnit* unit : units) {
        BattleUnitHud* hud = MakeInstance(unitHudPattern.Get(), container->GetObject());
        hud->Set(*this, *unit);
        _unitHuds.Set(unit->Id, hud);
    }
}

// ---- Places ----

glm::vec3 BattleHudManager::GetUiPosition(const Camera& battleCamera, const Camera& uiCamera,
                                          glm::vec3 position) {
    glm::vec3 place = uiCamera.FromViewport(battleCamera.ToViewport(position));
    return {place.x, place.y, 0};
}
glm::vec3 BattleHudManager::GetUiPosition(glm::vec3 position) const {
    return GetUiPosition(*_battleCamera, *_uiCamera, position);
}

// A name at the edge can be read as long as its player is seen, and is not below the cards on the right.
static glm::vec3 KeepInSight(const Camera& uiCamera, glm::vec3 place) {
    constexpr float NameHalf = 120, Cards = 190;
    float left = uiCamera.FromViewport({0, 0, 0}).x, right = uiCamera.FromViewport({1, 0, 0}).x;
    // Who has left the screen is not clamped, so the name goes out with the player instead of
    // sticking to the edge. On the right 120 + 190 = 310 stay free, on the left 120.
    if (place.x > left && place.x < right) place.x = std::clamp(place.x, left + NameHalf, right - NameHalf - Cards);
    return place;
}

// In the world: over its head.
static glm::vec3 PointAbove(const BattleUnit& unit, float metres) {
    Object* head = unit.UnitAnimator()->GetBone("Bip001 Head");
    return (head ? head->Position() : unit.ScenePosition()) + glm::vec3(0, metres, 0);
}

static constexpr float highestText = 0.74f;  // of the screen: a clash is shown above

glm::vec3 BattleHudManager::GetPlaceAbove(const BattleUnit& unit, float metres) const {
    constexpr float alarm = 120;  // what may stand on it
    glm::vec3 place = GetUiPosition(PointAbove(unit, metres));
    // Capped 120 scaled units below the text line, so that an alarm standing on the hud still ends
    // under it.
    place.y = std::min(place.y, _uiCamera->FromViewport({0, highestText, 0}).y - alarm * GetObject()->WorldScale().y);
    return KeepInSight(*_uiCamera, place);
}

// Three cases: seen from behind, a fixed place beside the unit; beyond the end line, below the
// feet; otherwise beside the head, away from the net. The text has a local rise of its own, told
// here as risen, and the last two cases make up for it.
glm::vec3 BattleHudManager::GetTextPlace(glm::vec3 head, float risen, int line) const {
    constexpr float aside = 100, endLine = 8.1f, belowFeet = 42, lineHeight = 50;
    constexpr glm::vec3 besideServer(170, -220, 0);  // on the free floor: seen from behind, his mates stand above him
    glm::vec3 place = GetUiPosition(head);
    float scale = GetObject()->WorldScale().x;
    if (_manager && _manager->battleCamera->IsBehind()) return place + besideServer * scale;
    if (std::abs(head.x) > endLine) {
        place = GetUiPosition({head.x, 0, head.z});
        place.y -= (belowFeet + lineHeight * static_cast<float>(line) + risen) * scale;
        return KeepInSight(*_uiCamera, place);
    }
    place.x += std::copysign(aside * scale, head.x);
    // The object stays lower by as much as the text has risen, so the text itself stops at the
    // line.
    place.y = std::min(place.y, _uiCamera->FromViewport({0, highestText, 0}).y - risen * scale);
    return KeepInSight(*_uiCamera, place);
}

// Nothing while one of several players is to be chosen: then their names count more.
void BattleHudManager::FindPlay() {
    constexpr float aroundBall = 42, headTop = 0.25f, width = 0.22f;
    _play.clear();
    const BattleBall* ball = _manager && !_isChoosing ? _manager->Ball() : nullptr;
    if (!ball || !ball->meshRenderer->IsEnabled()) return;
    glm::vec2 place = GetUiPosition(ball->meshRenderer->GetObject()->Position());
    _play.push_back({nullptr, place, glm::vec2(aroundBall * GetObject()->WorldScale().x)});
    // Either of the two may be missing or inactive. Their box follows from the height of the
    // figure on the interface: 200 from the feet to above the head gives half sizes of 44 and 100.
    for (const BattleUnit* unit :
         {ball->Awaiting().Get(), _manager->GetUnit(_manager->TempBlockData.MainBlockerId)}) {
        if (!unit || !unit->IsActive()) continue;
        glm::vec2 head = GetUiPosition(PointAbove(*unit, headTop)), feet = GetUiPosition(unit->ScenePosition());
        float height = std::abs(head.y - feet.y);
        _play.push_back({unit, (head + feet) / 2.0f, {width * height, height / 2}});
    }
}

// Boxes overlap when their middles are closer than both halves together, on both axes at once.
// With halves of 42 and 60 and middles 90 apart, way.x is -12; touching edges give 0 and do not
// count. The ball has no unit, so it counts for everyone.
bool BattleHudManager::IsCoveringPlay(const BattleUnit& unit, glm::vec3 place, glm::vec2 size) const {
    glm::vec2 half = size * GetObject()->WorldScale().x / 2.0f;
    return std::ranges::any_of(_play, [&](const Play& play) {
        glm::vec2 way = glm::abs(play.Place - glm::vec2(place)) - play.Half - half;
        return play.Unit != &unit && way.x < 0 && way.y < 0;
    });
}

struct ShownHud {
    BattleUnitHud* Hud;
    glm::vec3 Place;
    glm::vec2 Size;
    float Height;  // where it comes to stand
    bool IsChosen, IsBehind = false;
};

// Those that would cover each other stand one above the other. Who can be chosen comes first: others fade behind
// him.
static void StandApart(std::vector<ShownHud>& all) {
    // False sorts before true, so the chosen come first, and within each group the lowest. Later
    // ones yield to earlier ones.
    std::ranges::sort(all, {},
                      [](const ShownHud& shown) { return std::pair(!shown.IsChosen, shown.Height); });
    for (size_t i = 0; i < all.size(); i++) {
        for (size_t lower = 0; lower < i; lower++) {
            glm::vec2 size = (all[lower].Size + all[i].Size) / 2.0f;
            bool isCovered = std::abs(all[lower].Place.x - all[i].Place.x) < size.x &&
                             std::abs(all[lower].Height - all[i].Height) < size.y - 1;
            if (!isCovered) continue;
            if (all[lower].IsChosen && !all[i].IsChosen) {
                all[i].IsBehind = true;
                continue;
            }
            // Two huds 40 high at 100 and 120 overlap, so the second goes to 140. The gap is then
            // the full size and not below size.y - 1, so rounding cannot make the same pair count
            // as covered again. Each move goes upwards, which is why starting over comes to an
            // end.
            all[i].Height = all[lower].Height + size.y;
            lower = static_cast<size_t>(-1);  // it may have come before another one
        }
    }
}

void BattleHudManager::OnLateStep() {
    constexpr float belowChoice = 0.71f;  // of the screen
    // The list serves IsCoveringPlay and nothing below, so it is renewed even when no hud is seen.
    FindPlay();
    const float scale = GetObject()->WorldScale().x;
    std::vector<ShownHud> all;
    for (const auto& [id, hud] : _unitHuds) {
        if (!hud->IsSeen()) continue;
        glm::vec3 place = GetPlaceAbove(*hud->Unit(), hud->Height());
        // Places behind the camera are so far away that nothing can be told apart there.
        if (_battleCamera->ToViewport(PointAbove(*hud->Unit(), hud->Height())).z > _battleCamera->Near)
            all.push_back({hud, place, hud->Size() * scale, place.y, _chosenUnits.Contains(id)});
        else
            hud->StandAt(place, 0);
    }
    StandApart(all);
    float lower = 0;  // all of them, so that none lies over what the choice of a target says
    float highest = _uiCamera->FromViewport({0, belowChoice, 0}).y;
    for (const ShownHud& shown : all) {
        // The highest top decides for all: if it ends 30 above the line, the whole stack goes down
        // by 30 and keeps its gaps. With all tops below the line lower stays 0.
        if (_isChoosing) lower = std::max(lower, shown.Height + shown.Size.y / 2 - highest);
    }
    for (const ShownHud& shown : all) {
        shown.Hud->StandAt(shown.Place, shown.Height - lower - shown.Place.y);
        shown.Hud->GiveWay(shown.IsBehind);
    }
}

BattleUnit* BattleHudManager::GetTouchedUnit(glm::vec2 screenPoint) const {
    for (const auto& [id, hud] : _unitHuds) {
        if (hud->IsAt(screenPoint)) return hud->Unit();
    }
    return nullptr;
}

// ---- Who is shown ----

void BattleHudManager::PlayShowUnits(const std::vector<uint32_t>& unitIds, bool isShowReceivePower,
                                     bool isBrief) {
    _isBrief = isBrief;
    _isChoosing = isShowReceivePower;
    // Added to those chosen before; ClearShowUnits has to come first for a fresh set.
    for (uint32_t id : unitIds) _chosenUnits.Add(id);
    for (const auto& [id, hud] : _unitHuds) hud->ShowReceivePower(isShowReceivePower);
}

// Emptying the three sources alone would only start a fade in OnStep; setting the alpha makes it
// immediate.
void BattleHudManager::Hide() {
    _allTime = 0;
    _chosenUnits.Clear();
    _unitTimes.Clear();
    container->SetAlpha(0);
    for (const auto& text : _skillNames) text->Off();
}

void BattleHudManager::PressScreen() {
    constexpr float quick = 1;
    if (_isTouchLocked) return;
    // The exchange reads the time since the last touch and starts it anew. _sincePress begins at
    // 100, so the very first touch does not count as the second of a pair, while a third quick one
    // starts the three seconds again.
    if (std::exchange(_sincePress, 0.0f) < quick) _allTime = shownSeconds;
}

// On real time: also while the match is paused.
void BattleHudManager::OnStep() {
    float passed = Clock::RealDelta();
    _sincePress += passed;
    _allTime = std::max(0.0f, _allTime - passed);
    for (const auto& [id, hud] : _unitHuds) {
        float* left = _unitTimes.Find(id);
        if (left && (*left -= passed) <= 0) _unitTimes.Remove(id);
    }
    bool isAny = _allTime > 0 || !_chosenUnits.empty() || !_unitTimes.empty();
    float alpha =
        SmoothDamp(container->Alpha(), isAny ? 1.0f : 0.0f, _fadeSpeed, 0.15f, Clock::RealDelta(), 5);
    // Damping only creeps towards 0, so the last hundredth is cut off. The loop below waits for
    // the exact 0 before it switches the huds off.
    container->SetAlpha(!isAny && alpha < 0.01f ? 0 : alpha);
    for (const auto& [id, hud] : _unitHuds) {
        bool isShown = _allTime > 0 || _chosenUnits.Contains(id) || _unitTimes.Contains(id);
        // A unit shown just for its buff is brief; while _allTime runs, nobody is.
        if (isShown) hud->SetBrief(_allTime <= 0 && (_isBrief || !_chosenUnits.Contains(id)));
        // While the last ones fade out their huds stay on, or the container would have nothing
        // left to fade.
        if (isAny || container->Alpha() == 0) hud->SetShown(isShown);
    }
}

void BattleHudManager::ShowBuff(const VyrBattleActionResultAddBuff& data) {
    const BuffInfo* buff = InfoManager::BuffInfos().Find(data.BuffClassId);
    const Ref<BattleUnitHud>* hud = _unitHuds.Find(data.UnitId);
    if (!buff || !hud) return;
    (*hud)->AlarmBuff(*buff);
    // Replaces what was left: a second buff after two seconds gives three more, not four.
    _unitTimes.Set(data.UnitId, shownSeconds);
}

// ---- What rises ----

template <class T>
T& BattleHudManager::GetIdle(std::vector<Ref<T>>& pool, const Template<T>& pattern) {
    // Who has switched itself off is free again; the pool grows only when all are busy.
    for (const Ref<T>& made : pool) {
        if (!made->IsActive()) return *made;
    }
    return *pool.emplace_back(MakeInstance(pattern.Get(), GetObject()));
}

void BattleHudManager::ShowSkillNameText(BattleUnit& target, const SkillInfo& skill,
                                         const ShowDataHudNameText& data) {
    GetIdle(_skillNames, skillNamePattern).Play(*this, target, skill, data);
}

bool BattleHudManager::IsShowingTeam() const { return _manager && _manager->battleCamera->IsShowingTeam(); }
bool BattleHudManager::IsPause() const { return _manager && _manager->IsPause; }

void BattleHudManager::PlayDebugText(BattleUnit& unit, const std::string& text, const std::string& iconName,
                                     Color color) {
    if (_isShowDebugText) GetIdle(_debugTexts, debugTextPattern).Play(*this, unit, text, iconName, color);
}

void BattleHudManager::SetShowDebugText(bool isShown) {
    _isShowDebugText = isShown;
    if (isShown) return;
    for (const auto& text : _debugTexts) text->Off();
}

// One counter for each unit.
void BattleHudManager::PlayAddFan(BattleUnit& unit, const BattleAddFanCoinData& data, FanAction arrived) {
    // A counter still up for this unit is played again with the new data, so that no second one
    // lies over it.
    auto running = std::ranges::find_if(
        _fans, [&](const auto& fans) { return fans->IsActive() && fans->Unit().Get() == &unit; });
    BattleAddFanObj& fans = running == _fans.end() ? GetIdle(_fans, addFanPattern) : **running;
    fans.Play(*this, unit, data, std::move(arrived));
}

void BattleHudManager::PauseFanObj(bool isPause) {
    for (const auto& fans : _fans) fans->SetPause(isPause);
}

}  // namespace vyr
