/*
 * Checks which codes a TallowError gets from its various sources, and what its texts and accessors
 * make of them. The first three tests run through tables that hold the expected codes as plain
 * numbers, so a renumbered code makes them fail. The last one changes a copy of an error and
 * checks that the original stays as it was.
 */
#include "client/diagnostics/errors/TallowError.h"

#include <gmock/gmock.h>

#include <system_error>

#include "ApiError.proto.h"
#include "client/diagnostics/errors/KestrelError.h"

namespace Tallow {
namespace {

TEST(TallowError, FormatsItsCodesForPlayersEngineersAndTelemetry) {
    // This error has an inner error and becomes one itself in the last case, which thus covers two
    // levels: 001:503 must come right after its parent 002:004 and before the parent's sibling
    // 003:006.
    const TallowError nested = TallowError::Builder(AssetDownloadResult::FailureNetwork)
                                   .AddInnerError(TallowError::HttpErrorBuilder(503));
    // ToString puts "] " before the message even if that is empty, hence the trailing spaces. 2005
    // and 777 have no name, so engineers see the number and telemetry gets nothing. 12 has a name
    // only in the list that telemetry uses.
    const struct {
        TallowError error;
        const char *player, *engineer, *telemetry;
    } cases[] = {
        {TallowError::Ok, "000:000", "[None[000]] ", "unknown"},
        {TallowError::HttpErrorBuilder(503), "001:503", "[Http[503]] ", "HttpError:503"},
        {TallowError::Builder(ClientErrorCode::InternalError, "Oh"), "004:-001",
         "[TallowClient[InternalError]] Oh", "InternalError"},
        {TallowError::Builder(ClientErrorCode(2005)), "004:2005", "[TallowClient[2005]] ", ""},
        {TallowError::Builder(grovenova::ApiErrorCode(777)), "003:777", "[ServerApi[777]] ", ""},
        {TallowError::Builder(grovenova::ApiErrorCode(12)), "003:012", "[ServerApi[12]] ", "SessionExpired"},
        {TallowError::Builder(ClientErrorCode::MissingAssets)
             .AddInnerError({nested, TallowError::Builder(grovenova::SessionExpired)}),
         "004:1007.002:004.001:503.003:006",
         "[TallowClient[MissingAssets].AssetDownload[004].Http[503].ServerApi[SessionExpired]] ",
         "MissingAssets"},
    };
    for (const auto& [error, player, engineer, telemetry] : cases) {
        EXPECT_EQ(error.GetUserFacingErrorCode(), player);
        EXPECT_EQ(error.ToString(), engineer);
        EXPECT_EQ(TallowErrorUtility::GetErrorCodeString(error), telemetry) << engineer;
    }
}

// A used-up quota (EDQUOT) must give the same code as a full disk (ENOSPC), in either error
// category. Anything else in the table, even a thrown int, which is no std::exception, must give
// 1100.
TEST(TallowError, HasACodeOfItsOwnForAFullDisk) {
    const std::pair<std::exception_ptr, int> cases[] = {
        {std::make_exception_ptr(std::system_error(ENOSPC, std::system_category())), 1006},
        {std::make_exception_ptr(std::system_error(EDQUOT, std::system_category())), 1006},
        {std::make_exception_ptr(std::system_error(EDQUOT, std::generic_category())), 1006},
        {std::make_exception_ptr(std::system_error(EACCES, std::system_category())), 1100},
        {std::make_exception_ptr(Larkhill::Exception("own")), 1100},
        {std::make_exception_ptr(7), 1100},
    };
    for (const auto& [exception, code] : cases) {
        const TallowError error = TallowError::Builder(exception);
        EXPECT_TRUE(error.IsCode(ErrorDomain::TallowClient, code)) << error.ToString();
        // Two exception pointers are equal only if they refer to the same exception object, so
        // this shows that the context keeps the one that was passed in.
        EXPECT_EQ(std::get<std::exception_ptr>(error.Context()), exception);
    }
}

// The numbers sit at the edges of the ranges: 99 and 400 are just outside 100 to 399, and 3000 is
// in the gap between 2999 and 3001. A number without a range must give 0.
TEST(TallowError, MapsTheCodesOfTheSdkByRange) {
    for (auto [native, client] : {std::pair{99, 0},
                                  {100, 2000},
                                  {399, 2000},
                                  {400, 0},
                                  {1000, 4004},
                                  {1999, 4004},
                                  {2000, 2013},
                                  {2999, 2013},
                                  {3000, 0},
                                  {3001, 1006},
                                  {INT32_MIN, 0}})
        EXPECT_EQ(TallowError::Builder(KestrelError(KestrelErrorCode(native), ""), "").Build().ErrorCode(),
                  client)
            << native;
    EXPECT_EQ(TallowError::Builder(KestrelError(KestrelErrorCode::NOT_READY, "r", false, "d"), "Login:")
                  .Build()
                  .DebugMessage(),
              "Login: KestrelError code:NOT_READY, domain: d, reason:r, isNull:False");
}

TEST(TallowError, CanBeCopiedWithChangesThatDoNotAffectTheOriginal) {
    auto ignorable = std::make_shared<DoNothingIgnorableObject>();
    // Watches the object without owning it. The test gives its own pointer away below, so after
    // that only the errors can keep the object alive.
    const std::weak_ptr<IIgnorableObject> watched = ignorable;
    const TallowError inner =
        TallowError::HttpErrorBuilder(412).AddInnerError(TallowError::HttpErrorBuilder(500));
    const TallowError first = TallowError::Builder(grovenova::BadData)
                                  .AddInnerError(inner)
                                  .SetIgnorableObject(std::move(ignorable))
                                  .SetFlag(TallowErrorFlags::Unrecoverable);
    // SetFlag must add to the flags that were copied from `first`. If it replaced them, `second`
    // would lose Unrecoverable.
    const TallowError second = first.ToBuilder().SetFlag(TallowErrorFlags::DontSendToCrashReport);

    constexpr auto both = TallowErrorFlags::Unrecoverable | TallowErrorFlags::DontSendToCrashReport;
    // `first` has one of the two flags, which is not enough for IsFlagged.
    EXPECT_FALSE(first.IsFlagged(both));
    EXPECT_TRUE(second.IsFlagged(both));
    EXPECT_TRUE(second.IsInnerErrorOfType(ErrorDomain::Http, 412));
    // 500 is two levels down, inside the 412 error, so it is not a direct inner error.
    EXPECT_FALSE(second.IsInnerErrorOfType(ErrorDomain::Http, 500));
    EXPECT_FALSE(watched.expired());
    EXPECT_EQ(second.IgnorableObject(), watched.lock().get());
}

}  // namespace
}  // namespace Tallow
