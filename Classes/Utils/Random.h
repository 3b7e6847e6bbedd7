#pragma once

/// The game's dice. One generator for everybody, on the main thread; the same seed gives the same sequence on
/// every phone, which replayed fights rely on.

/// Also seeds the C library's `rand`.
void seedRandom(long seed);
/// Dice of one's own: the same throws each time, whatever others do meanwhile.
class Dice {
public:
    explicit Dice(long seed);
    /// A number in [min, max).
    double between(double min, double max);

private:
    unsigned short state_[3];
};

/// A whole number in [a, b); a when there is none.
double randomInt(int a, int b);
/// A number in [min, max).
double randomBetween(double min, double max);
