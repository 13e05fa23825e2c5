#include "client/ui/panels/NamedUIElementCache.h"

#include "client/foundation/log/Log_testing.h"
#include "client/ui/panels/DataBoundPanel.h"

namespace Tallow {
namespace {

struct PanelCache : ClientTest, Larkhill::Object {
    void OnExpired(PanelBase& panel) { expired += panel.GetStringId(); }
    std::string expired;
};

TEST_F(PanelCache, LetsTheOldestEntryExpireWhenItIsFull) {
    NamedUIElementCache<PanelBase> cache;
    Subscribe<&PanelCache::OnExpired>(cache.EntryExpired, this);
    cache.SetMaxCacheSize(2);
    for (const char* name : {"a", "b", "a", "c"})
        cache.AddEntry(Engine::SceneObject::Create(name).Add<DataBoundPanel>());
    EXPECT_EQ(expired, "a");
    cache.RemoveEntry("b");
    cache.PurgeCache();
    EXPECT_EQ(expired, "ac");
}

}  // namespace
}  // namespace Tallow
