#pragma once

#include <string>

/// Opens a page outside the game. A grown-up is told when nothing here can show it.
void openPage(const std::string& link);
