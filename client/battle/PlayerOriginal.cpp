/*
 * Holds the RECORDS entry of PlayerOriginal and its methods for initialising, moving and
 * displaying a hero, each body being NOT_BUILT. DetectorPlayer.h and Person.h are included here
 * because the header only declares the types that its two links point to.
 */
#include "client/battle/PlayerOriginal.h"

#include "base/NotBuilt.h"
#include "base/Records.h"
#include "client/battle/DetectorPlayer.h"
#include "client/battle/Person.h"

namespace Trelvane::Client
{
    RECORDS(PlayerOriginal)

    void PlayerOriginal::InitMainPlayer()
    {
        NOT_BUILT;
    }

    void PlayerOriginal::InitOtherPlayer(const Ref<Common::Character>&)
    {
        NOT_BUILT;
    }

    void PlayerOriginal::InitCastProfile()
    {
        NOT_BUILT;
    }

    void PlayerOriginal::ResetPlayerPosition(Platform::Vector3)
    {
        NOT_BUILT;
    }

    void PlayerOriginal::RunOutFromCapsule(float)
    {
        NOT_BUILT;
    }

    void PlayerOriginal::RespawnAtBase()
    {
        NOT_BUILT;
    }

    void PlayerOriginal::ShowLight(bool)
    {
        NOT_BUILT;
    }

    void PlayerOriginal::ShowHealth()
    {
        NOT_BUILT;
    }
}
