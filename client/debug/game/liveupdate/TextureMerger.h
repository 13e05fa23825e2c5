#pragma once

#include <atomic>
#include <map>
#include <mutex>
#include <optional>
#include <set>
#include <string>

namespace VantorLiveUpdate {

// Finds the engine's 2D textures by their instance ids.
class ITextureLookup {
  public:
    struct Texture {
        std::string Name;
        const void* RawPtr;  // the native texture; null until the texture is uploaded
    };

    virtual std::optional<Texture> Find(int32_t instanceId) const = 0;  // nullopt for all but 2D textures
    virtual void UseNativeTexture(int32_t instanceId, const void* rawPtr) = 0;
};

// Makes textures with the same base name share one native texture.
class TextureMerger {
  public:
    explicit TextureMerger(ITextureLookup& textures) : _textures(textures) {}

    static std::string GetTextureNameNoHash(const std::string& name);  // cuts off a hash such as "-0123abcd"

    // Can be called from any thread. An instance id of 0 means that the texture was released.
    void OnTexture2dAllocated(int32_t instanceId, const std::string& name, int32_t textureId);
    // Call this once per frame. In the third frame after the last allocation, it merges the new textures.
    void OnPostRender();

    bool IsLogEnabled = false;

  private:
    struct TextureInfo {
        int32_t textureId;
        std::string name;
    };
    struct Sharers {
        const void* rawPtr;
        std::map<int32_t, int32_t> textureIds;  // instance id of a texture -> its texture id
    };

    void RunReleasePass();
    void RunMergePass();
    void Merge(int32_t instanceId, const TextureInfo& info);
    const void* GetTextureRawPtrFromInstanceId(int32_t instanceId) const;
    void Log(const char* color, const char* what, const std::string& name, int32_t textureId) const;

    ITextureLookup& _textures;
    std::atomic<int32_t> _framesToMerge = 0;

    std::mutex _pendingMutex;
    std::map<int32_t, TextureInfo> _newTexturesByInstanceId;
    std::set<int32_t> _releasedTextureIds;

    std::map<std::string, Sharers> _allTexturesByName;
    std::map<int32_t, std::string> _namesByTextureId;
};

}  // namespace VantorLiveUpdate
