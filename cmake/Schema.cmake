# grove_schema(NAME ROOT folder [DEPENDS schema libraries...])
#
# A library of the messages that the .proto files below ROOT declare; ROOT is the folder that their imports start
# from. Every field also gets accessors under its exact name (tools/protoc-gen-names).
function(grove_schema name)
  cmake_parse_arguments(arg "" "ROOT" "DEPENDS" ${ARGN})
  set(root ${CMAKE_CURRENT_SOURCE_DIR}/${arg_ROOT})
  set(out ${CMAKE_CURRENT_BINARY_DIR}/${name})
  file(MAKE_DIRECTORY ${out})

  set(imports -I ${root})
  foreach(library ${arg_DEPENDS})
    get_target_property(library_root ${library} GROVE_SCHEMA_ROOT)
    list(APPEND imports -I ${library_root})
  endforeach()

  file(GLOB_RECURSE protos CONFIGURE_DEPENDS ${root}/*.proto)
  set(generated)
  foreach(proto ${protos})
    cmake_path(RELATIVE_PATH proto BASE_DIRECTORY ${root} OUTPUT_VARIABLE file)
    string(REGEX REPLACE "\\.proto$" "" file ${file})
    add_custom_command(
      OUTPUT ${out}/${file}.pb.cc ${out}/${file}.pb.h
      COMMAND
        protobuf::protoc ${imports} --cpp_out=${out} --names_out=${out}
        --plugin=protoc-gen-names=$<TARGET_FILE:protoc-gen-names> --dependency_out=${out}/${file}.d ${proto}
      DEPENDS ${proto} protoc-gen-names
      DEPFILE ${out}/${file}.d
      COMMENT "Generating ${file}.pb.h"
      VERBATIM)
    list(APPEND generated ${out}/${file}.pb.cc)
  endforeach()

  add_library(${name} STATIC ${generated})
  target_include_directories(${name} SYSTEM PUBLIC ${out})
  target_link_libraries(${name} PUBLIC protobuf::libprotobuf Threads::Threads ${arg_DEPENDS})
  set_target_properties(${name} PROPERTIES GROVE_SCHEMA_ROOT ${root})
endfunction()
