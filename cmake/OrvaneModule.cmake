# Compiles so many of a target's files at once, since each includes the same large headers: a new build takes a third
# of the time, though a single edit compiles its neighbours too. So names in unnamed namespaces must differ within a
# module.
function(compile_together target group_name count)
  # The first warning is about what Qt makes from the screens, which isn't ours to tidy. The second takes the coroutines
  # of these files for those of a header, where their lambdas would matter.
  set_target_properties(${target} PROPERTIES UNITY_BUILD ON UNITY_BUILD_MODE GROUP
    UNITY_BUILD_CODE_BEFORE_INCLUDE "#pragma GCC diagnostic ignored \"-Wshadow=compatible-local\"
#pragma GCC diagnostic ignored \"-Wsubobject-linkage\"")
  set(place 0)
  foreach(file IN LISTS ARGN)
    math(EXPR group "${place} / ${count}")
    math(EXPR place "${place} + 1")
    set_source_files_properties(${file} PROPERTIES UNITY_GROUP ${group_name}${group})
  endforeach()
endfunction()

# orvane_module(transfer URI Orvane.Transfer
#   SOURCES transferstore.h transferstore.cpp …   C++ files; also those that only declare QML types
#   QML TransferView.qml …                        screens and their parts; singletons are found by their pragma
#   IMPORTS Orvane.Theme …                        QML modules that everyone who imports this one gets as well
#   RESOURCES catalogue.json …                    files to reach as :/qt/qml/Orvane/Transfer/…
#   USES audio netmd library ui                   modules whose headers and screens it may use
#   LIBRARIES PkgConfig::FLAC …)                  libraries from outside
# A module is a static library that carries its folder's name. Its headers are included as "transfer/transferstore.h".
function(orvane_module name)
  cmake_parse_arguments(PARSE_ARGV 1 arg "" "URI" "SOURCES;QML;IMPORTS;RESOURCES;USES;LIBRARIES")
  if(arg_UNPARSED_ARGUMENTS)
    message(FATAL_ERROR "orvane_module(${name}): unknown arguments ${arg_UNPARSED_ARGUMENTS}")
  endif()
  qt_add_library(${name} STATIC)
  target_include_directories(${name} PUBLIC ${CMAKE_SOURCE_DIR}/src PRIVATE ${CMAKE_CURRENT_SOURCE_DIR})
  target_link_libraries(${name} PUBLIC Qt6::Core Qt6::Gui Qt6::Qml ${arg_USES} ${arg_LIBRARIES})
  set(plugins "")
  set(used_uris "")
  foreach(used IN LISTS arg_USES)
    get_target_property(used_plugins ${used} ORVANE_PLUGINS)
    if(used_plugins)
      list(APPEND plugins ${used_plugins})
    endif()
    get_target_property(used_uri ${used} ORVANE_URI)
    if(used_uri)
      list(APPEND used_uris ${used_uri})
    endif()
  endforeach()
  if(arg_URI)
    target_link_libraries(${name} PUBLIC Qt6::Quick)
    foreach(file IN LISTS arg_QML)
      file(STRINGS ${file} singleton REGEX "^pragma Singleton")
      if(singleton)
        set_source_files_properties(${file} PROPERTIES QT_QML_SINGLETON_TYPE TRUE)
      endif()
    endforeach()
    qt_add_qml_module(${name} URI ${arg_URI} VERSION 1.0 RESOURCE_PREFIX /qt/qml
      SOURCES ${arg_SOURCES} QML_FILES ${arg_QML} IMPORTS ${arg_IMPORTS} DEPENDENCIES ${used_uris} RESOURCES ${arg_RESOURCES})
    list(APPEND plugins ${name}plugin)
    # Qt's helper targets hold nothing for moc, and looking for it takes longer than compiling them.
    get_property(helpers DIRECTORY PROPERTY BUILDSYSTEM_TARGETS)
    list(FILTER helpers INCLUDE REGEX "_resources_[0-9]+$|_qmlcache$|plugin_init$")
    set_target_properties(${helpers} PROPERTIES AUTOMOC OFF)
    get_target_property(generated ${name} SOURCES)
    list(FILTER generated INCLUDE REGEX "/qmlcache/")
    compile_together(${name} screens 8 ${generated})
  else()
    target_sources(${name} PRIVATE ${arg_SOURCES})
    # Lets modules with screens show this one's values.
    qt_extract_metatypes(${name})
  endif()
  set(own ${arg_SOURCES})
  list(FILTER own INCLUDE REGEX "[.]cpp$")
  compile_together(${name} own 4 ${own})
  use_common_headers(${name})
  list(REMOVE_DUPLICATES plugins)
  set_target_properties(${name} PROPERTIES ORVANE_PLUGINS "${plugins}" ORVANE_URI "${arg_URI}")
  set_property(GLOBAL APPEND PROPERTY ORVANE_SOURCE_FOLDERS ${CMAKE_CURRENT_SOURCE_DIR})
endfunction()

# orvane_program(orvane SOURCES main.cpp USES app): a program and the screens of all modules that it reaches
function(orvane_program name)
  cmake_parse_arguments(PARSE_ARGV 1 arg "" "" "SOURCES;USES;LIBRARIES")
  qt_add_executable(${name} ${arg_SOURCES})
  target_link_libraries(${name} PRIVATE ${arg_USES} ${arg_LIBRARIES})
  use_common_headers(${name})
  # Empty where a program's only file has its classes, and then the headers are all that its compiling takes.
  set_source_files_properties(${CMAKE_CURRENT_BINARY_DIR}/${name}_autogen/mocs_compilation.cpp
    PROPERTIES SKIP_PRECOMPILE_HEADERS ON)
  foreach(used IN LISTS arg_USES)
    get_target_property(plugins ${used} ORVANE_PLUGINS)
    if(plugins)
      target_link_libraries(${name} PRIVATE ${plugins})
    endif()
  endforeach()
endfunction()

# orvane_test(tst_settings SOURCES tst_settings.cpp USES base): a Qt Test program that ctest runs as a fresh user
function(orvane_test name)
  orvane_program(${name} ${ARGN})
  target_link_libraries(${name} PRIVATE Qt6::Test)
  set(home ${CMAKE_CURRENT_BINARY_DIR}/${name}-home)
  add_test(NAME ${name} COMMAND ${CMAKE_SOURCE_DIR}/scripts/as-fresh-user.sh ${home} $<TARGET_FILE:${name}>)
  set_tests_properties(${name} PROPERTIES TIMEOUT 120)
endfunction()
