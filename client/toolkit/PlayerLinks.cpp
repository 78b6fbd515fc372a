/*
 * Keeps one shared, static picture of the avatar for the rest of the client. Init fills the links,
 * SetPlayerPosition then refreshes position, map cell, terra and sight, and OnDestroy empties the
 * links of the avatar. A battle passes through BattleStart, BattlePreFinish and BattleFinish,
 * which set the flags before they raise the matching game event. The speech and sound methods take
 * IsPlayer as their sign that the links can be used, so it must change together with them.
 */
#include "client/toolkit/PlayerLinks.h"

#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Fraction.h"
#include "client/battle/units/Person.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/terrain/view/HiderObject.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/GameEvents.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/toolkit/looks/Colors.h"
#include "client/ui/floats/UIImages.h"
#include "common/equipment/combat/CombatProfile.h"
#include "common/equipment/combat/PersonEnergy.h"
#include "common/player/Times.h"
#include "common/player/heroes/Character.h"
#include "common/quests/dialogs/EReplica.h"
#include "common/terra/TerrainDataDescription.h"
#include "common/texts/GameTexts.h"
#include "common/util/CLog.h"
#include "common/util/MathExtensions.h"
#include "platform/maths/Chance.h"
#include "platform/world/Renderer.h"

namespace Trelvane::Client
{
    // The private values are reset by resets_ in the header, since code outside the class can't
    // name them.
    RESETS(Map, PlayerLinks::IsPlayer, PlayerLinks::PlayerPosition, PlayerLinks::Place, PlayerLinks::Vision,
           PlayerLinks::Fraction, PlayerLinks::IsBattle, PlayerLinks::IsBattleActive, PlayerLinks::ImmortalEnd)

    namespace
    {
        constexpr float InfoSeconds = 5;
        constexpr float AttentionSeconds = 15;
        constexpr float DarkEnoughForLight = 0.5F;

        // In the bubble of what he says already they would go when that does. The same words again change nothing.
        void SayForItself(const std::string& text, Color color, float seconds)
        {
            if (!PlayerLinks::IsPlayer)
                return;
            if (UIImages::I && !text.empty() && !UIImages::I->IsSaid(text))
                UIImages::I->RemoveReplika(*PlayerLinks::PlayerTransform);
            // The given seconds are a minimum: with 5 asked for, a text that takes 8 to read stays
            // for 8, and one that takes 3 stays for 5.
            PlayerLinks::PlayerPerson->ShowReplica(text, color, std::max(seconds, UIImages::ReadingTime(text)));
        }

        void Restart(const Ref<PersonEnergy>& energy)
        {
            if (!energy)
                return;
            // Energy goes back to its base value, and the sign and timer go with it, so nothing of
            // the last battle carries over.
            energy->Energy.SetValue(PersonEnergy::Base);
            energy->IsSubZero = false;
            energy->Timer = 0;
        }

        EHeroPlace FindPlace(const Person* person, const TerraDataBehaviour* terra)
        {
            if (!person || !person->IsInPodval())
                return EHeroPlace::Normal;
            // Terra that is missing or has no data can't be told to be a bunker, so the place
            // falls back to Podval.
            const bool isBunker = terra && terra->Data && terra->Data->GetSpecialTerraType() == ESpecialTerra::Bunker;
            return isBunker ? EHeroPlace::Bunker : EHeroPlace::Podval;
        }
    }

    void PlayerLinks::Init(Client::PlayerOriginal& player)
    {
        PlayerOriginal = &player;
        PlayerTransform = &player.GetTransform();
        PlayerPerson = player.Person;
        PlayerAllies = player.GetComponent<AllyControlSystem>();
        Detector = player.Detector;
        // Distances work from here on, but the map cell and the terra under the player wait for
        // the first SetPlayerPosition.
        PlayerPosition = PlayerTransform->Position();
        if (Hider)
            Hider->FollowPlayer = PlayerTransform;
        IsPlayer = true;
        if (PlayerPerson)
            Fraction = PlayerPerson->GetEFraction();
    }

    void PlayerLinks::SetPlayerPosition(Vector3 position)
    {
        PlayerPosition = position;
        playerMapCoo_ = ClientPositionExt::GetMapPos(position);
        // The lookup needs the map cell computed just above, and GetPlace later judges the place
        // by this terra.
        terraUnderPlayer_ = ServerComponentsExt::GetTerra(playerMapCoo_);
        // Without a combat profile the last Vision stays in force.
        if (PlayerPerson && PlayerPerson->CombatProfile)
            Vision = PlayerPerson->CombatProfile->Common.Vision.GetValue();
    }

    void PlayerLinks::OnDestroy()
    {
        // PlayerPosition, Place and Vision keep their last values, so questions about distance are
        // still answered, from where he last was.
        IsPlayer = false;
        PlayerPerson = nullptr;
        PlayerTransform = nullptr;
        PlayerOriginal = nullptr;
        PlayerAllies = nullptr;
        Detector = nullptr;
        GameEvents::IsPlayer = false;
    }

    void PlayerLinks::SetActive(bool isActive)
    {
        // The flag is kept even when there is no avatar to show. ShowPlayer called directly
        // changes the renderers but not what IsActive answers.
        isActive_ = isActive;
        ShowPlayer(isActive);
    }

    void PlayerLinks::ShowPlayer(bool show)
    {
        if (!PlayerPerson)
            return;
        // Only the renderers are switched; the avatar's other components are left as they are.
        for (auto* renderer : PlayerPerson->GetComponentsBelow<Renderer>(true))
            renderer->SetEnabled(show);
    }

    void PlayerLinks::BattleStart()
    {
        // Repeated calls during a fight do nothing. After BattlePreFinish the active flag is down,
        // so a new attack starts the battle again although IsBattle is still true.
        if (IsBattleActive)
            return;
        IsBattle = true;
        IsBattleActive = true;
        if (PlayerAllies)
            PlayerAllies->StartBattle();
        // The flags are already up here, so listeners that ask find the battle running.
        GameEvents::RiseOnBattleStart();

        // About half of the battles open with a spoken line in a bubble, the others with the
        // hero's voice; it is never both.
        if (Chance::Source().NextDouble() > 0.5)
            ShowHeroReplica(EReplica::StartBattle);
        else
            AudioCollection::PlayHeroVoice(PlayerModel::I->Character->HeroType, "_fight");
    }

    void PlayerLinks::BattlePreFinish()
    {
        // An ally who still fights holds this back, so it takes another call once he is done.
        // IsBattle stays true until BattleFinish.
        if (!IsBattleActive || (PlayerAllies && PlayerAllies->IsAnyAllyInBattle()))
            return;
        IsBattleActive = false;
        GameEvents::RiseOnBattlePreFinish();
    }

    void PlayerLinks::BattleFinish()
    {
        // Unlike the start, this has no check for a running battle: each call resets the energies,
        // raises the event and makes the hero speak.
        IsBattle = false;
        IsBattleActive = false;
        if (PlayerAllies)
            PlayerAllies->FinishBattle();
        if (PlayerOriginal)
            PlayerOriginal->InitCastProfile();
        if (PlayerPerson)
        {
            Restart(PlayerPerson->Fury);
            Restart(PlayerPerson->Morale);
        }
        GameEvents::RiseOnBattleFinish();
        ShowHeroReplica(EReplica::StopBattle);
    }

    EHeroPlace PlayerLinks::GetPlace()
    {
        // One lookup serves a whole second: with lastRaycast_ at 100, calls at 100 return the
        // stored Place and the first call at 101 looks again. A value from SetPlace therefore
        // lasts only until the next lookup.
        if (lastRaycast_ < Times::Now)
        {
            lastRaycast_ = Times::Now;
            Place = FindPlace(PlayerPerson, terraUnderPlayer_);
        }
        return Place;
    }

    void PlayerLinks::ShowLight(float dayCoef)
    {
        // IsPodval reads the stored Place without a new lookup, so the light depends on when
        // GetPlace last ran. In a normal place 0.49 turns it on and 0.5 does not.
        if (PlayerOriginal)
            PlayerOriginal->ShowLight(dayCoef < DarkEnoughForLight || IsPodval());
    }

    bool PlayerLinks::IsNear(Vector3 point, float distance)
    {
        // The limit itself is outside: a point at exactly the given distance is not near, and with
        // Vision still 0 nothing is in sight.
        return GetDistance(point) < distance;
    }

    bool PlayerLinks::IsInVision(Vector3 point)
    {
        return IsNear(point, Vision);
    }

    bool PlayerLinks::IsInVision(Vector3 point, float dy)
    {
        // The limit on height comes on top of the normal sight and is tested only for points that
        // pass it.
        return IsInVision(point) && MathExtensions::IsInRadius(PlayerPosition.Y, point.Y, dy);
    }

    float PlayerLinks::GetDistance(Vector3 point)
    {
        return ClientPositionExt::GetDistance(PlayerPosition, point);
    }

    float PlayerLinks::GetDistance(const Component& target)
    {
        return ClientPositionExt::GetDistanse(PlayerPosition, target);
    }

    bool PlayerLinks::IsOnOneLand(Vector3 point)
    {
        // This compares with the cell of the last SetPlayerPosition, which a new avatar does not
        // have until that has run.
        return ClientPositionExt::IsOnOneLand(point, playerMapCoo_);
    }

    bool PlayerLinks::IsFriendOf(const Person& person)
    {
        // The player's side is the Fraction copied in Init, so a later change in the person does
        // not show here.
        return FractionExt::GetFraction(Fraction).IsAlly(person.GetEFraction());
    }

    void PlayerLinks::ShowReplica(const std::string& text)
    {
        if (IsPlayer)
            PlayerPerson->ShowReplica(text);
    }

    void PlayerLinks::ShowReplica(EReplica group)
    {
        if (IsPlayer)
            PlayerPerson->ShowReplica(group);
    }

    void PlayerLinks::ShowReplicaSystem(const std::string& text)
    {
        SayForItself(text, Colors::ReplicaInfo, InfoSeconds);
    }

    void PlayerLinks::ShowReplicaAttention(const std::string& text)
    {
        SayForItself(text, Colors::ReplicaAttention, AttentionSeconds);
    }

    void PlayerLinks::ShowHeroReplica(EReplica group)
    {
        // The line is drawn at random for the hero's kind and then takes the same way as any plain
        // text.
        if (IsPlayer)
            ShowReplica(TextLocalExt::GetRandomReplica(PlayerModel::I->Character->HeroType, group));
    }

    void PlayerLinks::ShowReplicaDebug(const std::string& text)
    {
        // Without an avatar the text goes to the rules library's error log, so it isn't lost.
        if (IsPlayer)
            ShowReplica(text);
        else
            CLog::Error(text);
    }

    void PlayerLinks::PlayOuterSoundBindTarget(const std::string& sound)
    {
        if (IsPlayer)
            AudioCollection::PlayOuterSoundBindTarget(PlayerTransform->GetObject(), sound);
    }

    void PlayerLinks::StopPlaySound()
    {
        if (IsPlayer)
            AudioCollection::StopResumePlaySound(PlayerTransform->GetObject(), false);
    }
}
