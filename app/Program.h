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

// What the development program has beyond the shipped one.
class ProgramTools {
  public:
    // Before the first boot of a run. Gives the modules that decide over those of the client.
    virtual std::vector<Larkhill::Module*> Begin() = 0;
    virtual void End() = 0;  // when the run has written its last
};

// Each of the two programs defines it for their common main; the shipped one has none.
ProgramTools* LinkedTools();

// One run of the game on a data folder: the local server, the stand-ins and the client, whose boot begins in
// the next frame. Whoever makes it steps the frames; at its end everything is saved.
class Program {
  public:
    struct Options {
        FolderLock folder;
        GameServer::ServerContent content = GameServer::ServerContent::Shipped();
        std::vector<Larkhill::Module*> modules = {};  // configured after all of the client's own
        bool recordsRequests = false;
        bool usesOlderBoot = false;
    };

    static inline ProgramTools* Tools = nullptr;  // with them, a run is one of the development program

    // Throws if what the player would miss in that folder can't be read.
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
