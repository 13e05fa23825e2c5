#include "client/ui/kit/Kit_testing.h"

#include <cstdlib>
#include <filesystem>
#include <nlohmann/json.hpp>

#include "client/ui/core/UINumbers.h"
#include "engine/fields/Template.h"

namespace Tallow {

void RecordingProvider::Hear(std::initializer_list<const char*> actionNames) {
    for (const char* name : actionNames)
        AddActionListener<&RecordingProvider::OnAction>(name, this);
}

void RecordingProvider::HearData(const char* actionName) {
    _dataActionName = actionName;
    AddDataActionListener<&RecordingProvider::OnDataAction>(actionName, this);
}

void RecordingProvider::OnAction(std::string_view name, ActionParams params) {
    _heard += (_heard.empty() ? "" : " ") + std::string(name);
    if (const auto* text = params.Get<std::string>(0)) _heard += '(' + *text + ')';
    if (const auto* number = params.Get<float>(0)) _heard += '(' + UINumbers::ToText(*number) + ')';
    if (const auto* number = params.Get<int32_t>(0)) _heard += '(' + std::to_string(*number) + ')';
    if (const auto* flag = params.Get<bool>(0)) _heard += *flag ? "(true)" : "(false)";
}

void RecordingProvider::OnDataAction(UIDataKey key, ModelBase&, ActionParams params) {
    OnAction(_dataActionName + '@' + key.ToString(), params);
}

KitTest::KitTest(const Larkhill::TestModule::Configuration& configure) {
    Start(configure);
    provider = Data().AddDataProvider<RecordingProvider>();
}

KitTest::~KitTest() {
    if (shown) Engine::DestroyNow(*shown);
    Data().RemoveDataProvider<RecordingProvider>();
}

Engine::SceneObject& KitTest::Show(const std::string& json) {
    if (shown) Engine::DestroyNow(*shown);
    const Engine::Template loaded(nlohmann::json::parse(json, nullptr, true, true), "test", "test");
    loaded.Finish();
    shown = Engine::Instantiate(loaded.Root(), uiRoot->Find("MainLayer"));
    Settle(3);
    return *shown;
}

void KitTest::AddTexts(const std::map<std::string, std::string>& texts) {
    Texts().AddOrUpdateStrings({texts.begin(), texts.end()});
}

void KitTest::KeepPicture(const std::string& name) {
    if (const char* folder = std::getenv("PICTURES"))
        Engine::Hand::TakePicture().SavePng(std::string(folder) + '/' + name + ".png");
}

}  // namespace Tallow
