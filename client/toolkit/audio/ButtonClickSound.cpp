/*
 * Plays a button's click sound through the AudioManager, by adding a listener to the Button on the
 * same object shortly after the start.
 */
#include "client/toolkit/audio/ButtonClickSound.h"

#include "base/Records.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/audio/AudioManager.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    RECORDS(ButtonClickSound)

    void ButtonClickSound::OnStart()
    {
        // Later than the screens, which clear a button's listeners when they start.
        Delay(0.1F,
              [this]
              {
                  if (auto* button = GetComponent<Button>())
                      button->OnClick.Add(this, &ButtonClickSound::PlayClickSound);
              });
    }

    void ButtonClickSound::PlayClickSound()
    {
        // A missing clip is logged at each click, while a missing manager just leaves the click
        // silent.
        if (!ClickSound)
            Log::Error("No click sound on " + Name());
        else if (AudioManager::I)
            AudioManager::I->PlaySound(ClickSound);
    }
}
