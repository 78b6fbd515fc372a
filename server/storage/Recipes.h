#pragma once

#include <string>

#include "base/Ref.h"
#include "server/storage/Database.h"

namespace Trelvane::Common
{
    struct BaseCustomReciept;
}

namespace Trelvane::Server
{
    // The boards that players have put aside to go on with later; their inventories name them. They are kept as the
    // clients wrote them: what is forged from one has to be checked then.
    class Recipes
    {
    public:
        explicit Recipes(Database& database);

        void Save(const std::string& player, const Ref<Common::BaseCustomReciept>& recipe);
        Ref<Common::BaseCustomReciept> Get(const std::string& player, const std::string& id);
        void Remove(const std::string& player, const std::string& id);

    private:
        Database& database_;
    };
}
