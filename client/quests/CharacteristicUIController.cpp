/*
 * Defines the component's one method, whose body is only the NOT_BUILT marker.
 */
#include "client/quests/CharacteristicUIController.h"

#include "base/NotBuilt.h"
#include "base/Records.h"

namespace Trelvane::Client
{
    RECORDS(CharacteristicUIController)

    void CharacteristicUIController::Show(const CharacterChange&)
    {
        NOT_BUILT;
    }
}
