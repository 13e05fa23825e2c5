#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "client/foundation/time/DateTime.h"
#include "client/sdkbridge/core/JsonNode.h"
#include "client/sdkbridge/core/KestrelValue.h"

namespace Tallow {
class KestrelBridge_Error;
}

namespace Tracking {

// The types of an event's members. Integers are written as floats, because the service reads them as floats.
using Text = std::string;
using UInt = uint32_t;
using Long = int64_t;
using Float = float;
using Bool = bool;
using Texts = std::vector<std::string>;
using Floats = std::vector<float>;
using TextMap = Tallow::KestrelTextMap;
using Json = Tallow::JsonNode;
using Timestamp = Tallow::DateTime;
struct NodeText {  // writes a node as a text; an object or an array becomes an empty text
    NodeText(const Json& node) : Value(node.Value()) {}
    Text Value;
};

// What an event does with a member whose value is empty, null, 0 or false. All other values are always
// written.
enum class Rule {
    Optional,  // leaves such a member out
    Kept,      // writes the member, whatever its value is
    Required,  // reports an error if the value is empty or null, but writes 0 and false
};

// One record for the tracking service. Building it never throws: each problem adds a line to ErrorText, and
// the service refuses an event whose ErrorText is not empty.
class BeaconEvent {
  public:
    explicit BeaconEvent(const std::string& name);

    void addRequiredParameterAsString(const Text& key, const Text& value) { Add(key, value, Rule::Required); }
    void addRequiredParameterAsUInt(const Text& key, UInt value) { Add(key, value, Rule::Required); }
    void addRequiredParameterAsBool(const Text& key, Bool value) { Add(key, value, Rule::Required); }
    void addRequiredParameterAsStringArray(const Text& key, const Texts& value) {
        Add(key, value, Rule::Required);
    }
    void addRequiredParameterAsStringMap(const Text& key, const TextMap& value) {
        Add(key, value, Rule::Required);
    }
    void addRequiredParameterAsJsonNode(const Text& key, const Json& value) {
        Add(key, value, Rule::Required);
    }

    // Each of these functions adds a member to the event. It leaves out a value that is empty, null, 0 or
    // false, unless `keep` is true.
    void addParameterAsString(const Text& key, const Text& value, bool keep = false) {
        Add(key, value, If(keep));
    }
    void addParameterAsUInt(const Text& key, UInt value, bool keep = false) { Add(key, value, If(keep)); }
    void addParameterAsLong(const Text& key, Long value, bool keep = false) { Add(key, value, If(keep)); }
    void addParameterAsFloat(const Text& key, Float value, bool keep = false) { Add(key, value, If(keep)); }
    void addParameterAsBool(const Text& key, Bool value, bool keep = false) { Add(key, value, If(keep)); }
    void addParameterAsStringArray(const Text& key, const Texts& value, bool keep = false) {
        Add(key, value, If(keep));
    }
    void addParameterAsFloatArray(const Text& key, const Floats& value, bool keep = false) {
        Add(key, value, If(keep));
    }
    void addParameterAsStringMap(const Text& key, const TextMap& value, bool keep = false) {
        Add(key, value, If(keep));
    }
    void addParameterAsJsonNode(const Text& key, const Json& value, bool keep = false) {
        Add(key, value, If(keep));
    }
    void addParameterAsTimestamp(const Text& key, Timestamp value, bool keep = false) {
        Add(key, value, If(keep));
    }

    void addCoreParameter(const Text& key, const Json& value);
    void setStatusCode(const Text& statusCode) { Add("status_code", statusCode, Rule::Optional); }
    void setCritical() { Add("_kestrelFlagCritical", true, Rule::Required); }

    const Json& Record() const { return m_eventData; }
    const std::string& ErrorText() const { return m_error; }
    std::string getJsonString() const { return m_eventData.ToString(); }
    std::shared_ptr<Tallow::KestrelBridge_Error> getError() const;

  protected:
    void Add(const Text& key, const Text& value, Rule rule);
    void Add(const Text& key, const NodeText& value, Rule rule) { Add(key, value.Value, rule); }
    void Add(const Text& key, UInt value, Rule rule) { Add(key, static_cast<Float>(value), rule); }
    void Add(const Text& key, Long value, Rule rule) { Add(key, static_cast<Float>(value), rule); }
    void Add(const Text& key, Float value, Rule rule);
    void Add(const Text& key, Bool value, Rule rule);
    void Add(const Text& key, const Texts& value, Rule rule);
    void Add(const Text& key, const Floats& value, Rule rule);
    void Add(const Text& key, const TextMap& value, Rule rule);
    void Add(const Text& key, const Json& value, Rule rule);
    void Add(const Text& key, Timestamp value, Rule rule);
    void SetWithin(const Text& group, const Text& key, Json value);

  private:
    static Rule If(bool keep) { return keep ? Rule::Kept : Rule::Optional; }
    bool Accepts(const Text& key, bool isEmpty, Rule rule);

    Json m_eventData = Json::Object();
    std::string m_error;
};

// The keys of the service's context attributes.
namespace ContextParameters {
inline constexpr const char* TRACKING_BEACON_KEY_LEVEL = "lev";
inline constexpr const char* TRACKING_BEACON_KEY_LEVEL_NAME = "lev_name";
inline constexpr const char* TRACKING_BEACON_KEY_MODE_TYPE = "mode_type";
inline constexpr const char* TRACKING_BEACON_KEY_GAME_TYPE = "game_type";
inline constexpr const char* TRACKING_BEACON_KEY_GAME_MODE = "game_mode";
inline constexpr const char* TRACKING_BEACON_KEY_GAME_MAP = "map";
inline constexpr const char* TRACKING_BEACON_KEY_PLAY_SESSION_ID = "psid";
inline constexpr const char* TRACKING_BEACON_KEY_EXPERIMENT_INFO = "exp_info";
inline constexpr const char* TRACKING_BEACON_KEY_SUBSCRIPTIONS = "subs";
}  // namespace ContextParameters

// The kinds of player id that the tracking service knows.
namespace PlayerId {
inline constexpr const char* TRACKING_BEACON_KEY_KEELHOLD_ID = "keelhold";
inline constexpr const char* TRACKING_BEACON_KEY_PERSONA_ID = "persona";
inline constexpr const char* TRACKING_BEACON_KEY_CORVANE_ID = "corvane";
inline constexpr const char* TRACKING_BEACON_KEY_ACCOUNT_ID = "account_id";
inline constexpr const char* TRACKING_BEACON_KEY_GAME_ID = "game_id";
inline constexpr const char* TRACKING_BEACON_KEY_STORE_ID = "store_id";
}  // namespace PlayerId

}  // namespace Tracking
