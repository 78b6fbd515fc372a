/*
 * Keeps each recipe as one binary document in a table keyed by player and recipe id, so the same
 * id under two players means two separate rows.
 */
#include "server/storage/Recipes.h"

#include "common/craft/BaseCustomReciept.h"
#include "common/protocol/Serialization.h"

namespace Trelvane::Server
{
    using namespace Common;

    Recipes::Recipes(Database& database) : database_(database)
    {
        database_.Execute("CREATE TABLE IF NOT EXISTS recipes("
                          "  player TEXT, id TEXT, document BLOB NOT NULL, PRIMARY KEY(player, id))");
    }

    // The primary key makes this an upsert: saving an id that the player already has replaces his
    // earlier document.
    void Recipes::Save(const std::string& player, const Ref<BaseCustomReciept>& recipe)
    {
        database_.Write("INSERT OR REPLACE INTO recipes VALUES(?, ?, ?)", player, recipe->_id,
                        Serialization::ToBsonA(recipe));
    }

    Ref<BaseCustomReciept> Recipes::Get(const std::string& player, const std::string& id)
    {
        auto row = database_.Select("SELECT document FROM recipes WHERE player = ? AND id = ?", player, id);
        // An id that this player does not have gives null, even if another player has it.
        if (!row.Next())
            return nullptr;
        return *Serialization::FromBsonA<Ref<BaseCustomReciept>>(row.Blob(0));
    }

    void Recipes::Remove(const std::string& player, const std::string& id)
    {
        database_.Write("DELETE FROM recipes WHERE player = ? AND id = ?", player, id);
    }
}
