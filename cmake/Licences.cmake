# grove_copy_licences()
#
# Copies the licences of the fonts that the game ships, and of the libraries that are compiled into the program, to the
# game's folder.
function(grove_copy_licences)
  file(GLOB libgcc RELATIVE /usr/share/doc /usr/share/doc/libgcc-*-dev)
  list(GET libgcc 0 libgcc)  # contains libbacktrace
  foreach(package fonts-quicksand fonts-lato fonts-dejavu-core fonts-noto-color-emoji fonts-droid-fallback
                  fonts-lohit-deva fonts-tlwg-loma-ttf nlohmann-json3-dev ${libgcc})
    configure_file(/usr/share/doc/${package}/copyright ${GROVE_GAME_FOLDER}/licences/${package}.txt COPYONLY)
  endforeach()
  # The fonts' files refer to these texts instead of repeating them.
  foreach(licence Apache-2.0 CC0-1.0 GPL-2)
    configure_file(/usr/share/common-licenses/${licence} ${GROVE_GAME_FOLDER}/licences/${licence}.txt COPYONLY)
  endforeach()
endfunction()
