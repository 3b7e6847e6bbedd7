#pragma once

#include "Component/Layout.h"
#include "Views/forge/ForgeChoice.h"

/// Shows what the main card would gain from the work, a bar for each value. The choice has to outlive the page.
void addGain(const Layout& page, float left, const ForgeChoice& choice);
