/*
 * Declares events as tables: each base lists the event's name and its constructor values, and each
 * setter names a rule, a value type and the JSON key it writes. A caller passes the constructor
 * values in the listed order, then calls the setters it needs, and the event gathers the results
 * in one record along with its errors. Required records an error for an empty value, Kept writes
 * it anyway, and Optional leaves the key out. The word groups hold the texts to pass as values.
 * The path event at the end has a constructor of its own instead of a table.
 */
#pragma once

#include "client/telemetry/beacon/EventOf.h"

// The telemetry events that the game creates. EventOf.h tells how to read the table.
// clang-format off
namespace Tracking {

// The type must not be empty, but an empty account type is written. DELETE_TYPE with an empty
// second value gives "type":"delete","account_type":"".
struct BeaconAccountEvent : EventOf<"account", Required<Text, "type">, Kept<Text, "account_type">> {
    using EventOf::EventOf;
    BEACON_SETTER(setSource, Optional<Text, "source">);
    BEACON_SETTER(setReason, Optional<Text, "reason">);
    // Zero counts as empty, so a duration of 0 looks the same in the JSON as one that was not set.
    BEACON_SETTER(setDuration, Optional<UInt, "duration">);
    BEACON_SETTER(setMetadata, Optional<Json, "metadata">);
    // Entries become one JSON object in the order given: b=1, a=2 is written as {"b":"1","a":"2"}.
    BEACON_SETTER(setAccountIds, Optional<TextMap, "acntid">);
    // The number passes through a float, so whole numbers above 2^24 can be rounded: 16777217 is
    // written as 16777216. A repeated call replaces the earlier value.
    BEACON_SETTER(setLoadTime, Optional<UInt, "ldur">);
    // The constant's name and the word sent can differ: DELETE_TYPE sends "delete". Change a name
    // freely, but a changed word changes the data.
    BEACON_WORDS(Type, CREATE = "create", SUSPEND = "suspend", BAN = "ban", DELETE_TYPE = "delete",
        REACTIVATE = "reactivate", SANCTION = "sanction", FLAG = "flag", VALIDATE = "validate",
        ACTIVE = "active", VOLATILE = "volatile", PENDING = "pending", DEACTIVATED = "deactivated",
        DISABLED = "disabled", TENTATIVE = "tentative", CHILD_PENDING = "child_pending",
        CHILD_APPROVED = "child_approved", INCOMPLETE = "incomplete", INCOMPLETE_PHONE = "incomplete_phone");
    BEACON_WORDS(Metadata, METHOD_NAME = "method_name", DESCRIPTION = "description", OWNER = "owner",
        METHOD_PARAM = "method_param");
};

// Has no parameters of its own. The caller adds them with the inherited methods, such as
// addRequiredParameterAsUInt, and picks the keys itself.
struct BeaconCustomErrorEvent : EventOf<"error_custom"> {
    using EventOf::EventOf;
};

// All four values are text, so the compiler does not notice two swapped arguments. The order is
// id, type, platform, status.
struct BeaconDownloadEvent : EventOf<"download", Required<Text, "item_id">, Required<Text, "item_type">,
        Required<Text, "item_platform">, Required<Text, "status">> {
    using EventOf::EventOf;
    // The key is "dur" here, though the account event's setter of the same name writes "duration".
    BEACON_SETTER(setDuration, Optional<UInt, "dur">);
    BEACON_SETTER(setPercent, Optional<Float, "percent">);
    BEACON_SETTER(setDownloadId, Optional<Long, "download_id">);
    BEACON_WORDS(ItemPlatform, PC = "pc", MAC = "mac", WEB = "web");
    BEACON_WORDS(Status, START = "start", FINISH = "finish", ERROR_STATUS = "error", PAUSE = "pause",
        CANCEL = "cancel");
    BEACON_WORDS(StatusCode, AUTOMATIC = "automatic", MANUAL = "manual", NETWORK = "network",
        LOGOUT = "logout", EXIT = "exit");
    BEACON_WORDS(ItemType, OFFER_ID = "offer_id", PROJECTID = "projectid", SELLID = "sellid");
};

struct BeaconErrorEvent : EventOf<"error", Required<Text, "type">, Required<Text, "sid">> {
    using EventOf::EventOf;
    BEACON_SETTER(setErrorId, Optional<Text, "errId">);
    BEACON_SETTER(setCategory, Optional<Text, "catgid">);
    BEACON_SETTER(setServerType, Optional<Text, "server_type">);
    BEACON_SETTER(setServerName, Optional<Text, "server_name">);
    BEACON_SETTER(setEndpoint, Optional<Text, "rest_endpoint">);
    BEACON_WORDS(Type, CRASH = "crash", DESYNC = "desync", DISCONNECT = "disconnect",
        CONNECTION_FAILURE = "connection_failure");
};

// The service stands between type and status, and all three are text, so check the order at each
// call.
struct BeaconMessageEvent : EventOf<"message", Required<Text, "type">, Required<Text, "service">,
        Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setContentType, Optional<Text, "content_type">);
    BEACON_SETTER(setContent, Optional<Text, "content">);
    BEACON_SETTER(setOption, Optional<Text, "option">);
    BEACON_SETTER(setFormat, Optional<Text, "format">);
    BEACON_SETTER(setClientState, Optional<Text, "client_state">);
    BEACON_SETTER(setMessageId, Optional<Text, "msg_id">);
    BEACON_SETTER(setCampaignId, Optional<Text, "campaign_id">);
    BEACON_SETTER(setSegmentId, Optional<Text, "segment_id">);
    BEACON_SETTER(setDestinationName, Optional<Text, "destination_name">);
    // The destination's id is a number, whereas the message, campaign and segment ids are text.
    BEACON_SETTER(setDestinationId, Optional<Long, "destination_id">);
    BEACON_SETTER(setCount, Optional<UInt, "count">);
    BEACON_SETTER(setMedia, Optional<Text, "media">);
    BEACON_SETTER(setPlace, Optional<Text, "place">);
    BEACON_SETTER(setLoc, Optional<Floats, "loc">);
    BEACON_SETTER(setSize, Optional<Floats, "size">);
    BEACON_SETTER(setTrack, Optional<Json, "track">);
    BEACON_SETTER(setRealCurrentSessionDuration, Optional<UInt, "sdur">);
    BEACON_WORDS(Type, PN = "pn", IN_GAME = "in_game", EMAIL = "email", THIRD_PARTY = "third_party");
    // A C++ name cannot start with a digit, hence AD_3D for "3d_ad". PN and EMAIL also occur in
    // Type; each group is its own scope, so the names do not clash.
    BEACON_WORDS(Format, INTERSTITIAL = "interstitial", VIDEO = "video", BANNER = "banner", NATIVE = "native",
        LIVE_TILE = "live_tile", PERSISTENCE = "persistence", CAROUSEL = "carousel", AD_3D = "3d_ad",
        DIG_ASSET = "dig_asset", PN = "pn", EMAIL = "email");
    BEACON_WORDS(Media, IMAGE = "image", TEXT = "text", IMAGE_WITH_TEXT = "image_with_text",
        RICH_MEDIA = "rich_media", VIDEO = "video", TEXT_WITH_LINK = "text_with_link");
    BEACON_WORDS(ClientState, FOREGROUND = "foreground", BACKGROUND = "background");
    BEACON_WORDS(Status, SENT = "sent", RECEIVED = "received", CLICK = "click",
        DEEP_LINK_CLICK = "deep_link_click", CONVERSION = "conversion", ERROR_STATUS = "error",
        OPENED = "opened", STARTED = "started", PARTIAL_VIEW = "partial_view", COMPLETE = "complete",
        END_CLICK = "end_click", IMPRESSION = "impression", CANCELED = "canceled", TIME_OUT = "time_out");
    // The prefix belongs to the constant only: OPTION_YES sends "yes".
    BEACON_WORDS(Option, OPTION_YES = "yes", OPTION_NO = "no", OPTION_CANCEL = "cancel",
        OPTION_INFO = "info");
    BEACON_WORDS(Place, TOP = "top", TOP_LEFT = "top_left", TOP_RIGHT = "top_right", BOTTOM = "bottom",
        BOTTOM_LEFT = "bottom_left", BOTTOM_RIGHT = "bottom_right");
};

struct BeaconMilestoneEvent : EventOf<"milestone", Required<Text, "type">, Required<Text, "mstid">,
        Required<Text, "moment">> {
    using EventOf::EventOf;
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setDifficultyLevel, Optional<Text, "diff">);
    // The four duration keys differ by one letter. For the current session, total is gdur and real
    // is sdur; for the cumulative time, total is tdur and real is cdur.
    BEACON_SETTER(setTotalCurrentSessionDuration, Optional<UInt, "gdur">);
    BEACON_SETTER(setRealCurrentSessionDuration, Optional<UInt, "sdur">);
    BEACON_SETTER(setTotalCumulativeDuration, Optional<UInt, "tdur">);
    BEACON_SETTER(setRealCumulativeDuration, Optional<UInt, "cdur">);
};

struct BeaconPageViewEvent : EventOf<"page_view", Required<Text, "type">, Required<Text, "pgid">> {
    using EventOf::EventOf;
    BEACON_SETTER(setTimeSpent, Optional<UInt, "pgdur">);
    BEACON_SETTER(setNavigatedFrom, Optional<Text, "fromid">);
    // Writes the same key as the account event's setLoadTime, under another setter name.
    BEACON_SETTER(setLoadDuration, Optional<UInt, "ldur">);
};

// The source is required here, while the account event has it as an optional setter.
struct BeaconRegistrationEvent : EventOf<"registration", Required<Text, "source">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setDomain, Optional<Text, "domain">);
    BEACON_WORDS(Status, POP_UP_SEEN = "pop_up_seen", EMAIL_ENTERED = "email_entered",
        CODE_VERIFIED = "code_verified", PROFILE_COMPLETED = "profile_completed", CANCELED = "canceled",
        ERROR_STATUS = "error");
    BEACON_WORDS(StatusCode, INVALID_CREDENTIALS = "invalid_credentials", SERVER_TIMEOUT = "server_timeout");
};

// The words below are offered, not enforced: the constructor takes any text, so "on" is accepted
// as a status although it is not in the list.
struct BeaconSettingsEvent : EventOf<"settings", Required<Text, "type">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setSettings, Optional<Json, "settings">);
    BEACON_WORDS(Status, ACCEPTED = "accepted", DECLINED = "declined", SKIPPED = "skipped");
    BEACON_WORDS(Type, OPT_IN_TEL = "opt_in_tel", OPT_IN_CRASH = "opt_in_crash", OPT_IN_PN = "opt_in_pn",
        GEO_IP = "geo_ip", GAME_SETTING = "game_setting");
};

struct BeaconSurveyEvent : EventOf<"survey", Required<Text, "type">, Required<Text, "survey_id">,
        Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setWaveNumber, Optional<Long, "wave_no">);
    BEACON_SETTER(setLanguage, Optional<Text, "lang">);
    BEACON_SETTER(setCompleteFlag, Optional<Text, "complete_flag">);
    BEACON_SETTER(setCompletionTime, Optional<UInt, "qtime">);
    // The key is written in capitals, unlike the other keys of this event.
    BEACON_SETTER(setJsonData, Optional<Json, "JSON">);
    BEACON_WORDS(Status, SENT = "sent", RECEIVED = "received", ERROR_STATUS = "error",
        SUBMITTED = "submitted");
    // EMPTY sends the word "empty"; it is not an empty text.
    BEACON_WORDS(CompleteFlag, PARTIAL = "partial", COMPLETE = "complete", EMPTY = "empty");
};

}  // namespace Tracking

namespace Tallow {

// One step of a path through the game, such as a funnel.
struct BeaconPathEvent : Tracking::BeaconEvent {
    // An empty name is recorded as an error for the key "name", and it comes before errors from
    // later setters. A duration or attempt number of 0 raises none.
    BeaconPathEvent(const std::string& name, const std::string& type, const std::string& source,
                    const std::string& category, const std::string& step, uint32_t duration, uint32_t attemptNumber);
    // These setters are Required, so calling one with an empty text records an error. To leave a
    // value unset, do not call its setter.
    BEACON_SETTER(SetPreviousStep, Tracking::Required<Tracking::Text, "prev_step">);
    BEACON_SETTER(SetObjectId, Tracking::Required<Tracking::Text, "object_id">);
    // The checkpoint goes under "object_type", next to the "object_id" of the setter above.
    BEACON_SETTER(SetCheckpoint, Tracking::Required<Tracking::Text, "object_type">);
    // After an empty id the record reads "unknown" under this key, and the error is kept as well.
    BEACON_SETTER(SetVisitId, Tracking::Required<Tracking::Text, "visit_id">);
    BEACON_SETTER(SetStatus, Tracking::Required<Tracking::Text, "status">);
};

}  // namespace Tallow
// clang-format on
