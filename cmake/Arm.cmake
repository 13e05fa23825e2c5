# The preset `arm`: builds for 64-bit ARM, and runs what it has built in an emulator.
set(CMAKE_SYSTEM_NAME Linux)
set(CMAKE_SYSTEM_PROCESSOR aarch64)
set(CMAKE_LIBRARY_ARCHITECTURE aarch64-linux-gnu)
set(CMAKE_CXX_COMPILER clang++)
set(CMAKE_CXX_COMPILER_TARGET aarch64-linux-gnu)
set(CMAKE_EXE_LINKER_FLAGS_INIT -fuse-ld=mold)
cmake_path(GET CMAKE_CURRENT_LIST_DIR PARENT_PATH tree)
set(CMAKE_CROSSCOMPILING_EMULATOR ${tree}/tools/on-arm)

# The libraries for ARM. Programs that the build starts, such as protoc, are those of this machine.
execute_process(COMMAND ${tree}/tools/on-arm COMMAND_ERROR_IS_FATAL ANY)
set(CMAKE_SYSROOT ${tree}/build/arm-root)
set(CMAKE_FIND_ROOT_PATH_MODE_PROGRAM NEVER)
set(CMAKE_FIND_ROOT_PATH_MODE_LIBRARY ONLY)
set(CMAKE_FIND_ROOT_PATH_MODE_INCLUDE ONLY)
set(CMAKE_FIND_ROOT_PATH_MODE_PACKAGE ONLY)
