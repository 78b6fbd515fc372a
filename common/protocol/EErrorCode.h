#pragma once

#include "base/Enum.h"

namespace Trelvane::Common
{
    // The return code of a reply: negative ones come from the game, large positive ones from the connection.
    ENUM(EErrorCode, int16_t, CharacterNotSelect = -6, MaxAllyForceReached = -5, OperationFailed = -4,
         OperationDenied = -3, OperationInvalid = -2, InternalServerError = -1, Ok = 0, InvalidAuthentication = 32767,
         GameIdAlreadyExists = 32766, GameFull = 32765, GameClosed = 32764, AlreadyMatched = 32763, ServerFull = 32762,
         UserBlocked = 32761, NoMatchFound = 32760, RedirectRepeat = 32759, GameIdNotExists = 32758,
         MaxCcuReached = 32757, InvalidRegion = 32756, NoId = 32755, CustomAuthenticationFailed = 32755)
}
