// What the whole game asks of the program around it: who plays, what time it is, the stored settings, the way
// from scene to scene.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "app/NoticeBoard.h"
#include "app/PlayerPrefs.h"
#include "app/SceneFlow.h"
#include "core/common/DateTime.h"
#include "data/enums/CameraLayer.h"
#include "data/enums/GameEnums.h"
#include "data/enums/ShaderType.h"
#include "data/enums/TagType.h"

namespace engine {
class Object;
class Shader;
}  // namespace engine

namespace vyr {
using namespace engine;

class ClientPlayerInstance;
class SocialLink;
class MailInstance;
class PlayerInstance;
struct TrainingInstance;

class GameManager : public PlayerPrefs, public SceneFlow, public NoticeBoard {
  public:
    // The title again, as after the program's start; done at the beginning of the next frame.
    static void RestartGame();

    // None before the login; a new one after each.
    static ClientPlayerInstance* MyPlayer();
    static void SetMyPlayer(const PlayerInstance& player, std::shared_ptr<SocialLink> socialLink,
                            std::shared_ptr<TrainingInstance> training);
    static void ClearMyPlayer();
    static uint32_t MyPlayerId();  // 0: none

    // The device's local time, put right by the server's clock. Everybody else asks InfoManager::Now(), which is
    // set to it in every frame.
    static DateTime ServerTime();
    static void SetServerTime(DateTime now);
    static bool IsDebug();  // diagnoses are logged
    static const std::string& PatchPath();
    static const std::string& AssetPassword();  // of the patched files on this device
    static bool GetCurrentOverrideConstValue(OverrideConstType type, int32_t& value);

    static DeckType GetLastDeckType(BattleType type);
    static void SetLastDeckType(BattleType type, DeckType deckType);

    static void SetTimeScale(float timeScale);
    static void SetTargetFrameRate(int32_t qualityType);  // SettingQualityType; stored

    static int GetLayer(CameraLayer layer) { return static_cast<int>(layer); }  // its number in the engine
    static const engine::Shader* GetShader(ShaderType type);
    static const engine::Shader* GetShader(const std::string& name);  // none when there is no such

    static bool IsValidMail(const MailInstance& mail);
    static std::vector<uint32_t>& VisitPlayerIdList();  // whose rooms were visited by chance

    static bool IsAutoDialogue();
    static void SetAutoDialogue(bool isAuto);

    static void GotoMarketURL();
    static void GotoCsUrl();
    static void GotoCommunityUrl();
    static void GotoTermsUrl();
    static void GotoPrivacyUrl();

    // ---- nobody uses these so far ----

    static uint32_t GetLayerMask(CameraLayer layer) { return LayerBit(layer); }
    static uint32_t AddLayerMask(uint32_t mask, CameraLayer layer) { return mask | LayerBit(layer); }
    static bool IsTag(const engine::Object& object, TagType type);
};

}  // namespace vyr
