/*
 * Decides for each record which file it lives in and what it holds when there is no file yet, then
 * binds each persister to the type by which other code requests it. Two records belong to the
 * device; the rest derive from IdentityBasedPersister and have one file per player. A persister
 * that needs more than a name overrides CreateDefaultInstance to fill a new record, or
 * LoadOrCreate to work on the loaded result.
 */
#include "client/persistence/records/PersisterModule.h"

#include "client/AnnouncementData.proto.h"
#include "client/DeviceTags.proto.h"
#include "client/DynamicDifficultyProgress.proto.h"
#include "client/EventProgress.proto.h"
#include "client/foundation/log/TallowLog.h"
#include "client/KestrelTags.proto.h"
#include "client/Lives.proto.h"
#include "client/LogStore.proto.h"
#include "client/OfferTelemetryState.proto.h"
#include "client/persistence/files/Persister.h"
#include "client/persistence/records/INewPlayerValues.h"
#include "client/PlayerInventory.proto.h"
#include "client/StoreTags.proto.h"
#include "client/TutorialProgress.proto.h"
#include "playerInventory/schemas/shared/LivesConfig.proto.h"
#include "playerInventory/schemas/shared/NewPlayerConfig.proto.h"
#include "shared/dto/DailyDeals.proto.h"
#include "shared/dto/Inventory.proto.h"
#include "shared/meta/InventoryResource.proto.h"

namespace Tallow {

namespace {

// ---- Records of the device

struct KestrelTagsPersister final : GenericProtobufPersister<KestrelTags> {
    // DeviceTagsPersister uses the same file name without a clash: this file lies in the folder of
    // all records, the other one in the folder of the player.
    KestrelTagsPersister() : GenericProtobufPersister("/device.local") {}

    KestrelTags CreateDefaultInstance() const override {
        KestrelTags tags;
        // Calling the mutable accessor is enough to make the empty submessage present in the
        // record.
        tags.MutableAgeCompliance();
        tags.SetLocalNotificationsEnabled(true);
        return tags;
    }
};

struct LogStorePersister final : GenericProtobufPersister<LogStore> {
    LogStorePersister() : GenericProtobufPersister("/swap.local") {}

    // Returns an empty store if the file can't be read: lost log entries are better than a failed start.
    LogStore LoadOrCreate() override {
        // Only a std::system_error is turned into an empty store. An exception of another type
        // still reaches the caller.
        try {
            return GenericProtobufPersister::LoadOrCreate();
        } catch (const std::system_error& exception) {
            TallowLog::Exception(LogCategory::System, exception);
            return {};
        }
    }
};

// ---- Records of a player

struct DeviceTagsPersister final : IdentityBasedPersister<DeviceTags> {
    DeviceTagsPersister() : IdentityBasedPersister("device.local") {}

    // Adds the submessages after the load and not in CreateDefaultInstance, so that a record from
    // a file that lacks one of them gets it too. A mutable accessor creates a missing submessage
    // and leaves an existing one as it is.
    DeviceTags LoadOrCreate() override {
        DeviceTags tags = IdentityBasedPersister::LoadOrCreate();
        tags.MutableNamedValues();
        tags.MutableBattles();
        tags.MutableTutorialCalls();
        return tags;
    }
};

class PlayerLivesPersister final : public IdentityBasedPersister<Lives> {
    INJECTABLE(IdentityBasedPersister, _newPlayer);

  public:
    PlayerLivesPersister() : IdentityBasedPersister("lives") {}

  private:
    // With a NewPlayerStartingCount of 4, a new record starts with 4 available lives.
    Lives CreateDefaultInstance() const override {
        Lives lives;
        lives.SetAvailable(_newPlayer->GetLivesConfig().NewPlayerStartingCount());
        return lives;
    }

    Larkhill::Provider<INewPlayerValues> _newPlayer;
};

class PlayerInventoryPersister final : public IdentityBasedPersister<PlayerInventory> {
    INJECTABLE(IdentityBasedPersister, _newPlayer);

  public:
    PlayerInventoryPersister() : IdentityBasedPersister("inventory") {}

  private:
    // Turns the config into a first inventory: 300 coins and a count of 2 for boost 12 become
    // Coins 300 and one boost with Id 12 and Quantity 2. Entries are not merged, so a BoostId that
    // the config lists twice also appears twice here.
    PlayerInventory CreateDefaultInstance() const override {
        const grovenova::NewPlayerConfig& config = _newPlayer->GetNewPlayerConfig();
        PlayerInventory inventory;
        inventory.SetCoins(config.Coins());
        for (const grovenova::BoostCount& start : config.InitialBoostsBalances()) {
            IntIdItemCount& boost = *inventory.MutableBoosts()->Add();
            boost.SetId(start.BoostId());
            boost.SetQuantity(start.Count());
        }
        return inventory;
    }

    Larkhill::Provider<INewPlayerValues> _newPlayer;
};

// Lets a string literal be a template argument. C++ doesn't accept the literal itself, but it
// accepts an object of a class whose members are all public, so `text` must not become private.
template <size_t Length>
struct FileName {
    // Must stay implicit, because PlayerRecordPersister is given a bare literal. Length includes
    // the terminating null, so `text` is a complete C string.
    constexpr FileName(const char (&name)[Length]) { std::copy_n(name, Length, text); }
    char text[Length];
};

// Stores one record of a player in the file `name`. Without a file, the record is empty.
template <class T, FileName name>
struct PlayerRecordPersister final : IdentityBasedPersister<T> {
    PlayerRecordPersister() : IdentityBasedPersister<T>(name.text) {}
};

}  // namespace

void PersisterModule::Configure() {
    BindInterfaceFromTo<GenericProtobufPersister<KestrelTags>, KestrelTagsPersister>();
    // LogStoreCache requests this type, and so gets the persister that starts with an empty store
    // after a read error.
    BindInterfaceFromTo<GenericProtobufPersister<LogStore>, LogStorePersister>();
    BindInterfaceFromTo<GenericProtobufPersister<DeviceTags>, DeviceTagsPersister>();
    BindInterfaceFromTo<GenericProtobufPersister<InventoryResponse>,
                        PlayerRecordPersister<InventoryResponse, "inventory.local">>();
    BindInterfaceFromTo<GenericProtobufPersister<OffersResponse>,
                        PlayerRecordPersister<OffersResponse, "offers.local">>();
    BindInterfaceFromTo<GenericProtobufPersister<DailyDealsResponse>,
                        PlayerRecordPersister<DailyDealsResponse, "store.local">>();
    BindInterfaceFromTo<GenericProtobufPersister<AnnouncementData>,
                        PlayerRecordPersister<AnnouncementData, "announcement-data.local">>();
    BindInterfaceFromTo<GenericProtobufPersister<StoreTags>,
                        PlayerRecordPersister<StoreTags, "store-data.local">>();

    // From here on, the type to request is IdentityBasedPersister<T>. The records above are
    // requested as GenericProtobufPersister<T>, even those with a file per player.
    BindInterfaceFromTo<IdentityBasedPersister<Lives>, PlayerLivesPersister>();
    BindInterfaceFromTo<IdentityBasedPersister<PlayerInventory>, PlayerInventoryPersister>();
    BindInterfaceFromTo<IdentityBasedPersister<OfferTelemetryStorage>,
                        PlayerRecordPersister<OfferTelemetryStorage, "offer_telemetry_storage">>();
    BindInterfaceFromTo<IdentityBasedPersister<DynamicDifficultyProgress>,
                        PlayerRecordPersister<DynamicDifficultyProgress, "dynamicdifficulty">>();
    BindInterfaceFromTo<IdentityBasedPersister<EventProgress>,
                        PlayerRecordPersister<EventProgress, "event">>();
    BindInterfaceFromTo<IdentityBasedPersister<TutorialProgress>,
                        PlayerRecordPersister<TutorialProgress, "tutorial">>();
}

}  // namespace Tallow
