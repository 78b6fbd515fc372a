/*
 * Gives audio tests a running audio manager and short ways to read what it plays. The constructor
 * sets the options and then clones the manager from its template, and the destructor removes it
 * and puts back the global state that tests change: options, place, mixer levels and snapshot.
 */
#pragma once

#include <gmock/gmock.h>

#include "client/ClientFixture.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/player/PlayerOptions.h"
#include "platform/scenes/Templates.h"
#include "platform/sound/Mixer.h"

namespace Trelvane::Client
{
    // A client with the game's own audio manager and sounds, and the options of a new player.
    class AudioFixture : public ClientFixture
    {
    protected:
        using Names = std::vector<std::string>;

        AudioFixture()
        {
            // The options come before the clone, since the manager takes its volumes from them
            // when it starts.
            Options() = PlayerOptions::Default();
            Clone(Templates::Find("Audio/AudioManager"));
        }

        ~AudioFixture() override
        {
            // The manager goes first, so that it can't act on the values being reset below. These
            // are static and would otherwise carry over into the next test.
            Audio().GetObject().DestroyNow();
            Options() = PlayerOptions::Default();
            PlayerLinks::IsBattle = false;
            PlayerLinks::Place = EHeroPlace::Normal;
            for (const auto* control :
                 {"MasterVolume", "MusicVolume", "CombatVolume", "UIVolume", "EnvVolume", "Speech"})
                Mixer::SetLevel(control, 0);
            Mixer::SwitchTo("Main");
        }

        static void Pass(float seconds) { FrameLoop::Current().RunFor(seconds); }
        static AudioManager& Audio() { return *AudioManager::I; }
        static PlayerOptions& Options() { return PlayerOptions::I(); }

        // The clips that the interface plays now.
        static Names Heard()
        {
            // The names follow the order of the players, not the order in which the sounds began.
            Names names;
            for (const auto& player : Audio().SoundPlayers)
                if (player->IsPlaying())
                    names.push_back(player->Clip->Name());
            return names;
        }

        // The same, and ends them.
        static Names TakeHeard()
        {
            // The names are taken before the players stop, as a stopped player is no longer
            // listed.
            const auto names = Heard();
            for (const auto& player : Audio().SoundPlayers)
                player->Stop();
            return names;
        }

        static std::string Theme()
        {
            const auto& player = *Audio().ThemePlayer;
            // An empty name means that no theme is playing, whatever clip the player still holds.
            return player.IsPlaying() ? player.Clip->Name() : "";
        }
    };
}
