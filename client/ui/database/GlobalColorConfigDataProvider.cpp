/*
 * Offers each colour that the configuration marks as globally available as a lazy model.
 * Initialize only registers the names, and a colour is read from the database when a key first
 * asks for it.
 */
#include "client/foundation/injection/Injector.h"
#include "client/foundation/log/TallowLog.h"
#include "client/ui/core/UIDataProvider.h"
#include "client/ui/database/UIDatabaseProvider.h"
#include "client/ui/models/ValueModels.h"
#include "engine/fields/NamedClass.h"

namespace Tallow {

// Publishes the global colours under their names.
class GlobalColorConfigDataProvider final : public UIDataProvider {
  public:
    void Initialize() override {
        const auto* database = Larkhill::FindService<UIDatabaseProvider>();
        // Without a database or a configuration the provider logs an error and stays empty, but it
        // isn't refused, because Initialize doesn't throw here.
        if (!database) return LogError("IUIDatabaseProvider was not available on construction");
        const GlobalColorConfig* config = database->GetGlobalColorConfig();
        if (!config)
            return LogError("Global Color Config was not found (GetGlobalColorConfig returned null)");

        for (const ColorConfig& color : config->Colors) {
            if (!color.IsGloballyAvailableColorModel) continue;
            // The lambda keeps a plain pointer to the database, which must therefore outlive the
            // provider's lookups. The model gets the name that was looked up, so GetModel finds it
            // afterwards.
            AddLazyInstantiator(color.ModelName, [this, database](std::string_view name) {
                AddModel(ColorModel::Create(name, database->GetGlobalColorForName(name)));
            });
        }
    }

  private:
    static void LogError(const std::string& text) {
        TallowLog::Error(LogCategory::Ui, "[GlobalColorConfigDataProvider] " + text);
    }
};
AUTHORED(GlobalColorConfigDataProvider, UIDataProviderBase);

}  // namespace Tallow
