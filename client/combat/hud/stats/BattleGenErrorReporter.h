#pragma once

#include "client/foundation/injection/Object.h"

class BattleGenerationReport;

namespace Tallow {

class IKestrelTracking;
class INamedValueService;

// Reports to the tracking service if the generation of a battle had too many errors, or took too long.
class BattleGenErrorReporter final : public Larkhill::Object {
    INJECTABLE();

  public:
    void TryPublishReport(const BattleGenerationReport& report);

  private:
    bool ShouldPublishReport(const BattleGenerationReport& report) const;

    const INamedValueService* _namedValues = nullptr;
    IKestrelTracking* _tracking = nullptr;
};

}  // namespace Tallow
