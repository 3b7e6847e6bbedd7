#pragma once

#include "engine/files/Value.h"

#include <future>
#include <string>

/// Reads the large tables in the background while the player is on the start screen, so that the game doesn't stutter
/// when it needs them. Further calls do nothing. The result is ready when all tables have been read.
std::future<void> readTablesAhead();
/// Returns the content of a table's file. A table that `readTablesAhead` has read is handed out only once. In all other
/// cases, the file is read now.
engine::Value takeTable(const std::string& alias);
/// Forgets the tables that were read in advance. Needed before the game uses other table files.
void forgetTablesAhead();
