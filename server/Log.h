#pragma once

#include <string>

namespace Trelvane::Server::Log
{
    // A line with its time. Whatever clients do, the log grows by a bounded number of lines a second.
    void Write(const std::string& line);
}
