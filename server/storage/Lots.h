#pragma once

#include <string>
#include <vector>

#include "server/storage/Database.h"

namespace Trelvane::Common
{
    struct Lot;
    struct LotRequest;
}

namespace Trelvane::Server
{
    // Finds lots without reading every profile. The lots themselves lie in their sellers' inventories: whoever changes
    // one there says so here, in the same transaction.
    class Lots
    {
    public:
        struct Entry
        {
            std::string Lot;
            std::string Seller;
        };

        explicit Lots(Database& database);

        void Save(const Common::Lot& lot, int advertisedUntil);
        void PutBack(const std::string& lot); // behind all others, in every search
        void Remove(const Common::Lot& lot);
        void Advertise(const std::string& seller, int until);

        // Of other players, and handed out to nobody: advertised ones first, then those that were shown least.
        std::vector<Entry> Search(const Common::LotRequest& search, const std::string& by, int most);

        // Taken back, and no longer handed out.
        std::vector<Entry> Returning();

    private:
        Database& database_;
    };
}
