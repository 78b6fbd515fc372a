#pragma once

#include "platform/interface/Slider.h"
#include "platform/objects/Component.h"

namespace Trelvane::Client
{
    // The six volumes among the settings. Beside each slider stands a text named "Procent".
    struct SoundSettingsController : Component
    {
        Link<Slider> MasterVolume, CombatVolume, EnvVolume, UIVolume, MusicVolume, SpeechVolume;

        FIELDS_AFTER(Component, MasterVolume, CombatVolume, EnvVolume, UIVolume, MusicVolume, SpeechVolume)

        // Each is heard at once, and saves all six.
        void SetMasterVolume(float v);
        void SetFXVolume(float v);
        void SetEnvVolume(float v);
        void SetUIVolume(float v);
        void SetMusickVolume(float v);
        void SetSpeechVolume(float v);

        void Save();
        void Load();

        void OnWake() override;
        void OnEnable() override { Load(); }
        void OnStart() override;
        void OnDisable() override { Write(); }

    private:
        void Set(const char* control, float v);
        void Write();

        RoutineLink writing_;
        bool isUnwritten_ = false;
    };
}
