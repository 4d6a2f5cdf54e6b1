# The headers that most files include, read once for all. Files go on including what they use.
if(CMAKE_CXX_COMPILER_ID STREQUAL "GNU")
  # ccache needs it.
  add_compile_options(-fpch-preprocess)
endif()
file(GENERATE OUTPUT ${CMAKE_BINARY_DIR}/commonheaders.cpp CONTENT "")
add_library(commonheaders STATIC ${CMAKE_BINARY_DIR}/commonheaders.cpp)
set_target_properties(commonheaders PROPERTIES AUTOMOC OFF)
target_link_libraries(commonheaders PUBLIC Qt6::Core Qt6::Concurrent QCoro6::Core)
target_precompile_headers(commonheaders PRIVATE
  <QCoroFuture> <QCoroTask> <QDateTime> <QDir> <QFile> <QFileInfo> <QHash> <QList> <QObject> <QProperty> <QString>
  <QStringList> <QVariant> <algorithm> <array> <functional> <memory> <optional> <stop_token> <vector>)

# The compiler refuses the header where options or definitions differ, such as the _REENTRANT of some libraries. So they
# are the same everywhere; "-Winvalid-pch" tells where they are not.
function(use_common_headers target)
  target_link_libraries(${target} PRIVATE Qt6::Concurrent QCoro6::Core)
  target_precompile_headers(${target} REUSE_FROM commonheaders)
endfunction()
