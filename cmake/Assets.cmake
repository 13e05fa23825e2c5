# The folder beside the program with the data that comes with it; engine/platform/GameFolder.h finds it. A target that
# links `assets` is built after this folder has been filled.
set(GROVE_GAME_FOLDER ${CMAKE_BINARY_DIR}/grove-siege.data)
file(MAKE_DIRECTORY ${GROVE_GAME_FOLDER})
add_library(assets INTERFACE)

# How many pixels a drawing has for each of its units. At 1920 x 1080, screens need 1 and gardens 1.35. Units and effects
# have more, because they also grow, and home shows portraits larger. Gardens can't have more than 1.5: from 32 MB on, a
# texture delays frames where there is no graphics card (StoredTexture::MakeRoom).
set(GROVE_CANVAS_ZOOM 1)
set(GROVE_GARDEN_ZOOM 1.4)
set(GROVE_BATTLE_ZOOM 1.6)

# grove_ship(NAME files...)
#
# Makes `assets` wait for files that a command of the same CMakeLists.txt writes below GROVE_GAME_FOLDER.
function(grove_ship name)
  add_custom_target(${name} DEPENDS ${ARGN})
  add_dependencies(assets ${name})
endfunction()

# grove_assets(FOLDER)
#
# Draws each SPRITE.svg below FOLDER/assets/atlas, and packs the drawings of each folder ATLAS into one texture
# (tools/pack-atlas). The drawings of each level are an atlas of their own, so that a battle loads no others. Then packs
# these textures and all other assets, texts and sounds of FOLDER into a catalog and its bundles (tools/pack-assets). A
# new file needs no line anywhere.
function(grove_assets content)
  set(assets ${content}/assets)
  set(built_assets ${CMAKE_CURRENT_BINARY_DIR}/assets)
  set(pictures ${CMAKE_CURRENT_BINARY_DIR}/pictures)
  find_program(RSVG_CONVERT rsvg-convert REQUIRED)
  grove_copy_fonts(${built_assets})
  grove_copy_licences()

  file(GLOB_RECURSE drawings CONFIGURE_DEPENDS ${assets}/atlas/*.svg ${content}/levels/*.svg)
  set(atlases)
  foreach(drawing ${drawings})
    cmake_path(GET drawing PARENT_PATH folder)
    cmake_path(GET folder FILENAME atlas)
    cmake_path(GET drawing STEM LAST_ONLY sprite)
    file(RELATIVE_PATH place ${content} ${drawing})
    set(zoom ${GROVE_CANVAS_ZOOM})
    if(place MATCHES "^(assets/atlas/garden|levels)/")
      set(zoom ${GROVE_GARDEN_ZOOM})
    elseif(place MATCHES "^assets/atlas/battle/")
      set(zoom ${GROVE_BATTLE_ZOOM})
    endif()
    set(zoom_of_${atlas} ${zoom})
    set(picture ${pictures}/${atlas}/${sprite}.png)
    file(MAKE_DIRECTORY ${pictures}/${atlas})
    add_custom_command(
      OUTPUT ${picture}
      COMMAND ${RSVG_CONVERT} --zoom=${zoom} --output=${picture} ${drawing}
      DEPENDS ${drawing}
      COMMENT "Drawing atlas.${atlas}.${sprite}"
      VERBATIM)
    list(APPEND atlases ${atlas})
    set(drawings_of_${atlas} ${folder})
    list(APPEND sprites_of_${atlas} ${sprite})
    list(APPEND pictures_of_${atlas} ${picture})
  endforeach()

  list(REMOVE_DUPLICATES atlases)
  set(outputs)
  foreach(atlas ${atlases})
    add_custom_command(
      OUTPUT ${built_assets}/atlas/${atlas}.json
      COMMAND
        pack-atlas ${built_assets} ${zoom_of_${atlas}} ${drawings_of_${atlas}} ${pictures}/${atlas}
        ${sprites_of_${atlas}}
      DEPENDS ${pictures_of_${atlas}} pack-atlas
      COMMENT "Packing atlas.${atlas}"
      VERBATIM)
    list(APPEND outputs ${built_assets}/atlas/${atlas}.json)
  endforeach()

  grove_figures(figure_atlases ${content} ${built_assets})
  list(APPEND outputs ${figure_atlases})

  # This target runs in every build, and pack-assets itself finds out what has changed. So CMake needn't run again for
  # a new file.
  add_custom_target(
    asset_bundles
    COMMAND pack-assets ${content} ${built_assets} ${GROVE_GAME_FOLDER}/assets
    DEPENDS ${outputs} pack-assets
    COMMENT "Packing the assets"
    VERBATIM)
  add_dependencies(assets asset_bundles)
endfunction()

# Cuts the drawing of each figure into its parts (tools/cut-figure), and makes the template figure.NAME and the
# portrait atlas.portraits.NAME from them. The drawings are CONTENT/figures/NAME.svg and, in the folder of a unit,
# figure.NAME.svg and figure.svg; the latter gets the name of the folder.
function(grove_figures result content built_assets)
  set(cut ${CMAKE_CURRENT_BINARY_DIR}/figures)
  file(MAKE_DIRECTORY ${cut}/battle_figures ${cut}/portraits ${built_assets}/figure)

  file(GLOB_RECURSE drawings CONFIGURE_DEPENDS ${content}/figures/*.svg ${content}/units/*.svg)
  set(templates)
  foreach(drawing ${drawings})
    cmake_path(GET drawing STEM LAST_ONLY name)
    if(name STREQUAL figure)
      cmake_path(GET drawing PARENT_PATH folder)
      cmake_path(GET folder FILENAME name)
    else()
      string(REGEX REPLACE "^figure\\." "" name ${name})
    endif()
    if(${built_assets}/figure/${name}.json IN_LIST templates)
      message(FATAL_ERROR "${drawing}: there is a drawing of figure.${name} already")
    endif()
    add_custom_command(
      OUTPUT ${built_assets}/figure/${name}.json
      COMMAND cut-figure sheet ${drawing} ${cut}/${name}.svg
      COMMAND ${RSVG_CONVERT} --zoom=${GROVE_BATTLE_ZOOM} --output=${cut}/${name}.png ${cut}/${name}.svg
      COMMAND cut-figure parts ${drawing} ${cut}/${name}.png ${built_assets}/figure/${name}.json
      DEPENDS ${drawing} cut-figure
      COMMENT "Cutting figure.${name}"
      VERBATIM)
    list(APPEND templates ${built_assets}/figure/${name}.json)
  endforeach()

  # The picture of the game's window in the taskbar
  set(icon ${GROVE_GAME_FOLDER}/icon.png)
  add_custom_command(
    OUTPUT ${icon}
    COMMAND ${CMAKE_COMMAND} -E copy ${cut}/portraits/burrbow.png ${icon}
    DEPENDS ${built_assets}/figure/burrbow.json
    VERBATIM)
  grove_ship(icon ${icon})

  # The atlases hold all parts in the folder `cut`. So if a drawing was removed, all figures are cut again.
  file(GLOB made ${built_assets}/figure/*.json)
  list(REMOVE_ITEM made ${templates})
  if(made)
    file(GLOB portraits ${built_assets}/atlas/portrait*)
    file(REMOVE_RECURSE ${cut} ${built_assets}/figure ${built_assets}/atlas/ui_boosts ${portraits})
    file(MAKE_DIRECTORY ${cut}/battle_figures ${cut}/portraits ${built_assets}/figure)
  endif()

  set(atlases)
  foreach(atlas battle_figures portraits)
    add_custom_command(
      OUTPUT ${built_assets}/atlas/${atlas}.json
      COMMAND pack-atlas ${built_assets} ${GROVE_BATTLE_ZOOM} ${cut}/${atlas} ${cut}/${atlas}
      DEPENDS ${templates} pack-atlas
      COMMENT "Packing atlas.${atlas}"
      VERBATIM)
    list(APPEND atlases ${built_assets}/atlas/${atlas}.json)
  endforeach()

  set(aliases ${CMAKE_CURRENT_FUNCTION_LIST_DIR}/PortraitAliases.cmake)
  add_custom_command(
    OUTPUT ${built_assets}/atlas/ui_boosts.json
    COMMAND ${CMAKE_COMMAND} -DATLASES=${built_assets}/atlas -P ${aliases}
    DEPENDS ${built_assets}/atlas/portraits.json ${aliases}
    COMMENT "Naming the portraits"
    VERBATIM)
  set(${result} ${atlases} ${built_assets}/atlas/ui_boosts.json PARENT_SCOPE)
endfunction()
