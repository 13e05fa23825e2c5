#pragma once

#include <memory>
#include <vector>

#include "app/FolderLock.h"
#include "server/ServerContent.h"

namespace Backend {
class Auth;
}
namespace GameServer {
class LocalServer;
}
namespace Larkhill {
class Module;
}

namespace Tallow {

// Adds the debug tools to each run of the development program.
class ProgramTools {
  public:
    // Called before the first boot of a run. Returns modules whose bindings override the client's.
    virtual std::vector<Larkhill::Module*> Begin() = 0;
    virtual void End() = 0;  // called after the run has saved everything
};

// Returns the tools that the program was linked with, or null in the shipped program. Both programs share
// main.cpp, and each links its own definition of this function.
ProgramTools* LinkedTools();

// One run of the game on a data folder: the local server, the stand-ins for the SDKs, and the client, whose
// boot begins in the next frame. The owner has to run the frames. The destructor saves everything.
class Program {
  public:
    struct Options {
        FolderLock folder;
        GameServer::ServerContent content = GameServer::ServerContent::Shipped();
        // Additional modules, whose bindings override those of the client's own modules.
        std::vector<Larkhill::Module*> modules = {};
        bool recordsRequests = false;
        bool usesFullBoot = false;
    };

    static inline ProgramTools* Tools = nullptr;  // null in the shipped program

    // Throws if a file with the player's progress can't be read (see StoredProgress::RequireReadable).
    explicit Program(Options options);
    Program(const Program&) = delete;
    ~Program();

    GameServer::LocalServer& Server() { return *_server; }

  private:
    FolderLock _folder;
    std::unique_ptr<GameServer::LocalServer> _server;
    std::unique_ptr<Backend::Auth> _auth;
};

}  // namespace Tallow
