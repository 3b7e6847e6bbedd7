#pragma once

#include "engine/files/Value.h"

#include <future>
#include <string>

/// Reads the large tables in the background while the player is on the start screen, so that the game doesn't stutter
/// when it needs them. Further calls do nothing. The result is ready when all tables have been read.
std::future<void> readTablesAhead();
/// The content of a table's file: read ahead, or else read now.
engine::Value takeTable(const std::string& alias);
/// Drops what was read ahead, since other files will be used from now on.
void forgetTablesAhead();
