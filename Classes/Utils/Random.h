#pragma once

/// Random numbers. Apart from `Dice`, all come from one generator, on the main thread. The same seed gives the same
/// sequence on every phone.

/// Also seeds the C library's `rand`.
void seedRandom(long seed);
/// A generator of its own: the same seed gives the same numbers, even when others are drawn in between.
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
