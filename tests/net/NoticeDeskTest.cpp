/*
 * Checks the list of notices against the league's calendar and the reader's language. A notice
 * keeps its id within a season and gets another in the next, and its text is found only by an id
 * of the season asked for.
 */
#include "server/NoticeDesk.h"

#include <gmock/gmock.h>

#include "LoadedLeague.h"

using namespace vyr;

namespace {

using Language = LanguageManager::LanguageCode;

class NoticeDeskTest : public LoadedLeague {};

// The game remembers by their ids which ones were read.
TEST_F(NoticeDeskTest, WhatReturnsWithASeasonIsNewAndEachReadsItsOwnLanguage) {
    NoticeDesk desk;
    const std::string web = "http://here";
    DateTime season(2026, 3, 4);
    auto ids = [&](DateTime time) {
        std::vector<uint32_t> ids;
        for (const auto& notice : desk.List(time, Language::Eng, web)) ids.push_back(notice->Id);
        return ids;
    };
    EXPECT_EQ(ids(season), ids(season.AddHours(5)));
    // After 28 days the notices are those of another season, so not one id may come back, or the
    // game would take it for read.
    for (uint32_t id : ids(season.AddDays(28))) EXPECT_THAT(ids(season), testing::Not(testing::Contains(id)));

    auto notices = desk.List(season, Language::Jpn, web);
    ASSERT_FALSE(notices.empty());
    EXPECT_NE(notices[0]->Title, desk.List(season, Language::Kor, web)[0]->Title);
    uint32_t id = notices[0]->Id;
    EXPECT_FALSE(desk.FindText(id, season, Language::Jpn, web).empty());
    EXPECT_NE(desk.FindText(id, season, Language::Jpn, web), desk.FindText(id, season, Language::Kor, web));
    // An id from the old season finds nothing later on.
    EXPECT_TRUE(desk.FindText(id, season.AddDays(28), Language::Jpn, web).empty());
}

}  // namespace
