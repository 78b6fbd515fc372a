/*
 * Checks that the player's options change the scene at once, that they are saved, and that Apply
 * brings a scene to the stored options. The fixture builds an Eye with a camera and nine effects
 * and makes a CameraSystem known through its global, so that the setters find what they switch.
 * Effects lists the names of those that are on, and SetEffects gives a known start. Quality,
 * resolutions, the enter event and the player links outlive a test, so the destructor resets them.
 */
#include "client/toolkit/options/PlayerOptionsExt.h"

#include "ErrorWatch.h"
#include "client/battle/units/Person.h"
#include "client/terrain/view/CameraSystem.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/Tags.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/audio/AudioFixture.h"
#include "client/toolkit/audio/AudioTheme.h"
#include "client/toolkit/looks/ImageEffects.h"
#include "client/toolkit/options/ResolutionSwitcher.h"
#include "client/ui/LocalText.h"
#include "common/player/bonuses/EBonus.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/EBuilding.h"
#include "common/texts/FileResource.h"
#include "common/texts/TextLocalExt.h"
#include "platform/interface/Text.h"
#include "platform/world/Camera.h"
#include "platform/world/Quality.h"
#include "platform/world/Surroundings.h"

namespace Trelvane::Client
{
    using Ext = PlayerOptionsExt;
    using testing::ElementsAre;
    using testing::HasSubstr;

    namespace
    {
        struct PlayerOptionsExtTest : AudioFixture
        {
            PlayerOptionsExtTest()
            {
                auto& rig = Object::Create();
                rig.SetActive(false); // it only names two of the effects
                auto& system = rig.AddComponent<CameraSystem>();
                CameraSystem::I = &system;
                Eye.AddComponent<Camera>();
                // The order of these lines is the order in which Effects lists the names, and the
                // tests that use ElementsAre depend on it.
                system.DarkBorders = &Eye.AddComponent<Vignette>();
                system.EdgeDetection2 = &Eye.AddComponent<EdgeDetection>();
                Eye.AddComponent<DepthOfField>();
                Eye.AddComponent<TiltShift>();
                Eye.AddComponent<AmbientOcclusion>();
                Eye.AddComponent<SunShafts>();
                Eye.AddComponent<Contrast>();
                Eye.AddComponent<Bloom>();
                Eye.AddComponent<ImageFilter>();
            }

            ~PlayerOptionsExtTest() override
            {
                Quality::Current() = {};
                ResolutionSwitcher::ResolutinsCurrent.clear(); // of a screen that was not there
                GameEvents::ClearOnPlayerEnter();
                PlayerLinks::OnDestroy();
            }

            Names Effects() const
            {
                Names names;
                for (const auto* effect : Eye.GetComponents<CameraEffect>())
                    if (effect->IsEnabled())
                        names.push_back(effect->Class().Name);
                return names;
            }

            void SetEffects(bool areOn) const
            {
                for (auto* effect : Eye.GetComponents<CameraEffect>())
                    effect->SetEnabled(areOn);
            }

            Object& Eye = Object::Create("Eye");
        };
    }

    TEST_F(PlayerOptionsExtTest, EachEffectHasItsOwnSwitchWhichIsSaved)
    {
        // A row joins a setter, the field it saves and the class of the effect it switches. Their
        // names can differ: HBAO switches AmbientOcclusion, and Borders2 switches EdgeDetection.
        for (const auto& [set, option, effect] :
             {std::tuple{&Ext::SetDepthOfField, &PlayerOptions::DepthOfField, "DepthOfField"},
              {&Ext::SetTiltShift, &PlayerOptions::TiltShift, "TiltShift"},
              {&Ext::SetHBAO, &PlayerOptions::HBAO, "AmbientOcclusion"},
              {&Ext::SetSunShafts, &PlayerOptions::SunShafts, "SunShafts"},
              {&Ext::SetImageFiltr, &PlayerOptions::ImageFiltr, "ImageFilter"},
              {&Ext::SetContrast, &PlayerOptions::Contrast, "Contrast"},
              {&Ext::SetBloom, &PlayerOptions::Bloom, "Bloom"},
              {&Ext::SetDarkBorders, &PlayerOptions::DarkBorders, "Vignette"},
              {&Ext::SetBorders2, &PlayerOptions::Borders2, "EdgeDetection"}})
        {
            SetEffects(false);
            // Switching on comes first, from a scene with all effects off, so an extra name would
            // show that a setter touches an effect not its own.
            for (const bool isOn : {true, false})
            {
                set(isOn);
                EXPECT_EQ(Effects(), isOn ? Names{effect} : Names{});
                EXPECT_EQ(PlayerOptions::Load().*option, isOn) << effect;
            }
        }
        // All nine options have been left off by now, which is not how they are by default.
        EXPECT_FALSE(Ext::IsDefault());
        Options() = PlayerOptions::Default();
        EXPECT_TRUE(Ext::IsDefault());
    }

    TEST_F(PlayerOptionsExtTest, ApplyBringsTheSceneToTheOptions)
    {
        Options().Render = 0;
        // The stored 77 has to end as plain Depth.
        Options().DephMotions = 77;
        Ext::Apply();
        EXPECT_THAT(Effects(), ElementsAre("EdgeDetection", "TiltShift", "SunShafts", "Bloom"));
        EXPECT_FALSE(Surroundings::Current().HasFog);
        EXPECT_EQ(Camera::Main()->RenderPath, ERenderPath::VertexLit);
        EXPECT_EQ(Camera::Main()->DepthTexture, EDepthTexture::Depth);
        EXPECT_EQ(Quality::Current().Level, 0);
        EXPECT_EQ(Quality::Current().Shadows, EShadows::None);
    }

    TEST_F(PlayerOptionsExtTest, TheWorldFollowsWhileAPageCoversIt)
    {
        auto& camera = *Eye.GetComponent<Camera>();
        // The Eye is switched off next, so its camera is made known beforehand; the setters must
        // reach it and its effects even then.
        CameraSystem::MainCamera = &camera;
        Eye.SetActive(false);
        Ext::SetBorders2(false);
        EXPECT_FALSE(Eye.GetComponent<EdgeDetection>()->IsEnabled());
        // Two paths in turn, so that a value which happened to be there already cannot pass for
        // the setter's work.
        for (const auto path : {ERenderPath::VertexLit, ERenderPath::Forward})
        {
            Ext::SetRender(ToNumber(path));
            EXPECT_EQ(camera.RenderPath, path);
        }
    }

    TEST_F(PlayerOptionsExtTest, ThePlayersOwnShadowsOutlastTheirAbsenceAndEveryQuality)
    {
        Ext::SetShadows(ToNumber(EShadows::Hard));
        EXPECT_FALSE(Options().NoShadows);
        // The second call finds no shadows in force. It must not remember that as the player's own
        // choice, or Hard could not come back.
        Ext::SetNoshadows(true);
        Ext::SetNoshadows(true);
        // Neither a change of quality nor Apply may bring shadows back while NoShadows holds.
        Ext::SetQuality(2);
        EXPECT_EQ(Quality::Current().Shadows, EShadows::None);
        Ext::Apply();
        EXPECT_EQ(Quality::Current().Shadows, EShadows::None);
        Ext::SetNoshadows(false);
        EXPECT_EQ(Quality::Current().Shadows, EShadows::Hard);

        // Choosing None as the kind of shadow sets NoShadows too, and saves it.
        Ext::SetShadows(ToNumber(EShadows::None));
        EXPECT_TRUE(PlayerOptions::Load().NoShadows);
    }

    TEST_F(PlayerOptionsExtTest, HiddenTreesComeBackThoughOneWasFelled)
    {
        ExpectError("No tree 1/3");
        std::vector<Object*> trees;
        for (int i = 0; i < 3; ++i)
            trees.emplace_back(&Object::Create())->Tag = Tags::Tree;
        Ext::ShowTrees(false);
        Pass(0.4F);
        EXPECT_FALSE(trees[2]->IsActive());

        Errors.clear();
        // The middle tree is gone when the trees are shown again. It is reported by its index,
        // counted from 0, as 1/3, and the one after it must still be reached.
        trees[1]->DestroyNow();
        Ext::ShowTrees(true);
        Pass(0.4F);
        EXPECT_THAT(Errors, ElementsAre(HasSubstr("ApplyTrees No tree 1/3")));
        EXPECT_TRUE(trees[0]->IsActive() && trees[2]->IsActive());
    }

    TEST_F(PlayerOptionsExtTest, ASetForFilmsGetsTheStoredCamera)
    {
        ExpectError("/Vid");
        ExpectError("No video camera settings");
        Ext::LoadForVideo();
        EXPECT_THAT(Errors, testing::Contains(HasSubstr("No video camera settings")));

        SetEffects(false);
        Eye.GetComponent<Contrast>()->SetEnabled(true);
        Ext::SaveForVideo();
        auto& store = *Saver::I;
        // Two bad lines go in front of the saved ones: one names an effect the Eye lacks, the
        // other has no value after its name. The final check shows that reading goes on past both
        // to Contrast, and that Bloom is not switched on.
        store.SaveString("Vid", "Eye (Gone)\tTrue\nEye (Bloom)\n" + *store.LoadString("Vid"));
        Model().Terra = MakeRef<BaseTerra>();
        // At T5Destroy the options decide and the stored set is left aside; at V1Test the same
        // Apply takes the stored set, here Contrast alone.
        Model().Terra->Location = ELocation::T5Destroy;
        Ext::Apply();
        EXPECT_THAT(Effects(), ElementsAre("EdgeDetection", "SunShafts"));
        Model().Terra = MakeRef<BaseTerra>();
        Model().Terra->Location = ELocation::V1Test;
        Ext::Apply();
        EXPECT_THAT(Effects(), ElementsAre("Contrast"));
    }

    TEST_F(PlayerOptionsExtTest, OnlyABadlyHurtHeroWithABoxIsHealed)
    {
        EXPECT_FALSE(Ext::NeedsHealing(false, 0.1F, 5));
        Model().Player->Bonuses.Add(EBonus::HealBox, 1);
        // Both limits are included: 0.5 with 30 heals, while 0.51 or 31 does not. Without a
        // HealBox, or with true as the first argument, the answer is no even for lower numbers.
        EXPECT_TRUE(Ext::NeedsHealing(false, 0.5F, 30));
        EXPECT_FALSE(Ext::NeedsHealing(false, 0.5F, 31));
        EXPECT_FALSE(Ext::NeedsHealing(false, 0.51F, 30));
        EXPECT_FALSE(Ext::NeedsHealing(true, 0, 0));
    }

    TEST_F(PlayerOptionsExtTest, HealingFollowsTheOptionAsItIsWhenTheHeroComes)
    {
        // Called twice on purpose: a second subscription could outlast the single switch-off
        // below.
        Ext::SetAutoheal(true);
        Ext::SetAutoheal(true);
        auto& hero = Object::Create().AddComponent<Person>();
        PlayerLinks::PlayerPerson = &hero;
        GameEvents::RiseOnPlayerEnter();
        EXPECT_FALSE(hero.OnChangeHealth.IsEmpty());
        Ext::SetAutoheal(false);
        EXPECT_TRUE(hero.OnChangeHealth.IsEmpty());
        // With the option off, another arrival of the hero must not subscribe again.
        GameEvents::RiseOnPlayerEnter();
        EXPECT_TRUE(hero.OnChangeHealth.IsEmpty());
    }

    TEST_F(PlayerOptionsExtTest, SoundAndMusicComeBackEachByItsOwnSwitch)
    {
        AudioTheme::Shop();
        const auto& hum = AudioCollection::BuildWorkCapsule(EBuilding::Landing, Object::Create());
        // Four seconds give the theme time to come in before it is switched off.
        Pass(4);
        Ext::SetMusic(false);
        Ext::SetSound(false);
        AudioCollection::UiClick();
        EXPECT_TRUE(Heard().empty() && !hum.IsPlaying());

        // The sound switch brings back clicks and the hum that was started earlier, while the
        // theme stays silent until its own switch.
        Ext::SetSound(true);
        AudioCollection::UiClick();
        EXPECT_TRUE(!Heard().empty() && hum.IsPlaying());
        EXPECT_EQ(Theme(), "");
        Ext::SetMusic(true);
        Pass(4);
        EXPECT_EQ(Theme(), AudioTheme::ShopTheme);
    }

    TEST_F(PlayerOptionsExtTest, TextsOnTheScreenChangeTheirLanguageAtOnce)
    {
        TextLocalExt::Init(&FileResource::Load);
        auto& label = Object::Create().AddComponent<Text>();
        // The label sleeps while its LocalText gets the key, so the key is there before it wakes.
        label.SetActive(false);
        label.GetObject().AddComponent<LocalText>().Key = "Звук";
        label.SetActive(true);
        Ext::SetLanguage("En");
        EXPECT_EQ(label.Content, "Sound");
        Ext::SetLanguage("Ru");
        EXPECT_EQ(label.Content, "Звук");
    }
}
