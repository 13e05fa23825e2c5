# Puts the rest of a deployment into the game's folder: the settings of the client, and the files that the local
# server sends. Each file in server/parts is a message in JSON, and is named after the message's type.
set(files)
macro(grove_deploy source target)
  add_custom_command(OUTPUT ${GROVE_GAME_FOLDER}/${target} ${ARGN} DEPENDS ${source} COMMENT "Making ${target}" VERBATIM)
  list(APPEND files ${GROVE_GAME_FOLDER}/${target})
endmacro()

file(MAKE_DIRECTORY ${GROVE_GAME_FOLDER}/server/parts)
foreach(path server/Owned.json server/CheatableLevels.json
             settings/app_settings.json settings/deployment.json server/NamedValueOverrides.json
             server/LagoonActions.json
             server/VolatileOverrides.json server/help.html)
  set(source ${CMAKE_CURRENT_SOURCE_DIR}/${path})
  string(REPLACE settings/ "" target ${path})
  grove_deploy(${source} ${target} COMMAND ${CMAKE_COMMAND} -E copy ${source} ${GROVE_GAME_FOLDER}/${target})
endforeach()

file(MAKE_DIRECTORY ${GROVE_GAME_FOLDER}/clubs)
foreach(path clubs/ClubRules.json clubs/InventedClubs.json)
  set(source ${CMAKE_CURRENT_SOURCE_DIR}/${path})
  grove_deploy(${source} ${path} COMMAND ${CMAKE_COMMAND} -E copy ${source} ${GROVE_GAME_FOLDER}/${path})
endforeach()

# Deploys a file that may name units and other records of the combat database.
macro(grove_compile source target language)
  grove_deploy("${source};compile-config;${GROVE_GAME_FOLDER}/CombatDatabase.bin" ${target}
               COMMAND compile-config ${CMAKE_CURRENT_SOURCE_DIR} ${source} ${GROVE_GAME_FOLDER}/${target} ${language})
endmacro()
grove_compile(${CMAKE_CURRENT_SOURCE_DIR}/server/StoreOffers.json server/StoreOffers.json en)
file(GLOB parts CONFIGURE_DEPENDS server/parts/*.json)
foreach(source ${parts})
  cmake_path(GET source STEM name)
  grove_compile(${source} server/parts/${name}.bin en)
  foreach(language es ru)
    file(MAKE_DIRECTORY ${GROVE_GAME_FOLDER}/server/parts/${language})
    grove_compile(${source} server/parts/${language}/${name}.bin ${language})
  endforeach()
endforeach()

file(MAKE_DIRECTORY ${GROVE_GAME_FOLDER}/server/pictures)
file(GLOB drawings CONFIGURE_DEPENDS server/pictures/*.svg)
foreach(source ${drawings})
  cmake_path(GET source STEM name)
  set(target server/pictures/${name}.png)
  grove_deploy(${source} ${target} COMMAND ${RSVG_CONVERT} --output=${GROVE_GAME_FOLDER}/${target} ${source})
endforeach()

# Lists the avatars that players may choose, one a line, for the server.
file(GLOB avatars CONFIGURE_DEPENDS RELATIVE ${CMAKE_CURRENT_SOURCE_DIR}/assets/atlas assets/atlas/playerAvatars/*.svg)
list(TRANSFORM avatars REPLACE "(.*)/(.*)\\.svg" "atlas.\\1.\\2\n")
string(CONCAT avatars ${avatars})
file(CONFIGURE OUTPUT ${GROVE_GAME_FOLDER}/server/avatars.txt CONTENT "${avatars}" @ONLY)

# Makes the one SharedGameData from the files in meta/ and the collection.json of each unit.
file(GLOB_RECURSE themes CONFIGURE_DEPENDS meta/*.json units/collection.json)
set(shared ${GROVE_GAME_FOLDER}/SharedGameData.bin)
add_custom_command(
  OUTPUT ${shared}
  COMMAND compile-meta ${CMAKE_CURRENT_SOURCE_DIR} ${shared} ${GROVE_GAME_FOLDER}/CombatDatabase.bin ${themes}
  DEPENDS compile-meta ${GROVE_GAME_FOLDER}/CombatDatabase.bin ${themes}
  COMMENT "Compiling the shared game data"
  VERBATIM)
grove_ship(shared_game_data ${shared})

grove_ship(deployment ${files})
add_dependencies(deployment combat_database)
