#pragma once

#include "common/terra/BaseTerra.h"
#include "server/storage/Documents.h"

namespace Trelvane::Server
{
    // The map on which a player is, if any. It lies in three rows, so that a change of the holding writes neither the
    // cells nor the buildings.
    class StoredMap : public Document
    {
    public:
        StoredMap(Documents& store, const std::string& player, const std::string& name);

        bool Exists() { return Peek() != nullptr; }

        // For looking.
        const Ref<Common::BaseTerra>& Peek(); // none without a map
        const Common::BaseTerra& Read();      // both throw without one: that request fails, and nobody else's
        const Common::TerraPlayer& ReadHolding();

        // For writing; only with a map.
        Common::BaseTerra& Edit();      // all of it
        Common::BaseTerra& EditCells(); // all but the buildings and the holding
        Common::BaseBuildings& EditBuildings();
        Common::TerraPlayer& EditHolding();

        void Replace(Ref<Common::BaseTerra> map); // by none too

    private:
        enum ERow : size_t
        {
            Cells,
            Buildings,
            Holding
        };

        Common::BaseTerra& Marked(ERow row);

        bool IsLoaded() const override { return isLoaded_; }
        Bytes Write(size_t row) override;
        void Forget() override;

        Ref<Common::BaseTerra> map_;
        bool isLoaded_ = false;
    };
}
