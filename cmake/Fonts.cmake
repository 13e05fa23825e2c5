# grove_find_font(RESULT NAME)
#
# Sets RESULT to the path of NAME.ttf or NAME.otf among the fonts of the system, which come from the packages in
# packages.txt.
function(grove_find_font result name)
  find_file(
    GROVE_FONT_${name} NAMES ${name}.ttf ${name}.otf REQUIRED
    PATH_SUFFIXES
      share/fonts/truetype/quicksand share/fonts/truetype/lato share/fonts/truetype/dejavu
      share/fonts/truetype/noto share/fonts-droid-fallback/truetype share/fonts/truetype/lohit-devanagari
      share/fonts/truetype/tlwg)
  set(${result} ${GROVE_FONT_${name}} PARENT_SCOPE)
endfunction()

# Copies the game's fonts into the folder ASSETS. The fonts for one role, such as Title, have the same last name part in
# each language. The fallback fonts are for texts that players write. loc/global/FallbackFontMetadata.json lists them
# with their characters.
function(grove_copy_fonts assets)
  set(fonts Quicksand-Bold Quicksand-Medium Lato-Black Lato-Bold DejaVuSans)
  set(places font/en-US/Title.ttf font/en-US/Body.ttf font/ru-RU/Title.ttf font/ru-RU/Body.ttf
             loc/global/DejaVuSans.fontfile)
  foreach(font Lato-Black NotoColorEmoji DroidSansFallback Lohit-Devanagari Loma)
    list(APPEND fonts ${font})
    list(APPEND places loc/global/${font}.fontfile)
  endforeach()
  foreach(font place IN ZIP_LISTS fonts places)
    grove_find_font(file ${font})
    configure_file(${file} ${assets}/${place} COPYONLY)
  endforeach()
endfunction()
