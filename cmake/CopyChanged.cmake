# cmake -DFROM=folder -DTO=folder -P CopyChanged.cmake
#
# A file whose content stays keeps its date, so that nothing is compiled anew for it. Headers that only bring in others
# stay behind.
file(GLOB_RECURSE files RELATIVE ${FROM} ${FROM}/*)
list(FILTER files EXCLUDE REGEX "\\.pb\\.h$")
foreach(file ${files})
  cmake_path(GET file PARENT_PATH folder)
  file(MAKE_DIRECTORY ${TO}/${folder})
  file(COPY_FILE ${FROM}/${file} ${TO}/${file} ONLY_IF_DIFFERENT)
endforeach()
