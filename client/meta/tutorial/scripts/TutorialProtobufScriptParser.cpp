/*
 * Turns the tutorial definitions of the game data into scripts. Parse takes them one after another
 * through a single TutorialScriptBuilder: Start opens a script, Collect fills it, and BuildScript
 * hands it over. Collect sends checkpoint, triggers and timer through the builder's setters, and
 * writes the other parts straight into its Content. Conditions and actions that cannot be made are
 * dropped, and the script is still built.
 */
#include "client/meta/tutorial/scripts/TutorialProtobufScriptParser.h"

#include "client/foundation/log/TallowLog.h"
#include "client/meta/tutorial/actions/ActionFactory.h"
#include "client/meta/tutorial/conditions/DefinedCondition.h"
#include "client/meta/tutorial/scripts/TutorialScriptBuilder.h"
#include "tutorial/schemas/shared/TutorialConfig.proto.h"

namespace Tallow::TutorialProtobufScriptParser {
namespace {

// The data lists its flags by number, while TutorialScriptFlags has one bit for each. So a listed
// 7 becomes 1 << 6 = 64, which is OneTime. Values outside the range add nothing.
TutorialScriptFlags FlagsOf(const grovenova::Tutorial& tutorial) {
    TutorialScriptFlags flags{};
    for (int flag : tutorial.TypeFlags())
        if (flag >= grovenova::TUTORIAL_TYPE_FLAG_NO_REENTRY &&
            flag <= grovenova::TUTORIAL_TYPE_FLAG_DEPRECATED)
            flags = flags | static_cast<TutorialScriptFlags>(1 << (flag - 1));
    return flags;
}

// Keeps the order of the definitions. The index inside decltype is never evaluated, so an empty
// list does no harm.
template <class Definitions, class Make>
auto Convert(const Definitions& definitions, Make make, TutorialServices& services) {
    std::vector<decltype(make(definitions[0], services))> list;
    for (const auto& definition : definitions)
        if (auto made = make(definition, services)) list.push_back(std::move(made));
    return list;
}

void Collect(const grovenova::Tutorial& tutorial, TutorialScriptBuilder& builder,
             TutorialServices& services) {
    TutorialScriptContent& content = builder.Content();
    content.Flags = FlagsOf(tutorial);
    content.TelemetryStep = tutorial.TelemetryStep();
    if (!tutorial.Checkpoint().empty()) builder.SetCheckpoint(tutorial.Checkpoint()[0]);
    for (const std::string& trigger : tutorial.Triggers())
        builder.SetTrigger(trigger);

    content.Conditions = Convert(tutorial.Conditions(), DefinedCondition::Make, services);
    content.Actions = Convert(tutorial.Actions(), MakeTutorialAction, services);
    content.ReentryConditions = Convert(tutorial.ReentryConditions(), DefinedCondition::Make, services);
    content.ReentryActions = Convert(tutorial.ReentryActions(), MakeTutorialAction, services);
    content.PostActions = Convert(tutorial.PostActions(), MakeTutorialAction, services);
    content.AbortEvents.assign(tutorial.AbortEvents().begin(), tutorial.AbortEvents().end());
    content.AbortActions = Convert(tutorial.AbortActions(), MakeTutorialAction, services);
    content.SkipConditions = Convert(tutorial.SkipConditions(), DefinedCondition::Make, services);
    content.SkipActions = Convert(tutorial.SkipActions(), MakeTutorialAction, services);

    // With any other timer type SetTimer is not called, so Timer stays at -1 and the script runs
    // its own actions.
    const bool isRestartable =
        tutorial.TutorialTimerType() == grovenova::TUTORIAL_TIMER_TYPE_RESTARTABLE_TIMER;
    if (isRestartable || tutorial.TutorialTimerType() == grovenova::TUTORIAL_TIMER_TYPE_REGULAR_TIMER)
        builder.SetTimer(tutorial.Timer(), isRestartable);
}

}  // namespace

// Keeps the order of the config, in which the script manager later looks for scripts that match a
// trigger.
std::vector<std::unique_ptr<TutorialScript>> Parse(const grovenova::TutorialConfig& config,
                                                   TutorialServices& services) {
    std::vector<std::unique_ptr<TutorialScript>> scripts;
    TutorialScriptBuilder builder(services, LogError);
    for (const grovenova::Tutorial& tutorial : config.Tutorials()) {
        builder.Start(tutorial.Alias());
        Collect(tutorial, builder, services);
        scripts.push_back(builder.BuildScript());
    }
    return scripts;
}

void LogError(const std::string& message) {
    TallowLog::Error(LogCategory::Gameplay, "[TutorialScript] Parse Error: " + message);
}

}  // namespace Tallow::TutorialProtobufScriptParser
