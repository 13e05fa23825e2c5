/*
 * Gathers one script at a time in _content, from Start to BuildScript. Errors only go to the error
 * logger, and building continues. The setters treat a repeated call differently: for the
 * checkpoint the first value stays and a duplicate trigger is dropped, while timer and autoflag
 * take the last value. BuildScript empties the builder, so Start must come before further parts
 * are set.
 */
#include "client/meta/tutorial/scripts/TutorialScriptBuilder.h"

#include <algorithm>

namespace Tallow {

void TutorialScriptBuilder::Start(const std::string& scriptId) {
    _content = TutorialScriptContent();
    _content->Id = scriptId;
    _checkpoint.reset();
    _parseError = false;
}

void TutorialScriptBuilder::SetCheckpoint(int32_t checkpoint) {
    if (_checkpoint)
        return _errorLogger("Attempted to set checkpoint for Tutorial \"" + Content().Id +
                            "\" multiple times!");
    _checkpoint = checkpoint;
}

void TutorialScriptBuilder::SetTrigger(const std::string& trigger) {
    if (std::ranges::count(Content().Triggers, trigger) > 0)
        return _errorLogger("Tutorial \"" + Content().Id + "\" already contains trigger \"" + trigger + '"');
    Content().Triggers.push_back(trigger);
}

void TutorialScriptBuilder::SetTimer(float timerValue, bool isRestartable) {
    if (Content().Timer > 0) _errorLogger("Attempted to set timer multiple times");
    Content().Timer = timerValue;
    Content().HasRestartableTimer = isRestartable;
}

void TutorialScriptBuilder::SetAutoflag(const std::string& autoflag) {
    if (!Content().Autoflag.empty())
        _errorLogger(
            "Setting tutorial autoflag multiple times. There should only be one line in the AUTOFLAG "
            "section.");
    Content().Autoflag = autoflag;
}

// Taking the content out makes a second call return null until the next Start. A timer with
// actions is logged but still built, and the constructor of TutorialScript then throws the actions
// away.
std::unique_ptr<TutorialScript> TutorialScriptBuilder::BuildScript() {
    if (!_content) return nullptr;
    TutorialScriptContent content = *std::exchange(_content, std::nullopt);
    const bool hasActions = !content.ReentryActions.empty() || !content.Actions.empty() ||
                            !content.PostActions.empty() || !content.AbortActions.empty();
    if (content.Timer >= 0 && hasActions)
        _errorLogger(
            "Tutorial (" + content.Id +
            ") is marked as a TIMER but has other actions. No actions will evaluate on TIMER tutorials.");
    return std::make_unique<TutorialScript>(std::move(content), _services);
}

}  // namespace Tallow
