/*
 * Plays a named timeline over the court and lets live figures follow its skeletons meanwhile. The
 * constructor makes the show, raises its cameras and sets it to manual; Add then binds a figure's
 * surface to a root inside the show, and SetTime moves the timeline and the borrowed eyes
 * together. When there is no such show, _show stays empty and only IsThere, IsRunning and the
 * destructor may be used, as the other methods reach through it.
 */
#include "match/play/SkillStage.h"

#include <glm/geometric.hpp>

#include "core/client/QzCameraFix.h"
#include "core/common/Log.h"
#include "core/common/Numbers.h"
#include "data/load/InfoManager.h"
#include "data/tables/SkillDirectionInfo.h"
#include "data/tables/SkillTimeLineInfo.h"
#include "engine/world/Animator.h"
#include "engine/world/Camera.h"
#include "engine/world/Figure.h"
#include "engine/world/Material.h"
#include "engine/world/Mesh.h"
#include "engine/world/Renderer.h"
#include "engine/world/Timeline.h"
#include "match/court/BallRim.h"
#include "match/court/camera/BattleBloom.h"
#include "ui/figure/GraphicLevelManager.h"
#include "ui/figure/UnitAnimator.h"

namespace vyr {

// On the bones of a skeleton of the stage.
class SkillStage::BorrowedFigure {
  public:
    // The last animation is noted before Wait replaces it. If the animator is no longer playing
    // it, _part stays 0 and the destructor hands that back.
    BorrowedFigure(UnitAnimator& figure, const Object& root) : _figure(&figure), _ani(figure.LastPlayAni()) {
        const Animator& animator = *figure.Animator();
        if (animator.IsPlaying(ToLower(EnumName(_ani)))) _part = animator.Part();
        // Must come before ChangeBones: these are the figure's own bones, which the destructor
        // puts back.
        _bones = figure.SkinnedMeshRenderer()->Bones();
        figure.eyeLock = true;
        figure.PlayAni(UnitAniType::Wait);
        figure.SkinnedMeshRenderer()->ChangeBones(root);
        figure.SetLayer(CameraLayer::BattleSkill);
        figure.Material().SetColor("_OutLineColor", Color());  // a rim of light
    }
    ~BorrowedFigure() {
        // The figure can be gone before the show is; then there is nothing to give back.
        if (!_figure) return;
        _figure->SkinnedMeshRenderer()->SetBones(std::move(_bones));
        _figure->SetLayer(CameraLayer::BattleUnit);
        // The constructor wrote over _OutLineColor, so the figure's own outline type is applied
        // again.
        _figure->SetOutline(_figure->CurrentOutlineType());
        _figure->PlayAni(_ani, _part);
        _figure->eyeLock = false;
    }
    BorrowedFigure(const BorrowedFigure&) = delete;

    void SetEyes(const ShowDataFaceAni* eyes) {
        // Null and an empty list both count as no eyes: the face is reset once and MoveEyes then
        // leaves it alone.
        _hasEyes = eyes && !eyes->EyeDatas.empty();
        if (_hasEyes)
            _figure->SetCustomEyeData(UnitModelInfo::EyeWrapData(eyes->EyeDatas));
        else
            _figure->InitEye();
    }
    void MoveEyes(float seconds) {
        if (_hasEyes && _figure) _figure->UpdateEye(seconds);
    }

  private:
    Ref<UnitAnimator> _figure;
    bool _hasEyes = false;
    std::vector<Ref<Object>> _bones;
    UnitAniType _ani;
    float _part = 0;
};

// Where the picture leaves bars, the court would show in them.
static void FillBars(const Camera& camera) {
    if (camera.Viewport == Rect{0, 0, 1, 1}) return;
    auto* bars = Object::Create("bars", camera.GetObject())->AddComponent<Camera>();
    // Lower depth is drawn first: under a camera at 5 this one gets 4.9. It therefore needs the
    // depth of the picture's camera to be set already. With no layers it draws nothing but its
    // background.
    bars->Depth = camera.Depth - 0.1f;
    bars->Layers = 0;
    bars->Background = camera.Background;
}

SkillStage::SkillStage(const std::string& name, Object* parent, const BattleBackgroundData& background)
    : _show(MakeStage(name, parent)) {
    constexpr float depth = 5;  // over the cameras of the court, below the interface
    if (!_show) {
        Log::Once(LogLevel::Warning, "There is no show " + name);
        return;
    }
    bool isBright = GraphicLevelManager::CanUseGraphicContent(GraphicContentType::BattleBloom);
    for (Camera* camera : _show->GetObject()->GetComponentsInChildren<Camera>(true)) {
        camera->Depth = depth;
        if (isBright) camera->Effect = BattleBloom(background);
        camera->GetObject()->AddComponent<QzCameraFix>();
        FillBars(*camera);
    }
    // From here on the show moves only when SetTime evaluates it, so it keeps step with the
    // caller's clock.
    _show->IsManual = true;
}

SkillStage::~SkillStage() {
    // Members would only go after this body. Without the early clear, the surfaces would still
    // hang on the bones of a show that is being destroyed.
    _figures.clear();
    if (_show) _show->GetObject()->Destroy();
}

bool SkillStage::IsThere() const { return _show; }
Timeline& SkillStage::Show() const { return *_show; }

// Nothing is changed when the root is missing. Add a figure only once per stage: a second
// borrowing would note the stage's bones as the figure's own. With keepsEyes, SetEyes is not
// called at all, so the figure's eye data stays untouched.
bool SkillStage::Add(UnitAnimator& figure, const std::string& root, const ShowDataFaceAni* eyes, bool keepsEyes) {
    Object* bones = _show->GetObject()->FindPath(root);
    if (!bones) return false;
    _figures.push_back(std::make_unique<BorrowedFigure>(figure, *bones));
    if (!keepsEyes) _figures.back()->SetEyes(eyes);
    return true;
}

void SkillStage::SetColor(Color school) {
    constexpr Color night = Color::Hex(0x0C1833);
    for (PictureRenderer* picture : _show->GetObject()->GetComponentsInChildren<PictureRenderer>(true)) {
        std::string_view name = picture->GetObject()->Name();
        if (!name.starts_with("School")) continue;
        // The longer names are tested first, because they begin with School too. Dark goes 55
        // percent of the way to night, light 30 percent towards the default colour.
        picture->Tint = name.starts_with("SchoolDark")    ? Lerp(school, night, 0.55f)
                        : name.starts_with("SchoolLight") ? Lerp(school, Color(), 0.3f)
                                                          : school;
    }
}

void SkillStage::ShowBalls(const std::string& fileName, std::shared_ptr<Texture> picture,
                           std::shared_ptr<Texture> matCap) {
    // The lookup uses the name in lower case. Without an entry or a picture the balls keep the
    // look they have in the show.
    const auto* timeline = InfoManager::SkillTimeLineInfo().SkillTimeLineDatas.Find(ToLower(fileName));
    if (!timeline || !picture) return;
    for (const auto& ball : timeline->BallDatas) {
        const Object* bone = _show->GetObject()->FindPath(ball.BoneName);
        auto* renderer = bone ? bone->GetComponent<MeshRenderer>() : nullptr;
        if (!renderer) {
            Log::Error("SkillTimeLineInfo Error : " + fileName +
                       (bone ? ", no renderer BoneName : " : ", Can not found BoneName : ") + ball.BoneName);
            // One bad bone costs only its own ball; the others are still dressed.
            continue;
        }
        renderer->OwnMaterial().SetTexture("_MainTex", picture);
        renderer->OwnMaterial().SetTexture("_CapTex", matCap);
        // The distance of the first point from the mesh's origin, which is the radius if the ball
        // is centred there: a point at (3, 4, 0) gives 5.
        renderer->GetObject()->AddComponent<BallRim>()->Radius = glm::length(renderer->Mesh->Places.front());
    }
}

// A time equal to the duration already counts as over.
bool SkillStage::IsRunning(float time) const { return _show && time < _show->Duration(); }

void SkillStage::SetTime(float time, float passed) {
    _show->SetTime(time);
    _show->Evaluate();
    for (const auto& figure : _figures) figure->MoveEyes(passed);
}

}  // namespace vyr
