#include <gmock/gmock.h>

#include <cmath>

#include "client/foundation/injection/Boot_testing.h"
#include "client/foundation/modules/SystemModule.h"
#include "client/namedvalues/AppSettingsModel.h"
#include "client/namedvalues/ConfigModel.h"
#include "client/namedvalues/KillswitchedSimpleListBaseGameDataSource.h"
#include "client/namedvalues/NamedValueModule.h"
#include "client/namedvalues/NamedValuesSerializable.h"
#include "NamedValueOverrides.proto.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

class NamedValues : public testing::Test, public Larkhill::Object {
  protected:
    NamedValues() { Subscribe<&NamedValues::OnInts>(values.IntValuesUpdated, this); }
    ~NamedValues() override { static_cast<IAppSettingsModel&>(AppSettingsModel::Instance()) = {}; }

    void OnInts(const NamedValueMap<int32_t>& changes) {
        for (const auto& [key, value] : changes)
            heard.push_back(key + "=" + std::to_string(value));
    }

    void Fetch(const grovenova::NamedValueOverrides& overrides) {
        auto& config = *injector.Get<ConfigModel>();
        config.SetNamedValueOverrides(std::make_shared<grovenova::NamedValueOverrides>(overrides));
        config.SetReadyState(ConfigReadyState::Ready);
        server.Initialize({});
    }

    Larkhill::Injector& injector = Larkhill::Boot([](auto& module) {
        module.template Install<SystemModule>();
        module.template Install<NamedValueModule>();
        module
            .template BindInterfaceFromTo<IDataPropagationEventDispatcher, DataPropagationEventDispatcher>();
    });
    INamedValueService& values = *injector.Get<INamedValueService>();
    ServerNamedValueLayer& server = *injector.Get<ServerNamedValueLayer>();
    AppSettingsNamedValueLayer& shipped = *injector.Get<AppSettingsNamedValueLayer>();
    std::vector<std::string> heard;
};

TEST_F(NamedValues, EachTypeHasKeysOfItsOwn) {
    EXPECT_FALSE(values.BoolValue("Example"));
    EXPECT_EQ(values.IntValue("Example"), 1);
    EXPECT_EQ(values.StringValue("Example"), "a string value");
    EXPECT_TRUE(values.IsEnabled(NamedThrottles::Bonuses::QuickWinBonus));
    EXPECT_THROW(values.FloatValue(NamedBools::SoftRebootOnFatalError), std::out_of_range);
    EXPECT_THROW(values.IsDisabled("LanguageTurkishEnabled"), std::out_of_range);
}

TEST_F(NamedValues, OnlyChangesThatNoHigherLayerHidesAreReported) {
    shipped.Ints.SetValue(NamedInts::MaxTeamSize, 7);
    server.Ints.SetValue(NamedInts::MaxTeamSize, 8);
    server.Ints.SetValue(NamedInts::MaxTeamSize, 8);
    shipped.Ints.SetValue(NamedInts::MaxTeamSize, 9);
    EXPECT_EQ(values.IntValue(NamedInts::MaxTeamSize), 8);

    Larkhill::Generation::Current()->Reset();
    server.Ints.SetValue(NamedInts::MaxTeamSize, 10);
    EXPECT_THAT(heard, ElementsAre("MaxTeamSize=7", "MaxTeamSize=8"));
}

TEST_F(NamedValues, AFetchReplacesTheServersLayer) {
    EXPECT_THROW(server.Initialize({}), std::logic_error);
    grovenova::NamedValueOverrides overrides;
    (*overrides.MutableInts())["MaxTeamSize"] = 4;
    Fetch(overrides);
    overrides.MutableInts()->clear();
    (*overrides.MutableInts())["Unregistered"] = 2;
    Fetch(overrides);

    EXPECT_EQ(values.IntValue(NamedInts::MaxTeamSize), 6);
    EXPECT_EQ(values.IntValue("Unregistered"), 2);
    EXPECT_THAT(heard, ElementsAre("MaxTeamSize=4", "Unregistered=2"));

    for (auto [number, isEnabled] : {std::pair{0.01f, true}, {0.0f, false}, {-1.0f, false}, {NAN, false}}) {
        (*overrides.MutableThrottles())["StoreEnabled"] = number;
        Fetch(overrides);
        EXPECT_EQ(values.IsEnabled(NamedThrottles::StoreEnabled), isEnabled) << number;
    }
}

TEST_F(NamedValues, ShippedFilesChangeOnlyTheSettingsThatTheyContain) {
    auto& settings = AppSettingsModel::Instance();
    settings.LoadFromAppSettings(R"({"LogSettings": {"DefaultLogLevel": "Warn"},
        "EnvironmentSettings": {"GameServerBaseUrl": "http://a.example/", "ServerEnvironment": ""}})");
    settings.LoadFromAppSettings(R"({"EnvironmentSettings": {"ServerEnvironment": "dev", "Misspelt": 1}})");
    settings.LoadFromDeployment(R"({"SerializedStrings": [{"Key": "RemoteLogToken", "Value": "t"}]})");
    shipped.Initialize({});

    EXPECT_EQ(ToString(settings.DefaultLogLevel), "Warn");
    EXPECT_EQ(settings.ServerEnvironment, "prod");
    EXPECT_EQ(values.StringValue(NamedStrings::DefaultServerUrl), "http://a.example/");
    EXPECT_EQ(values.StringValue(NamedStrings::RemoteLogToken), "t");
}

TEST_F(NamedValues, ALayerCanBeWrittenAsJsonAndReadBack) {
    server.Floats.SetValue("f", 0.95f);
    server.Throttles.SetValue("t", ThrottleStatus::Enabled);
    const std::string text = NamedValuesSerializable::ToJson(server);
    EXPECT_THAT(text, testing::HasSubstr(R"("SerializedThrottles":[{"Key":"t","Value":1}])"));

    const auto copy = NamedValuesSerializable::FromJson(text);
    EXPECT_EQ(copy->Floats.Type(), NamedValueLayerType::Server);
    EXPECT_EQ(*copy->Floats.TryGetValue("f"), 0.95f);
    EXPECT_ANY_THROW(NamedValuesSerializable::FromJson("{"));
}

class Names final : public KillswitchedSimpleListBaseGameDataSource<std::string> {
    std::string_view KillswitchedObjectIds() const override { return NamedStrings::Example; }
    std::string GetObjectId(const std::string& item) const override { return item; }
    bool CompareMessage(const std::string& a, const std::string& b) const override { return a == b; }
};

TEST_F(NamedValues, SwitchedOffItemsAreLeftOutOfLists) {
    Names names;
    injector.Inject(names);
    names.Override({"a", ""});
    server.Strings.SetValue(NamedStrings::Example, "a,b, c");
    names.ApplyDelta({"b", "c"});
    EXPECT_THAT(names.DataList(), ElementsAre("a", "c"));
}

}  // namespace
}  // namespace Tallow
