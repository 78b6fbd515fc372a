/*
 * Speaks the text once, at its start, and stays silent where there is no audio manager.
 */
#include "client/tutorial/help/VoiceCloudInQuest.h"

#include "base/Records.h"
#include "client/toolkit/audio/AudioManager.h"

namespace Trelvane::Client
{
    RECORDS(VoiceCloudInQuest)

    void VoiceCloudInQuest::OnStart()
    {
        if (AudioManager::I)
            AudioManager::I->Speak(mainText->Content, ESpeak::Craft);
    }
}
