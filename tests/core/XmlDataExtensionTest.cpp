/*
 * Checks the readers that turn XML attributes into numbers, lists, enumerations, vectors and
 * colours, together with the elements and documents below them. Most tests build a document of one
 * element through With, read the attribute "a", and ask for "b" when it should be missing. The
 * point is how missing, empty and malformed values are told apart: by type, a reader answers with
 * the default, a logged error, an exception, or a list that is null or just empty.
 */
#include "core/common/XmlDataExtension.h"

#include <gtest/gtest.h>

#include "core/common/CommonBases.h"
#include "core/common/Log.h"

using namespace vyr;

namespace {

ENUM(Fruit, int32_t, Apple, Pear, Plum = 5)

struct FruitInfo : CommonInfo {
    int32_t Doubled = 0;
    // ClassId must have been read before this is called, or the doubled value below would be 0
    // instead of 8.
    void SetData(const XElement&) override { Doubled = ClassId * 2; }
};

class XmlReaders : public ::testing::Test {
  protected:
    void SetUp() override {
        // The log is shared, so it is emptied first; otherwise Count and Contains would also see
        // the errors of earlier tests.
        Log::Clear();
        Log::SetQuiet(true);
    }
    void TearDown() override { Log::SetQuiet(false); }

    // The element lives in _document, which the next call replaces, so use it before calling
    // again.
    XElement With(const std::string& value) {
        _document = XDocument();
        XElement e = _document.AddRoot("plum");
        e.SetAttribute("a", value);
        return e;
    }

    XDocument _document;
};

TEST(XElement, FindsItsAttributesWhateverElseWasAskedAndChanged) {
    std::string text = "<Row A='1' B='2'><Child B='5'/></Row>";
    XDocument document = XDocument::Parse(text);
    XElement row = document.Root(), child = row.Element("Child");
    // The questions alternate between two elements and are asked twice, so an answer remembered
    // for one element or name would show up at another.
    for (int i = 0; i < 2; i++) {
        EXPECT_STREQ(row.Attribute("B"), "2");
        EXPECT_STREQ(child.Attribute("B"), "5");
        EXPECT_STREQ(row.Attribute("A"), "1");
        EXPECT_EQ(child.Attribute("A"), nullptr);
    }
    child.SetAttribute("A", "6");
    EXPECT_STREQ(child.Attribute("A"), "6");

    for (int i = 0; i < 100; i++) row.SetAttribute(("N" + std::to_string(i)).c_str(), std::to_string(i));
    for (int i = 0; i < 100; i++) EXPECT_EQ(GetInt(row, ("N" + std::to_string(i)).c_str()), i);
    EXPECT_EQ(row.Attribute("N100"), nullptr);

    // Another document may put its elements where those of the last one stood.
    for (int i = 0; i < 50; i++) {
        // The document ends with each turn of the loop. If attributes were remembered by address,
        // the value i - 1 could appear here.
        XDocument next = XDocument::Parse("<Row A='" + std::to_string(i) + "'/>");
        ASSERT_EQ(GetInt(next.Root(), "A"), i);
    }
}

}  // namespace

TEST_F(XmlReaders, NumbersAreStrictAndDefaultsOnlyForMissingOnes) {
    // Spaces around a number are accepted. The default 3 serves only a missing attribute: an empty
    // one throws below, although a default is given.
    EXPECT_EQ(GetInt(With(" 7 "), "a", 3), 7);
    EXPECT_EQ(GetInt(With("7"), "b", 3), 3);
    // The comma is no decimal point; it is dropped, so "1,5" reads as 15.
    EXPECT_EQ(GetFloat(With("1,5"), "a"), 15.f);
    EXPECT_TRUE(GetBool(With("TRUE"), "a"));
    EXPECT_THROW(GetInt(With(""), "a", 3), DataError);
    EXPECT_THROW(GetByte(With("256"), "a"), DataError);
    EXPECT_THROW(GetFloat(With("x"), "a"), DataError);
    EXPECT_THROW(GetBool(With("1"), "a"), DataError);
    // An element that does not exist is a different error from a value that can not be read.
    EXPECT_THROW(GetInt(XElement(), "a"), NullError);
}

TEST_F(XmlReaders, ListsAreFoundInAnyText) {
    EXPECT_EQ(GetIntArray(With("1,2|3 4"), "a"), (Array<int32_t>{1, 2, 3, 4}));
    // A minus parted from its digit does not make -2; that piece becomes 0.
    EXPECT_EQ(GetIntArray(With("-1,- 2"), "a"), (Array<int32_t>{-1, 0}));
    // With the last argument true, zeros are left out.
    EXPECT_EQ(GetIntArray(With("0,5,0"), "a", true), (Array<int32_t>{5}));
    // Empty and missing both give a null array, but text without any number gives one that is not
    // null, so callers can tell the two apart.
    EXPECT_TRUE(GetIntArray(With(""), "a").IsNull());
    EXPECT_TRUE(GetIntArray(With("1"), "b").IsNull());
    EXPECT_FALSE(GetIntArray(With("none"), "a").IsNull());
    // Exponents are not understood: "1e3" falls into 1 and 3, and the dot at the end is ignored.
    EXPECT_EQ(GetFloatArray(With("1e3 -2.5."), "a"), (Array<float>{1.f, 3.f, -2.5f}));
    // Empty pieces vanish, yet the space before c stays. A missing list of strings is not null,
    // unlike a missing list of numbers.
    EXPECT_EQ(GetStringArray(With("a,,b| c"), "a"), (Array<std::string>{"a", "b", " c"}));
    EXPECT_FALSE(GetStringArray(With("a"), "b").IsNull());
    // The attribute holds a backslash and an n as two characters; the reader makes a line break of
    // them.
    EXPECT_EQ(GetString(With("one\\ntwo"), "a"), "one\ntwo");
}

TEST_F(XmlReaders, EnumerationsLogAndGoOn) {
    EXPECT_EQ(GetEnum(With("pear"), "a", Fruit::Plum), Fruit::Pear);
    EXPECT_EQ(Log::Count(LogLevel::Error), 0u);
    // An unknown name falls back to Apple and not to the given default, which is used only for a
    // missing attribute. Both cases are logged.
    EXPECT_EQ(GetEnum(With("nut"), "a", Fruit::Plum), Fruit::Apple);
    EXPECT_TRUE(Log::Contains("GetEnum Parse Error(Fruit) : a"));
    EXPECT_EQ(GetEnum(With("nut"), "b", Fruit::Plum), Fruit::Plum);
    EXPECT_TRUE(Log::Contains("GetEnum(Fruit) attribute is null : b"));
    // Without an attribute name the element's own name is read, here "plum", and case does not
    // matter.
    EXPECT_EQ(GetEnum<Fruit>(With("")), Fruit::Plum);
    // Empty pieces are skipped, but one unknown name makes the whole array null.
    EXPECT_EQ(GetEnumArray<Fruit>(With("Pear||plum"), "a"), (Array<Fruit>{Fruit::Pear, Fruit::Plum}));
    EXPECT_TRUE(GetEnumArray<Fruit>(With("Pear,nut"), "a").IsNull());
    EXPECT_FALSE(GetEnumArray<Fruit>(With(""), "b").IsNull());
}

TEST_F(XmlReaders, VectorsAndColours) {
    EXPECT_EQ(GetVec2(With("1 2"), "a"), Vec2(1, 2));
    // Three numbers are not cut down to two: the default comes back. GetVector3 below ignores a
    // fourth number but throws when one is lacking.
    EXPECT_EQ(GetVec2(With("1,2,3"), "a", {8, 9}), Vec2(8, 9));
    EXPECT_EQ(GetVector3(With("1,2,3,4"), "a"), Vec3(1, 2, 3));
    EXPECT_THROW(GetVector3(With("1,2"), "a"), DataError);
    // Each part has its own attribute: "x" is missing and keeps 1, "a" supplies the 4, and the
    // null name keeps 3.
    EXPECT_EQ(GetVector3(With("4"), "x", "a", nullptr, {1, 2, 3}), Vec3(1, 4, 3));
    EXPECT_EQ(GetColorFromHex(With("Ff000080"), "a"), (Color32{255, 0, 0, 128}));
    // A leading #, a wrong number of digits or a letter beyond f each give the default unchanged.
    for (const char* text : {"#FF0000", "fff", "ff00gg", "ff00000"}) {
        EXPECT_EQ(GetColorFromHex(With(text), "a", {1, 2, 3, 4}), (Color32{1, 2, 3, 4})) << text;
    }
    // Parts are held between 0 and 1 first, so -1 becomes 00 and 2 becomes ff; 0.5 * 255 = 127.5
    // is rounded up to 80.
    EXPECT_EQ(ToHexCode(Vec4(1, 0.5f, -1, 2)), "ff8000ff");
}

TEST_F(XmlReaders, RowsAndDamagedDocuments) {
    XDocument document =
        XDocument::Parse("<Category><!-- c --><fruit ClassId='4'/><nut/><fruit/></Category>");
    std::vector<int32_t> doubled;
    for (XElement row : document.Root().Elements("fruit")) {
        FruitInfo info;
        info.Set(row);
        doubled.push_back(info.Doubled);
    }
    // The second row has no ClassId and counts as 0; the comment and the nut are passed over.
    EXPECT_EQ(doubled, (std::vector<int32_t>{8, 0}));
    try {
        XDocument::Parse("<a>\n<b>\n</a>", "fruit.xml");
        FAIL();
    } catch (const DataError& error) {
        // The wrong closing tag stands in the third line, and the message starts with the
        // document's name and that line.
        EXPECT_EQ(std::string(error.what()).rfind("fruit.xml:3: ", 0), 0u) << error.what();
    }
}
