#include "core/common/SerializeData.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "core/common/CommonBases.h"
#include "core/common/CommonConsts.h"

using namespace vyr;
using ::testing::ElementsAre;

namespace {

ENUM(Colour, int32_t, Red, Blue = 7)

struct Coin : CommonInstance {
    uint8_t Value = 0;
    DETAIL_FIELDS(Value)
};

struct Purse : SerializeData {
    int32_t ClassId = 0;
    Text Name;
    As<uint8_t, Colour> Paint{};
    List<std::shared_ptr<Coin>> Coins;
    FIELDS(ClassId, Name, Paint, Coins)
};

struct LockedPurse : Purse {
    std::string LoginKey;
    Dict<uint32_t, std::shared_ptr<Coin>> ById;
    Dict<int32_t, Array<Coin>> ByOwner;
    FIELDS_AFTER(Purse, LoginKey, ById, ByOwner)
};

template <class T>
std::vector<uint8_t> Write(const T& value) {
    std::vector<uint8_t> buffer(256, 0xEE);
    int32_t index = 0;
    SerializeData::Serialize(buffer, index, value);
    buffer.resize(static_cast<size_t>(index));
    return buffer;
}

template <class T>
T Read(std::vector<uint8_t> bytes) {
    T value{};
    int32_t index = 0;
    SerializeData::Deserialize(bytes, index, value);
    EXPECT_EQ(static_cast<size_t>(index), bytes.size());
    return value;
}

std::shared_ptr<Coin> MakeCoin(uint32_t id, uint8_t value) {
    auto coin = std::make_shared<Coin>();
    coin->SetId(id);
    coin->Value = value;
    return coin;
}

}  // namespace

TEST(SerializeData, HasTheBytesOfTheWire) {
    EXPECT_THAT(Write(Text()), ElementsAre(0xFF, 0xFF, 0xFF, 0xFF));
    EXPECT_THAT(Write(Text("")), ElementsAre(0, 0, 0, 0));
    EXPECT_THAT(Write(Text("é")), ElementsAre(2, 0, 0, 0, 0xC3, 0xA9));
    EXPECT_THAT(Write(u'A'), ElementsAre(0x41, 0, 0xEE, 0xEE));
    EXPECT_THAT(Write(1.0f), ElementsAre(0, 0, 0x80, 0x3F));
    EXPECT_THAT(Write(As<uint8_t, Colour>(Colour::Blue)), ElementsAre(7));
    EXPECT_THAT(Write(std::shared_ptr<Coin>()), ElementsAre(0));
    EXPECT_THAT(Write(List<std::shared_ptr<Coin>>{nullptr}), ElementsAre(1, 0, 0, 0, 0));
    EXPECT_THAT(Write(Dict<uint32_t, std::shared_ptr<Coin>>{{99, MakeCoin(5, 6)}}),
                ElementsAre(1, 0, 0, 0, 1, 5, 0, 0, 0, 6));
    EXPECT_THAT(Write(Dict<int32_t, uint8_t>{{3, uint8_t(4)}}), ElementsAre(1, 0, 0, 0, 3, 0, 0, 0, 4));
    EXPECT_THAT(Write(BitArray(0)), ElementsAre(0, 0, 0, 0, 0));
    EXPECT_EQ(Write(BitArray(9)).size(), 6u);
    EXPECT_FALSE(Read<bool>({2}));
    EXPECT_EQ(Read<Text>({2, 0, 0, 0, 'a', 0xFF}), Text("a\xEF\xBF\xBD"));
}

TEST(SerializeData, AbsentEmptyAndDamagedCountsDiffer) {
    std::vector<uint8_t> none = {0xFF, 0xFF, 0xFF, 0xFF}, damaged = {0xFE, 0xFF, 0xFF, 0xFF},
                         huge = {0xFF, 0xFF, 0xFF, 0x7F};
    EXPECT_TRUE(Read<List<int32_t>>(none).IsNull());
    EXPECT_FALSE(Read<List<int32_t>>({0, 0, 0, 0}).IsNull());
    EXPECT_FALSE(Read<List<int32_t>>(damaged).IsNull());
    EXPECT_FALSE((Read<List<std::pair<int32_t, int32_t>>>(none).IsNull()));
    EXPECT_THROW(Read<Array<int32_t>>(damaged), FormatError);
    EXPECT_THROW(Read<Text>(damaged), FormatError);
    EXPECT_THROW(Read<List<std::shared_ptr<Coin>>>(huge), FormatError);
    EXPECT_THROW(Read<Array<uint64_t>>({2, 0, 0, 0, 1, 2, 3, 4, 5, 6, 7, 8}), FormatError);
    EXPECT_THROW(Read<int32_t>({1, 2, 3}), IndexError);
    EXPECT_THROW(Read<DateTime>({0, 0, 0, 0, 0, 0, 0, 0x80}), ArgumentError);
    EXPECT_THROW((Read<Dict<uint8_t, bool>>({2, 0, 0, 0, 1, 1, 1, 1})), KeyError);
}

TEST(SerializeData, RecordsComeBackAndTheLogHidesSecrets) {
    LockedPurse purse;
    purse.ClassId = 12;
    purse.Paint = Colour::Blue;
    purse.Coins = {MakeCoin(1, 2), nullptr};
    purse.LoginKey = "open sesame";
    purse.ById.Add(77, MakeCoin(8, 9));
    purse.ByOwner.Add(-3, {*MakeCoin(4, 5)});

    std::vector<uint8_t> bytes = ToBytes(purse);
    LockedPurse again;
    int32_t index = 0;
    again.Deserialize(bytes, index);
    EXPECT_EQ(ToBytes(again), bytes);
    EXPECT_EQ(again.ById.At(8u)->Value, 9);
    EXPECT_EQ(LogText::Of(again),
              "{ClassId: 12, Name: null, Paint: Blue, Coins: [{Id: 1, Value: 2}, null], LoginKey: ***, "
              "ById: {8: {Id: 8, Value: 9}}, ByOwner: {-3: [{Id: 4, Value: 5}]}}");
    for (size_t size = 0; size < bytes.size(); size++) {
        index = 0;
        EXPECT_THROW(again.Deserialize(ConstBytes(bytes.data(), size), index), Error) << size;
    }
}

TEST(SerializeData, OnlyALongRecordIsWrittenAgain) {
    struct Wrong : SerializeData {
        void Serialize(Bytes, int32_t&) const override {
            Calls++;
            ThrowIndex(0, 0);
        }
        void Deserialize(ConstBytes, int32_t&) override {}
        mutable int Calls = 0;
    } wrong;
    EXPECT_THROW(ToBytes(wrong), IndexError);
    EXPECT_EQ(wrong.Calls, 1);

    Purse purse;
    purse.Name = std::string(20'000, 'x');
    EXPECT_GT(ToBytes(purse).size(), 20'000u);
}

TEST(CommonConsts, TheGreetingCarriesTheVersion) {
    CommonConsts::Init();
    EXPECT_EQ(CommonConsts::InitPacket()[2], 413 & 0xFF);
    EXPECT_EQ(CommonConsts::InitPacket()[3], 413 >> 8);
}
