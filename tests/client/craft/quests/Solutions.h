#pragma once

#include <fstream>
#include <iterator>
#include <sstream>
#include <string>
#include <vector>

#include "platform/files/Folders.h"

namespace Trelvane::Client
{
    // The turns that win a quest of the craft without help, as Solutions.txt has them: "54MetallRed" to add at (5, 4),
    // "54>64" to move, "54!64" to use an ability and "54+" for a chip. None when there is no such quest.
    inline std::vector<std::string> SolutionOf(const std::string& quest)
    {
        std::ifstream file(Folders::Assets() + "/../test-files/client/craft/quests/Solutions.txt");
        for (std::string line, first; std::getline(file, line);)
            if (std::istringstream words(line); words >> first && first == quest)
                return {std::istream_iterator<std::string>(words), {}};
        return {};
    }
}
