// An interface over the league's own tables, which are loaded once for all tests of a class: for what must
// hold for each of their rows.
#pragma once
#include "Interface.h"
#include "core/common/Log.h"
#include "data/load/InfoManager.h"
#include "data/records/Records.h"
#include "data/tables/LanguageManager.h"

namespace vyr {

class LeagueTables : public InterfaceTest {
  protected:
    using InterfaceTest::InterfaceTest;
    static void SetUpTestSuite() {
        Log::SetQuiet(true);
        InfoManager::Clear();
        InfoManager::SetEnvironment({});
        InitRecords();
        LanguageManager::Init(LanguageManager::LanguageCode::Eng);
        InfoManager::Init(InfoManager::InitType::Normal);
        LanguageManager::UpdateExternalLanguage();
    }
    static void TearDownTestSuite() { InfoManager::Clear(); }
};

}  // namespace vyr
