#include "client/config/CrashVersionInfo.h"
#include "client/content/assets/legacy/AssetInfo.h"
#include "client/meta/crashkeys/CrashPlayerDataInfo.h"

namespace Tallow {

namespace {

class AssetVersion final : public Larkhill::Object, public IAssetVersion {
    std::string ManifestFileName() const override {
        return Larkhill::AssetInfo::GetManifestFilename("", false, true);
    }
};

}  // namespace

void CrashKeysModule::Configure() {
    BindConcreteType<CrashPlayerDataInfo>();
    BindInterfaceFromTo<IAssetVersion, AssetVersion>();
}

}  // namespace Tallow
