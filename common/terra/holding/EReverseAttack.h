/*
 * Names the kinds, states, results and directions of a reverse attack as enums over int.
 */
#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    ENUM(EReverseAttack, int, None, Small, Big, Far, FinalBoss, Boss)
    ENUM(EReverseAttackState, int, None, New, Update, Finish, Active, Shown, Speedup)
    ENUM(EReverseAttackResult, int, None, Failed, Damage, Capture)
    ENUM(EReverseAttackDirection, int, FromN, FromE, FromS, FromW)
}
