#include "Utils/Random.h"

#include <cstdlib>

void seedRandom(long seed) {
    srand48(seed);
    std::srand(static_cast<unsigned>(seed));
}

double randomInt(int a, int b) {
    const long long span = static_cast<long long>(b) - a;
    return span > 0 ? static_cast<double>(a + lrand48() % span) : a;
}

double randomBetween(double min, double max) {
    return min + (max - min) * static_cast<double>(lrand48()) / 2147483648.0;
}
