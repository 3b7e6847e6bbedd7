#include "Utils/Resources.h"

#include "RZDirector.h"

std::string getResourcePath(std::string_view file) {
    return std::string(RZDirector::sharedDirector()->getResource().directory) + "/" + std::string(file);
}

std::string getFolderResourcePath(std::string_view folder, std::string_view file) {
    return std::string(folder) + "/" + getResourcePath(file);
}
