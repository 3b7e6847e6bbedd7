#include "sample/server/Server.h"

#include <getopt.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <stdexcept>
#include <string>

namespace {

constexpr auto kUsage =
    "usage: practice_server [options]\n"
    "  --port N       where the game server listens, 8810 when not given\n"
    "  --web-port N   where the account and update services listen, 8800 when not given\n"
    "  --world DIR    the sample world's files\n"
    "\n"
    "While it runs, it takes lines from the standard input:\n"
    "  push ACCOUNT NAME VALUE   tells a player's game a new value of his role: push player level 12\n"
    "  push ACCOUNT bulletin COLOUR TEXT\n"
    "                            lets news scroll over a player's pages: 0 for 7 seconds, 1 for 36, 2 for good\n"
    "  replay ACCOUNT STAGE [N]  shows the player's game a fight on a stage, by its number in ZoneMapInfo, with the\n"
    "                            first N cards of his team\n"
    "  fight ACCOUNT STAGE [N]   leads him into such a fight when he is in the arena or on a map\n"
    "  rivals ACCOUNT            sends three others into a player's way\n"
    "  outings ACCOUNT SECONDS   ends a player's loot, patrol and rest after a sweep in so many seconds\n"
    "  season ACCOUNT            ends a player's season in the arena\n"
    "  rest ACCOUNT SECONDS      lets a player have rested so much longer, for his stamina and energy\n"
    "  stay ACCOUNT SECONDS      brings a player's next award for staying nearer\n"
    "  newcomers PLACE           lets new players begin at home, on a map or on the areas (home, map or areas);\n"
    "                            those who begin on the road get home once they have cleared a stage\n"
    "  clock TIME                lets the events take 1230 for the time of day, and go on from there\n"
    "  fault STEP KIND           goes wrong at a step, such as login.do or LoadGameRoleData; KIND is none,\n"
    "                            slow, refuse, twice, silent, cut or rubbish; connect can only be refused\n"
    "  fault STEP slow SECONDS   answers so late, and holds up what comes behind it\n"
    "  choose STEP HOW           answers a request as another server might: reversed, without CODE..., instead CODE\n"
    "                            FIELDS, or usual; all stands for each one whose messages have no promised order\n"
    "  send ACCOUNT CODE FIELDS  sends a message unasked; fields are such as int16:21 flag:1 text:lamp, and braces\n"
    "                            hold a record\n";

int parsePort(const char* text) {
    int port = 0, end = 0;
    const bool isNumber = std::sscanf(text, "%5d%n", &port, &end) == 1 && text[end] == '\0';
    if (!isNumber || port < 1 || port > 65535) throw std::runtime_error(std::string(text) + " is no port.");
    return port;
}

practice::Server::Setup parseOptions(int count, char** arguments) {
    enum { Port = 1, WebPort, World, Help };
    const option known[] = {{"port", required_argument, nullptr, Port},
                            {"web-port", required_argument, nullptr, WebPort},
                            {"world", required_argument, nullptr, World},
                            {"help", no_argument, nullptr, Help},
                            {}};
    // Limits downloads, so that a player sees their progress.
    practice::Server::Setup setup{.world = SAMPLE_WORLD, .port = 8810, .webPort = 8800, .bytesPerSecond = 2'000'000};
    for (int found; (found = getopt_long(count, arguments, "", known, nullptr)) != -1;) {
        switch (found) {
            case Port:
                setup.port = parsePort(optarg);
                break;
            case WebPort:
                setup.webPort = parsePort(optarg);
                break;
            case World:
                setup.world = optarg;
                break;
            case Help:
                std::fputs(kUsage, stdout);
                std::exit(EXIT_SUCCESS);
            // getopt has printed the error.
            default:
                std::exit(EXIT_FAILURE);
        }
    }
    if (optind < count) {
        throw std::runtime_error(std::string("What is ") + arguments[optind] + "? --help lists the options.");
    }
    return setup;
}

}  // namespace

int main(int count, char** arguments) {
    try {
        practice::Server server(parseOptions(count, arguments));
        std::cout << "The practice server listens on port " << server.port() << ", its web services on port "
                  << server.webPort() << "." << std::endl;
        for (std::string line; std::getline(std::cin, line);) {
            if (!server.obey(line)) std::cerr << "That can't be done; --help tells what can." << std::endl;
        }
        // The standard input has ended: the server runs on until somebody stops it.
        for (;;) pause();
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return EXIT_FAILURE;
    }
}
