#pragma once

#include <string>

namespace Trelvane::Server::Log
{
    // A line with its time. Whatever clients do, the log grows by a bounded number of lines a second.
    void Write(const std::string& line);
    void Fault(const std::string& line); // the same, and no flood of other lines crowds it out
}
