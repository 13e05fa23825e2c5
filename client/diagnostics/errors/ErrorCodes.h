/*
 * Defines the numbers and names by which errors are identified. An error holds a plain integer
 * code together with an ErrorDomain, and the domain tells which enum or standard the integer
 * belongs to: 1 is SUCCESS as an AssetDownloadResult but has no meaning as a ClientErrorCode. Each
 * enum is followed by a list of its names, kept by hand, so a new enumerator has to be added in
 * both places.
 */
#pragma once

#include <cstdint>

#include "client/foundation/util/EnumNames.h"

// Never change the numbers or the names in this file: players read the numbers out to the support, and
// reports are grouped by the names.
namespace Tallow {

// Tells which kind of code an error has.
enum class ErrorDomain : int32_t {
    // The typed Builder overloads of TallowError each choose one of the domains below instead.
    None,
    Http,           // an HTTP status
    AssetDownload,  // an AssetDownloadResult
    ServerApi,      // a grovenova::ApiErrorCode
    TallowClient,   // a ClientErrorCode
};
ENUM_NAMES(ErrorDomain, None, Http, AssetDownload, ServerApi, TallowClient)

enum class AssetDownloadResult : int32_t {
    // The numbers follow from the order, from 0 to 7, so add new results only at the end. One
    // inserted before FAILURE_HANG would move that from 6 to 7.
    UNKNOWN,
    // Success is 1, not 0, so a result must not be tested as if zero meant that all went well.
    SUCCESS,
    CANCELED,
    FAILURE_GENERAL,
    // Spelled unlike its neighbours. Leave it so, because the spelling is part of the name.
    FailureNetwork,
    FAILURE_INCOMPATIBLE_ASSETS,
    FAILURE_HANG,
    FAILURE_INVALID_MANIFEST,
};
ENUM_NAMES(AssetDownloadResult, UNKNOWN, SUCCESS, CANCELED, FAILURE_GENERAL, FailureNetwork,
           FAILURE_INCOMPATIBLE_ASSETS, FAILURE_HANG, FAILURE_INVALID_MANIFEST)

enum class ClientErrorCode : int32_t {
    // The error builder stores codes as signed 64-bit integers, so negative ones keep their value.
    DebugOnlyError = -911,
    InternalError = -1,
    // Zero is also what a value-initialized ClientErrorCode holds.
    UnspecifiedErrorCode = 0,

    // Start-up and services
    PersonaServiceUnreachable = 1002,
    ClientOutOfDate = 1003,
    InvalidClientVersion = 1004,
    LocalManifestHashNotFound = 1005,
    // Also chosen when a std::system_error reports a full disk. The crash reporter never submits
    // this code.
    InsufficientStorageSpace = 1006,
    MissingAssets = 1007,
    PersonaServiceTimedOut = 1008,
    MaxGameServerUserRetriesReached = 1009,
    PublicProfileServiceUnreachable = 1010,
    ServerUnavailable = 1011,
    // The exceptions start at 1100, so this group has room from 1013 to 1099. The language accepts
    // two enumerators with the same number, so check that a new one is free.
    KeystoneUnavailable = 1012,

    // Exceptions
    UnhandledException = 1100,
    // Made from an exception that was logged. In crash reports its grouping key also gets the
    // message up to the first colon: "Foo: bar" adds "Exception[Foo]". It shares the limit of one
    // report per boot with UnhandledException.
    LoggedException = 1101,

    // The mobile SDK and sign-in
    GenericKestrelError = 2000,
    FacebookLoginFailed = 2001,
    FacebookLoginCancelled = 2002,
    GoogleLoginFailed = 2003,
    GoogleLoginCancelled = 2004,
    // 2005 and 2006 are not used, nor is 4002 further down. Do not close such gaps by renumbering.
    GameCenterLoginFailed = 2007,
    GameCenterLoginCancelled = 2008,
    VantorAccountRegisterEmailError = 2009,
    VantorAccountVerifyEmailError = 2010,
    LagoonServiceError = 2011,
    AgeVerificationFailed = 2012,
    KestrelCorvaneError = 2013,
    AppleSignInFailed = 2014,
    AppleSignInCancelled = 2015,
    GameCenterStateDisabled = 2016,
    KestrelAuthTokenNotFound = 2017,
    CorvaneEnvironmentNotReady = 2018,

    // Store, ads and reporting
    StoreNotAvailable = 3000,
    DudiVevedorUpgradeTransactionExpired = 3001,
    AdRequestFailed = 3002,
    AdRequestRejected = 3003,
    ToSReportingFailed = 3004,
    DudiVevedorOfferUnavailable = 3005,
    BackendOutOfBoundsError = 3006,
    AdRequestFailedNoActionsToExecute = 3007,

    // Network
    RequestTimedOut = 4000,
    RequestAborted = 4001,
    FailedToParseResponse = 4003,
    NoNetworkConnection = 4004,
    ConfigOutOfDate = 4005,
    NetworkBusy = 4006,
    NetworkUnknown = 4007,
    InvalidPersistedGameServerCall = 4008,
    GameDataVersionOutOfDate = 4009,
    HttpKitException = 4010,
    BackendAuthenticationFailed = 4011,

    // Purchases
    KestrelMtxGenericSilentError = 5000,
    KestrelMtxGenericIgnoreError = 5001,
    KestrelMtxSuggestRebootError = 5002,
    KestrelMtxSuggestRebootAndContactSupportError = 5003,
    KestrelMtxWaitForParentalApprovalError = 5004,
    KestrelMtxUpdatePlayGamesError = 5005,
    KestrelMtxApplePaymentAuthorizationError = 5006,

    // Clubs
    ClubsNotAvailable = 6000,
    ClubsAskForSeedsFailed = 6001,
    ClubsJoinFailed = 6002,
    ClubsGroupModelUnavailable = 6003,
    ClubsGroupSearchFailed = 6004,
    ClubsGroupRecommendationsFailed = 6005,
    ClubsClubEditFailed = 6006,
    ClubsRosterActionFailed = 6007,
    ClubsFetchJoinRequestsFailed = 6008,
    ClubsDenyJoinRequestFailed = 6009,
    ClubsLeaveClubFailed = 6010,
    ClubsApproveJoinRequestFailed = 6011,
    ClubsInappropriateName = 6012,
    ClubsInappropriateDescription = 6013,
    ClubsGroupCreateFailed = 6014,

    // Stands apart from the groups above, which leaves 6015 as the next number for clubs.
    DeeplinkFailure = 10000,
};
// Holds the same names in the same order as the enum, which makes it easy to compare the two after
// a change.
ENUM_NAMES(ClientErrorCode, DebugOnlyError, InternalError, UnspecifiedErrorCode, PersonaServiceUnreachable,
           ClientOutOfDate, InvalidClientVersion, LocalManifestHashNotFound, InsufficientStorageSpace,
           MissingAssets, PersonaServiceTimedOut, MaxGameServerUserRetriesReached,
           PublicProfileServiceUnreachable, ServerUnavailable, KeystoneUnavailable, UnhandledException,
           LoggedException, GenericKestrelError, FacebookLoginFailed, FacebookLoginCancelled,
           GoogleLoginFailed, GoogleLoginCancelled, GameCenterLoginFailed, GameCenterLoginCancelled,
           VantorAccountRegisterEmailError, VantorAccountVerifyEmailError, LagoonServiceError,
           AgeVerificationFailed, KestrelCorvaneError, AppleSignInFailed, AppleSignInCancelled,
           GameCenterStateDisabled, KestrelAuthTokenNotFound, CorvaneEnvironmentNotReady, StoreNotAvailable,
           DudiVevedorUpgradeTransactionExpired, AdRequestFailed, AdRequestRejected, ToSReportingFailed,
           DudiVevedorOfferUnavailable, BackendOutOfBoundsError, AdRequestFailedNoActionsToExecute,
           RequestTimedOut, RequestAborted, FailedToParseResponse, NoNetworkConnection, ConfigOutOfDate,
           NetworkBusy, NetworkUnknown, InvalidPersistedGameServerCall, GameDataVersionOutOfDate,
           HttpKitException, BackendAuthenticationFailed, KestrelMtxGenericSilentError,
           KestrelMtxGenericIgnoreError, KestrelMtxSuggestRebootError,
           KestrelMtxSuggestRebootAndContactSupportError, KestrelMtxWaitForParentalApprovalError,
           KestrelMtxUpdatePlayGamesError, KestrelMtxApplePaymentAuthorizationError, ClubsNotAvailable,
           ClubsAskForSeedsFailed, ClubsJoinFailed, ClubsGroupModelUnavailable, ClubsGroupSearchFailed,
           ClubsGroupRecommendationsFailed, ClubsClubEditFailed, ClubsRosterActionFailed,
           ClubsFetchJoinRequestsFailed, ClubsDenyJoinRequestFailed, ClubsLeaveClubFailed,
           ClubsApproveJoinRequestFailed, ClubsInappropriateName, ClubsInappropriateDescription,
           ClubsGroupCreateFailed, DeeplinkFailure)

}  // namespace Tallow
