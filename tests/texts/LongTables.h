#pragma once

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <string>

/// Doubles all texts in the tables of a served world, because other worlds may have longer texts. The tips aren't
/// doubled: they are the texts of the game's own buttons and messages.
inline void doubleTexts(const std::filesystem::path& world) {
    const std::filesystem::path tables = std::filesystem::canonical(world / "data");
    std::filesystem::remove(world / "data");
    std::filesystem::create_directory(world / "data");
    for (const auto& table : std::filesystem::directory_iterator(tables)) {
        std::ostringstream all;
        all << std::ifstream(table.path()).rdbuf();
        std::string text = all.str();
        const std::string begin = "<string>", end = "</string>";
        for (auto at = text.find(begin); at != text.npos; at = text.find(begin, at)) {
            at += begin.size();
            const std::string said = text.substr(at, text.find(end, at) - at);
            // A text in plain ASCII is a file name or a number, and isn't shown to the player.
            const bool isWords = std::ranges::any_of(said, [](char letter) { return letter < 0; });
            if (isWords && table.path().stem() != "TipsInfo") text.insert(at, said);
            at += isWords ? 2 * said.size() : said.size();
        }
        std::ofstream(world / "data" / table.path().filename()) << text;
    }
}
