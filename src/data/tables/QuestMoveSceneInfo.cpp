/*
 * Reads which screen each type of quest leads to and which hints to show there, and carries out
 * the move. The data belong to each object, but the lobby that does the moving is one for the
 * whole program. SetLobby must have supplied both of its functions before MoveScene is called.
 */
#include "data/tables/QuestMoveSceneInfo.h"

#include "core/common/XmlDataExtension.h"

namespace vyr {

namespace {
QuestMoveSceneInfo::Lobby theLobby;
}

QuestMoveSceneInfo::QuestMoveSceneInfo(const XElement& category) {
    for (const XElement& e : category.Elements("MoveSceneData")) {
        // The reference holds only until the next emplace_back, which comes after this entry is
        // complete.
        MoveSceneData& data = _datas.emplace_back();
        data.QuestType = GetEnum<QuestInfo::QuestType>(e, "QuestType");
        data.MoveSceneType = GetEnum<vyr::MoveSceneType>(e, "MoveSceneType");
        for (const XElement& effect : e.Elements("EffectData")) {
            data.EffectDatas.push_back({GetString(effect, "EffectTarget"), GetVector2(effect, "EffectPos"),
                                        GetVector2(effect, "EffectScale")});
        }
    }
}

const QuestMoveSceneInfo::MoveSceneData* QuestMoveSceneInfo::GetMoveSceneData(
    QuestInfo::QuestType type) const {
    auto found = std::find_if(_datas.begin(), _datas.end(),
                              [=](const MoveSceneData& data) { return data.QuestType == type; });
    return found == _datas.end() ? nullptr : &*found;
}

MoveSceneType QuestMoveSceneInfo::GetMoveSceneType(QuestInfo::QuestType type) const {
    const MoveSceneData* data = GetMoveSceneData(type);
    return data ? data->MoveSceneType : MoveSceneType::None;
}

void QuestMoveSceneInfo::MoveScene(const MoveSceneData& data, std::function<void()> backAction) {
    // Both functions are checked before either is called, so no hints are left behind without a
    // move.
    if (!theLobby.SetEffect || !theLobby.QuickMoveScene) ThrowNull("the lobby");
    // The hints go first, because the lobby keeps them for the next screen that opens.
    theLobby.SetEffect(data.EffectDatas);
    theLobby.QuickMoveScene(data.MoveSceneType, 0, std::move(backAction));
}

void QuestMoveSceneInfo::SetLobby(Lobby lobby) { theLobby = std::move(lobby); }

}  // namespace vyr
