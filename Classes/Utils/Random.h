#pragma once

/// Random numbers. The functions share one generator, which only the main thread may use. Each `Dice` has a generator
/// of its own. The same seed gives the same sequence on every phone; without a seed, each run of the game has another.

/// Seeds the shared generator, and also the C library's `rand`.
void seedRandom(long seed);
/// A random generator of its own: calls of the functions in this file don't change its sequence.
class Dice {
public:
    explicit Dice(long seed);
    /// A number in [min, max).
    double between(double min, double max);

private:
    unsigned short state_[3];
};

/// A whole number in [a, b); `a` when the range is empty.
double randomInt(int a, int b);
/// A number in [min, max).
double randomBetween(double min, double max);
