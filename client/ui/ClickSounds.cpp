/*
 * Adds a click sound to the press of the buttons below its object, once, when it wakes; a button
 * added later gets none from here.
 */
#include "client/ui/ClickSounds.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "platform/interface/Button.h"
#include "platform/objects/Object.h"

namespace Trelvane::Client
{
    RECORDS(ClickSounds)

    void ClickSounds::OnWake()
    {
        for (auto* button : GetComponentsBelow<Button>(true))
            button->OnDown.Add([] { AudioCollection::UiClick(); });
    }
}
