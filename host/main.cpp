/*
 * Passes the command line on and returns the program's exit code.
 */
#include "host/driver/Program.h"

int main(int count, char** arguments) {
    return host::runProgram(count, arguments);
}
