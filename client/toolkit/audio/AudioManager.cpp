/*
 * Plays interface sounds, world sounds, music and voices, and sets the mixer levels they are heard
 * at. OnWake builds the sources and the speaker that the other methods rely on, and OnStart then
 * applies the player's options. A sound asked for by name is looked up through GetSoundClip, whose
 * cache is shared by sounds and themes, and goes to a pooled source, a source made for it or the
 * caller's own. Music is handed by path to one Music component. Spoken text may switch the mixer
 * to another snapshot, and OnFrame switches it back once the voice ends.
 */
#include "client/toolkit/audio/AudioManager.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "client/core/start/DoNotDestroyedObjects.h"
#include "client/toolkit/Log.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "common/player/PlayerOptions.h"
#include "common/player/progress/ETutorialExpress.h"
#include "common/quests/dialogs/DialogLogic.h"
#include "common/texts/TextTables.h"
#include "platform/files/Preferences.h"
#include "platform/maths/Chance.h"
#include "platform/maths/Maths.h"
#include "platform/sound/Mixer.h"
#include "platform/sound/SoundOutput.h"

namespace Trelvane::Client
{
    RECORDS(AudioManager)

    namespace
    {
        constexpr size_t MostPlayers = 10;
        constexpr float ThemeVolume = 0.5F;
        constexpr float ThemeDelay = 2;
        constexpr float FirstThemeDelay = 5;
        constexpr float FadeSeconds = 1;
        constexpr float VoiceVolume = 0.6F;

        // Snapshots of the mixer.
        constexpr const char* Main = "Main";
        constexpr const char* SpeakerCraft = "SpeakerCraft";
        constexpr const char* SpeekerCap = "SpeekerCap";
    }

    void AudioManager::OnWake()
    {
        I = this;
        DoNotDestroyedObjects::Add(GetObject());
        speaker_ = &Object::Create("Speaker", &GetObject()).AddComponent<Speaker>();
        speaker_->Volume = VoiceVolume;
        Click2dSoundPlayer = &AddSource(EChannel::UI);
        SourceLoop2D = &AddSource(EChannel::UI);
        SourceLoop2D->IsLoop = true;
        while (SoundPlayers.size() < 2) // one beside that of speech: switched off, it keeps others from being added
            AddPlayer(EChannel::UI);

        ThemePlayer->PlaysOnEnable = true; // the music goes on when it is switched on again
        music_ = &ThemePlayer->GetObject().GetOrAddComponent<Music>();
        music_->Volume = ThemeVolume;
        music_->FadeSeconds = FadeSeconds;

        SoundOutput::OnDeviceChange.Add(this, &AudioManager::OnDeviceChange);
        AudioCollection::JoinEvents();
        // Lobby adds the usual delay of PlayTheme to this one, so the music starts about 5 + 2 = 7
        // seconds after waking, unless another theme starts earlier and drops it.
        Delay(FirstThemeDelay, &AudioTheme::Lobby);
    }

    void AudioManager::OnStart()
    {
        const auto& options = PlayerOptions::I();
        SetMasterVolume(options.MasterVolume);
        SetMusicVolume(options.MusicVolume);
        SetUIVolume(options.UIVolume);
        SetEnvVolume(options.EnvVolume);
        SetCombatVolume(options.CombatVolume);
        SetSpeechVolume(options.SpeechVolume);
        CopyVolumesToPreferences();

        // These are the sources on the manager's own object. The music has its source elsewhere,
        // so it is switched separately, and it needs both Sound and Music to be on.
        for (auto* source : GetObject().GetComponents<SoundSource>())
            source->SetEnabled(options.Sound);
        ThemePlayer->SetEnabled(options.Sound && options.Music);
    }

    void AudioManager::OnFrame()
    {
        // A muted speaker counts as finished, so StopSpeech need not touch the mix itself.
        if (isSteppedBack_ && (speaker_->IsMute() || !speaker_->IsSpeaking()))
            SwitchMix(Main);
    }

    void AudioManager::OnDestroy()
    {
        AudioCollection::LeaveEvents();
    }

    void AudioManager::OnDeviceChange()
    {
        Log::ShowLog(" Handset plugged ", true);
    }

    // ---- the mixer ----

    std::string AudioManager::SetChanel(EChannel channel)
    {
        // Master and values outside the enum fall back to FX, so no source is put straight on the
        // master group.
        return NameOf(channel != EChannel::Master && IsMember(channel) ? channel : EChannel::FX);
    }

    void AudioManager::SetVolume(const char* group, float volume)
    {
        // The level runs in a straight line from 0 at full volume to Mixer::Silence at zero: a
        // volume of 0.25 gives three quarters of Silence. Values outside 0 to 1 are held at the
        // nearer end.
        Mixer::SetLevel(group, Mixer::Silence * (1 - Clamp01(volume)));
    }

    void AudioManager::CopyVolumesToPreferences()
    {
        const auto& options = PlayerOptions::I();
        Preferences::SetFloat(MasterVolume, options.MasterVolume);
        Preferences::SetFloat(MusicVolume, options.MusicVolume);
        Preferences::SetFloat(UIVolume, options.UIVolume);
        Preferences::SetFloat(CombatVolume, options.CombatVolume);
        Preferences::SetFloat(EnvVolume, options.EnvVolume);
    }

    void AudioManager::SwitchMix(const char* snapshot)
    {
        Mixer::SwitchTo(snapshot);
        // Compares the text, not the pointers. OnFrame relies on this flag, so a snapshot switched
        // past this method would not be switched back.
        isSteppedBack_ = std::string_view(snapshot) != Main;
    }

    // ---- clips and sources ----

    Ref<SoundClip> AudioManager::GetSoundClip(const std::string& name, const std::string& path)
    {
        // Sounds and themes share this map, so one name must not stand for two different clips.
        if (const auto known = soundCache_.find(name); known != soundCache_.end())
            return known->second;
        auto clip = Resources::Load<SoundClip>(path + name);
        // A failed load is not kept, so the next call with the same name tries again.
        if (clip)
            soundCache_.emplace(name, clip);
        return clip;
    }

    SoundSource& AudioManager::AddSource(EChannel channel)
    {
        auto& source = GetObject().AddComponent<SoundSource>();
        source.Group = SetChanel(channel);
        return source;
    }

    SoundSource& AudioManager::AddPlayer(EChannel channel)
    {
        return *SoundPlayers.emplace_back(&AddSource(channel));
    }

    // ---- heard everywhere alike ----

    void AudioManager::Play2dSound(const std::string& soundName, bool waitIfPlaying, float volume, EChannel chanel)
    {
        const auto clip = GetSoundClip(soundName, AudioSounds);
        if (!clip)
            return;
        // Starts at 1 because PlaySpeach uses the first player. The loop stops at the first idle
        // player, or at the size of the list if all are busy.
        size_t slot = 1;
        for (; slot < SoundPlayers.size() && SoundPlayers[slot]->IsPlaying(); ++slot)
            if (waitIfPlaying && SoundPlayers[slot]->IsPlaying(clip->Name()))
                return;
        // With two players and the second one busy, slot ends at 2 and a third player is added.
        // Once there are ten, the sound is dropped.
        if (slot == SoundPlayers.size() && slot >= MostPlayers)
            return;
        auto& player = slot < SoundPlayers.size() ? *SoundPlayers[slot] : AddPlayer(chanel);
        player.Volume = volume;
        player.Clip = clip;
        player.Play();
    }

    void AudioManager::Play2dSound3(const std::string& soundName, bool waitIfPlaying, float volume, EChannel chanel)
    {
        if (!PlayerOptions::I().Sound)
            return;
        size_t slot = 0;
        for (; slot < SoundPlayers.size() && SoundPlayers[slot]->IsPlaying(); ++slot)
            LOG(Info, fmt::format("AudioSource {0}  isPlaying ", slot), EColor::Sound);
        // Here waitIfPlaying forbids adding a player, whatever the busy ones are playing. Without
        // it the list can still grow from eight to nine, as 8 > 8 is false; with nine busy the
        // sound is dropped.
        if (slot == SoundPlayers.size() && (waitIfPlaying || slot > PlayersCountLimit))
            return;
        PlaySound(soundName, slot < SoundPlayers.size() ? *SoundPlayers[slot] : AddPlayer(chanel), volume);
    }

    void AudioManager::PlaySoundAsync(const std::string& soundName, float volume)
    {
        Play2dSound(soundName, false, volume, EChannel::UI);
    }

    void AudioManager::Play2dSoundLoop(const std::string& soundName, bool play, float volume)
    {
        const auto clip = GetSoundClip(soundName, AudioSounds);
        if (!clip)
            return;
        // There is one source for all such loops, so only one of them can be heard at a time.
        SourceLoop2D->Volume = volume;
        SourceLoop2D->Clip = clip;
        play ? SourceLoop2D->Play() : SourceLoop2D->Stop();
    }

    void AudioManager::PlaySound(const Ref<SoundClip>& click)
    {
        Click2dSoundPlayer->Clip = click;
        Click2dSoundPlayer->Play();
    }

    void AudioManager::PlaySound(const std::string& text)
    {
        Log::Error(text);
    }

    // Plays the clip on a new source, waits for its end, runs finishAction and destroys the
    // source, so the returned reference must not be used after that. The fade out lies within the
    // clip: for one of 3 seconds it starts at 3 - 1 = 2, and finishAction runs at 3.
    SoundSource& AudioManager::PlaySoundAsyncCondition(const std::string& soundName, SoundConditionE conditon,
                                                       std::function<void()> finishAction)
    {
        const bool fadesIn = conditon == SoundConditionE::StartFade || conditon == SoundConditionE::StartFadeEndFade;
        const bool fadesOut = conditon == SoundConditionE::EndFade || conditon == SoundConditionE::StartFadeEndFade;
        const auto clip = GetSoundClip(soundName, AudioSounds);
        // Held as a Link because the callbacks below run later and must be able to tell whether
        // the source still exists.
        const Link<SoundSource> source = &AddSource(EChannel::UI);
        source->Volume = fadesIn ? 0 : 1;
        source->PlayOnce(clip);
        const auto rise = fadesIn ? source->Fade(1, FadeSeconds) : Tween();

        const auto finish = [source, finishAction = std::move(finishAction)]
        {
            if (finishAction)
                finishAction();
            if (source)
                source->Destroy();
        };
        const auto end = [=]
        {
            // Stops a rise that is still under way, so that it does not pull against the fade out.
            // With both fades on a clip of 1.5 seconds, the end begins at 0.5, halfway up.
            rise.Kill();
            if (fadesOut && source)
                source->Fade(0, FadeSeconds).OnDone(finish);
            else
                finish();
        };
        // Run by the source: a change of the theme ends the manager's own routines.
        source->Run(SoundEndEvent((clip ? clip->Length() : 0) - (fadesOut ? FadeSeconds : 0), end));
        return *source;
    }

    // The action is taken by value, since the routine goes on after the caller's own copy is gone.
    Routine AudioManager::SoundEndEvent(float time, std::function<void()> action)
    {
        co_await Seconds{time};
        action();
    }

    Routine AudioManager::KillSoundAfterPlay(Link<SoundSource> ac)
    {
        // The link is tested on each pass and once more after the loop, as the source may be
        // destroyed during a wait.
        while (ac && ac->IsPlaying())
            co_await EndOfFrame();
        if (ac)
            ac->Destroy();
    }

    // ---- on the caller's source ----

    void AudioManager::Play3DSound(const std::string& soundName, SoundSource& sp, float volume, EChannel chanel)
    {
        // The clip is checked first so that the caller's source keeps its group when nothing will
        // be played. The second lookup in PlaySound is then answered from the cache.
        if (!PlayerOptions::I().Sound || !GetSoundClip(soundName, AudioSounds))
            return;
        sp.Group = SetChanel(chanel);
        PlaySound(soundName, sp, volume);
    }

    void AudioManager::PlaySoundLoop(const std::string& soundName, SoundSource& sp, float volume, EChannel chanel)
    {
        sp.Volume = volume;
        // IsLoop is left as the caller set it.
        sp.Clip = GetSoundClip(soundName, AudioSounds);
        sp.Group = SetChanel(chanel);
        sp.Play();
    }

    void AudioManager::PlaySound(const std::string& soundName, SoundSource& sp, float volume)
    {
        const auto clip = GetSoundClip(soundName, AudioSounds);
        if (!clip)
            return;
        sp.Volume = volume;
        sp.PlayOnce(clip);
    }

    void AudioManager::PlayOuterSound(const std::string& soundName, Vector3 position, float volume)
    {
        auto& carrier = Object::Create(soundName);
        // Only X and Y of the position count.
        carrier.GetTransform().SetPosition({position.X, position.Y, 0});
        PlaySound(soundName, carrier.AddComponent<SoundSource>(), volume);
    }

    // ---- music ----

    void AudioManager::PlayTheme(std::vector<std::string> themeNames)
    {
        // The theme is picked now but started later, so the lambda keeps its own copy of the name.
        // An empty list leaves the music as it is.
        if (!themeNames.empty())
            Delay(ThemeDelay, [this, name = Chance::Source().Pick(themeNames)] { PlayTheme(name, false); });
    }

    void AudioManager::PlayTheme(const std::string& themeName, bool cache)
    {
        auto name = themeName;
        // Drops themes still waiting in Delay, which would otherwise replace this one when their
        // time came.
        StopRoutines();
        // Asked when the theme starts, not when it was requested, so a battle that begins during
        // the delay still gets its own music.
        if (PlayerLinks::IsBattle)
            name = PlayerLinks::IsPodval() ? AudioTheme::PodvalName : AudioTheme::BattleName;
        // This only fills the cache; the music itself is given the path, not the clip.
        if (cache)
            GetSoundClip(name, AudioThemes);
        music_->Play(AudioThemes + name);
    }

    void AudioManager::StopTheme()
    {
        music_->Stop();
    }

    void AudioManager::PlayDOFade(SoundSource& source, const std::string& themeName)
    {
        source.Fade(0, FadeSeconds)
            .OnDone(
                [&source, clip = GetSoundClip(themeName, AudioThemes)]
                {
                    source.Clip = clip;
                    source.Play();
                    source.Fade(0, FadeSeconds);
                });
    }

    // ---- speech ----

    std::string AudioManager::SpeechPath(ETutorialExpress e, int index)
    {
        // Name and index are joined without a separator, so index 3 gives a path ending in the
        // member's name and 3.
        return AudioSpeech + NameOf(e) + std::to_string(index);
    }

    void AudioManager::PlaySpeach(ETutorialExpress e, int index)
    {
        const auto path = SpeechPath(e, index);
        const auto clip = Resources::Load<SoundClip>(path);
        if (!clip)
            return Log::Error("PlaySpeach - no file: " + path, EColor::Sound);
        // Takes the first player even if it is busy, so a new line replaces the one before it.
        auto& player = *SoundPlayers.front();
        player.Volume = 1;
        player.Clip = clip;
        player.Group = SetChanel(EChannel::UI);
        player.Play();
    }

    void AudioManager::Speak(const std::string& text, ESpeak speak)
    {
        const auto& options = PlayerOptions::I();
        // NoSpeech silences every kind of speaker, NoSpeechDialog only Cap.
        if (speak == ESpeak::Off || options.NoSpeech || (speak == ESpeak::Cap && options.NoSpeechDialog))
            return;
        if (!SpeakSource)
        {
            SpeakSource = &speaker_->GetObject().AddComponent<SoundSource>();
            SpeakSource->Group = SetChanel(EChannel::Speech);
        }
        switch (speak)
        {
        case ESpeak::Craft: SwitchMix(SpeakerCraft); break;
        case ESpeak::Cap: SwitchMix(SpeekerCap); break;
        case ESpeak::Normal:
        case ESpeak::Codex: SwitchMix(Main); break;
        default: Log::Error("AudioManager Speak неизвестный член " + NameOf(speak));
        }
        // Undoes an earlier StopSpeech. A speaker left mute would also make OnFrame return the mix
        // to Main on its next run.
        speaker_->Unmute();
        speaker_->Culture = GetCulture();
        speaker_->SpeakThrough(*SpeakSource, DialogLogic::RemoveColorTags(text));
    }

    void AudioManager::StopSpeech()
    {
        speaker_->Mute();
    }

    std::string AudioManager::GetCulture()
    {
        const auto& texts = TextLocalExt::TextPath; // the words that are read
        // Russian is the fallback for a path with neither ending.
        return texts.ends_with("En/") ? "en" : texts.ends_with("Zh/") ? "zh" : "ru";
    }
}
