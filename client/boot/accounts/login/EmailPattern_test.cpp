#include "client/boot/accounts/login/EmailPattern.h"

#include <gtest/gtest.h>

#include "client/foundation/text/StringUtils.h"

namespace Tallow {
namespace {

TEST(EmailPattern, AcceptsOnlyValidAddresses) {
    for (const char* address : {"ivy@example.org", "a.b+c@d-e.f.gh.", "ива@почта.рф", "a@1.b", "a@b..c.d",
                                R"("i @ \" y"@a.b)", "\"a \r\n b\"@a.b", R"(""@a.b)"})
        EXPECT_TRUE(IsValidEmail(address)) << address;
    for (const char* text :
         {"", "ivy", "Ivy@example.org", "ivy@example", "a..b@c.d", ".a@c.d", "a@b@c.d", "a@-b.c", "a@b.1",
          "a@b.c1", "a@b-.c", "a@b.c..", "a@b.c\n", "🌱@a.b", "\xff@a.b", R"("a\"@a.b)", "\"a\r\nb\"@a.b"})
        EXPECT_FALSE(IsValidEmail(text)) << text;
    EXPECT_FALSE(IsValidEmail("a@" + Larkhill::StringUtils::Repeat("a.", 40'000) + "!"));
}

}  // namespace
}  // namespace Tallow
