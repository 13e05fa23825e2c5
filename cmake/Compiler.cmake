# How all code here is compiled.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_FLAGS_RELEASE "-O2")  # no NDEBUG: asserts stay, they are cheap and battles must not go wrong quietly

# 32-bit numbers wrap around, and floating point gives the same on every machine.
add_compile_options(-fwrapv -ffp-contract=off)
add_link_options(-fuse-ld=mold)
# mold needs no index, whose making took a third of a second for each library; thin archives copy no objects.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcST <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qST <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

# Paths relative to the tree let every checkout of it share the cache. In its depend mode a miss runs no
# preprocessor of its own.
find_program(CCACHE ccache REQUIRED)
set(CMAKE_CXX_COMPILER_LAUNCHER
    ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 ${CCACHE})

# Flags of the code that we write by hand; generated code goes without them.
add_library(grove_flags INTERFACE)
# Systems override one of the two Update functions of their base.
target_compile_options(grove_flags INTERFACE -Wall -Wextra -Werror -Wno-overloaded-virtual)
# Records are filled by the names of those members that matter.
target_compile_options(grove_flags INTERFACE -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
  # The first takes a source in a batch for a header; the optimiser raises the others for sound use of the
  # standard library's strings and optionals.
  target_compile_options(
    grove_flags INTERFACE -Wno-subobject-linkage -Wno-restrict -Wno-maybe-uninitialized -Wno-stringop-overflow
                          -Wno-array-bounds)
endif()
target_include_directories(grove_flags INTERFACE ${CMAKE_SOURCE_DIR})
if(GROVE_SANITIZE)
  # The three checks that are left out make a quarter of the code, and a pointer that leaves its object is found by
  # the address sanitizer anyway.
  set(sanitizers -O1 -fsanitize=address,undefined -fno-sanitize=alignment,object-size,pointer-overflow
                 -fno-sanitize-recover=all -fno-omit-frame-pointer)
  target_compile_options(grove_flags INTERFACE "$<$<NOT:$<BOOL:$<TARGET_PROPERTY:GROVE_PLAIN>>>:${sanitizers}>")
  add_link_options(-fsanitize=address,undefined)
  # A third of each program would be relocations of the sanitizers' records, and each start would apply them.
  string(APPEND CMAKE_EXE_LINKER_FLAGS " -no-pie")
endif()
if(GROVE_FUZZ)
  # A battle compares millions of numbers, and to be told of each would take most of a run.
  target_compile_options(
    grove_flags INTERFACE -fsanitize=fuzzer-no-link -fno-sanitize-coverage=trace-cmp,indirect-calls -gline-tables-only)
endif()

# Linked after grove_flags, it has the last word.
add_library(grove_unoptimised INTERFACE)
target_compile_options(grove_unoptimised INTERFACE -O0)
if(GROVE_UNOPTIMISED)
  target_link_libraries(grove_flags INTERFACE grove_unoptimised)
endif()
