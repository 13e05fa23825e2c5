#include "server/Routes.h"

#include "server/calls/AccountCalls.h"
#include "server/calls/ContentCalls.h"
#include "server/calls/DevelopmentCalls.h"
#include "server/calls/InventoryCalls.h"
#include "server/calls/SessionCalls.h"
#include "server/calls/StoreCalls.h"
#include "server/calls/TutorialCalls.h"
#include "server/cheats/CheatCalls.h"
#include "server/clubs/DonationCalls.h"
#include "server/clubs/ProfileCalls.h"
#include "server/owned/Owned.h"

namespace GameServer {

std::vector<Route> AllRoutes() {
    using enum Access;
    constexpr int kTosSection = 15, kClientVariablesSection = 16;
    constexpr int kFeatureSection = 7, kCheckpointsSection = 14;
    constexpr int kTutorialSection = 12;
    // clang-format off
    return {
        {"GET", "nvs/v1/global", ContentCalls::GetOverrides, Anybody},
        {"GET", "cdn/Volatile/VolatileOverrides.json", ContentCalls::GetVolatileOverrides, Anybody},
        {"GET", "cdn/parts/*", ContentCalls::GetPart, Anybody},
        {"GET", "cdn/help.html", ContentCalls::GetHelp, Anybody},
        {"GET", "cdn/pictures/*", ContentCalls::GetPicture, Anybody},
        {"GET", "cdn/assets/*", ContentCalls::GetAssetFile, Anybody},
        {"POST", "session/v1/init", SessionCalls::Initialize, Anybody},
        {"POST", "session/v1/renew", SessionCalls::Renew, Anybody},

        {"GET", "boot-player-state/v3", AccountCalls::GetPlayerState, Player,
         {kInventorySection, kEnergySection, kFeatureSection, kCheckpointsSection, kTosSection, kClientVariablesSection}},
        {"GET", "client-variables/v1/", AccountCalls::GetClientVariables},
        {"POST", "registration/v1/alias", AccountCalls::UpdateAlias},
        {"POST", "registration/v1/removeWarning", AccountCalls::RemoveWarning},
        {"POST", "tos/v1/petition", AccountCalls::TakePetition},
        {"POST", "cheat/registration/v1/addWarning", AccountCalls::AddWarning, Developer},
        {"POST", "dev/v1/forceError", DevelopmentCalls::ForceError, Developer},
        {"GET", "test", DevelopmentCalls::Test, Developer},
        {"GET", "requirement/v1/verify", AccountCalls::VerifyRequirements},
        {"POST", "setName/v1/check", AccountCalls::CheckNames},

        {"GET", "store/v2/offers", StoreCalls::GetOffers, Player, {kInventorySection, kFeatureSection}},
        {"POST", "store/v2/grantOffers", StoreCalls::GrantOffers, Player, {kInventorySection}},
        {"POST", "store/v2/purchaseOffer", StoreCalls::PurchaseOffer, Player, {kInventorySection, kEnergySection}},
        {"POST", "store/v2/purchaseMTXOffer", StoreCalls::PurchaseMtxOffer, Player, {kInventorySection, kEnergySection}},

        {"GET", "inventory/v1/getInventory", InventoryCalls::GetInventory},
        {"GET", "inventory/v2/getOffers", InventoryCalls::GetOffers},
        {"POST", "energy/v2/purchase", InventoryCalls::BuyEnergyWithGems, Player, {kInventorySection, kEnergySection}},
        {"POST", "energy/v2/purchase-with-ad", InventoryCalls::BuyEnergyWithAd, Player, {kEnergySection}},
        {"POST", "energy/purchase", InventoryCalls::BuyEnergyWithGemsV1},
        {"POST", "energy/purchase-with-ad", InventoryCalls::BuyEnergyWithAdV1},

        {"GET", "public-profile/v1/*", ProfileCalls::GetOne},
        {"POST", "public-profile/v1/get-public-profiles", ProfileCalls::GetMany},
        {"POST", "tutorial/v1/update-flag", TutorialCalls::UpdateFlag, Player, {kTutorialSection}},
        {"POST", "tutorial/v1/complete-tutorial", TutorialCalls::CompleteTutorial, Player, {kTutorialSection}},
        {"POST", "groups/v1/synchronizeGroups", DonationCalls::Synchronize},
        {"POST", "groups/v2/requestDonation", DonationCalls::Ask},
        {"POST", "groups/v2/donate", DonationCalls::Donate, Player, {kInventorySection}},
        {"POST", "groups/v2/consumeDonationMailbox", DonationCalls::ConsumeMailbox, Player, {kInventorySection}},
        {"POST", "groups/v2/cheat/set-ask-for-seeds-cooldown", DonationCalls::SetCooldown, Developer},

        {"POST", "cheat/inventory/v1/addCurrencyCheat", CheatCalls::AddCurrency, Developer},
        {"POST", "cheat/inventory/v1/addItemsCheat", CheatCalls::AddItems, Developer},
        {"POST", "cheat/inventory/v1/removeItemCheat", CheatCalls::RemoveItem, Developer},
        {"POST", "cheat/inventory/v1/resetPlayerInventoryCheat", CheatCalls::ResetInventory, Developer},
        {"POST", "cheat/inventory/v1/updateItemAttributeCheat", CheatCalls::UpdateItemAttribute, Developer},
        {"POST", "cheat/energy/v2/add", CheatCalls::AddEnergy, Developer, {kEnergySection}},
        {"POST", "cheat/energy/v2/deduct", CheatCalls::DeductEnergy, Developer, {kEnergySection}},
        {"POST", "cheat/energy/add", CheatCalls::AddEnergyV1, Developer},
        {"POST", "cheat/energy/deduct", CheatCalls::DeductEnergyV1, Developer},
        {"POST", "unlocked-features/v2/cheat/grant-unlock", CheatCalls::UnlockFeature, Developer, {kFeatureSection}},
        {"POST", "cheat/checkpoint/v2/set-track-to-checkpoint", CheatCalls::SetCheckpoint, Developer, {kCheckpointsSection}},
        {"POST", "cheat/checkpoint/v2/restart-checkpoint", CheatCalls::RestartCheckpoint, Developer, {kCheckpointsSection}},
        {"GET", "cheat/gamedata/v1/cheatable-levels", CheatCalls::GetCheatableLevels, Developer},
        {"POST", "player-progression/v2/cheat/progress-to-level", CheatCalls::ProgressToLevel, Developer, {kInventorySection}},
        {"POST", "tutorial/v1/cheat/set-tutorial-completion", TutorialCalls::SetCompletion, Developer, {kTutorialSection}},
        {"POST", "time/v1/setOffsetTime", CheatCalls::SetTimeOffset, Developer},
    };
    // clang-format on
}

}  // namespace GameServer
