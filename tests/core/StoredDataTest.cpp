#include <gtest/gtest.h>
#include <unistd.h>

#include "core/common/Files.h"
#include "core/common/QzEncDec.h"
#include "core/common/spare/QzFile.h"

using namespace vyr;

TEST(QzEncDec, KeepsTheFormThatIsStoredAndSent) {
    EXPECT_EQ(QzEncDec::EncryptToText("Übung 배구 16 bytes+", "pass word"),
              "UdRH1sf/uCMDrpL/NZ4UFWZV2DVCNOQ4uCmkPT8jBq8=");
    const std::pair<size_t, size_t> sizes[] = {{0, 16}, {15, 16}, {16, 32}};
    for (auto [clear, cipher] : sizes)
        EXPECT_EQ(QzEncDec::Encrypt(std::string(clear, 'x'), "p").size(), cipher);
    for (std::string text : {"", "한국 é", "sixteen letters!"}) {
        for (std::string password : {"", "p"}) {
            EXPECT_EQ(QzEncDec::DecryptToText(QzEncDec::EncryptToText(text, password), password), text);
        }
    }
}

TEST(QzEncDec, RefusesWhatWasNotEncryptedSo) {
    std::vector<uint8_t> bytes = QzEncDec::Encrypt("text", "right");
    EXPECT_THROW(QzEncDec::Decrypt(bytes, "wrong"), FormatError);
    bytes.pop_back();
    EXPECT_THROW(QzEncDec::Decrypt(bytes, "right"), FormatError);
    EXPECT_THROW(QzEncDec::Decrypt(ConstBytes(), "right"), FormatError);
    for (const char* text : {"abc", "ab=c", "a===", "ab c", "====", "ab\n="})
        EXPECT_THROW(FromBase64(text), FormatError) << text;
}

TEST(QzFile, KeepsWholeFilesUnderAPassword) {
    std::filesystem::path folder =
        std::filesystem::path(testing::TempDir()) / ("files" + std::to_string(getpid()));
    SetDataFolder(folder);
    EXPECT_TRUE(QzFile::ReadFileText("kept/a.txt").IsNull());
    QzFile::WriteFile("kept/a.txt", "plain");
    EXPECT_EQ(ReadFile(folder / "kept/a.txt")->size(), 5u);

    QzFile::SetPassword("p");
    QzFile::WriteFile("kept/a.txt", "plain");
    EXPECT_EQ(QzFile::ReadFileText("kept/a.txt"), Text("plain"));
    EXPECT_EQ(ReadFile(folder / "kept/a.txt")->size(), 16u);
    QzFile::SetPassword("");

    // A folder stands where the file should go: the failure is told, and nothing is left behind.
    EXPECT_THROW(QzFile::WriteFile("kept", "x"), DataError);
    EXPECT_THROW(QzFile::ReadFileBytes("kept"), DataError);
    EXPECT_FALSE(std::filesystem::exists(folder / "kept.new"));
    std::filesystem::remove_all(folder);
    SetDataFolder({});
}
