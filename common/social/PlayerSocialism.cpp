/*
 * Tells whether a player is busy with a titan: a part counts only while its Need is set, and a
 * ticket suffices for the wider question.
 */
#include "common/social/PlayerSocialism.h"

#include "base/Records.h"
#include "common/player/goods/AnyItem.h"
#include "common/social/SocialTests.h"
#include "common/social/TitanPart.h"

namespace Trelvane::Common
{
    RECORDS(PlayerSocialism)

    bool PlayerSocialism::IsTitanBuild() const
    {
        return TitanPart && TitanPart->Need;
    }

    bool PlayerSocialism::IsTitanBuildOrBilet() const
    {
        return TitanBilets > 0 || IsTitanBuild();
    }
}
