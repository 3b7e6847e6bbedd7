#pragma once

#include <SDL_ttf.h>

#include <map>
#include <string>
#include <string_view>

namespace engine {

/// Opens fonts by file or by plain name ("Arial"). A name that no file answers to gets the system's Chinese font,
/// and so does a text with characters that its own font lacks.
class Fonts {
public:
    static Fonts& shared();

    /// Null, with a log line, when there is no font at all. Stays open.
    TTF_Font* open(const std::string& name, float size, std::string_view text);

private:
    TTF_Font* openFile(const std::string& file, float size);
    const std::string& fileFor(const std::string& name);

    std::map<std::string, std::string> files_;
    std::map<std::pair<std::string, int>, TTF_Font*> fonts_;
};

}  // namespace engine
