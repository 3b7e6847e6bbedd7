#include "Utils/Resources.h"

#include "RZDirector.h"

std::string getResourcePath(std::string_view file) {
    return std::string(RZDirector::sharedDirector()->getResource().directory) + "/" + std::string(file);
}
