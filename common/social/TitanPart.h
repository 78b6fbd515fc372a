#pragma once

#include <string>

#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct AnyItem;
    struct PlayerParams;

    // A part of a titan: one player delivers one kind of item to it, in portions.
    struct TitanPart
    {
        int Progress = 0;     // items delivered
        int NextSend = 0;     // the server's note for the next delivery
        Ref<AnyItem> Need;    // the item and how many of it
        std::string PlayerId; // empty while nobody has taken the part

        FIELDS(Progress, NextSend, Need, PlayerId)

        TitanPart() = default;
        explicit TitanPart(Ref<AnyItem> item);

        // What is loaded before the player builds a part of his own.
        static const TitanPart& First();

        float GetProgress() const; // a part that is taken counts a fifth from the start
        int GetMaxSend() const;    // most items in one delivery
        Ref<AnyItem> GetSendItem() const { return Need; }
        bool IsCompleted() const;

        // What the player can deliver now.
        AnyItem GetCanSend(const PlayerParams& pp) const;
    };
}
