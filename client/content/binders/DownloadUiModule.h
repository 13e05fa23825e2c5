#pragma once

#include "client/content/binders/DownloadDisplays.h"
#include "client/content/binders/DownloadQuestions.h"
#include "client/foundation/injection/Module.h"

namespace Tallow {

// Binds the boot's steps that ask the player about downloads, and those that show the progress of downloads.
class DownloadUiModule final : public Larkhill::Module {
  protected:
    void Configure() override {
        BindConcreteType<ConnectionTypeChangeHandler>();
        BindConcreteType<DownloadWarningDisplayer>();
        BindConcreteType<AssetDownloadInitializer>();
    }
};

}  // namespace Tallow
