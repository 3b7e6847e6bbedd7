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
    "While it runs, it takes commands from the standard input:\n"
    "  push ACCOUNT NAME VALUE   tells a player's game a new value of his role: push player level 12\n"
    "  push ACCOUNT bulletin COLOUR TEXT\n"
    "                            lets news scroll over a player's pages; colour 0 stays for 7 seconds, 1 for 36,\n"
    "                            2 for good\n"
    "  replay ACCOUNT STAGE [N]  shows the player's game a fight on a stage, by its id in ZoneMapInfo, with the\n"
    "                            first N cards of his team\n"
    "  fight ACCOUNT STAGE [N]   begins such a fight, when the player is in the arena or on a map\n"
    "  rivals ACCOUNT            offers a player three others to fight\n"
    "  outings ACCOUNT SECONDS   ends a player's loot, patrol and rest after a sweep in this time\n"
    "  season ACCOUNT            ends a player's season in the arena\n"
    "  rest ACCOUNT SECONDS      gives a player the stamina and energy that come back in this time\n"
    "  stay ACCOUNT SECONDS      brings a player's next award for staying in the game nearer by this time\n"
    "  newcomers PLACE           where new players begin: home, map (of a stage) or areas; from the last two, they\n"
    "                            get home once they have cleared a stage\n"
    "  clock TIME                sets the time of day for the events, such as 1230\n"
    "  close SERVER              closes a game server for a maintenance, and throws its players out: close 灯下\n"
    "  open SERVER               opens it again\n"
    "  update FOLDER             offers the files of a folder as an update, in place of the sample world's\n"
    "  fault STEP KIND           makes a step fail, such as login.do or LoadGameRoleData; KIND is slow, refuse,\n"
    "                            twice, silent, cut or rubbish, or none to end it; connect can only be refused\n"
    "  fault STEP slow SECONDS   delays its answers by this time, and with them all that follow\n"
    "  choose STEP HOW           changes the answers to a request, as another server might: reversed, without\n"
    "                            CODE..., instead CODE FIELDS, varied SEED, or usual; the step all stands for each\n"
    "                            request whose messages have no promised order\n"
    "  choose all varied SEED    gives each answer one of the forms that any server may choose; the same seed leads\n"
    "                            to the same forms\n"
    "  send ACCOUNT CODE FIELDS  sends a message that the game hasn't asked for; fields are such as int16:21\n"
    "                            flag:1 text:lamp, and braces hold a record\n";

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
            if (!server.runCommand(line)) std::cerr << "That can't be done; --help tells what can." << std::endl;
        }
        // The standard input has ended: the server runs on until somebody stops it.
        for (;;) pause();
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return EXIT_FAILURE;
    }
}
