#pragma once

#include <string_view>

// Whether this is the address of a page, and nothing that could make a program do something else.
bool isWebAddress(std::string_view address);
