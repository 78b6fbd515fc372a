#pragma once

#include <string>
#include <vector>

#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // For who lays out a terra: turns the placeholders of chests in its model into places for chests, or into chests.
    struct BoxExtractor : Component
    {
        Link<Object> Land, Boxholder;
        std::string BoxNamePrefix = "SUNDUK_GROUP";
        Link<Object> BoxPrefab;

        FIELDS_AFTER(Component, Land, Boxholder, BoxNamePrefix, BoxPrefab)
        OPERATIONS(&BoxExtractor::Extract, &BoxExtractor::Inject)

        void Extract() { ExtractBoxes(*Land); }
        void Inject() { TakeBoxesToMap(*Boxholder, *Land); }

        Object& ExtractBoxes(Object& land) const; // the new holder
        std::vector<Object*> ReplaceBoxes(Object& land) const;
        void ReplaceBoxesInMap(Object& map) const;
        void TakeBoxesToMap(Object& holder, Object& map) const;

    private:
        std::vector<Object*> FindPlaceholders(const Object& land) const;
    };
}
