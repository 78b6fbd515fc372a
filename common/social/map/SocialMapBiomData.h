#pragma once

#include <vector>

#include "base/Fields.h"
#include "base/Ref.h"
#include "common/social/map/EBiom.h"

namespace Trelvane::Common
{
    struct AnyItem;

    // What a group of players knows of one biome. Exploring a biome makes all the others dearer.
    struct SocialMapBiomData
    {
        EBiom Id = EBiom::None;
        int Explore = 0; // exploration points gathered
        bool Explored = false;
        int Price = 0;                // points that it takes
        EBiom Place = EBiom::None;    // the group's landing biome, explored from the start
        Ref<AnyItem> ItemForResearch; // the unit or drone that explores it

        FIELDS(Id, Explore, Explored, Price, Place, ItemForResearch)

        SocialMapBiomData() = default;
        SocialMapBiomData(EBiom id, int pos); // pos: number of the landing site

        // The landing biome of a landing site: 1, 2 or 3, any other number gives None.
        static EBiom GetPlace(int pos);
        static Ref<AnyItem> getItemForResearch();

        void ResearchBiom(int count, const std::vector<Ref<SocialMapBiomData>>& socBiom);
    };
}
