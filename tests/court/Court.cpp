/*
 * Builds the tables that a court test runs on and brings a court to its first serve. The documents
 * go to the league, whose two schools meet in a seeded match played without a court. The notices
 * of that match are copied as they come and then fed to the court one by one, until everybody is
 * in place.
 */
#include "court/Court.h"

#include "core/common/Files.h"

COMPONENT(vyr::TestCourt)

namespace vyr {

League::Documents CourtDocuments() {
    League::Documents documents;
    // Appended to the league's own rows, so the skills that its schools use stay in the table.
    documents["skill"] = League::Rows()["skill"] +
                         R"(<Skill ClassId="56" GroupId="56" Type="Special" UseType="Passive" Rarity="1">
                            <Special><Heal Target="Ally" AddHealthBase="8"/></Special>
                            <PassiveCondition><ScoreBlock BlockSkillGroupIds="41"/></PassiveCondition></Skill>)";
    for (const char* name :
         {"commonani", "commonanieffect", "unitmodel", "skilldirection", "tossdirection", "hiteffect",
          "effect", "effecttext", "unitboneeffect", "battlemap", "sound", "sfxsound", "skillvoice"}) {
        std::string text =
            ReadTextFile("tests/tables/Client/Xml/clientdata_" + std::string(name) + ".xml").value();
        // The 10 is the length of the opening tag, so only the rows between the outer tags are
        // kept.
        size_t begin = text.find("<Category>") + 10;
        documents[name] = text.substr(begin, text.rfind("</Category>") - begin);
    }
    return documents;
}

CourtTest::CourtTest(const League::Documents& documents) : league(documents) {
    BattleGround::SetBattleData();
    court.Init();
}

std::vector<std::shared_ptr<VyrBattleNotice>> CourtTest::MakeMatch(int32_t seed) const {
    std::vector<std::shared_ptr<VyrBattleNotice>> notices;
    // The callback holds this buffer by reference and uses it for each copy, so it's declared
    // before the battle.
    std::vector<uint8_t> scratch(1 << 16);
    VyrBattlePlay battle(seed, [&](const VyrBattleNotice& notice, uint32_t) {
        notices.push_back(std::make_shared<VyrBattleNotice>(notice.Copy(scratch)));
    });
    battle.SetRandomMatch(league.School(1), league.School(2), League::Date(), &League::Conditions());
    battle.PlayAutoMatch();
    return notices;
}

// The notice that starts with a rotation is still given to the court; what follows it is left to
// the test. Steps and Orders are emptied last, so a test finds there only what it caused itself.
void CourtTest::Begin() {
    for (const auto& notice : MakeMatch(1)) {
        court.AddNotice(notice);
        if (notice->Datas[0].Type() == ActionResultType::Rotate) break;
    }
    engine.Frames(60);
    ASSERT_EQ(court.GetCourtTeamUnitCount(2), 6);
    court.RefreshBattleUnitPosition();
    court.Steps.clear();
    court.Orders.clear();
}

}  // namespace vyr
