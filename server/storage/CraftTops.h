#pragma once

#include <string>

#include "common/craft/CraftResult.h"
#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // Every player's best result in each quest of the craft.
    class CraftTops
    {
    public:
        static constexpr int Shown = 5;

        explicit CraftTops(Database& database);

        void Note(const std::string& quest, const Common::TopPlayer& result); // unless he has done better

        // The asker's own row first, if he has one, then the best of the others. Who was first stays in front.
        Common::CraftRecieptTopList Get(const std::string& quest, const std::string& asker);

    private:
        Database& database_;
    };
}
