#include "client/meta/navigation/SupportToken.h"

#include <gtest/gtest.h>

namespace Tallow {

TEST(SupportToken, IsWhatTheStandardSchemeGives) {
    EXPECT_EQ(SupportToken::Encrypt("abc", "garden", "\1\2\3\4\5\6\7\10"), "Wmcejmy21IE=");
}

}  // namespace Tallow
