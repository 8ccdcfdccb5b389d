// How a way to an item is told, and where its button leads.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "client/records/ItemGetData.h"
#include "data/tables/RewardGood.h"
#include "engine/draw/Color.h"

namespace vyr {
using namespace engine;

struct ItemRoute {
    const char* Title = "";
    Color TitleColor;
    std::string Name, Note;
    vyr::Difficulty Difficulty{};
    int32_t Stars = NoStage;  // the bits of StageClearInstance::Star
    static constexpr int32_t NoStage = -1;

    using Data = std::shared_ptr<const ItemGetData>;
    static std::vector<Data> Find(const RewardGoodFixed& good);  // the open ones first
    static ItemRoute Of(const ItemGetData& data);

    struct Search {
        RewardGoodFixed good;  // and how many are needed; 0: any
        std::function<void()> stageReadyClosed;
        std::function<void()> back;  // from a store or draw
    };
    static void GoTo(const ItemGetData& data, const Search& search);
};

}  // namespace vyr
