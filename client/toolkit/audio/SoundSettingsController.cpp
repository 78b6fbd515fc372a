/*
 * Ties six volume sliders to the mixer and to the player's options. Enabling loads the sliders
 * from the options; moving one sets its volume at once and copies all six to the options and
 * preferences. The options are written to disk only after a pause, or when the component is
 * disabled.
 */
#include "client/toolkit/audio/SoundSettingsController.h"

#include <fmt/format.h>

#include "base/Records.h"
#include "base/Rounding.h"
#include "client/toolkit/audio/AudioManager.h"
#include "common/player/PlayerOptions.h"

namespace Trelvane::Client
{
    RECORDS(SoundSettingsController)

    namespace
    {
        // Expects the label as a child of the slider's parent, and keeps its text in step with the
        // slider.
        void ShowPercent(Slider& slider)
        {
            const Link<Text> label = slider.GetObject().Parent()->Child("Procent")->GetComponent<Text>();
            // The fraction is cut off and not rounded: 0.5 shows "50%", 0.999 shows "99%". The
            // link is captured by value because the handler outlives this function.
            const auto show = [label](float v) { label->Content = fmt::format("{0}%", ToIntTruncated(v * 100)); };
            slider.OnChange.Add(show);
            // Fills in the label before the slider first moves.
            show(slider.Value());
        }
    }

    void SoundSettingsController::OnWake()
    {
        for (const auto& slider : {MasterVolume, CombatVolume, EnvVolume, UIVolume, MusicVolume, SpeechVolume})
            ShowPercent(*slider);
    }

    // After the first loading, which has nothing new to tell.
    void SoundSettingsController::OnStart()
    {
        MasterVolume->OnChange.Add(this, &SoundSettingsController::SetMasterVolume);
        CombatVolume->OnChange.Add(this, &SoundSettingsController::SetFXVolume);
        EnvVolume->OnChange.Add(this, &SoundSettingsController::SetEnvVolume);
        UIVolume->OnChange.Add(this, &SoundSettingsController::SetUIVolume);
        MusicVolume->OnChange.Add(this, &SoundSettingsController::SetMusickVolume);
        SpeechVolume->OnChange.Add(this, &SoundSettingsController::SetSpeechVolume);
    }

    void SoundSettingsController::SetMasterVolume(float v)
    {
        Set(AudioManager::MasterVolume, v);
    }

    void SoundSettingsController::SetFXVolume(float v)
    {
        Set(AudioManager::CombatVolume, v);
    }

    void SoundSettingsController::SetEnvVolume(float v)
    {
        Set(AudioManager::EnvVolume, v);
    }

    void SoundSettingsController::SetUIVolume(float v)
    {
        Set(AudioManager::UIVolume, v);
    }

    void SoundSettingsController::SetMusickVolume(float v)
    {
        Set(AudioManager::MusicVolume, v);
    }

    void SoundSettingsController::SetSpeechVolume(float v)
    {
        Set(AudioManager::SpeechVolume, v);
    }

    // The volume is heard right away; only the writing waits.
    void SoundSettingsController::Set(const char* control, float v)
    {
        AudioManager::SetVolume(control, v);
        Save();
    }

    // A dragged slider changes in every frame, and the disk is slow: it gets them when the sliders rest.
    void SoundSettingsController::Save()
    {
        constexpr float rest = 0.5F; // seconds

        auto& options = PlayerOptions::I();
        options.MasterVolume = MasterVolume->Value();
        options.CombatVolume = CombatVolume->Value();
        options.EnvVolume = EnvVolume->Value();
        options.UIVolume = UIVolume->Value();
        options.MusicVolume = MusicVolume->Value();
        options.SpeechVolume = SpeechVolume->Value();
        AudioManager::CopyVolumesToPreferences();
        isUnwritten_ = true;
        // Each change starts the wait anew, so a long drag ends in one write.
        writing_.Stop();
        writing_ = Delay(rest, [this] { Write(); });
    }

    // Called by the delay and by OnDisable. Clearing the flag keeps the second of them from
    // writing the same values again, while a change still waiting when the settings close is not
    // lost.
    void SoundSettingsController::Write()
    {
        if (std::exchange(isUnwritten_, false))
            PlayerOptions::I().Save();
    }

    // Runs at every enabling. From the second one on the handlers are attached, so a slider that
    // moves here goes through Set and Save too.
    void SoundSettingsController::Load()
    {
        const auto options = PlayerOptions::I(); // a copy: the first slider that moves saves the others' old places
        MasterVolume->SetValue(options.MasterVolume);
        CombatVolume->SetValue(options.CombatVolume);
        EnvVolume->SetValue(options.EnvVolume);
        UIVolume->SetValue(options.UIVolume);
        MusicVolume->SetValue(options.MusicVolume);
        SpeechVolume->SetValue(options.SpeechVolume);
    }
}
