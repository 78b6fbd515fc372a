/*
 * Applies the server's news about the player himself: profile, heroes, ratings, experience,
 * tutorial, account and clock. A row decodes its data, and its handler changes PlayerModel before
 * it raises the GameClient delegate, so that listeners find the new state; rows made with Tell
 * only pass the record on. Both the profile and the tutorial event go through TakeStory, which
 * reconciles the server's step with the one reached here. What has to wait for the scene, such as
 * the experience shown over the hero or the referral window, is handed to the FrameLoop hub and
 * outlives the event.
 */
#include "client/battle/units/Person.h"
#include "client/battle/units/ShowInfoExt.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerEvents.h"
#include "client/core/server/ServerTime.h"
#include "client/services/ReferallRewardController.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "client/ui/Attention.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/abilities/Characteristic.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/DomainConfiguration.h"
#include "common/player/Player.h"
#include "common/player/Times.h"
#include "common/player/heroes/CharacteristicsBase.h"
#include "common/player/heroes/PlayerArchetype.h"
#include "common/player/heroes/PlayerSkill.h"
#include "common/protocol/people/UserCharacter.h"
#include "common/protocol/requests/ChengeReferalCodeRequest.h"
#include "common/protocol/requests/ReferalCodeRequest.h"
#include "common/protocol/results/ListContainers.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/texts/TextLocalExt.h"
#include "platform/time/FrameLoop.h"

namespace Trelvane::Client
{
    using Key = EParameterCode;

    namespace
    {
        constexpr float EffectSeconds = 3;

        // On the land where he stands the story only goes on: of its last steps the server does not hear, and others it
        // was told on a connection that was dead already. Those are told again.
        void TakeStory(const ServerEvent& e, TutorialOptoins& story, const std::string& land)
        {
            const bool isThere = GameEvents::IsPlayer && e.Model.Terra && e.Model.Terra->_id == land;
            // The step in the player the model still holds, so callers must run this before they
            // replace that player or his tutorial.
            const auto told = e.Model.Player->Tutorial.TutorialStep;
            // If the model says 12 and the server 9, the incoming story is raised to 12 and 12 is
            // sent again. The change is made in the caller's record, so what it stores afterwards
            // is 12 as well.
            if (isThere && story.TutorialStep < told)
                e.Game.SendTutorialStep(story.TutorialStep = told);
            // On the same land the local step only moves forward: with 14 here, an incoming 12 is
            // left alone. For another land the server's step is taken as it is, even if it is
            // lower.
            if (!isThere || story.TutorialStep > PlayerModel::TutorialStep())
                PlayerModel::SetTutorialStepLocal(story.TutorialStep);
        }

        // In this order: the money while the old player can still be compared, then the tutorial, then the rest.
        void TakeProfile(const ServerEvent& e, const Ref<Player>& profile)
        {
            // What the next land begins with is neither won nor lost.
            if (UIImages::I && profile->CurrentTerra != e.Model.Player->CurrentTerra)
                UIImages::I->noCurrencies = true;
            // Changes are announced only if the profile belongs to the same player. After a switch
            // to another one the difference between two purses would mean nothing.
            ServerEvents::ChangeCurrency(e, profile->Currencies, profile->_id == e.Model.Player->_id);
            // May raise the step inside the profile, so it has to come before the model takes the
            // profile over.
            TakeStory(e, profile->Tutorial, profile->CurrentTerra);
            e.Model.SelfOnPlayerProfile(profile);
            e.Game.OnUpdateCollections();
        }

        // They are the player's own, and his other heroes can lead by them, too.
        void TakeRating(const ServerEvent& e, const PlayerRating& rating)
        {
            e.Model.Player->Rating = rating;
            for (const auto& hero : e.Model.Player->Characters)
            {
                // Only the places are copied, the monthly one into Cp; the rest of each hero's
                // rating stays his own.
                hero->Rating.Cp.Place = rating.CpMonth.Place;
                hero->Rating.Days.Place = rating.Days.Place;
            }
        }

        void TakeExperience(const ServerEvent& e, int experience)
        {
            // The event carries the new total, not the gain: from 1200 to 1250 it is 50. It must
            // be worked out before the next line overwrites the old total.
            const int gain = experience - e.Model.Character->Experience;
            e.Model.Character->Experience = experience;
            // The hero may not be on the scene yet. The gain is captured by value, so events that
            // come in the meantime each show their own amount; the total in the model is already
            // right.
            FrameLoop::Hub().When([] { return PlayerLinks::PlayerPerson && PlayerLinks::PlayerPerson->IsActive(); },
                                  [gain] { PlayerLinks::PlayerPerson->ShowXP(gain); });
        }

        void ShowGrowth(const ServerEvent&, const CharacteristicAdd& add)
        {
            PrefabExt::ShowEffect(EVisualEffect::SkillUp, PlayerLinks::PlayerPosition, EffectSeconds);
            // Without a line there is no skill to name, and the effect is shown without a text.
            if (const auto* line = add.Characteristic.GetLine())
                ShowInfoExt::ShowHitInfo(PlayerLinks::PlayerTransform, TextLocalExt::LoadInfo(line->Skill).Name + " +1",
                                         HitInfoTypeE::Up, ServerComponentsExt::ToIconType(add.Characteristic.Type));
        }

        // In the story the offer to skip it comes first, and would put the window away.
        Routine ShowReferralReward(ReferalCodeRequest request)
        {
            constexpr float look = 2, untilOffer = 2;

            // The request is a parameter by value and lives in the coroutine; the record it came
            // from is gone long before these waits end.
            co_await Until{[] { return GameEvents::IsPlayer; }};
            // Two seconds as a rule, four while the tutorial runs. The tutorial is asked about
            // only after the first wait, when the player is there.
            co_await Seconds{look + (PlayerModel::IsTutorial() ? untilOffer : 0)};
            // Even after the pause another guest may hold the screen, so the window waits until it
            // is let in.
            co_await Until{[] { return Attention::MayCome(EGuest::Window); }};
            ReferallRewardController::Show(request);
        }

        void TakeReferral(const ServerEvent& e, const ReferalCodeRequest& request)
        {
            // A request that neither came by a link nor succeeded opens no window. The delegate
            // below hears of every result, and at once, without waiting for the window.
            if (request.isOnDinamikLink || request.requestResult == EReferralRequestResult::Success)
                FrameLoop::Hub().Run(ShowReferralReward(request));
            e.Game.OnReferalCode(request);
        }

        void TakeTime(const ServerEvent&, int now)
        {
            ServerTime::Take(now);
        }
    }

    // A row names a key only if its data lies elsewhere than under the default one, which is
    // BsonData for With and Tell and SimpleEvent for WithValue.
    EventRows ServerEvents::Account()
    {
        // clang-format off
        return {
            {EventCode::PlayerProfile,      With<Ref<Player>>(TakeProfile, Key::ProfileData)},
            {EventCode::UpdateCharacterList, Tell(&GameClient::OnUpdateCharacterListEvent, Key::CharactersListData)},
            {EventCode::Character,          With<Ref<Character>>([](auto& e, auto& hero) { e.Model.UpdateCharacter(hero, true); })},
            {EventCode::UserCharacter,      Tell(&GameClient::OnGetUserCharacter)},
            {EventCode::PlayerFeatures,     With<PlayerFeatures>([](auto& e, auto& features) { e.Model.SelfOnPlayerFeatures(features); })},
            {EventCode::TotalResults,       With<TotalResults>([](auto& e, auto& results) { e.Model.Player->Results = results; })},
            {EventCode::PlayerLocations,    With<Ref<PlayerLocations>>([](auto& e, auto& locations) { e.Model.Player->Locations = locations; })},
            {EventCode::PlayerRating,       With<PlayerRating>(TakeRating)},
            {EventCode::HeroRating,         With<HeroRating>([](auto& e, auto& rating) { e.Model.Character->Rating = rating; })},
            {EventCode::Skill,              With<Ref<PlayerSkill>>([](auto& e, auto& skill) { e.Model.Player->Skill = skill; })},
            {EventCode::TutorialOptoins,    With<TutorialOptoins>([](auto& e, auto& tutorial)
            {
                // This record names no land, so the player's current one stands in for it. The
                // call comes before the assignment because it compares with the old step and may
                // raise the new one.
                TakeStory(e, tutorial, e.Model.Player->CurrentTerra);
                e.Model.Player->Tutorial = tutorial;
            })},
            {EventCode::Unlocks,            With<PlayerUnlock>([](auto& e, auto& unlock)
            {
                // The delegate carries no data, so the model has to be up to date before it is
                // raised.
                e.Model.Player->Unlock = unlock;
                e.Game.OnUpdateUnlocks();
            })},
            {EventCode::Account,            With<PlayerAccount>([](auto& e, auto& account)
            {
                e.Model.Player->Account = account;
                e.Game.OnChangePlayerAccount();
            })},
            {EventCode::Archetype,          With<Ref<PlayerArchetype>>([](auto& e, auto& archetype)
            {
                e.Model.Archetype = archetype;
                e.Game.OnArchetype(*archetype);
            })},
            {EventCode::HeroLevelUp,        WithValue<int>([](auto& e, int level)
            {
                // The player may have no skill record yet; one is made so that the level has a
                // place to go.
                auto& skill = MadeSure(e.Model.Player->Skill);
                // The level never falls here: a late 7 leaves a stored 9 as it is. Listeners are
                // still told the 7 that came.
                skill.Level = std::max(skill.Level, level);
                e.Game.OnHeroLevelUp(level);
            }, Key::HeroLvl)},
            {EventCode::Experience,         WithValue<int>(TakeExperience)},
            {EventCode::CharacteristicAdded, With<CharacteristicAdd>(ShowGrowth)},
            {EventCode::UpdateCommonCharacterProfile, Tell(&GameClient::OnCharacerCharacteristicsChangeEvent, Key::CommonCharacterProfile)},
            {EventCode::UpdateDomainConfiguration, Tell(&GameClient::OnUpdateDomainConfigurationEvent, Key::DomainConfiguration)},
            {EventCode::ReferalCodeResult,  With<ReferalCodeRequest>(TakeReferral)},
            {EventCode::ChengeReferalCode,  Tell(&GameClient::OnChengeReferalCode)},
            {EventCode::Time,               WithValue<int>(TakeTime)},
        };
        // clang-format on
    }
}
