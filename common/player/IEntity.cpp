/*
 * Gives stored records their identifier, a readable text for logs and a default item type. Derived
 * records inherit these and can override the two virtual ones.
 */
#include "common/player/IEntity.h"

#include <fmt/format.h>

#include "base/Guid.h"
#include "base/Records.h"

namespace Trelvane::Common
{
    RECORDS(IEntity)

    void IEntity::NewId()
    {
        // Replaces whatever id was there, so calling it on a record already stored would part it
        // from its key.
        _id = NewGuid();
    }

    std::string IEntity::ToString() const
    {
        // typeid on a polymorphic object gives the most derived type, so a Player prints under its
        // own name without overriding this. A type that Record does not know prints as "IEntity".
        const auto* record = Record::Find(typeid(*this));
        return fmt::format("{0} {1} ({2})", record ? record->ShortName() : "IEntity", Name, _id);
    }

    // The default for records that are not items; a derived type overrides it to name its kind.
    EItemType IEntity::GetItemType() const
    {
        return EItemType::None;
    }
}
