/*
 * Checks that ThrowIndex, called with 1 and 1, raises IndexError.
 */
#include "core/common/Errors.h"

#include <gtest/gtest.h>
TEST(Errors, X) { EXPECT_THROW(engine::ThrowIndex(1,1), engine::IndexError); }
