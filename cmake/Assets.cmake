# grove_assets(NAME FOLDER)
#
# For programs that load the assets in FOLDER: linked with NAME, they know it and the folder of what the build adds
# as ASSET_FOLDERS. The build draws each FOLDER/atlas/ATLAS/SPRITE.svg and packs each ATLAS into one texture
# (tools/pack-atlas). A new file needs no line anywhere.
function(grove_assets name assets)
  set(built_assets ${CMAKE_CURRENT_BINARY_DIR}/${name})
  set(pictures ${CMAKE_CURRENT_BINARY_DIR}/pictures)
  find_program(RSVG_CONVERT rsvg-convert REQUIRED)
  grove_copy_fonts(${built_assets})

  file(GLOB_RECURSE drawings CONFIGURE_DEPENDS ${assets}/atlas/*.svg)
  set(atlases)
  foreach(drawing ${drawings})
    cmake_path(GET drawing PARENT_PATH folder)
    cmake_path(GET folder FILENAME atlas)
    cmake_path(GET drawing STEM sprite)
    grove_atlas_zoom(zoom ${atlas})
    set(picture ${pictures}/${atlas}/${sprite}.png)
    file(MAKE_DIRECTORY ${pictures}/${atlas})
    add_custom_command(
      OUTPUT ${picture}
      COMMAND ${RSVG_CONVERT} --zoom=${zoom} --output=${picture} ${drawing}
      DEPENDS ${drawing}
      COMMENT "Drawing atlas.${atlas}.${sprite}"
      VERBATIM)
    list(APPEND atlases ${atlas})
    list(APPEND sprites_of_${atlas} ${sprite})
    list(APPEND pictures_of_${atlas} ${picture})
  endforeach()

  list(REMOVE_DUPLICATES atlases)
  set(outputs)
  foreach(atlas ${atlases})
    grove_atlas_zoom(zoom ${atlas})
    add_custom_command(
      OUTPUT ${built_assets}/atlas/${atlas}.json
      COMMAND
        pack-atlas ${built_assets} ${zoom} ${assets}/atlas/${atlas} ${pictures}/${atlas}
        ${sprites_of_${atlas}}
      DEPENDS ${pictures_of_${atlas}} pack-atlas
      COMMENT "Packing atlas.${atlas}"
      VERBATIM)
    list(APPEND outputs ${built_assets}/atlas/${atlas}.json)
  endforeach()
  add_custom_target(${name}_atlases DEPENDS ${outputs})

  add_library(${name} INTERFACE)
  add_dependencies(${name} ${name}_atlases)
  target_compile_definitions(${name} INTERFACE "ASSET_FOLDERS=\"${assets}\",\"${built_assets}\"")
endfunction()

# Pixels for each unit of a drawing. One such unit is one of a canvas, and 100 are one of the world, where cameras
# come closer.
function(grove_atlas_zoom result atlas)
  if(atlas MATCHES "^(battle|garden|world)")
    set(${result} 1.6 PARENT_SCOPE)
  else()
    set(${result} 1 PARENT_SCOPE)
  endif()
endfunction()
