/*
 * Defines the records of components that hold only links and an offset.
 */
#include "client/battle/props/EffectParts.h"

#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(KvoshBeamData, MembraneEffectsHelper, RobotTagOnGround)
}
