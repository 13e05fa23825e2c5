# How all code here is compiled.

set(CMAKE_CXX_STANDARD 20)
set(CMAKE_CXX_STANDARD_REQUIRED ON)
set(CMAKE_CXX_EXTENSIONS OFF)
set(CMAKE_EXPORT_COMPILE_COMMANDS ON)
set(CMAKE_CXX_FLAGS_RELEASE "-O2")  # without NDEBUG: asserts are cheap, and show when a battle goes wrong

# Integers wrap around, and floating point numbers give the same results on every machine.
add_compile_options(-fwrapv -ffp-contract=off)
# __FILE__ is relative to the tree. Otherwise, an object from the compiler's cache would name the files of the checkout
# that compiled it first.
add_compile_options(-fmacro-prefix-map=${CMAKE_SOURCE_DIR}/=)
add_link_options(-fuse-ld=mold)
# Makes archives without an index, which mold doesn't need and which took a third of a second for each library. The
# archives are thin: they don't copy the objects.
set(CMAKE_CXX_ARCHIVE_CREATE "<CMAKE_AR> qcST <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_APPEND "<CMAKE_AR> qST <TARGET> <OBJECTS>")
set(CMAKE_CXX_ARCHIVE_FINISH "")

# Paths relative to the tree let all checkouts share the cache. In depend mode, ccache doesn't run the preprocessor
# separately when an object is not in the cache.
find_program(CCACHE ccache REQUIRED)
set(CMAKE_CXX_COMPILER_LAUNCHER
    ${CMAKE_COMMAND} -E env CCACHE_BASEDIR=${CMAKE_SOURCE_DIR} CCACHE_NOHASHDIR=1 CCACHE_DEPEND=1 ${CCACHE})
# ccache compiles nothing if it can't write to its folder, for example on a build server without a home. CCACHE_RECACHE
# makes it write, even if the object is in the cache.
file(WRITE ${CMAKE_BINARY_DIR}/empty.cpp "")
execute_process(
  COMMAND ${CMAKE_COMMAND} -E env CCACHE_RECACHE=1 ${CCACHE} ${CMAKE_CXX_COMPILER} -c empty.cpp -o empty.o
  WORKING_DIRECTORY ${CMAKE_BINARY_DIR}
  RESULT_VARIABLE failure ERROR_QUIET)
if(failure)
  message(STATUS "ccache is not used, because it can't write to its folder")
  unset(CMAKE_CXX_COMPILER_LAUNCHER)
endif()

# Flags for code that is written by hand. Generated code is compiled without them.
add_library(grove_flags INTERFACE)
# The new warnings of a newer compiler must not keep players from building the game.
if(CMAKE_CXX_COMPILER_VERSION VERSION_LESS 15)
  set(werror -Werror)
endif()
target_compile_options(grove_flags INTERFACE -Wall -Wextra ${werror})
# Designated initializers name only the members that matter.
target_compile_options(grove_flags INTERFACE -Wno-missing-field-initializers)
if(CMAKE_CXX_COMPILER_ID STREQUAL GNU)
  # These warnings are false alarms. The first one takes a source in a batch for a header. The second one takes a
  # reference into a map for a reference to the key. The optimiser raises the others for correct use of the standard
  # library's strings and optionals.
  target_compile_options(
    grove_flags INTERFACE -Wno-subobject-linkage -Wno-dangling-reference -Wno-restrict -Wno-maybe-uninitialized
                          -Wno-stringop-overflow -Wno-array-bounds)
endif()
target_include_directories(grove_flags INTERFACE ${CMAKE_SOURCE_DIR})
if(GROVE_SANITIZE)
  # Four checks are left out, because they would more than double the size of the programs. The address sanitizer finds
  # accesses through null pointers, and through pointers that have left their object, anyway.
  set(sanitizers -O1 -fsanitize=address,undefined -fno-sanitize=alignment,null,object-size,pointer-overflow
                 -fno-sanitize-recover=all -fno-omit-frame-pointer)
  target_compile_options(grove_flags INTERFACE "$<$<NOT:$<BOOL:$<TARGET_PROPERTY:GROVE_PLAIN>>>:${sanitizers}>")
  add_link_options(-fsanitize=address,undefined)
  # Without -no-pie, a third of each program would be relocations for the records of the sanitizers, which each start
  # would have to apply.
  string(APPEND CMAKE_EXE_LINKER_FLAGS " -no-pie")
endif()
if(GROVE_FUZZ)
  # Comparisons are not traced: a battle compares millions of numbers, and reporting them all to libFuzzer would take
  # most of the time.
  target_compile_options(
    grove_flags INTERFACE -fsanitize=fuzzer-no-link -fno-sanitize-coverage=trace-cmp,indirect-calls -gline-tables-only)
endif()

# Link this after grove_flags, because the last -O option counts.
add_library(grove_unoptimised INTERFACE)
target_compile_options(grove_unoptimised INTERFACE -O0)
if(GROVE_UNOPTIMISED)
  target_link_libraries(grove_flags INTERFACE grove_unoptimised)
endif()
