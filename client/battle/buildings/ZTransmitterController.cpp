/*
 * Each step the Attack flag of the animation is set from the transmitter's target list: on while
 * at least one target there allows an attack, off otherwise.
 */
#include "client/battle/buildings/ZTransmitterController.h"

#include "base/Records.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/TargetsList.h"

namespace Trelvane::Client
{
    RECORDS(ZTransmitterController)

    void ZTransmitterController::FindEnemyinTransmitter()
    {
        static const AnimatorName attack = "Attack";
        SetFlag(attack, std::ranges::any_of(Unit().TargetsList->Targets(), &TargetDescription::AllowAnyAttack));
    }

    bool ZTransmitterController::FindEnemy(const Person& enemy) const
    {
        return enemy.TargetsList->Contains(Unit());
    }
}
