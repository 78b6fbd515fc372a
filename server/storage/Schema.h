#pragma once

#include "server/storage/Database.h"

namespace Trelvane::Server
{
    // Brings the database of an earlier server up to date. That of a later one is refused: it throws.
    // A store makes its own tables when they are missing; a change of a table that exists is a step in here.
    struct Schema
    {
        explicit Schema(Database& database);
    };
}
