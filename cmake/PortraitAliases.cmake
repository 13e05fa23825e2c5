# cmake -DATLASES=folder -P PortraitAliases.cmake
#
# Adds two more addresses for the portrait of each unit, which some screens use. They show the same texture.
file(GLOB portraits ${ATLASES}/portraits/*.json)
set(boosts)
foreach(portrait ${portraits})
  cmake_path(GET portrait STEM name)
  file(READ ${portrait} sprite)
  file(WRITE ${ATLASES}/portrait_${name}/portrait_${name}.json "${sprite}")
  file(WRITE ${ATLASES}/portrait_${name}.json
       "{\"type\": \"SpriteAtlas\", \"sprites\": [\"atlas.portrait_${name}.portrait_${name}\"]}\n")
  file(WRITE ${ATLASES}/ui_boosts/BoostPortrait_${name}.json "${sprite}")
  list(APPEND boosts "\"atlas.ui_boosts.BoostPortrait_${name}\"")
endforeach()
list(JOIN boosts ", " boosts)
file(WRITE ${ATLASES}/ui_boosts.json "{\"type\": \"SpriteAtlas\", \"sprites\": [${boosts}]}\n")
