#pragma once

#include "Component/Layout.h"

enum class Money { Gold, UnionDollers };

/// How much of it the player has.
void addMoneyPanel(const Layout& page, Money money, engine::Point at, engine::Point anchor = {0.5f, 0.5f});
