# cmake -DFROM=folder -DTO=folder -P CopyChanged.cmake
#
# Copies the files that have changed. All others keep their date, so that nothing is compiled again because of them.
# Leaves out *.pb.h, which only include other headers.
file(GLOB_RECURSE files RELATIVE ${FROM} ${FROM}/*)
list(FILTER files EXCLUDE REGEX "\\.pb\\.h$")
foreach(file ${files})
  cmake_path(GET file PARENT_PATH folder)
  file(MAKE_DIRECTORY ${TO}/${folder})
  file(COPY_FILE ${FROM}/${file} ${TO}/${file} ONLY_IF_DIFFERENT)
endforeach()
