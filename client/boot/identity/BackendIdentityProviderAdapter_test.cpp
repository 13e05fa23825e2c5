/*
 * Checks that the adapter reports the identity once the backend's sign-in completes, and only the
 * first time. A fake provider raises the event that the adapter waits for, and a listener counts
 * the broadcasts.
 */
#include "client/boot/identity/BackendIdentityProviderAdapter.h"

#include <gtest/gtest.h>

#include "client/foundation/events/GameEventManager.h"
#include "client/foundation/events/GameEvents.h"
#include "client/foundation/injection/Boot_testing.h"
#include "client/network/session/IBackendAuthenticationProvider.h"

namespace Tallow {
namespace {

struct FakeSignIn final : Larkhill::Object, IBackendAuthenticationProvider {
    // No user id is set at first, so that Initialize takes the waiting path instead of completing
    // at once.
    bool IsAvailable() const override { return !userId.empty(); }
    const std::string& UserId() const override { return userId; }
    const std::string& IdToken() const override { return userId; }
    DateTime IdTokenExpiry() const override { return {}; }
    void SignInAnonymously(Larkhill::Callback<>) override {
        // Set before the event, as the adapter asks for the id while it handles the event.
        userId = "user";
        OnAuthenticated();
    }
    void Refresh(Larkhill::Callback<>) override {}

    std::string userId;
};

struct Listener final : Larkhill::Object {
    void OnIdentityAvailable() { ++broadcasts; }

    int broadcasts = 0;
};

TEST(BackendIdentityProviderAdapter, WaitsForTheSignInAndBroadcastsTheIdentityOnce) {
    FakeSignIn signIn;
    Larkhill::Injector& injector = Larkhill::Boot([&](Larkhill::TestModule& module) {
        module.BindConcreteType<GameEventManager>();
        module.BindInterfaceToInstance<IBackendAuthenticationProvider>(signIn);
        module.BindConcreteType<BackendIdentityProviderAdapter>();
    });
    Listener listener;
    // Subscribes before Initialize, so that a broadcast that comes too early is counted too.
    Subscribe<&Listener::OnIdentityAvailable>(injector.Get<GameEventManager>(),
                                              GameEvents::Identity::IdentityAvailable, &listener);
    injector.Get<BackendIdentityProviderAdapter>()->Initialize({});
    EXPECT_EQ(listener.broadcasts, 0);
    // The first sign-in raises the count from 0 to 1. The second raises the event again, but the
    // adapter has unsubscribed by then, so the count stays at 1.
    for (int time = 0; time < 2; ++time) {
        signIn.SignInAnonymously({});
        EXPECT_EQ(listener.broadcasts, 1);
    }
}

}  // namespace
}  // namespace Tallow
