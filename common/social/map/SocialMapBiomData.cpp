/*
 * Keeps a group's progress with one biome: the landing site decides which biome starts explored at
 * price 0, and the others start at 100. ResearchBiom gathers points in Explore and, once they
 * reach Price, reprices the other records in the list it is given.
 */
#include "common/social/map/SocialMapBiomData.h"

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/player/goods/ECurrency.h"
#include "common/terra/EMob.h"
#include "common/util/MathExtensions.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBiomData)

    namespace
    {
        constexpr int FirstPrice = 100;
    }

    // Price reads Explored, so Explored must stay declared before it in the struct.
    SocialMapBiomData::SocialMapBiomData(EBiom id, int pos)
        : Id(id),
          Explored(id == GetPlace(pos)),
          Price(Explored ? 0 : FirstPrice),
          Place(GetPlace(pos)),
          ItemForResearch(getItemForResearch())
    {
    }

    EBiom SocialMapBiomData::GetPlace(int pos)
    {
        switch (pos)
        {
        case 1: return EBiom::Nine;
        case 2: return EBiom::Seven;
        case 3: return EBiom::Eleven;
        default: return EBiom::None;
        }
    }

    Ref<AnyItem> SocialMapBiomData::getItemForResearch()
    {
        static const std::vector items{
            MakeRef<AnyItem>(EMob::AllyDroidX1, 1),  MakeRef<AnyItem>(EMob::AllyDroidX2, 1),
            MakeRef<AnyItem>(EMob::AllyStalker, 1),  MakeRef<AnyItem>(ECurrency::DronBlue, 1),
            MakeRef<AnyItem>(ECurrency::DronRed, 1), MakeRef<AnyItem>(ECurrency::DronYellow, 1)};
        return MathExtensions::RandomS(items);
    }

    void SocialMapBiomData::ResearchBiom(int count, const std::vector<Ref<SocialMapBiomData>>& socBiom)
    {
        Explore += count;
        if (Explore < Price)
            return;
        Explored = true;
        // Whole-number steps of a fifth that round down: 100, 120, 144, then 172. A landing biome
        // stays at 0.
        for (const auto& other : socBiom)
            if (other->Id != Id)
                other->Price = other->Price * 6 / 5;
    }
}
