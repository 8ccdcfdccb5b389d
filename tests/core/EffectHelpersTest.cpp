/*
 * Checks the helpers that draw effects: clipping to panels, camera viewports, texture atlases,
 * combined and generated meshes, lines, footprints and a cache. Tests that make scene objects
 * first declare an Engine, then build the objects, run frames of fixed length and read back
 * materials, meshes or viewports. The engine has to come first and outlive the raw pointers that
 * the helpers return.
 */
#include <gmock/gmock.h>

#include "core/client/QzCameraFix.h"
#include "core/client/QzEffectClip.h"
#include "core/client/QzMeshGraph.h"
#include "core/client/VyrCachedObject.h"
#include "core/client/spare/QzCombineTexture.h"
#include "core/client/spare/QzEffectMat.h"
#include "core/client/spare/QzLineRenderer.h"
#include "core/client/spare/QzMaterial.h"
#include "core/client/spare/QzParabola.h"
#include "core/client/spare/QzPathRenderer.h"
#include "core/common/Errors.h"
#include "core/common/Log.h"
#include "engine/Engine.h"
#include "engine/draw/Display.h"
#include "engine/widgets/Panel.h"
#include "engine/world/Camera.h"
#include "engine/world/Material.h"
#include "engine/world/ParticleEffect.h"
#include "engine/world/Renderer.h"

using namespace vyr;
using testing::ElementsAre;

namespace {

template <class T>
T* Make(const char* name, Object* parent = nullptr) {
    return Object::Create(name, parent)->AddComponent<T>();
}

// Every quad gets a mesh of its own, so a test can change the points of one without touching
// another, while the material is shared with the caller.
MeshRenderer* MakeQuad(const char* name, const std::shared_ptr<Material>& material,
                       Object* parent = nullptr) {
    MeshRenderer* renderer = Make<MeshRenderer>(name, parent);
    renderer->Mesh = std::make_shared<Mesh>(Mesh::Quad(1, 1));
    renderer->SetSharedMaterial(material);
    return renderer;
}

}  // namespace

TEST(QzEffectClip, EffectsOfOnePanelShareTheirMaterials) {
    Engine program({.Width = 200, .Height = 100});
    Camera* camera = Make<Camera>("camera");
    camera->IsOrthographic = true;
    camera->Size = 50;
    camera->GetObject()->SetLocalPosition({0, 0, -10});
    Panel* panel = Make<Panel>("panel");
    panel->SetClipping(true);
    panel->SetClipRegion({50, 0}, {100, 50});

    auto source = std::make_shared<Material>();
    auto makeEffect = [&](Object* parent) {
        MeshRenderer* renderer = MakeQuad("effect", source, parent);
        renderer->GetObject()->AddComponent<QzEffectClip>();
        return renderer;
    };
    MeshRenderer* first = makeEffect(panel->GetObject());
    MeshRenderer* second = makeEffect(panel->GetObject());
    MeshRenderer* outside = makeEffect(nullptr);
    EXPECT_EQ(first->SharedMaterial(), second->SharedMaterial());
    EXPECT_NE(first->SharedMaterial(), source);
    // The camera shows 100 units over 100 pixels, so x runs from -100 to 100 and y from -50 to 50.
    // The clip region covers x 0 to 100 and y -25 to 25, which as parts of the screen is 0.5 to 1
    // and 0.25 to 0.75. The vector holds both lower bounds, then both upper ones.
    glm::vec4 window = first->SharedMaterial()->GetVector("_ClipScreen");
    EXPECT_NEAR(glm::distance(window, glm::vec4(0.5f, 0.25f, 1, 0.75f)), 0, 1e-5f);
    EXPECT_EQ(outside->SharedMaterial()->GetVector("_ClipScreen"), glm::vec4(0, 0, 1, 1));

    // Also one that was made while its place was off.
    Object* closed = Object::Create("closed", panel->GetObject());
    closed->Off();
    Object* holder = Object::Create("holder", closed);
    MeshRenderer* late = MakeQuad("late", source, holder);
    // The clip sits on the parent of the quad here, so it has to reach renderers below its own
    // object, and to do so once the branch is switched on.
    holder->AddComponent<QzEffectClip>();
    closed->On();
    EXPECT_EQ(late->SharedMaterial(), first->SharedMaterial());

    // An effect on the window's edge is cut there, with its name.
    ParticleEffect* sparks = MakeEffect("sparks", panel->GetObject());
    sparks->GetObject()->AddComponent<QzEffectClip>();
    sparks->Play();
    for (const DrawnPart& part : Engine::Get<Display>().ListDrawn()) {
        // The left edge of the window is at world x 0, which is pixel 100; half a pixel is left
        // for rounding.
        if (part.Subject == "panel/sparks") EXPECT_GE(part.Area.x, 99.5f);
    }
    sparks->GetObject()->Destroy();

    MeshRenderer* unit = MakeQuad("unit", source);
    // The unit is not below the panel in the tree, so the panel has to be named. The source
    // material stays without the clip value because effects get copies.
    QzEffectClip::SetBattleUnitInClipPanel(*unit->GetObject(), panel);
    EXPECT_EQ(unit->SharedMaterial()->GetVector("_ClipScreen"), window);
    EXPECT_FALSE(source->Has("_ClipScreen"));

    // With the panel its materials go; with the last effect, all.
    std::weak_ptr<Material> inside = first->SharedMaterial(), other = outside->SharedMaterial();
    // Weak pointers let the test watch the materials without keeping them alive. Destroying the
    // panel also ends first, second and late, so these pointers must not be used from here on. The
    // short-lived effect lets one more effect come and go while outside still holds its own
    // material.
    panel->GetObject()->Destroy();
    program.Frame(0.1f);
    makeEffect(nullptr)->GetObject()->Destroy();
    program.Frame(0.1f);
    EXPECT_TRUE(inside.expired());
    EXPECT_FALSE(other.expired());
    outside->GetObject()->Destroy();
    program.Frame(0.1f);
    EXPECT_TRUE(other.expired());
}

TEST(QzEffectMat, FollowsItsCurvesWhileTheEffectPlays) {
    Engine program;
    ParticleEffect* effect = Make<ParticleEffect>("effect");
    effect->SetSharedMaterial(std::make_shared<Material>());
    effect->Duration = 2;
    QzEffectMat* mat = effect->GetObject()->AddComponent<QzEffectMat>();
    AnimationCurve rise({{0, 0, 1, 1}, {1, 1, 1, 1}});
    mat->datas = {{QzEffectMat::EffectProperty::Brightness, rise},
                  {QzEffectMat::EffectProperty::TintAlpha, rise}};
    effect->Play();
    // Ten counted frames make 1 second of the 2, so the curve is read at 0.5. Twelve more reach
    // 2.2 seconds, past the end, where brightness is 0 and not the last curve value.
    program.Frames(11, 0.1f);  // the first one only notices the start
    EXPECT_NEAR(effect->OwnMaterial().GetFloat("_Brightness"), 0.5f, 0.01f);
    EXPECT_NEAR(effect->OwnMaterial().GetColor("_MainTint").a, 0.5f, 0.01f);
    program.Frames(12, 0.1f);
    EXPECT_EQ(effect->OwnMaterial().GetFloat("_Brightness"), 0);
}

TEST(QzCameraFix, KeepsTheShapeOfThePicture) {
    struct Case {
        int Width, Height;
        Rect SizeFix, Fix;
    };
    // CameraSizeFix cuts to 9:16: of 2400 rows 0.8 is 1920, and 1080 by 1920 fits. QzCameraFix
    // leaves 2400 by 1080 whole, and trims 2048 by 1536 to 1280 rows, centred. An empty SizeFix or
    // a y of -1 in Fix leaves that check out.
    const Case cases[] = {
        {1080, 2400, {0, 0.1f, 1, 0.8f}, {0, -1, 1, 0}}, {1536, 2048, {0.125f, 0, 0.75f, 1}, {0, -1, 1, 0}},
        {720, 1280, {0, 0, 1, 1}, {0, -1, 1, 0}},        {2560, 1080, {}, {0.016667f, 0, 0.966667f, 1}},
        {2048, 1536, {}, {0, 0.083333f, 1, 0.833333f}},  {2400, 1080, {}, {0, 0, 1, 1}}};
    auto expectNear = [](Rect actual, Rect expected) {
        EXPECT_NEAR(actual.x, expected.x, 1e-4f);
        EXPECT_NEAR(actual.y, expected.y, 1e-4f);
        EXPECT_NEAR(actual.width, expected.width, 1e-4f);
        EXPECT_NEAR(actual.height, expected.height, 1e-4f);
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(test.Width);
        Engine program({.Width = test.Width, .Height = test.Height});
        // No Camera is added by hand and no frame is run: the component has to bring the camera
        // and set its viewport while it is being added.
        if (test.SizeFix.width > 0)
            expectNear(Make<CameraSizeFix>("size")->GetComponent<Camera>()->Viewport, test.SizeFix);
        if (test.Fix.y >= 0) expectNear(Make<QzCameraFix>("fix")->GetComponent<Camera>()->Viewport, test.Fix);
    }
}

TEST(QzCombineTexture, FillsItsSlotsColumnByColumn) {
    int loaded = 0;
    // Slots of 4 by 4 in an atlas of 8 by 12 make two columns of three, six in all. The fourth
    // picture therefore opens the second column, and a name asked for again keeps its slot without
    // another load.
    QzCombineTexture atlas(4, 4, 8, 12, [&](const std::string& name) {
        loaded++;
        return std::make_shared<Texture>(6, 6, Color::FromHex(name));
    });
    EXPECT_EQ(atlas.GetTextureUvRect("FF0000"), (Rect{0, 0, 0.5f, 1 / 3.0f}));
    EXPECT_EQ(atlas.GetTextureUvRect("00FF00"), (Rect{0, 1 / 3.0f, 0.5f, 1 / 3.0f}));
    atlas.GetTextureUvRect("0000FF");
    EXPECT_EQ(atlas.GetTextureUvRect("FFFFFF").x, 0.5f);
    atlas.GetTextureUvRect("FF0000");
    EXPECT_EQ(loaded, 4);
    // The lowest row of pixels is the last
    EXPECT_EQ(atlas.Atlas()->GetPixel(0, 11), Color::FromHex("FF0000"));
    EXPECT_EQ(atlas.Atlas()->GetPixel(3, 4), Color::FromHex("00FF00"));
    atlas.GetTextureUvRect("111111");
    atlas.GetTextureUvRect("222222");
    // A full atlas throws before it loads, so the count stays at 6.
    EXPECT_THROW(atlas.GetTextureUvRect("333333"), Error);
    EXPECT_EQ(loaded, 6);
}

TEST(QzMaterial, CombinesMeshesOverOneTexture) {
    Engine program;
    QzCombineTexture atlas(4, 4, 8, 8, [](const std::string&) { return std::make_shared<Texture>(4, 4); });
    auto material = std::make_shared<Material>();
    std::vector<MeshRenderer*> renderers = {MakeQuad("a", nullptr), MakeQuad("b", nullptr)};
    renderers[1]->GetObject()->SetLocalPosition({5, 0, 0});
    renderers[1]->Mesh->Uvs[0] = {1.5f, 1.5f};
    std::vector<int> counts;
    MeshRenderer* combined = QzMaterial::Combine(renderers, &counts, material, atlas, 3);
    // The counts are running totals of points, so each one is where the points of the next mesh
    // begin.
    EXPECT_THAT(counts, ElementsAre(4, 8));
    EXPECT_TRUE(renderers.empty());
    EXPECT_EQ(combined->GetObject()->Layer(), 3);
    EXPECT_EQ(combined->SharedMaterial(), material);
    EXPECT_GT(combined->Mesh->Places[4].x, 4);
    // The second quad has the slot from (0, 0.5) with size 0.5. Its 1.5 is held at 1 before it is
    // scaled, giving 0 + 0.5 and 0.5 + 0.5; without that it would reach outside the slot.
    EXPECT_EQ(combined->Mesh->Uvs[4], glm::vec2(0.5f, 1));
    EXPECT_EQ(QzMaterial::Combine(renderers, nullptr, material, atlas, 3), nullptr);
}

TEST(QzMeshGraph, PutsItsTipsAroundTheMiddle) {
    Log::SetQuiet(true);
    QzMeshGraph graph;
    // Two tips are raised to three, and with the middle that makes four points.
    graph.Init(2, 1);
    EXPECT_EQ(graph.GetMesh()->Places.size(), 4u);
    Log::SetQuiet(false);
    graph.Init(6, 100);
    graph.SetApex(1, 0.5f);
    // Tip 1 of six points to 150 degrees, and half of 100 gives length 50. Its texture place is
    // 0.5 + x / 200 and 0.5 + y / 200.
    EXPECT_NEAR(glm::distance(graph.GetMesh()->Places[1], glm::vec3(-43.3013f, 25, 0)), 0, 1e-3f);
    EXPECT_NEAR(glm::distance(graph.GetMesh()->Uvs[1], glm::vec2(0.2835f, 0.625f)), 0, 1e-3f);
    EXPECT_THROW(graph.SetApex(6, 1), IndexError);
    EXPECT_THROW(graph.SetApex(-1, 1), IndexError);
}

TEST(QzLineRenderer, GrowsToItsTarget) {
    Engine program;
    Object* shooter = Object::Create("shooter");
    Object* target = Object::Create("target");
    target->SetLocalPosition({0.5f, 0, 0});
    QzLineRenderer* line = Make<QzLineRenderer>("line");
    LineRenderer* shown = line->GetComponent<LineRenderer>();
    line->shooter = shooter;
    line->target = target;
    EXPECT_FALSE(shown->IsEnabled());
    line->Play();  // takes a second
    program.Frames(5, 0.1f);
    // The tolerance covers one frame, which moves the end by 0.05.
    EXPECT_NEAR(shown->Points[1].x, 0.25f, 0.06f);
    program.Frames(7, 0.1f);
    EXPECT_EQ(shown->Points[1].x, 0.5f);
    EXPECT_FALSE(shown->IsEnabled());
}

TEST(QzPathRenderer, HidesTheOldestFootprints) {
    Engine program;
    QzPathRenderer* path = QzPathRenderer::MakeNew(1);
    const Mesh& mesh = *path->GetComponent<MeshRenderer>()->Mesh;
    // Removing from an empty path has to do nothing.
    path->RemoveLastPoint();
    for (int i = 0; i < 3; i++) path->AddPoints({0, 0, i}, {0, 0, 2});
    EXPECT_THAT(
        std::vector(mesh.Places.begin(), mesh.Places.begin() + 4),
        ElementsAre(glm::vec3(-1, 0, -1), glm::vec3(1, 0, -1), glm::vec3(-1, 0, 1), glm::vec3(1, 0, 1)));
    // Each footprint has four points. Despite its name the method takes the oldest: points 0 to 7
    // turn transparent but keep their places, and the mesh is emptied only when the third
    // footprint goes.
    path->RemoveLastPoint();
    path->RemoveLastPoint();
    EXPECT_EQ(mesh.Colors[7].a, 0);
    EXPECT_EQ(mesh.Colors[8].a, 1);
    path->RemoveLastPoint();
    EXPECT_TRUE(mesh.Places.empty());
}

TEST(QzParabola, PassesThroughItsValues) {
    QzParabola parabola;
    // The values are those at 0, 0.5 and 1, which gives 4x(1 - x).
    parabola.Set(0, 1, 0, 0.5f);
    EXPECT_FLOAT_EQ(parabola.GetValue(0.25f), 0.75f);
    EXPECT_FLOAT_EQ(parabola.GetGradient(0), 4);
}

TEST(VyrCachedObject, DropsWhatWasNotUsedForLongest) {
    std::string loaded;
    VyrCachedObject<int, std::string> cache(6, [&](int key) {
        loaded += std::to_string(key);
        return "v" + std::to_string(key);
    });
    for (int key : {1, 2, 3, 4, 5, 6, 1}) cache.Get(key);
    EXPECT_FALSE(VyrCachedObject<>::CheckGC());
    // The cache holds six, so 7 pushes out 2. CheckGC belongs to the class, not to one cache, and
    // answers true once after a drop.
    EXPECT_EQ(cache.Get(7), "v7");  // 1 stays, as it was asked for again
    EXPECT_TRUE(VyrCachedObject<>::CheckGC());
    EXPECT_FALSE(VyrCachedObject<>::CheckGC());
    // A key that is already held keeps its value, so v7 stays.
    cache.AddCache(7, "other");
    EXPECT_EQ(cache.Get(7) + cache.Get(1) + cache.Get(2), "v7v1v2");
    EXPECT_EQ(loaded, "12345672");
}
