/*
 * Describes each event as data: the base names the event and its constructor values, and the
 * setters add further keys. Every entry joins a rule, a value type and a JSON key. The rule
 * decides what an empty value does: Required records an error, Kept writes it, Optional leaves the
 * key out. Constructor values go in the listed order; setters follow in whatever order the caller
 * likes, and the record keeps that order. The last namespace defines two events as plain aliases,
 * and one of them has the same name as a struct in Tracking but other parameters.
 */
#pragma once

#include "client/telemetry/beacon/EventOf.h"

// Events that the tracking service knows, but that the game never creates. EventOf.h tells how to read the
// table.
// clang-format off
namespace Tracking {

// The reason comes before the duration here, while the play session's end event takes the duration
// first.
struct BeaconBootEndEvent : EventOf<"boot_end", Required<Text, "end_reason">, Required<UInt, "sdur">> {
    using EventOf::EventOf;
    // The logout event has the same five words in a group of its own, so a new word has to be
    // added in both places if it is meant for both.
    BEACON_WORDS(EndReason, NORMAL = "normal", ERROR = "error", OPT_OUT_TEL = "opt_out_tel",
        UNKNOWN = "unknown", BACKGROUND = "background");
};

// Has no setters; further values go in through the methods inherited from the base event.
struct BeaconBootStartEvent : EventOf<"boot_start", Required<Text, "source">, Required<Text, "status">> {
    using EventOf::EventOf;
};

// Only the status is needed. An event with nothing else is
// {"core":{"en":"challenge"},"status":"sent"}.
struct BeaconChallengeEvent : EventOf<"challenge", Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setType, Optional<Text, "type">);
    BEACON_SETTER(setChallengeId, Optional<Text, "challenge_id">);
    // NodeText writes only a node's scalar, as text, and an empty array leaves the key out. The
    // social message event takes its recipients as Json instead.
    BEACON_SETTER(setRecipients, Optional<NodeText, "recipients">);
    // A numeric node is turned into text: 42 is written as "42".
    BEACON_SETTER(setChallenger, Optional<NodeText, "challenger">);
    BEACON_SETTER(setChallengeGUID, Optional<Text, "challenge_guid">);
    BEACON_WORDS(Status, SENT = "sent", ACCEPTED = "accepted", DECLINED = "declined", CANCELED = "canceled",
        ABORTED = "aborted", COMPLETED = "completed", ERROR_STATUS = "error");
    BEACON_WORDS(RecipientType, CORVANE = "corvane", KEELHOLD = "keelhold", PERSONA = "persona",
        GROUP = "group", GLOBAL = "global");
    BEACON_WORDS(StatusCode, TIE = "tie", WIN = "win", LOSE = "lose");
};

// No value is required, so a new event holds just its name until setters are called.
struct BeaconConnectionEvent : EventOf<"connection"> {
    using EventOf::EventOf;
    // Three ping sites have setters of their own: player_ps, target_ps and game_ps.
    BEACON_SETTER(setPlayerPingSite, Optional<Text, "player_ps">);
    BEACON_SETTER(setTargetIpAddress, Optional<Text, "target_ip">);
    BEACON_SETTER(setTargetPingSite, Optional<Text, "target_ps">);
    BEACON_SETTER(setGamePingSite, Optional<Text, "game_ps">);
    BEACON_SETTER(setNetworkTopology, Optional<Text, "net_topo">);
    BEACON_SETTER(setJoinMethod, Optional<Text, "join_method">);
    BEACON_SETTER(setClientType, Optional<Text, "client_type">);
    BEACON_SETTER(setLeaveReason, Optional<Text, "leave_reason">);
    BEACON_SETTER(setConnectionTechnology, Optional<Text, "cxn_tech">);
    BEACON_SETTER(setPacketLoss, Optional<Float, "pkt_loss">);
    BEACON_SETTER(setAverageLatency, Optional<Float, "avg_lat">);
    BEACON_SETTER(setMaxLatency, Optional<Float, "max_lat">);
    // The key is "goid" in each event that has this setter, so the events can be matched by it.
    BEACON_SETTER(setGameSessionId, Optional<Text, "goid">);
    BEACON_SETTER(setStatus, Optional<Text, "status">);
    // Both multiplayer match events alias this group, so a word added or changed here shows up
    // there too.
    BEACON_WORDS(NetTopo, CLIENT_SERVER_PEER_HOSTED = "client_server_peer_hosted",
        CLIENT_SERVER_DEDICATED = "client_server_dedicated", NETWORK_DISABLED = "network_disabled",
        PEER_TO_PEER_FULL_MESH = "peer_to_peer_full_mesh",
        PEER_TO_PEER_PARTIAL_MESH = "peer_to_peer_partial_mesh",
        CLIENT_SERVER_RELAY_FAILOVER = "client_server_relay_failover",
        PEER_TO_PEER_RELAY_FAILOVER = "peer_to_peer_relay_failover");
    // The match join event has its own JoinMethod with "created" instead of "create" and with
    // "rematch" added, so the two groups are not interchangeable.
    BEACON_WORDS(JoinMethod, MATCHMAKING = "matchmaking", DIRECT = "direct", CREATE = "create");
    // Both match events repeat this group word for word instead of aliasing it. A new client type
    // needs the same change in three places.
    BEACON_WORDS(ClientType, USER = "user", LIMITED_USER = "limited_user", WEB_USER = "web_user",
        DEDICATED_SERVER = "dedicated_server", CLIENT_TOOLS = "client_tools");
    // The match join event aliases this group, so a change here reaches it as well.
    BEACON_WORDS(CxnTech, NORMAL = "normal", RELAY = "relay", TUNNEL = "tunnel");
    BEACON_WORDS(Status, SUCCESS = "success", FAILURE = "failure");
};

// Takes nine values, and several neighbours share a type, so the compiler will not catch every
// swap. The dates are plain text, which the caller has to format. The three Kept numbers are
// written even when zero, so a use count of 0 stays visible.
struct BeaconEntitlementEvent : EventOf<"entitlement", Required<Text, "tag">, Required<Text, "grant_date">,
        Required<Text, "status">, Kept<Long, "use_count">, Required<Text, "type">,
        Kept<Long, "entitlement_id">, Kept<Long, "version">, Required<Text, "date_created">,
        Required<Text, "date_modified">> {
    using EventOf::EventOf;
    BEACON_SETTER(setExternalType, Optional<Text, "external_type">);
    // Kept applies to setters too: once called, this one writes its key even for an empty value.
    // The setters marked Optional below leave the key out in that case.
    BEACON_SETTER(setExternalId, Kept<Long, "external_id">);
    // A false is worth sending here, because leaving the key out would look as if nobody had set
    // it.
    BEACON_SETTER(setManagedLifecycle, Kept<Bool, "managed_lifecycle">);
    BEACON_SETTER(setConsumable, Kept<Bool, "consumable">);
    BEACON_SETTER(setWayportPermissions, Kept<Long, "wayport_permissions">);
    BEACON_SETTER(setDeviceId, Optional<Text, "device_id">);
    BEACON_SETTER(setProductId, Optional<Text, "product_id">);
    BEACON_SETTER(setProjectId, Optional<Long, "project_id">);
    // Text, like the other dates of this event, and not the Timestamp type that the match info
    // event uses.
    BEACON_SETTER(setTerminationDate, Optional<Text, "termination_date">);
    BEACON_SETTER(setReasonCode, Optional<Text, "reason_code">);
    // The persona is a number here; in other events the same word is a value that names a kind of
    // id.
    BEACON_SETTER(setPersona, Optional<Long, "persona">);
    BEACON_SETTER(setSource, Optional<Text, "source">);
    BEACON_SETTER(setGroupId, Optional<Long, "group_id">);
    BEACON_SETTER(setGroupName, Optional<Text, "group_name">);
    BEACON_SETTER(setProductCatalog, Optional<Text, "product_catalog">);
    BEACON_SETTER(setCreatedBy, Optional<Text, "created_by">);
    BEACON_SETTER(setModifiedBy, Optional<Text, "modified_by">);
    BEACON_WORDS(Status, GRANT = "grant", UPDATE = "update", DISABLE = "disable");
};

// Two parallel sets of type, id and name. Only the first type is required, and nothing here ties
// an id or a name to its type.
struct BeaconFavoriteEvent : EventOf<"favorite", Required<Text, "type1">> {
    using EventOf::EventOf;
    BEACON_SETTER(setType1Id, Optional<Text, "type1_id">);
    BEACON_SETTER(setType1Name, Optional<Text, "type1_name">);
    BEACON_SETTER(setType2, Optional<Text, "type2">);
    BEACON_SETTER(setType2Id, Optional<Text, "type2_id">);
    BEACON_SETTER(setType2Name, Optional<Text, "type2_name">);
};

// The ids are a list even for a single friend. An empty list is refused: with {}, "persona" and
// "invite" the error text is "Null/empty value for key frid".
struct BeaconFriendsEvent : EventOf<"friends", Required<Texts, "frid">, Required<Text, "friend_type">,
        Required<Text, "action">> {
    using EventOf::EventOf;
    // Shares its key with the first constructor value but follows the Optional rule, so an empty
    // list is not reported as an error here.
    BEACON_SETTER(setFriendId, Optional<Texts, "frid">);
    BEACON_SETTER(setFriendType, Optional<Text, "friend_type">);
    // A separate key from the "frid" list above, and Json, so it can hold more than ids.
    BEACON_SETTER(setFriends, Optional<Json, "friends">);
    BEACON_SETTER(setSource, Optional<Text, "source">);
    BEACON_SETTER(setNetwork, Optional<Text, "network">);
    BEACON_WORDS(FriendType, KEELHOLD = "keelhold", PERSONA = "persona", CORVANE = "corvane");
    BEACON_WORDS(Action, INVITE = "invite", INVITE_ACCEPTED = "invite_accepted", REMOVE = "remove",
        BAN = "ban", ERROR = "error");
};

// The reason is the only value that has to be there; durations and statistics are added as they
// are known.
struct BeaconGameEndEvent : EventOf<"game_end", Required<Text, "end_reason">> {
    using EventOf::EventOf;
    // Other events write "gdur" through setters with other names, such as setGameSessionDuration
    // and setGameplayDuration. Search for the key, not the setter, to find each use.
    BEACON_SETTER(setTotalCurrentSessionDuration, Optional<UInt, "gdur">);
    BEACON_SETTER(setRealCurrentSessionDuration, Optional<UInt, "sdur">);
    BEACON_SETTER(setRealCumulativeDuration, Optional<UInt, "cdur">);
    // Json here, but a text map in the match info event, although the key is the same.
    BEACON_SETTER(setPlayerStats, Optional<Json, "player_stats">);
    BEACON_SETTER(setTeamsStats, Optional<Json, "teams_stats">);
    BEACON_SETTER(setGameAttribute, Optional<Json, "game_attr">);
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setClassAttribute, Optional<Json, "class_attr">);
    // ERROR_REASON sends "error", the same word that other groups call ERROR or ERROR_STATUS.
    BEACON_WORDS(EndReason, LEAVE = "leave", GAME_END = "game_end", ERROR_REASON = "error",
        BACKGROUND = "background", OPT_OUT_TEL = "opt_out_tel", UNKNOWN = "unknown", KICKED = "kicked",
        RESTART = "restart");
};

struct BeaconGameStartEvent : EventOf<"game_start", Required<Text, "status">> {
    using EventOf::EventOf;
    // As an unsigned number this is left out when it is 0, so an instant load cannot be told from
    // an unknown one.
    BEACON_SETTER(setLoadTime, Optional<UInt, "ldur">);
    BEACON_SETTER(setPlayerStats, Optional<Json, "player_stats">);
    BEACON_SETTER(setTeamsStats, Optional<Json, "teams_stats">);
    BEACON_SETTER(setGameAttribute, Optional<Json, "game_attr">);
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setClassAttribute, Optional<Json, "class_attr">);
    // The status says how play began, so "opt_in_tel" and "resume" stand next to "game_begin".
    BEACON_WORDS(Status, GAME_BEGIN = "game_begin", JOIN = "join", OPT_IN_TEL = "opt_in_tel",
        ERROR_STATUS = "error", RESUME = "resume");
};

// The id stands between the type and the status, and all three are text.
struct BeaconGroupEvent : EventOf<"group", Required<Text, "type">, Required<Text, "group_id">,
        Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setClass, Optional<Text, "class">);
    // Type and id describe one member, while setMembers below takes Json and so can hold several.
    BEACON_SETTER(setMemberType, Optional<Text, "member_type">);
    BEACON_SETTER(setMemberId, Optional<Text, "member_id">);
    BEACON_SETTER(setMembers, Optional<Json, "members">);
    BEACON_WORDS(Type, STRONG = "strong", LOOSE = "loose");
    // These include "add_member" and "remove_member", so one event type covers changes to the
    // group and to its members.
    BEACON_WORDS(Status, CREATE = "create", DELETE = "delete", ADD_MEMBER = "add_member",
        REMOVE_MEMBER = "remove_member", REQUEST_MEMBER = "request_member", ERROR = "error");
    BEACON_WORDS(MemberType, KEELHOLD = "keelhold", PERSONA = "persona", CORVANE = "corvane");
};

// The assets are Kept, so an empty inventory is still written and differs from an event without
// assets.
struct BeaconInventoryEvent : EventOf<"inventory", Kept<Json, "assets">> {
    using EventOf::EventOf;
    // The key is singular, but the value is a map from text to text, written as one JSON object in
    // the order given.
    BEACON_SETTER(setPlayerIds, Kept<TextMap, "playerid">);
    // The transaction event's AssetBalance group holds all of these words and adds "real" and
    // "quantity_int".
    BEACON_WORDS(Assets, PREMIUM = "premium", GRIND = "grind", CATEGORY = "category", NAME = "name",
        ID = "id", QUANTITY = "quantity", DURABLE = "durable", CONSUMABLE = "consumable", PACK = "pack",
        ID_TYPE = "id_type", GUID = "guid", FP_ID = "fp_id", OFFER_ID = "offer_id");
};

// Type and status are both required text; the source, which boot_start requires, is optional here.
struct BeaconLoginEvent : EventOf<"login", Required<Text, "type">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setSource, Optional<Text, "source">);
    // The word is "cancel" here, but "canceled" in the challenge, match join and transaction
    // events.
    BEACON_WORDS(Status, START_FLOW = "start_flow", SUCCESS = "success", ERROR = "error", CANCEL = "cancel");
};

// The session's duration is optional here, whereas boot_end requires it under the same key.
struct BeaconLogoutEvent : EventOf<"logout", Required<Text, "type">, Required<Text, "end_reason">> {
    using EventOf::EventOf;
    BEACON_SETTER(setRealCurrentSessionDuration, Optional<UInt, "sdur">);
    BEACON_WORDS(EndReason, NORMAL = "normal", ERROR = "error", OPT_OUT_TEL = "opt_out_tel",
        BACKGROUND = "background", UNKNOWN = "unknown");
};

// Carries "msid" first, as mode_exit does, so an entry and its exit can be paired by that value.
struct BeaconModeEnterEvent : EventOf<"mode_enter", Required<Text, "msid">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setIsFirst, Optional<Bool, "is_first">);
    BEACON_WORDS(Status, SUCCESS = "success", ERROR = "error");
};

// The mode's duration comes last and goes under "mdur". The setters below write other duration
// keys and leave that one alone.
struct BeaconModeExitEvent : EventOf<"mode_exit", Required<Text, "msid">, Required<Text, "leave_reason">,
        Required<UInt, "mdur">> {
    using EventOf::EventOf;
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setCumulativeDuration, Optional<UInt, "cdur">);
    BEACON_SETTER(setModeDuration, Optional<UInt, "sdur">);
    BEACON_SETTER(setGameplayDuration, Optional<UInt, "gdur">);
    // The words resemble the EndReason groups, but the key they belong to is "leave_reason".
    BEACON_WORDS(LeaveReason, LEAVE = "leave", GAME_END = "game_end", ERROR = "error",
        OPT_OUT_TEL = "opt_out_tel", UNKNOWN = "unknown", BACKGROUND = "background");
};

// The last two values are both text maps, teams before players, so a swap would compile. Both are
// Kept: an empty map is written and not dropped.
struct BeaconMultiplayerMatchInfoEvent : EventOf<"mp_match_info", Required<Text, "status">,
        Required<Text, "phase">, Kept<TextMap, "teams_stats">, Kept<TextMap, "player_stats">> {
    using EventOf::EventOf;
    BEACON_SETTER(setDifficultyLevel, Optional<Text, "diff">);
    BEACON_SETTER(setPlayerPingSite, Optional<Text, "player_ps">);
    BEACON_SETTER(setGamePingSite, Optional<Text, "game_ps">);
    BEACON_SETTER(setNetworkTopology, Optional<Text, "net_topo">);
    BEACON_SETTER(setClientType, Optional<Text, "client_type">);
    BEACON_SETTER(setEndReason, Optional<Text, "end_reason">);
    // A timestamp is written in UTC as in "2024-02-29T13:05:09Z", and a time that is not known
    // leaves its key out.
    BEACON_SETTER(setSessionCreateTimestamp, Optional<Timestamp, "ts_screate">);
    BEACON_SETTER(setMatchStartTimestamp, Optional<Timestamp, "ts_mstart">);
    BEACON_SETTER(setMatchJoinTimestamp, Optional<Timestamp, "ts_mjoin">);
    BEACON_SETTER(setMatchEndTimestamp, Optional<Timestamp, "ts_mend">);
    // These counts are Long and not UInt, so a caller can pass a negative number without a
    // conversion.
    BEACON_SETTER(setPlayerCount, Optional<Long, "player_cnt">);
    BEACON_SETTER(setMaxPlayers, Optional<Long, "max_players">);
    BEACON_SETTER(setNumTeams, Optional<Long, "num_teams">);
    BEACON_SETTER(setMatchId, Optional<Text, "mid">);
    BEACON_SETTER(setGameSessionId, Optional<Text, "goid">);
    using NetTopo = BeaconConnectionEvent::NetTopo;
    BEACON_WORDS(ClientType, USER = "user", LIMITED_USER = "limited_user", WEB_USER = "web_user",
        DEDICATED_SERVER = "dedicated_server", CLIENT_TOOLS = "client_tools");
    BEACON_WORDS(Phase, PRE_GAME = "pre_game", IN_GAME = "in_game", POST_GAME = "post_game");
    BEACON_WORDS(Status, JOIN = "join", MATCH_BEGIN = "match_begin", LEAVE = "leave",
        MATCH_END = "match_end");
    // Narrower than the EndReason groups of the other events: it has just "normal" and "error".
    BEACON_WORDS(EndReason, NORMAL = "normal", ERROR_REASON = "error");
};

// Only status and phase are required. The rest depends on how far matchmaking got, so call the
// setters for what is known.
struct BeaconMultiplayerMatchJoinEvent : EventOf<"mp_match_join", Required<Text, "status">,
        Required<Text, "phase">> {
    using EventOf::EventOf;
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setNetworkTopology, Optional<Text, "net_topo">);
    BEACON_SETTER(setClientType, Optional<Text, "client_type">);
    BEACON_SETTER(setJoinMethod, Optional<Text, "join_method">);
    BEACON_SETTER(setConnectionTechnology, Optional<Text, "cxn_tech">);
    // The time spent and its limit are separate keys, "mmdur" and "max_mmdur"; the fit score and
    // its maximum follow the same pattern.
    BEACON_SETTER(setMatchmakingDuration, Optional<UInt, "mmdur">);
    BEACON_SETTER(setMaxMatchmakingDuration, Optional<UInt, "max_mmdur">);
    BEACON_SETTER(setFitScore, Optional<Long, "fitscore">);
    BEACON_SETTER(setMaxFitScore, Optional<Long, "max_fitscore">);
    // Name, subsession, variant and version are separate texts, and the parameters go in as Json.
    BEACON_SETTER(setScenario, Optional<Text, "scenario">);
    BEACON_SETTER(setScenarioSubsession, Optional<Text, "scenario_subsession">);
    BEACON_SETTER(setScenarioVariant, Optional<Text, "scenario_variant">);
    BEACON_SETTER(setScenarioVersion, Optional<Text, "scenario_version">);
    BEACON_SETTER(setScenarioParams, Optional<Json, "scenario_params">);
    // The list goes under "friend_id", whereas the friends event uses "frid".
    BEACON_SETTER(setFriendIds, Optional<Texts, "friend_id">);
    BEACON_SETTER(setFriendType, Optional<Text, "friend_type">);
    BEACON_SETTER(setMatchId, Optional<Text, "mid">);
    BEACON_SETTER(setGameSessionId, Optional<Text, "goid">);
    BEACON_SETTER(setServerId, Optional<Text, "server_id">);
    BEACON_SETTER(setServerName, Optional<Text, "server_name">);
    using NetTopo = BeaconConnectionEvent::NetTopo;
    BEACON_WORDS(ClientType, USER = "user", LIMITED_USER = "limited_user", WEB_USER = "web_user",
        DEDICATED_SERVER = "dedicated_server", CLIENT_TOOLS = "client_tools");
    // Kept apart from the connection event's group because the words differ: "created" is used
    // here, "create" there.
    BEACON_WORDS(JoinMethod, DIRECT = "direct", MATCHMAKING = "matchmaking", REMATCH = "rematch",
        CREATED = "created");
    using CxnTech = BeaconConnectionEvent::CxnTech;
    // Success, found and created each have a second word ending in "_reserved". The time limit's
    // word is "timeout", while the message event spells its own "time_out".
    BEACON_WORDS(Status, SUCCESS = "success", CANCELED = "canceled", ERROR_STATUS = "error", FOUND = "found",
        FOUND_RESERVED = "found_reserved", CREATED = "created", CREATED_RESERVED = "created_reserved",
        TIMEOUT = "timeout", SUCCESS_RESERVED = "success_reserved");
    // Same words as in the match info event, declared again; keep both lists alike if a phase is
    // added.
    BEACON_WORDS(Phase, PRE_GAME = "pre_game", IN_GAME = "in_game", POST_GAME = "post_game");
    BEACON_WORDS(FriendType, CORVANE = "corvane", KEELHOLD = "keelhold", PERSONA = "persona");
};

// The duration comes before the reason, the reverse of boot_end.
struct BeaconPlaySessionEndEvent : EventOf<"play_sess_end", Required<UInt, "sdur">,
        Required<Text, "end_reason">> {
    using EventOf::EventOf;
    BEACON_SETTER(setPlaySessionAttribute, Optional<Json, "play_sess_attr">);
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setClassAttribute, Optional<Json, "class_attr">);
    BEACON_SETTER(setGameSessionDuration, Optional<UInt, "gdur">);
    BEACON_SETTER(setGameSessionId, Optional<Text, "goid">);
    BEACON_SETTER(setPlayerStats, Optional<Json, "player_stats">);
    // Unlike the game_end reasons, these have no word for going to the background.
    BEACON_WORDS(EndReason, LEAVE = "leave", GAME_END = "game_end", ERROR = "error",
        OPT_OUT_TEL = "opt_out_tel", UNKNOWN = "unknown");
};

// The status is the only constructor value. The three attribute setters match those of the end
// event, key for key.
struct BeaconPlaySessionStartEvent : EventOf<"play_sess_start", Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setPlaySessionAttribute, Optional<Json, "play_sess_attr">);
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setClassAttribute, Optional<Json, "class_attr">);
    BEACON_WORDS(Status, JOIN = "join", GAME_BEGIN = "game_begin", SUCCESS = "success", ERROR = "error");
};

// The list of choices must not be empty, just like the friends event's ids. The chosen one goes
// last, as text, and is not compared here with the list.
struct BeaconPlayerDecisionEvent : EventOf<"player_decision", Required<UInt, "gdur">,
        Required<Text, "choice_id">, Required<Texts, "choices">, Required<Text, "decision">> {
    using EventOf::EventOf;
    // The prefix tells the durations apart: cdur, rdur and ddur here, besides the required gdur.
    BEACON_SETTER(setCumulativeGameplayDuration, Optional<UInt, "cdur">);
    BEACON_SETTER(setRoundGameplayDuration, Optional<UInt, "rdur">);
    BEACON_SETTER(setDecisionDuration, Optional<UInt, "ddur">);
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setChoiceType, Optional<Text, "choice_type">);
    BEACON_SETTER(setCinematicId, Optional<Text, "cine_id">);
};

// The level is text, so a number has to be converted first. Required does not refuse a Bool that
// is false: it is written as false and raises no error.
struct BeaconPlayerLevelEvent : EventOf<"player_level", Required<Text, "type">, Required<Text, "level">,
        Required<Bool, "is_primary">> {
    using EventOf::EventOf;
    BEACON_SETTER(setLevelName, Optional<Text, "level_name">);
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    // The same four duration keys and setter names as in the milestone event, so a change to one
    // set should reach the other.
    BEACON_SETTER(setTotalCurrentSessionDuration, Optional<UInt, "gdur">);
    BEACON_SETTER(setRealCurrentSessionDuration, Optional<UInt, "sdur">);
    BEACON_SETTER(setTotalCumulativeDuration, Optional<UInt, "tdur">);
    BEACON_SETTER(setRealCumulativeDuration, Optional<UInt, "cdur">);
};

// The player statistics are required here, while the game and play session events have them as an
// optional setter.
struct BeaconRoundEndEvent : EventOf<"round_end", Required<UInt, "round">, Required<Json, "player_stats">> {
    using EventOf::EventOf;
    BEACON_SETTER(setRoundAttribute, Optional<Json, "round_attr">);
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setClassAttribute, Optional<Json, "class_attr">);
    // The game session goes under "gdur" and the round under "rdur"; the two setter names are easy
    // to mix up.
    BEACON_SETTER(setGameSessionDuration, Optional<UInt, "gdur">);
    BEACON_SETTER(setRoundDuration, Optional<UInt, "rdur">);
    BEACON_SETTER(setEndReason, Optional<Text, "end_reason">);
    BEACON_SETTER(setTeamsStats, Optional<Json, "teams_stats">);
    // Includes "round_end" itself for a round that ran its course, next to the words for leaving
    // early.
    BEACON_WORDS(EndReason, ROUND_END = "round_end", LEAVE = "leave", KICKED = "kicked", RESTART = "restart",
        OPT_OUT_TEL = "opt_out_tel", ERROR = "error", UNKNOWN = "unknown", BACKGROUND = "background");
    BEACON_WORDS(StatusCode, WIN = "win", LOSE = "lose", TIE = "tie", COMPLETE = "complete", FAIL = "fail",
        ERROR = "error");
};

// The round number comes first in both round events, so a start can be matched with its end.
struct BeaconRoundStartEvent : EventOf<"round_start", Required<UInt, "round">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setCharacterAttribute, Optional<Json, "character_attr">);
    BEACON_SETTER(setRoundAttribute, Optional<Json, "round_attr">);
    BEACON_WORDS(Status, ROUND_BEGIN = "round_begin", JOIN = "join", ERROR = "error");
};

// The duration stands between the two texts. The category is required, while type and subtype are
// added by setters.
struct BeaconSequenceEvent : EventOf<"sequence", Required<Text, "category">, Required<UInt, "gdur">,
        Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setType, Optional<Text, "type">);
    // The key has an underscore, "sub_type", the same one that the transaction event's setSubType
    // writes.
    BEACON_SETTER(setSubtype, Optional<Text, "sub_type">);
    BEACON_SETTER(setInstanceId, Optional<Text, "instance_id">);
    BEACON_SETTER(setCumulativeGameplayDuration, Optional<UInt, "cdur">);
    BEACON_SETTER(setRoundGameplayDuration, Optional<UInt, "rdur">);
    BEACON_SETTER(setSequenceId, Optional<Text, "seq_id">);
    // The length of the sequence itself; the gdur, cdur and rdur values are separate keys.
    BEACON_SETTER(setSequenceDuration, Optional<UInt, "seq_dur">);
    BEACON_SETTER(setViewMode, Optional<Text, "view_mode">);
    BEACON_SETTER(setGameClock, Optional<UInt, "game_clock">);
    BEACON_WORDS(Status, START = "start", SKIP = "skip", COMPLETE = "complete", ERROR = "error");
};

// Four texts in a row, so nothing but the order type, format, network, status keeps them apart.
struct BeaconSocialMessageEvent : EventOf<"soc_message", Required<Text, "type">, Required<Text, "format">,
        Required<Text, "network">, Required<Text, "status">> {
    using EventOf::EventOf;
    BEACON_SETTER(setPlacement, Optional<Text, "placement">);
    // The key is "message_id" here, but "msg_id" in the message event.
    BEACON_SETTER(setMessageId, Optional<Text, "message_id">);
    BEACON_SETTER(setItems, Optional<Json, "items">);
    BEACON_SETTER(setEventType, Optional<Text, "event_type">);
    BEACON_SETTER(setEventName, Optional<Text, "event_name">);
    BEACON_SETTER(setEventId, Optional<Text, "event_id">);
    BEACON_SETTER(setContentType, Optional<Text, "content_type">);
    BEACON_SETTER(setCount, Optional<UInt, "count">);
    // Recipients and senders are Json, so a list or an object goes in whole, unlike the challenge
    // event's recipients.
    BEACON_SETTER(setRecipients, Optional<Json, "recipients">);
    BEACON_SETTER(setSenders, Optional<Json, "senders">);
    BEACON_WORDS(Type, POST = "post", SHARE = "share", LIKE = "like", CHAT = "chat", INBOX = "inbox");
    // The same five words as in the challenge event, in another order and as a separate group.
    BEACON_WORDS(RecipientType, CORVANE = "corvane", KEELHOLD = "keelhold", PERSONA = "persona",
        GROUP = "group", GLOBAL = "global");
    BEACON_WORDS(Placement, WALL = "wall", NEWS_FEED = "news_feed", TIMELINE = "timeline",
        GROUP_CHAT = "group_chat", P2P = "p2p", GLOBAL_CHAT = "global_chat");
    BEACON_WORDS(ContentType, GIFT_REQUEST = "gift_request", ACHIEVEMENT = "achievement", UPDATE = "update",
        UNKNOWN = "unknown");
    BEACON_WORDS(Network, FACEBOOK = "facebook", GAME_CENTER = "game_center", WAYPORT = "wayport",
        VANTOR = "vantor");
    BEACON_WORDS(Format, TEXT = "text", VIDEO = "video");
    BEACON_WORDS(Status, SENT = "sent", DELIVERED = "delivered", OPENED = "opened", CLICK = "click",
        ERROR = "error");
};

// The first party's ids and balances have a place in the constructor although they are Optional;
// an empty map or object there leaves the key out and raises no error. The four texts before them
// are refused when empty.
struct BeaconTransactionEvent : EventOf<"transaction", Required<Text, "code">, Required<Text, "type">,
        Required<Text, "revenue_model">, Required<Text, "status">, Optional<TextMap, "party1id">,
        Optional<Json, "bal1">> {
    using EventOf::EventOf;
    BEACON_SETTER(setSource, Optional<Text, "source">);
    // The second party has the same two values as the first, ids and balances, but they are set
    // here and in setParty2Balances instead of in the constructor.
    BEACON_SETTER(setParty2Id, Optional<TextMap, "party2id">);
    BEACON_SETTER(setAssetIn, Optional<Json, "asset_in">);
    BEACON_SETTER(setAssetOut, Optional<Json, "asset_out">);
    BEACON_SETTER(setParty2Balances, Optional<Json, "bal2">);
    // The key is "meta", whereas the account event writes "metadata".
    BEACON_SETTER(setMetadata, Optional<Json, "meta">);
    BEACON_SETTER(setTransactionId, Optional<Text, "txid">);
    BEACON_SETTER(setSubType, Optional<Text, "sub_type">);
    // The code is a coarse direction such as "gain" or "drain"; the type below names the occasion.
    // Both are required, as separate keys.
    BEACON_WORDS(Code, GAIN = "gain", DRAIN = "drain", TRANSFER = "transfer", EXCHANGE = "exchange",
        ENTITLEMENT = "entitlement");
    // Opening a pack has four words, for each mix of automatic or not and real money or not. Pick
    // the exact one, since they are unrelated texts to a reader of the data.
    BEACON_WORDS(Type, COMMISSION = "commission", ENGAGEMENT_REWARD = "engagement_reward",
        ITEM_PURCHASE = "item_purchase", CURRENCY_PURCHASE = "currency_purchase", SELL_BACK = "sell_back",
        BONUS = "bonus", ADVERTISEMENT_REWARD = "advertisement_reward", ADMIN_ACTION = "admin_action",
        PREORDER_REWARD = "preorder_reward", AUCTION_SALE = "auction_sale",
        CURRENCY_EXCHANGE = "currency_exchange",
        TRANSFER_FROM_PREVIOUS_TITLE = "transfer_from_previous_title", RUSH = "rush", UPGRADE = "upgrade",
        BOOST = "boost", ENTITLEMENT_PURCHASE = "entitlement_purchase", ENTRY_PURCHASE = "entry_purchase",
        ESCROW = "escrow", UNESCROW = "unescrow", BUY_NOW = "buy_now", EXPIRED = "expired", GIFT = "gift",
        GIFT_REDEEMED = "gift_redeemed", PACK_OPEN = "pack_open", RECOVERY_ATTEMPT = "recovery_attempt",
        RECOVERY = "recovery", TRADE = "trade", PURCHASE = "purchase", SANDBOX_PURCHASE = "sandbox_purchase",
        RESTORE = "restore", AUTO_PACK_OPEN = "auto_pack_open",
        REAL_MONEY_AUTO_PACK_OPEN = "real_money_auto_pack_open",
        REAL_MONEY_PACK_OPEN = "real_money_pack_open");
    BEACON_WORDS(RevenueModel, BASE_GAME = "base_game", PDLC = "pdlc", MTX = "mtx",
        SUBSCRIPTION = "subscription", BUNDLE = "bundle", VIRTUAL = "virtual");
    // "inprogress" has no underscore, unlike "receipt_consumed". "restored" is a status, while
    // "restore" is a transaction type.
    BEACON_WORDS(Status, COMPLETE = "complete", ERROR_STATUS = "error", INPROGRESS = "inprogress",
        INITIATED = "initiated", CANCELED = "canceled", RECEIPT_CONSUMED = "receipt_consumed",
        RESTORED = "restored");
    // Has both "quantity" and "quantity_int", which are distinct words, so use the same one
    // throughout a set of balances.
    BEACON_WORDS(AssetBalance, PREMIUM = "premium", GRIND = "grind", REAL = "real", CATEGORY = "category",
        NAME = "name", ID = "id", QUANTITY = "quantity", QUANTITY_INT = "quantity_int", DURABLE = "durable",
        CONSUMABLE = "consumable", PACK = "pack", ID_TYPE = "id_type", GUID = "guid", FP_ID = "fp_id",
        OFFER_ID = "offer_id");
};

// All five values are Optional. In namespace Tallow the unqualified name means the alias below,
// which takes only fps, rdur and threshold: its second value is the round's duration, where this
// one has gdur.
struct BeaconFpsEvent : EventOf<"fps", Optional<Float, "fps">, Optional<UInt, "gdur">,
        Optional<Floats, "p_dir">, Optional<Floats, "p_loc">, Optional<Float, "threshold">> {
    using EventOf::EventOf;
    // The round's duration needs a setter here because the constructor's duration goes under
    // "gdur".
    BEACON_SETTER(setRoundGameplayDuration, Optional<UInt, "rdur">);
};

}  // namespace Tracking

namespace Tallow {

using BeaconFpsEvent = Tracking::EventOf<"fps", Tracking::Optional<Tracking::Float, "fps">,
        Tracking::Optional<Tracking::UInt, "rdur">, Tracking::Optional<Tracking::Float, "threshold">>;

using BeaconPerformanceMetricsEvent = Tracking::EventOf<"performance_metrics",
        Tracking::Optional<Tracking::Text, "label">, Tracking::Optional<Tracking::Float, "average">,
        Tracking::Optional<Tracking::Float, "stdv">, Tracking::Optional<Tracking::Float, "duration">,
        Tracking::Optional<Tracking::Float, "high">, Tracking::Optional<Tracking::Float, "low">>;

}  // namespace Tallow
// clang-format on
