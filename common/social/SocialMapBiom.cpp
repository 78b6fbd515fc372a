/*
 * Fills a biom from its fixed data; `count` is the most persons it may hold, not how many are
 * there.
 */
#include "common/social/SocialMapBiom.h"

#include "base/Records.h"
#include "common/social/SocialMapRealty.h"

namespace Trelvane::Common
{
    RECORDS(SocialMapBiom, SocialMapRealty)

    SocialMapBiom::SocialMapBiom(EBiom id, std::string name, int count, ESocMapBuilding idBuilding, int dif)
        : Id(id), Name(std::move(name)), IdBuilding(idBuilding), Difficult(dif), MaxCountPersons(count)
    {
    }
}
