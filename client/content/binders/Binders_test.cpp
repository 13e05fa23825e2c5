#include "client/content/audio/TallowAudioEvent.h"
#include "client/content/binders/WebImageModel.h"
#include "client/ui/core/UIData_testing.h"
#include "client/ui/models/PrimitiveModels.h"
#include "client/ui/root/UI_testing.h"
#include "engine/audio/Recording_testing.h"
#include "engine/controls/Slider.h"
#include "engine/fields/Template.h"
#include "engine/render/Texture.h"
#include "engine/text/Label.h"
#include "engine/ui/UIImage.h"

namespace Tallow {
namespace {

using testing::ElementsAre;

// Contains the device that records the sounds. This is a base class of the fixture, so that the device is
// destroyed after the sound manager.
struct Heard {
    Engine::Audio::RecordingDevice device;
};

struct ContentBinders : Heard, UITest {
    ContentBinders() {
        Start();
        provider = Data().AddDataProvider<TestDataProvider>();
    }

    static Engine::SceneObject& Show(const std::string& json) {
        static int count = 0;
        const std::string address = "test.Binders" + std::to_string(++count);
        Engine::Assets::AddJson(address, json);
        Engine::SceneObject& shown =
            *Engine::Instantiate(Engine::Assets::Load<Engine::Template>(address)->Root());
        Settle();
        return shown;
    }

    TestDataProvider* provider;
};

TEST_F(ContentBinders, LabelsShowShortNumbersAndTheTextsOfIds) {
    const auto coins = provider->AddModel(IntModel::Create("Coins", 12345));
    const auto answer = provider->AddModel(StringModel::Create("Answer", "GENERIC_YES"));
    const auto& amount =
        *Show(
             R"({"components": [{"type": "Label"}, {"type": "ShortNumberLabelBinder", "DataKey": "Coins"}]})")
             .Get<Engine::Label>();
    const auto& word = *Show(R"({"id": "it", "components": [{"type": "Label"}, {"type": "LocText"},
        {"type": "LocIdBinder", "DataKey": "Answer", "LocTexts": ["@it"]}]})")
                            .Get<Engine::Label>();
    EXPECT_EQ(amount.Text() + word.Text(), "12.3KYes");
    coins->SetValue(1050000);
    answer->SetValue("GENERIC_NO");
    Settle();
    EXPECT_EQ(amount.Text() + word.Text(), "1.05MNo");
}

TEST_F(ContentBinders, ASequencedNumberEndsAtItsLatestAmount) {
    const auto coins = provider->AddModel(IntModel::Create("Coins", 1));
    auto& shown = Show(R"({"components": [{"type": "Label"},
        {"type": "ShortNumberLabelBinder", "DataKey": "Coins", "_isSequenced": true}]})");
    for (int amount : {2, 3}) {
        coins->SetValue(amount);
        Data().Update();
    }
    Settle();
    EXPECT_EQ(shown.Get<Engine::Label>()->Text(), "3");
}

TEST_F(ContentBinders, ModelsMakeSounds) {
    const auto isWon = provider->AddModel(BoolModel::Create("IsWon", true));
    const auto sound = provider->AddModel(IntModel::Create("Sound", AudioId("ui_tap")));
    Show(R"({"components": [
        {"type": "AudioTriggerBinder", "DataKey": "IsWon", "_audioEvent": "ui_reward"},
        {"type": "AudioTriggerBinder", "DataKey": "IsWon", "_audioEvent": "ui_refusal", "_triggerType": "OnFalse"},
        {"type": "AudioEventIdTriggerBinder", "DataKey": "Sound", "_ignorePropertyChanged": false}]})");
    isWon->SetValue(false);
    Settle();
    sound->SetValue(AudioId("ui_coin"));
    Settle();
    EXPECT_THAT(device.events, ElementsAre("ui_reward", "ui_refusal", "ui_coin"));
}

TEST_F(ContentBinders, ADraggedSliderSoundsOnce) {
    auto& slider = Show(
        R"({"components": [{"type": "Slider"}, {"type": "SliderAudioPlayer", "_audioEvent": "ui_slider"}]})");
    auto* player = dynamic_cast<Engine::IDragWatcher*>(slider.Components().back());
    player->OnBeginDrag({});
    for (float value : {0.1f, 0.2f})
        slider.Get<Engine::Slider>()->SetValue(value);
    player->OnEndDrag({});
    EXPECT_EQ(device.events.size(), 1u);
    slider.Get<Engine::Slider>()->SetValue(0.9f);
    EXPECT_EQ(device.events.size(), 2u);

    player->OnBeginDrag({});  // the slider's screen closes before this drag ends
    slider.SetActive(false);
    slider.SetActive(true);
    slider.Get<Engine::Slider>()->SetValue(0.5f);
    EXPECT_EQ(device.events.size(), 3u);
}

TEST_F(ContentBinders, AWebImageIsVisibleOnlyWhileItsModelHasATexture) {
    const auto art = provider->AddModel(NewModel<WebImageModel>("", WebImageHandleType::Dispose));
    const auto& image =
        *Show(R"({"components": [{"type": "RawImage"}, {"type": "WebImageBinder", "DataKey": "Image"}]})")
             .Get<Engine::RawImage>();
    EXPECT_FALSE(image.Enabled());
    art->SetValue(std::make_shared<WebImage>(
        WebImage{.Texture = std::make_shared<Engine::Texture>(Engine::Image{1, 1, {0, 0, 0, 0}})}));
    Settle();
    EXPECT_TRUE(image.Enabled());
}

TEST_F(ContentBinders, ALoadedTemplateBindsBelowTheBindersKeyAndIsDestroyedWithTheBinder) {
    provider->AddModel(NewModel<ModelBase>("Purse"))->AddModel(IntModel::Create("Coins", 7));
    Engine::Assets::AddJson("test.Purse", R"({"components": [{"type": "RelativeBindingContainer"}],
        "children": [{"components": [{"type": "Label"}, {"type": "ShortNumberLabelBinder", "DataKey": "*.Coins"}]}]})");
    auto& holder = Show(
        R"({"components": [{"type": "InstantiateAssetBundledPrefabBinder", "DataKey": "Purse", "_prefabID": "test.Purse"}]})");
    EXPECT_EQ(holder.GetBelow<Engine::Label>()->Text(), "7");
    Engine::DestroyNow(holder);
    Settle();
    EXPECT_FALSE(Engine::Scene::Find("test.Purse", Engine::Include::Inactive));
}

}  // namespace
}  // namespace Tallow
