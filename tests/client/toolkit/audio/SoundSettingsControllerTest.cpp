/*
 * Checks that a volume slider, the mixer, the options, the preferences and the saved file agree
 * after each change. The tests move sliders on the whole settings panel or on a single slider made
 * by hand, then read the other places. When saving happens is part of the check: the panel delays
 * it, while a single slider has saved by the time SetValue returns.
 */
#include "client/toolkit/audio/SoundSettingsController.h"

#include "client/toolkit/audio/AudioFixture.h"
#include "client/toolkit/audio/SoundSlider.h"
#include "client/ui/UIObjects.h"

namespace Trelvane::Client
{
    namespace
    {
        struct SoundSettingsControllerTest : AudioFixture
        {
            static SoundSettingsController& Open()
            {
                auto& panel = *UIObjects::Load<SoundSettingsController>(&Object::Create());
                // Gives the panel time to start and fill its sliders from the options before a
                // test moves them.
                Pass(0.2F);
                return panel;
            }

            static Slider& AddSlider(EChannel channel)
            {
                auto& slider = Object::Create().AddComponent<Slider>();
                // The channel is set before any frame runs, so the slider starts with the right
                // one.
                slider.GetObject().AddComponent<SoundSlider>().eChannel = channel;
                Pass(0.2F);
                return slider;
            }

            static std::string Percent(const Slider& slider)
            {
                // The label with the percentage is a sibling of the slider, so it is reached
                // through the parent.
                return slider.GetObject().Parent()->Child("Procent")->GetComponent<Text>()->Content;
            }
        };
    }

    TEST_F(SoundSettingsControllerTest, EachSliderSetsAndSavesItsOwnChannel)
    {
        // Without an old file, its existence tells whether anything has been saved during the
        // test.
        Saver::I->Delete("Opt");
        auto& panel = Open();
        EXPECT_EQ(Percent(*panel.MusicVolume), "70%");
        EXPECT_FALSE(Saver::I->Exists("Opt")) << "nothing has changed yet";

        for (const auto& [slider, control, option] :
             {std::tuple{panel.MasterVolume, "MasterVolume", &PlayerOptions::MasterVolume},
              {panel.CombatVolume, "CombatVolume", &PlayerOptions::CombatVolume},
              {panel.EnvVolume, "EnvVolume", &PlayerOptions::EnvVolume},
              {panel.UIVolume, "UIVolume", &PlayerOptions::UIVolume},
              {panel.MusicVolume, "MusicVolume", &PlayerOptions::MusicVolume},
              {panel.SpeechVolume, "Speech", &PlayerOptions::SpeechVolume}})
        {
            // 0.375 is exact in binary, so it can be compared without a tolerance. As a
            // percentage, 37.5 is cut to 37, and the level is 0.375 * 80 - 80 = -50.
            slider->SetValue(0.375F);
            EXPECT_EQ(Percent(*slider), "37%") << control;
            EXPECT_EQ(Mixer::Level(control), -50) << control;
            EXPECT_EQ(Options().*option, 0.375F) << control;
            EXPECT_FALSE(Saver::I->Exists("Opt")) << "a drag doesn't wait for the disk";
        }
        // One second without a change is enough for the delayed save, which writes all six sliders
        // at once.
        Pass(1);
        EXPECT_EQ(Serialization::ToJsonMin(PlayerOptions::Load()), Serialization::ToJsonMin(Options()));
        EXPECT_EQ(Preferences::GetFloat("EnvVolume"), 0.375F);

        panel.MusicVolume->SetValue(0.5F);
        // The last change is still waiting to be saved here, so destroying the panel has to write
        // it.
        panel.GetObject().DestroyNow();
        EXPECT_EQ(PlayerOptions::Load().MusicVolume, 0.5F) << "the game is closed at once";
    }

    TEST_F(SoundSettingsControllerTest, VolumesThatWereResetElsewhereAllComeBackWithThePanel)
    {
        auto& panel = Open();
        panel.MasterVolume->SetValue(0.25F);
        panel.SpeechVolume->SetValue(0.25F);
        panel.SetActive(false);
        // Only the options change, as the panel is hidden. When it is shown again it must take
        // over all of them, pass them to the mixer and save them, not just the first slider.
        Options().SetDefault();
        panel.SetActive(true);
        Pass(1);
        EXPECT_EQ(Mixer::Level("Speech"), 0);
        EXPECT_EQ(PlayerOptions::Load().SpeechVolume, 1);
        EXPECT_EQ(PlayerOptions::Load().MasterVolume, 0.9F);
    }

    TEST_F(SoundSettingsControllerTest, ASingleSliderAgreesWithTheOptions)
    {
        EXPECT_EQ(AddSlider(EChannel::Master).Value(), 0.9F);
        auto& combat = AddSlider(EChannel::FX);
        // The slider sets the mixer by being there, before anybody moves it: 0.8 * 80 - 80 = -16.
        // It needs a tolerance because 0.8 isn't exact in binary.
        EXPECT_NEAR(Mixer::Level("CombatVolume"), -16, 0.01F);
        combat.SetValue(0.5F);
        EXPECT_EQ(Mixer::Level("CombatVolume"), -40);
        EXPECT_EQ(Preferences::GetFloat("CombatVolume"), 0.5F);
        EXPECT_EQ(PlayerOptions::Load().CombatVolume, 0.5F);

        AddSlider(EChannel::Speech).SetValue(0.5F);
        // A single slider for speech leaves the mixer as it was, unlike the one on the panel.
        EXPECT_EQ(Mixer::Level("Speech"), 0);
    }
}
