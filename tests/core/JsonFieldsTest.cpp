#include "core/common/JsonFields.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/common/SerializeData.h"

using namespace vyr;
using ::testing::ElementsAre;

namespace {

ENUM(Door, uint8_t, Open, Shut, Locked)

struct Room {
    int32_t Id = 5;
    Text Name;
    NAMED_FIELDS(Id, Name)
};

struct House {
    uint64_t Seed = 0;
    float Height = 0;
    bool IsNew = false;
    Text Street;
    Text Owner;
    DateTime Built;
    Door Front{};
    As<uint8_t, Door> Back{};
    std::shared_ptr<Room> Attic;
    std::shared_ptr<Room> Cellar;
    List<Room> Rooms;
    Array<uint8_t> Plan;
    List<int32_t> Bills;
    Dict<std::string, int32_t> Keys;
    NAMED_FIELDS(Seed, Height, IsNew, Street, Owner, Built, Front, Back, Attic, Cellar, Rooms, Plan, Bills,
                 Keys)
};

struct Nothing {
    NAMED_FIELDS()
};

}  // namespace

TEST(JsonFields, WritesARecordAndReadsItBack) {
    House house;
    house.Seed = 18446744073709551615ull;
    house.Height = 0.1f;
    house.IsNew = true;
    house.Street = "Zum \"Netz\"\n한";
    house.Built = DateTime(2024, 3, 5, 7, 8, 9);
    house.Front = Door::Locked;
    house.Back = Door::Shut;
    house.Attic = std::make_shared<Room>();
    house.Rooms = {Room{1, "a"}, Room{2, ""}};
    house.Plan = {0, 255};
    house.Keys = {{"b", 1}, {"a", -2}};

    std::string json = ToJson(house);
    EXPECT_EQ(
        json,
        R"({"Seed":18446744073709551615,"Height":0.1,"IsNew":true,"Street":"Zum \"Netz\"\n한","Owner":null,)"
        R"("Built":"03/05/2024 07:08:09","Front":2,"Back":1,"Attic":{"Id":5,"Name":null},"Cellar":null,)"
        R"("Rooms":[{"Id":1,"Name":"a"},{"Id":2,"Name":""}],"Plan":[0,255],"Bills":null,"Keys":{"b":1,"a":-2}})");

    House read;
    ReadJson(json, read);
    EXPECT_EQ(ToJson(read), json);
    EXPECT_EQ(ToJson(Nothing()), "{}");
}

TEST(JsonFields, SkipsWhatTheRecordDoesNotHaveAndKeepsWhatTheTextDoesNot) {
    Room room;
    room.Id = 9;
    ReadJson(R"( {"New": [{"Id": 1}, {}], "Name": "x", "More": {"Name": "y"}} )", room);
    EXPECT_EQ(room.Id, 9);
    EXPECT_EQ(room.Name, "x");
}

TEST(JsonFields, RefusesWhatDoesNotFit) {
    for (const char* text : {"", "{", "no", R"({"Id":1} x)", "[]", "3", R"({"Id":"1"})", R"({"Id":1.5})",
                             R"({"Id":3000000000})", R"({"Id":[1]})", R"({"Name":{}})", R"({"Name":true})"}) {
        Room room;
        EXPECT_THROW(ReadJson(text, room), Error) << text;
    }
    House house;
    EXPECT_THROW(ReadJson(R"({"Seed":-1})", house), Error);
    EXPECT_THROW(ReadJson(R"({"Plan":[256]})", house), Error);
    EXPECT_THROW(ReadJson(R"({"Built":"soon"})", house), Error);
    EXPECT_THROW(ReadJson(std::string(100000, '['), house), Error);
}
