/*
 * Gives links between biomes and the ways of monsters their constructors, and a link its text
 * form. Both constructors take their arguments by value and move them into the members, so
 * temporaries are handed over without another copy.
 */
#include "common/social/map/LinkBiom.h"

#include "base/Records.h"
#include "common/social/map/SocialMapBiom.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/map/WayMonster.h"
#include "common/util/StringExtensions.h"

namespace Trelvane::Common
{
    RECORDS(LinkBiom, WayMonster)

    LinkBiom::LinkBiom(Ref<SocialMapBiom> biomFrom, Ref<SocialMapBiom> biomTo)
        : BiomFrom(std::move(biomFrom)), BiomTo(std::move(biomTo))
    {
    }

    std::string LinkBiom::ToString() const
    {
        return StringExtensions::ToStringAll(*this);
    }

    WayMonster::WayMonster(Ref<SocialMapBuildingBiom> start, Ref<SocialMapBuildingBiom> end,
                           std::vector<BiomInfo::Point> points)
        : TargetStart(std::move(start)), TargetEnd(std::move(end)), Way(std::move(points))
    {
    }
}
