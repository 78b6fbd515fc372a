/*
 * Fills in the description of a biome; the constructor takes the number of persons third, before
 * building and difficulty.
 */
#include "common/social/map/SocialMapBiom.h"

#include "base/Records.h"
#include "common/social/map/SocialMapRealty.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBiom, SocialMapRealty)

    SocialMapBiom::SocialMapBiom(EBiom id, std::string name, int count, ESocMapBuilding idBuilding, int dif)
        : Id(id), Name(std::move(name)), IdBuilding(idBuilding), Difficult(dif), MaxCountPersons(count)
    {
    }
}
