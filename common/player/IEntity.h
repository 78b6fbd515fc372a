#pragma once

#include <string>

#include "base/Fields.h"
#include "common/player/goods/EItemType.h"

namespace Trelvane::Common
{
    // Base of every record that is stored under an identifier. The names of its fields are storage keys.
    struct IEntity
    {
        std::string _id;     // given by NewId
        std::string OwnerId; // the player or other entity that it belongs to
        std::string Name;    // for display, or the key under which its owner finds it
        int Version = 0;     // stored, but read by no rule

        FIELDS(_id, OwnerId, Name, Version)

        virtual ~IEntity() = default;

        void NewId();

        // "Player Bob (a1)"
        virtual std::string ToString() const;
        virtual EItemType GetItemType() const;
    };
}
