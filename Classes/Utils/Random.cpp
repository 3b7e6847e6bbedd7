#include "Utils/Random.h"

#include <cstdlib>
#include <random>

namespace {

bool isSeeded = false;

/// A number from the shared generator.
long throwShared() {
    if (!isSeeded) seedRandom(std::random_device{}());
    return lrand48();
}

double spread(long thrown, double min, double max) {
    return min + (max - min) * static_cast<double>(thrown) / 2147483648.0;
}

}  // namespace

void seedRandom(long seed) {
    isSeeded = true;
    srand48(seed);
    std::srand(static_cast<unsigned>(seed));
}

double randomInt(int a, int b) {
    const long long span = static_cast<long long>(b) - a;
    return span > 0 ? static_cast<double>(a + throwShared() % span) : a;
}

double randomBetween(double min, double max) {
    return spread(throwShared(), min, max);
}

// The state that srand48 sets for this seed. So a Dice gives the same numbers as `randomBetween` after `seedRandom`
// with this seed.
Dice::Dice(long seed)
    : state_{0x330E, static_cast<unsigned short>(seed & 0xFFFF), static_cast<unsigned short>(seed >> 16 & 0xFFFF)} {}

double Dice::between(double min, double max) {
    return spread(nrand48(state_), min, max);
}
