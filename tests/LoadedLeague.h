// The league's own tables, loaded once for all tests of a class. With an interface: LeagueTables.h.
#pragma once
#include <gtest/gtest.h>

#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"

namespace vyr {

class LoadedLeague : public testing::Test {
  protected:
    static void SetUpTestSuite() {
        Log::SetQuiet(true);
        InfoManager::Clear();
        InfoManager::SetEnvironment({});
        InitRecords();
        InfoManager::Init(InfoManager::InitType::Normal);
        Log::Clear();
    }
    static void TearDownTestSuite() { InfoManager::Clear(); }
};

}  // namespace vyr
