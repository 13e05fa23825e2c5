#pragma once

#include "client/content/binders/DownloadDisplays.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the boot's steps that ask about downloads and show them.
class DownloadUiModule final : public Larkhill::Module {
  protected:
    void Configure() override {
        BindConcreteType<ConnectionTypeChangeHandler>();
        BindConcreteType<DownloadWarningDisplayer>();
        BindConcreteType<AssetDownloadInitializer>();
    }
};

}  // namespace Tallow
