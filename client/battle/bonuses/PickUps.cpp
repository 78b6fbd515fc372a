/*
 * Lists things for the hero's autopilot, decides who may take them and plays their sounds, keeping
 * no state of its own.
 */
#include "client/battle/bonuses/PickUps.h"

#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/units/IFractionist.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/protocol/EFraction.h"

namespace Trelvane::Client
{
    void PickUps::Offer(Transform& thing)
    {
        DetectorPlayer::ToPeek.emplace_back(&thing);
    }

    void PickUps::Withdraw(const Transform& thing)
    {
        // Entries whose object is already gone are swept out on the same pass; a thing that is not
        // listed does no harm.
        std::erase_if(DetectorPlayer::ToPeek, [&](const auto& offered) { return !offered || offered == &thing; });
    }

    bool PickUps::CanTake(const Collider& toucher)
    {
        const auto* side = toucher.GetComponent<IFractionist>();
        return side && side->GetEFraction() == EFraction::Player;
    }

    void PickUps::Play(const char* sound)
    {
        if (AudioManager::I)
            AudioManager::I->PlaySoundAsync(sound, 1);
    }
}
