/*
 * Puts the SDK's free bridge functions behind the environment interfaces, and offers fixed answers
 * for two of those interfaces where there is no SDK. A wrapper keeps no values of its own: a call
 * goes straight to the bridge namespace of the matching name and returns its answer, so two calls
 * can give different results. The classes that have an Initialize report back at once, since they
 * have nothing to prepare.
 */
#pragma once

#include "client/sdkbridge/environment/KestrelBridge_ApplicationEnvironment.h"
#include "client/sdkbridge/environment/KestrelBridge_CorvaneEnvironment.h"
#include "client/sdkbridge/environment/KestrelBridge_CorvaneIdManager.h"
#include "client/sdkbridge/environment/KestrelEnvironment.h"

namespace Tallow {

// ---- These ask the SDK each time

class KestrelApplicationEnvironmentWrapper final : public Larkhill::Object,
                                                   public IKestrelApplicationEnvironment {
  public:
    // Runs the callback before returning, so the caller must have set up whatever the callback
    // uses before it calls Initialize.
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    std::string GetApplicationBundleId() const override {
        return KestrelBridge_ApplicationEnvironment::GetApplicationBundleId();
    }
    std::string GetApplicationName() const override {
        return KestrelBridge_ApplicationEnvironment::GetApplicationName();
    }
    std::string GetApplicationVersion() const override {
        return KestrelBridge_ApplicationEnvironment::GetApplicationVersion();
    }
    std::string GetDeviceString() const override {
        return KestrelBridge_ApplicationEnvironment::GetDeviceString();
    }
    KestrelTextMap GetPlayerIdMap() const override {
        return KestrelBridge_ApplicationEnvironment::GetPlayerIdMap();
    }
    bool GetIadAttribution() const override {
        return KestrelBridge_ApplicationEnvironment::GetIadAttribution();
    }
    OptionalText GetParameter(const std::string& paramKey) const override {
        return KestrelBridge_ApplicationEnvironment::GetParameter(paramKey);
    }
};

class KestrelCorvaneEnvironmentWrapper final : public Larkhill::Object, public IKestrelCorvaneEnvironment {
  public:
    std::string GetSellId() const override { return KestrelBridge_CorvaneEnvironment::GetSellId(); }
    std::string GetVantorDeviceId() const override {
        return KestrelBridge_CorvaneEnvironment::GetVantorDeviceId();
    }
    std::string GetCorvaneId() const override { return KestrelBridge_CorvaneEnvironment::GetCorvaneId(); }
    std::string GetProductId() const override { return KestrelBridge_CorvaneEnvironment::GetProductId(); }
    std::string GetVantorHardwareId() const override {
        return KestrelBridge_CorvaneEnvironment::GetVantorHardwareId();
    }
    bool IsCorvaneEnvironmentReady() const override {
        // The name differs from the bridge's: ready here means that the SDK reports its data as
        // available.
        return KestrelBridge_CorvaneEnvironment::IsDataAvailable();
    }
};

class KestrelCorvaneIdManagerWrapper final : public Larkhill::Object, public IKestrelCorvaneIdManager {
  public:
    // Calls back without asking the SDK for the id, so the callback is no sign that an id exists
    // yet.
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    std::string GetCorvaneId() const override { return KestrelBridge_CorvaneIdManager::GetCorvaneId(); }
};

// ---- These are for an editor, which has no SDK

class EngineEditorCorvaneEnvironment final : public Larkhill::Object, public IKestrelCorvaneEnvironment {
  public:
    std::string GetSellId() const override { return "874066"; }
    std::string GetVantorDeviceId() const override { return "engine_editor"; }
    std::string GetCorvaneId() const override { return "engine_editor_id"; }
    std::string GetProductId() const override { return "engine_editor_pid"; }
    std::string GetVantorHardwareId() const override { return "engine_editor_hwid"; }
    // The answers are constants, so there is no time at which they are not ready.
    bool IsCorvaneEnvironmentReady() const override { return true; }
};

class EngineEditorCorvaneIdManager final : public Larkhill::Object, public IKestrelCorvaneIdManager {
  public:
    void Initialize(Larkhill::Callback<> onInitialized) override { onInitialized(); }
    // This is a message and not an id, and it differs from the "engine_editor_id" that
    // EngineEditorCorvaneEnvironment gives; code that compares the two ids sees a mismatch in an
    // editor.
    std::string GetCorvaneId() const override { return "Unavailable in editor"; }
};

}  // namespace Tallow
