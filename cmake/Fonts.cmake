# grove_find_font(RESULT NAME)
#
# The file NAME.ttf among the fonts of the system; packages.txt names those that have them.
function(grove_find_font result name)
  find_file(
    GROVE_FONT_${name} ${name}.ttf REQUIRED
    PATH_SUFFIXES share/fonts/truetype/quicksand share/fonts/truetype/comfortaa share/fonts/truetype/dejavu)
  set(${result} ${GROVE_FONT_${name}} PARENT_SCOPE)
endfunction()

# Puts the game's fonts into a folder of assets, as "font.NAME".
function(grove_copy_fonts assets)
  foreach(name Quicksand-Bold Quicksand-Medium Comfortaa-Bold DejaVuSans)
    grove_find_font(file ${name})
    configure_file(${file} ${assets}/font/${name}.ttf COPYONLY)
  endforeach()
endfunction()
