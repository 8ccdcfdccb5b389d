/*
 * Checks the samples that MakeTones builds from notes written as words. Make wraps the words or
 * voices in a LengthEntry, and Loudness averages a stretch of the result, so that sound can be
 * told from silence. The words of a voice share its length evenly.
 */
#include "engine/media/Tones.h"

#include <gtest/gtest.h>

#include <cmath>

#include "core/common/Log.h"
#include "engine/media/Lengths.h"

using namespace engine;

namespace {

constexpr int Rate = 8000;

std::vector<int16_t> Make(float seconds, std::string words, std::vector<LengthEntry::Detail> voices = {}) {
    return MakeTones(
        {.Name = "x", .Seconds = seconds, .Words = std::move(words), .Details = std::move(voices)}, Rate);
}

// The stretch must not be empty and must lie within the samples, as neither is checked.
float Loudness(const std::vector<int16_t>& samples, float from, float to) {
    float sum = 0;
    size_t first = size_t(from * Rate), end = size_t(to * Rate);
    for (size_t i = first; i < end; i++) sum += std::abs(float(samples[i]));
    return sum / float(end - first);
}

TEST(Tones, VoicesSpeakAsLongAsTheirWords) {
    // Four words share one second, so each lasts 0.25 s, and the two dots are silent from 0.25 to
    // 0.75.
    std::vector<int16_t> samples = Make(1, "voice E4 . . G4");
    EXPECT_GT(Loudness(samples, 0.05f, 0.2f), 300);
    EXPECT_LT(Loudness(samples, 0.4f, 0.7f), 1);
    EXPECT_GT(Loudness(samples, 0.8f, 0.95f), 300);
}

TEST(Tones, NotesSoundAtTheirTimeAndPitch) {
    // The dash holds A3 for another quarter, so it sounds from 0.25 to 0.75.
    std::vector<int16_t> samples = Make(1, "horn . A3 - .");
    ASSERT_EQ(samples.size(), size_t(Rate));
    EXPECT_EQ(Loudness(samples, 0, 0.24f), 0);
    EXPECT_GT(Loudness(samples, 0.3f, 0.7f), 1000);
    EXPECT_EQ(Loudness(samples, 0.9f, 1), 0);
    int rises = 0;  // 220 Hertz
    // Each wave rises through zero once: 220 a second over 0.4 s makes 88.
    for (size_t i = size_t(0.3f * Rate); i < size_t(0.7f * Rate); i++)
        rises += samples[i - 1] < 0 && samples[i] >= 0;
    EXPECT_NEAR(rises, 88, 2);
}

TEST(Tones, VoicesPlayTogetherAndMusicGoesOnAcrossItsEnd) {
    std::vector<int16_t> samples = Make(1, "", {{"bell 0.5", ". . . C5"}, {"bass", "C2 . . ."}});
    EXPECT_GT(Loudness(samples, 0, 0.2f), 1000);
    std::vector<int16_t> bell = Make(1, "", {{"bell", ". . . C5"}});
    EXPECT_GT(Loudness(bell, 0, 0.1f), 100) << "the last note dies away over the first ones";
    EXPECT_EQ(Loudness(Make(1, "bell . . . C5"), 0, 0.7f), 0) << "a sound just ends";
}

TEST(Tones, WhatDoesNotReadIsLoggedAndLeftOut) {
    Log::Clear();
    EXPECT_TRUE(Make(1, "").empty());
    // The bass is written correctly, so there is sound despite the faults in the others.
    EXPECT_GT(
        Loudness(Make(1, "", {{"harp", "C5"}, {"bell loud", "C5"}, {"bell", "H5"}, {"bass", "C2"}}), 0, 1),
        0);
    for (const char* complaint : {"harp", "loud", "H5"}) EXPECT_TRUE(Log::Contains(complaint)) << complaint;
}

}  // namespace
