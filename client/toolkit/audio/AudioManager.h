#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "client/toolkit/audio/EChannel.h"
#include "client/toolkit/audio/SoundSettings.h"
#include "platform/sound/Music.h"
#include "platform/sound/SoundSource.h"
#include "platform/sound/Speaker.h"

namespace Trelvane::Common
{
    enum class ETutorialExpress : int;
}

namespace Trelvane::Client
{
    ENUM(SoundConditionE, int, NoFade, StartFade, EndFade, StartFadeEndFade)

    // Who speaks; the rest of the sound steps back accordingly.
    ENUM(ESpeak, int, Off, Normal, Craft, Cap, Codex)

    // Plays all that is heard, from the first scene to the end of the game: sounds of the interface on a few sources of
    // its own, those of the world on their objects' sources, the music and speech. Most callers want AudioCollection
    // or AudioTheme. A sound whose clip is missing is left out.
    struct AudioManager : Component
    {
        static constexpr const char* AudioSounds = "Audio/Sounds/";
        static constexpr const char* AudioThemes = "Audio/Themes/";
        static constexpr const char* AudioSpeech = "Audio/Speech/";
        static constexpr size_t PlayersCountLimit = 8;

        // The controls of the mixer; the first five are also the preferences of single sliders.
        static constexpr const char* MasterVolume = "MasterVolume";
        static constexpr const char* MusicVolume = "MusicVolume";
        static constexpr const char* CombatVolume = "CombatVolume";
        static constexpr const char* UIVolume = "UIVolume";
        static constexpr const char* EnvVolume = "EnvVolume";
        static constexpr const char* SpeechVolume = "Speech";

        static inline Link<AudioManager> I;

        Ref<Client::SoundSettings> SoundSettings = MakeRef<Client::SoundSettings>();
        Link<SoundSource> ThemePlayer;               // on an object of its own
        std::vector<Link<SoundSource>> SoundPlayers; // the first one is for recorded speech; grows to ten
        Link<SoundSource> SourceLoop2D;
        Link<SoundSource> Click2dSoundPlayer;
        Link<SoundSource> SpeakSource; // none before the first text

        FIELDS_AFTER(Component, SoundSettings, ThemePlayer, SoundPlayers)

        // ---- the mixer; volumes go from 0 to 1 ----

        static std::string SetChanel(EChannel channel); // answers its group
        static void SetVolume(const char* group, float volume);
        static void SetMasterVolume(float volume) { SetVolume(MasterVolume, volume); }
        static void SetMusicVolume(float volume) { SetVolume(MusicVolume, volume); }
        static void SetCombatVolume(float volume) { SetVolume(CombatVolume, volume); }
        static void SetEnvVolume(float volume) { SetVolume(EnvVolume, volume); }
        static void SetUIVolume(float volume) { SetVolume(UIVolume, volume); }
        static void SetSpeechVolume(float volume) { SetVolume(SpeechVolume, volume); }
        static void CopyVolumesToPreferences(); // from the player's options, which are what counts

        // Kept by the name alone, whatever the folder.
        Ref<SoundClip> GetSoundClip(const std::string& name, const std::string& path);

        // ---- heard everywhere alike; what finds no free source is dropped ----

        void Play2dSound(const std::string& soundName, bool waitIfPlaying, float volume, EChannel chanel);
        void Play2dSound3(const std::string& soundName, bool waitIfPlaying, float volume, EChannel chanel);
        void PlaySoundAsync(const std::string& soundName, float volume);
        void Play2dSoundLoop(const std::string& soundName, bool play, float volume);
        void PlaySound(const Ref<SoundClip>& click);
        void PlaySound(const std::string& text); // only logs it

        // On a source of its own, which goes after the action.
        SoundSource& PlaySoundAsyncCondition(const std::string& soundName, SoundConditionE conditon,
                                             std::function<void()> finishAction = nullptr);
        static Routine SoundEndEvent(float time, std::function<void()> action);
        static Routine KillSoundAfterPlay(Link<SoundSource> ac);

        // ---- on the caller's source ----

        void Play3DSound(const std::string& soundName, SoundSource& sp, float volume, EChannel chanel);
        void PlaySoundLoop(const std::string& soundName, SoundSource& sp, float volume, EChannel chanel);
        void PlaySound(const std::string& soundName, SoundSource& sp, float volume);
        void PlayOuterSound(const std::string& soundName, Vector3 position, float volume);

        // ---- music; a battle has its own, whatever is asked for ----

        void PlayTheme(std::vector<std::string> themeNames);      // one of them, in two seconds
        void PlayTheme(const std::string& themeName, bool cache); // now; all that was asked for before is forgotten
        void StopTheme();
        void PlayDOFade(SoundSource& source, const std::string& themeName);

        // ---- speech ----

        void PlaySpeach(ETutorialExpress e, int index); // a recorded line
        static std::string SpeechPath(ETutorialExpress e, int index);
        void Speak(const std::string& text, ESpeak speak);
        void StopSpeech();
        static std::string GetCulture();

        void OnWake() override;
        void OnStart() override;
        void OnFrame() override;
        void OnDestroy() override;

    private:
        SoundSource& AddSource(EChannel channel);
        SoundSource& AddPlayer(EChannel channel);
        void SwitchMix(const char* snapshot);
        void OnDeviceChange();

        Link<Music> music_;
        Link<Speaker> speaker_;
        std::map<std::string, Ref<SoundClip>> soundCache_;
        bool isSteppedBack_ = false; // the mix has made room for a voice
    };
}
