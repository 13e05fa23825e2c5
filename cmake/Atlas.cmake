# grove_atlases(CONTENT)
#
# Draws what stands in CONTENT/atlas/ATLAS/SPRITE.svg and packs each ATLAS into one texture (tools/pack-atlas). The
# content folder of the build gets the assets. A new drawing needs no line anywhere.
function(grove_atlases content)
  set(zoom 1.6)  # pixels for each unit of a drawing; 100 of those units are one of the world
  set(built_content ${CMAKE_BINARY_DIR}/content)
  find_program(RSVG_CONVERT rsvg-convert REQUIRED)

  file(GLOB_RECURSE drawings CONFIGURE_DEPENDS ${content}/atlas/*.svg)
  set(atlases)
  foreach(drawing ${drawings})
    cmake_path(GET drawing PARENT_PATH folder)
    cmake_path(GET folder FILENAME atlas)
    cmake_path(GET drawing STEM sprite)
    set(picture ${CMAKE_BINARY_DIR}/pictures/${atlas}/${sprite}.png)
    file(MAKE_DIRECTORY ${CMAKE_BINARY_DIR}/pictures/${atlas})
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
    add_custom_command(
      OUTPUT ${built_content}/atlas/${atlas}.json
      COMMAND
        pack-atlas ${built_content} ${zoom} ${content}/atlas/${atlas} ${CMAKE_BINARY_DIR}/pictures/${atlas}
        ${sprites_of_${atlas}}
      DEPENDS ${pictures_of_${atlas}} pack-atlas
      COMMENT "Packing atlas.${atlas}"
      VERBATIM)
    list(APPEND outputs ${built_content}/atlas/${atlas}.json)
  endforeach()
  add_custom_target(atlases ALL DEPENDS ${outputs})
endfunction()
