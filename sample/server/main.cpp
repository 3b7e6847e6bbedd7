/*
 * Starts the practice server with the options of the command line, then reads commands from the
 * standard input and passes each line to the server. Wrong options and a failed start end the
 * program with an error, while a failed command only prints its message.
 */
#include "sample/server/Server.h"

#include <getopt.h>
#include <unistd.h>

#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <stdexcept>
#include <string>

namespace {

// Ends with a heading, since `--help` prints the server's own list of commands right after it. The
// default ports stand here and in `parseOptions`, so change them together.
constexpr auto kUsage =
    "usage: practice_server [options]\n"
    "  --port N       where the game server listens, 8810 when not given\n"
    "  --web-port N   where the account and update services listen, 8800 when not given\n"
    "  --world DIR    the sample world's files\n"
    "\n"
    "While it runs, it takes commands from the standard input:\n";

// Reads at most five characters, so that the number can't overflow, and then checks that the text
// ends there. "8810x" stops before the x and "123456" stops before the 6, so both are refused.
// `%n` doesn't count in the result of `sscanf`, which is why 1 means success.
int parsePort(const char* text) {
    int port = 0, end = 0;
    const bool isNumber = std::sscanf(text, "%5d%n", &port, &end) == 1 && text[end] == '\0';
    if (!isNumber || port < 1 || port > 65535) throw std::runtime_error(std::string(text) + " is no port.");
    return port;
}

practice::Server::Setup parseOptions(int count, char** arguments) {
    // The values start at 1, apart from the -1 with which `getopt_long` ends and the '?' that it
    // returns for an error.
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
                std::cout << kUsage << practice::Server::commandHelp();
                std::exit(EXIT_SUCCESS);
            // getopt has printed the error.
            default:
                std::exit(EXIT_FAILURE);
        }
    }
    // `optind` is now at the first argument that belongs to no option. For "practice_server 9000"
    // it is 1 with a count of 2, so the 9000 is refused instead of being ignored.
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
            // The inner `try` keeps a mistyped command from ending the loop, and with it the
            // server.
            try {
                server.runCommand(line);
            } catch (const std::exception& mistake) {
                std::cerr << mistake.what() << std::endl;
            }
        }
        // The standard input has ended: the server runs on until somebody stops it.
        for (;;) pause();
    } catch (const std::exception& failure) {
        std::cerr << failure.what() << std::endl;
        return EXIT_FAILURE;
    }
}
