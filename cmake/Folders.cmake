# One static library and one test program for each folder of the list.

# Precompiled headers: one without widgets, one with them.
foreach(kind Plain Widgets)
    file(CONFIGURE OUTPUT pch${kind}.cpp CONTENT "// carries the precompiled header\n")
    add_library(pch${kind} STATIC ${CMAKE_BINARY_DIR}/pch${kind}.cpp)
endforeach()
target_link_libraries(pchPlain PUBLIC Qt6::Gui Qt6::Network Qt6::Xml)
set(common <QHash> <QLocale> <QObject> <QStringList> <QVariant> <QVector> <algorithm> <functional> <memory>)
target_precompile_headers(pchPlain PRIVATE ${common})
target_link_libraries(pchWidgets PUBLIC Qt6::Widgets Qt6::Network Qt6::PrintSupport Qt6::Xml)
target_precompile_headers(pchWidgets PRIVATE ${common} <QApplication> <QBoxLayout> <QEvent> <QLabel> <QPainter> <QTimer>)

# All test programs; "all" builds the finished program without them.
add_custom_target(tests)

# What every test program has: main, readable failures, a precompiled header.
add_library(test_main STATIC EXCLUDE_FROM_ALL tests/support/main.cpp)
set_target_properties(Qt6::Test PROPERTIES INTERFACE_COMPILE_DEFINITIONS QT_TESTLIB_LIB)  # else also each test's folder
target_link_libraries(test_main PUBLIC pchWidgets Qt6::Test GTest::gtest)
target_precompile_headers(test_main PRIVATE ${common} <QApplication> <gtest/gtest.h> ${CMAKE_SOURCE_DIR}/tests/support/Printers.h)

# What tests of several folders need: a small world with product data, 35 axes and 2,604 combinations.
set(small ${CMAKE_BINARY_DIR}/small_catalogue)
add_custom_command(
    OUTPUT ${small}/Tables/zd.add ${small}/Tables/Language.dat
    COMMAND catalogue --out ${small} --only KJT-25,VRZ-80,VXJA-25,VMUA-30,VYBC-40,KJTA-40,VYBA-80,VPNB-35,VPNA-30,WNKB-AS-60,WNKA-ST-42,WNKA-ST-57,WNLF-EC-65,VMUA-ST-30,VPNA-ST-30
    DEPENDS catalogue
    COMMENT "Building the small catalogue of the tests" VERBATIM)
add_library(test_support STATIC tests/support/TTestWorld.cpp ${small}/Tables/zd.add)
target_link_libraries(test_support PUBLIC velmora_database)
target_include_directories(test_support PUBLIC tests)
target_compile_definitions(test_support PRIVATE SMALL_CATALOGUE="${small}" WHOLE_CATALOGUE="${VELMORA_OUT}")

# add_tests(<folder> <library>...): the program test_<folder> from the sources in tests/<folder>, if there are any.
function(add_tests folder)
    file(GLOB sources CONFIGURE_DEPENDS ${CMAKE_SOURCE_DIR}/tests/${folder}/*.cpp)
    if(sources)
        add_executable(test_${folder} EXCLUDE_FROM_ALL ${sources})
        add_dependencies(tests test_${folder})
        target_link_libraries(test_${folder} PRIVATE ${ARGN} test_main)
        target_precompile_headers(test_${folder} REUSE_FROM test_main)
        add_test(NAME ${folder}${TEST_SUFFIX} COMMAND test_${folder})
    endif()
endfunction()

set(layout "")
set(before "")
set(pch pchPlain)
foreach(folder IN LISTS FOLDERS)
    set(uses ${before})
    if(DEFINED ${folder}_USES)
        set(uses ${${folder}_USES})
    endif()
    list(APPEND before ${folder})
    list(JOIN uses " " line)
    string(APPEND layout "${folder} ${line}\n")
    set(library velmora_${folder})  # "help" alone is a reserved target name
    list(TRANSFORM uses PREPEND velmora_)
    if(folder STREQUAL FIRST_WITH_WIDGETS)
        set(pch pchWidgets)
    endif()
    file(GLOB sources CONFIGURE_DEPENDS src/${folder}/*.cpp src/${folder}/*.h src/${folder}/*.qrc)
    list(FILTER sources EXCLUDE REGEX "/main\\.cpp$")
    if(sources MATCHES "\\.cpp")
        add_library(${library} STATIC ${sources})
        target_include_directories(${library} PUBLIC src)
        target_link_libraries(${library} PUBLIC ${uses} ${pch})
        target_precompile_headers(${library} REUSE_FROM ${pch})
    else()
        add_library(${library} INTERFACE)
        target_include_directories(${library} INTERFACE src)
        target_link_libraries(${library} INTERFACE ${uses} ${pch})
    endif()
    if(folder STREQUAL "database" OR velmora_database IN_LIST uses)
        add_tests(${folder} ${library} test_support)
    else()
        add_tests(${folder} ${library})
    endif()
endforeach()

foreach(folder partslist selection help pages)  # also tests on the whole range
    add_dependencies(test_${folder} product_data)
endforeach()

# Holds the includes against the same list.
file(CONFIGURE OUTPUT layout.txt CONTENT "${layout}")
add_tests(layout)
target_compile_definitions(test_layout PRIVATE LAYOUT="${CMAKE_BINARY_DIR}/layout.txt" SOURCES="${CMAKE_SOURCE_DIR}/src")

add_executable(velmora src/app/main.cpp)
target_link_libraries(velmora PRIVATE velmora_app)
set_target_properties(velmora PROPERTIES RUNTIME_OUTPUT_DIRECTORY ${VELMORA_OUT})
