#pragma once

#include <functional>
#include <optional>

#include "client/meta/tutorial/scripts/TutorialScript.h"

namespace Tallow {

// Collects the parts of one script. Logs parts that are set twice or contradict each other, but builds the
// script all the same.
class TutorialScriptBuilder {
  public:
    using ErrorLogger = std::function<void(const std::string&)>;

    TutorialScriptBuilder(TutorialServices& services, ErrorLogger errorLogger)
        : _services(services), _errorLogger(std::move(errorLogger)) {}

    void Start(const std::string& scriptId);
    bool CurrentlyBuildingScript() const { return _content.has_value(); }
    TutorialScriptContent& Content() { return _content.value(); }  // for parts that need no check

    void SetCheckpoint(int32_t checkpoint);  // only checks that it is called once
    void SetTrigger(const std::string& trigger);
    void SetTimer(float timerValue, bool isRestartable);
    void SetAutoflag(const std::string& autoflag);
    void SetParseError() { _parseError = true; }
    bool HasParseError() const { return _parseError; }

    std::unique_ptr<TutorialScript> BuildScript();  // null if Start was not called

  private:
    TutorialServices& _services;
    ErrorLogger _errorLogger;
    std::optional<TutorialScriptContent> _content;
    std::optional<int32_t> _checkpoint;
    bool _parseError = false;
};

}  // namespace Tallow
