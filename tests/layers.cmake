# Checks that no folder of the game includes a header of a higher layer. The loop begins at the highest layer. All areas
# of the game (the other folders in Classes/Views) form one layer. See Classes/README.md.
file(GLOB areas RELATIVE ${CMAKE_CURRENT_LIST_DIR}/../Classes ${CMAKE_CURRENT_LIST_DIR}/../Classes/Views/*)
list(FILTER areas EXCLUDE REGEX "README|/(framework|dialogs|news|start)$")
set(above "[^/]+[.]h")
foreach(layer Views/start Views/news "${areas}" Views/dialogs Views/framework Fight Component Scene UserData Update Login
        Protocol Socket Data Utils)
    foreach(folder ${layer})
        file(GLOB_RECURSE files ${CMAKE_CURRENT_LIST_DIR}/../Classes/${folder}/*)
        foreach(file ${files})
            file(STRINGS ${file} includes REGEX "^#include \"(${above})")
            if(includes)
                message(SEND_ERROR "${file} reaches up: ${includes}")
            endif()
        endforeach()
    endforeach()
    list(JOIN layer "/|" names)
    string(APPEND above "|${names}/")
endforeach()
