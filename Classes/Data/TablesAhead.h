#pragma once

#include "engine/files/Value.h"

#include <future>
#include <string>

/// Reads the large tables aside while the player is still at the start screen, so that no frame of the game waits for
/// them. Once is enough. What comes back is ready when all are read.
std::future<void> readTablesAhead();
/// The file of a table: what was read ahead, or else read now.
engine::Value takeTable(const std::string& alias);
/// Other files are in use from now on.
void forgetTablesAhead();
