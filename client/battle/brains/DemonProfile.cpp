/*
 * Once a second decides whether a demon burns, waits or leaves, and on his death puts other demons
 * in his place. A dead one only has his fire put out; one whom the hero has left counts down to
 * his departure, and until then burns like the rest unless he is in the podval. Death arrives by
 * the unit's own event, and the new demons come through the spawn point of the terra where he
 * fell.
 */
#include "client/battle/brains/DemonProfile.h"

#include "base/Records.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hits/animation/CombatAnimationBosses.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "common/terra/MobTypeList.h"
#include "platform/maths/Chance.h"

namespace Trelvane::Client
{
    RECORDS(DemonProfile)

    float DemonProfile::BurnRate(EMob demon)
    {
        // At 0.05 a flyer who isn't healed lasts some 20 burns, a boss at 0.01 some 100. Kinds not
        // named here lose nothing.
        switch (demon)
        {
        case EMob::DemonHenchman: return 0.02f;
        case EMob::DemonFlyer: return 0.05f;
        case EMob::DemonPolzun: return 0.03f;
        case EMob::DemonBoss: return 0.01f;
        case EMob::DemonBug: return 0.04f;
        default: return 0;
        }
    }

    void DemonProfile::OnWake()
    {
        person_ = GetComponent<Person>();
        second_ = FrameSkiper(1);
        burning_ = &AudioCollection::InitAudioSourceLoop(GetObject(), AudioCollection::DemonBurn, 1, EChannel::FX,
                                                         AudioCollection::DemonBurnDist());
    }

    void DemonProfile::OnStart()
    {
        person_->OnDie.Add(&DemonProfile::OnDie);
        person_->InitAnimator(MakeRef<CombatAnimationBosses>(*person_));
        person_->CombatAnim->OnAttack = Lifetime(this).Guard([this] { HitEffekt->Play(); });
    }

    void DemonProfile::OnFrame()
    {
        constexpr float leavingSeconds = 0.5f;

        if (!second_.Frame())
            return;
        if (person_->IsDead())
            return Burn(false);
        // A check with the hero in reach refills the count. Out of reach, the values 2, 1 and 0
        // let him stay; the fourth check in a row finds -1 and sends him off.
        if (!IsHeroOutOfReach())
            CurTimeToDeactivate = TimeToDeactivate;
        else if (CurTimeToDeactivate-- < 0)
        {
            // Off first, so that no later check starts the leaving again.
            SetEnabled(false);
            return person_->Mob()->DeactivateEnemy(true, leavingSeconds);
        }
        Burn(!person_->IsInPodval());
    }

    bool DemonProfile::IsHeroOutOfReach() const
    {
        constexpr float farAway = 20, aStoreyAbove = 2, notQuiteAbove = 5;

        const auto here = person_->Position();
        const float distance = PlayerLinks::GetDistance(here);
        // A hero 3 higher is out of reach at distance 6 but not at 4; on the same level he is so
        // only beyond 20.
        return distance > farAway ||
               (PlayerLinks::PlayerPosition.Y - here.Y > aStoreyAbove && distance > notQuiteAbove);
    }

    void DemonProfile::Burn(bool isBurning)
    {
        Fire->SetActive(isBurning);
        if (!isBurning)
            return burning_->Stop();
        if (!burning_->IsPlaying())
            burning_->Play();
        person_->AddHealthCoefOnePice(-BurnRate(person_->Id));
    }

    void DemonProfile::OnDie(Person& killed, Person*)
    {
        if (killed.Id == EMob::DemonHenchman || killed.Id == EMob::DemonPolzun)
            InstantiateDemons(killed.Position(), 3, 1);
        else if (killed.Id == EMob::DemonBoss)
            InstantiateDemons(killed.Position(), 4, 3);
    }

    void DemonProfile::InstantiateDemons(Vector3 position, int count, int level)
    {
        constexpr float spread = 0.3f, chanceOfSmaller = 0.3f;

        auto* terra = ServerComponentsExt::GetTerra(position);
        if (!terra)
            return;
        for (int i = 0; i < count; ++i)
        {
            const auto& demon = *MobTypeList::Get().Demons.Enemies.at(static_cast<size_t>(level));
            terra->SpawnPoint()->InstantiateDemon(ClientPositionExt::InsideUnitCircle(position, spread), demon);
            // A fall carries over to the demons still to come: from level 3, one hit after the
            // first leaves the others at 2 or lower. The first is always of the given level, and 0
            // is the floor.
            if (level > 0 && Chance::Source().NextDouble() < chanceOfSmaller)
                --level;
        }
    }
}
