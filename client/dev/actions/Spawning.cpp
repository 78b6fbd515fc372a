/*
 * Puts fighters near the hero and builds the console rows whose buttons do so. Mobs come from the
 * spawn point of the terra under the hero, allies are cloned from their prefabs, and copies of
 * heroes go through Multiplayer before an EnemyProfile takes them over. The spawning itself waits
 * for a press, so whatever a button captures must still hold by then. Saved heroes are numbered
 * from 1 without gaps: counting, listing and deleting stop at the first number that is missing.
 */
#include "client/dev/actions/Spawning.h"

#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/spawning/SpawPointController.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/Multiplayer.h"
#include "client/dev/CloneDebugInfo.h"
#include "client/dev/actions/WeaponAbilityTestHelper.h"
#include "client/terrain/terra/TerraDataBehaviour.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/looks/PrefabExt.h"
#include "common/equipment/combat/EPersonTarget.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/results/OtherPlayerContainer.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/Saver.h"
#include "common/util/Util.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        constexpr Vector3 Beside{3, 1, 0};

        // Null without a terra under the hero; both callers test for that and then add nobody.
        SpawPointController* SpawnPoint()
        {
            auto* terra = PlayerLinks::GetTerraUnderPlayer();
            return terra ? terra->SpawnPoint() : nullptr;
        }

        Vector3 HeroPlace()
        {
            return PlayerLinks::PlayerTransform->Position();
        }

        // The test runs while the rows are built, not when a button is pressed, so it may refer to
        // things that live only as long as this call.
        template <class Test>
        Rows AddMobsWhere(Test test)
        {
            Rows rows;
            for (const auto& [id, kind] : MobTypeList::Get().Mobs)
            {
                if (!test(*kind))
                    continue;
                rows.push_back(Plain(NameOf(id), Red, [kind = kind] { AddMob(*kind); }));
                // The second button changes the side only after AddMob has returned a mob, because
                // the spawn point is not told a side.
                rows.push_back(Plain("+" + NameOf(id), Green,
                                     [kind = kind]
                                     {
                                         if (auto* mob = AddMob(*kind))
                                             mob->Person->SetFraction(EFraction::Player);
                                     }));
            }
            return rows;
        }

        // Both buttons of a kind share one PlayerAlly. As an enemy the clone takes only the Id
        // from it, to look up the mob type; as a friend it is given the ally itself, with its
        // Form.
        void AddAlly(const EnemyProfile& original, const Ref<PlayerAlly>& ally, bool isEnemy)
        {
            const auto place = ClientPositionExt::InsideUnitCircle(PlayerLinks::PlayerPosition, 5);
            auto& mob = *Clone(&original, {.Parent = PlayerLinks::PlayerTransform->GetObject().Parent(),
                                           .Position = place,
                                           .Rotation = Quaternion()});
            if (isEnemy)
                mob.InitEnemy(MobTypeList::GetMobType(ally->Id), PlayerModel::TerraForce(), EFraction::Enemy);
            else
                mob.InitAlly(ally);
            mob.SetMoveTypeFreeMove();
        }

        // Hands over each EBuff whose name begins with the prefix, together with its localized
        // name. The call to add happens at once, so it may capture the caller's locals by
        // reference.
        template <class Add>
        void ForAbilities(std::string_view prefix, Add add)
        {
            for (const auto buff : ValuesOf<EBuff>())
                if (NameOf(buff).starts_with(prefix))
                    add(buff, TextLocalExt::Name(buff));
        }

        std::string HeroPath(int number)
        {
            return SaveHeroPath + std::to_string(number);
        }

        void LoadHero(int number, EFraction side)
        {
            const auto copy = Saver::I->Load<OtherPlayerContainer>(HeroPath(number));
            if (!copy || !copy->Player || !copy->TerraPlayer)
                return Log::Error("This copy of a hero cannot be read: " + HeroPath(number));
            // One new id goes to both halves, which keeps them together, while two loads of the
            // same save become two different players.
            copy->Player->_id = copy->TerraPlayer->_id = Util::GetGuid();
            SpawnHero(*copy, side);
        }
    }

    // ---- mobs ----

    EnemyProfile* AddMob(const MobType& enemy)
    {
        auto* point = SpawnPoint();
        // The scatter is drawn around the offset and then added to the hero's place: for a hero at
        // (10, 0, 10) the mob lands within 0.3 of (13, 1, 10).
        const auto place = HeroPlace() + ClientPositionExt::InsideUnitCircle(Beside, 0.3F);
        auto* mob = point ? point->InstantiateMob(place, enemy, -1) : nullptr;
        if (mob)
            mob->SetMoveTypeFreeMove();
        return mob;
    }

    EnemyProfile* AddMob(const std::vector<Ref<const MobType>>& enemies)
    {
        // The empty list is caught first, since there would be nothing to pick from.
        return enemies.empty() ? nullptr : AddMob(*Util::Rnd.Pick(enemies));
    }

    void AddTestEnemy()
    {
        // Takes the last entry of the bugs' list, which must not be empty. Damage is switched off
        // below even if no mob could be added.
        if (auto* mob = AddMob(*MobTypeList::Get().Bugs.Enemies.back()))
            mob->SetMoveTypeNotMove();
        MainConstants::NoDamage = true;
    }

    void OnAddEnemyButtonClick()
    {
        if (auto* point = SpawnPoint())
            point->InstantiateMob(ClientPositionExt::InsideUnitCircle(HeroPlace(), 4));
    }

    Rows AddMobs(std::string_view prefix)
    {
        return AddMobsWhere([prefix](const MobType& kind) { return NameOf(kind.Id).starts_with(prefix); });
    }

    Rows AddMobs(EPersonTarget group)
    {
        return AddMobsWhere([group](const MobType& kind) { return HasAll(kind.CombatProfile()->PersonGroup, group); });
    }

    Rows AddAllyButtons(int form)
    {
        Rows rows;
        for (const auto& [id, kind] : MobTypeList::Get().Mobs)
        {
            if (!NameOf(id).starts_with("Ally"))
                continue;
            // A new PlayerAlly for each kind, because the buttons keep it; a single one reused by
            // the loop would leave them all with the last id.
            const auto ally = MakeRef<PlayerAlly>();
            ally->Id = id;
            ally->Form = form;
            const auto* original = PrefabExt::GetPrefab(*ally);
            // Kinds without a prefab for this form get no buttons, and neither do those whose
            // prefab name begins with "DroidX1". The pointer is kept by the buttons, so the prefab
            // has to outlive them.
            if (!original || original->Name().starts_with("DroidX1"))
                continue;
            const auto label = NameOf(id) + std::to_string(form);
            rows.push_back(Plain(label, Red, [original, ally] { AddAlly(*original, ally, true); }));
            rows.push_back(Plain(label, Blue, [original, ally] { AddAlly(*original, ally, false); }));
        }
        return rows;
    }

    // ---- abilities ----

    Rows CreateMobSAbilkoy()
    {
        Rows rows;
        const auto add = [&rows](EBuff buff, const std::string& name)
        {
            rows.push_back(Plain(name, Yellow,
                                 [buff]
                                 {
                                     // Each press brings a new mob that stands still and carries a
                                     // helper of its own. The ability is chosen right away but
                                     // started through Delay(1), not within the click.
                                     auto* mob = AddMob(*MobTypeList::Get().Bugs.Enemies.back());
                                     if (!mob)
                                         return;
                                     mob->SetMoveTypeNotMove();
                                     MainConstants::NoDamage = true;
                                     auto& helper = mob->GetObject().AddComponent<WeaponAbilityTestHelper>();
                                     helper.eBuff = buff;
                                     helper.Delay(1, [mob, &helper] { helper.StartBuf(*mob->Person); });
                                 }));
        };
        ForAbilities("Weapon", add);
        return rows;
    }

    Rows AddAbilites(std::string_view prefix)
    {
        Rows rows;
        // The hero gets his helper while the rows are built, so his person must exist by then. One
        // helper serves all these buttons, which is why each sets eBuff just before StartBuf.
        auto& helper = PlayerLinks::PlayerPerson->GetObject().GetOrAddComponent<WeaponAbilityTestHelper>();
        const auto add = [&](EBuff buff, const std::string& name)
        {
            rows.push_back(Plain(name, Red,
                                 [buff, helper = Link<WeaponAbilityTestHelper>(&helper)]
                                 {
                                     // The hero's object may be gone when the button is pressed;
                                     // the link is then empty and the press does nothing.
                                     if (!helper)
                                         return;
                                     helper->eBuff = buff;
                                     helper->StartBuf(*PlayerLinks::PlayerPerson);
                                 }));
        };
        ForAbilities(prefix, add);
        return rows;
    }

    // ---- heroes ----

    int CountHeroes()
    {
        // With saves 1, 2 and 3 the loop stops at 4, the number under which SaveHero stores the
        // next copy.
        int number = 1;
        while (Saver::I->Exists(HeroPath(number)))
            ++number;
        return number;
    }

    void SaveHero()
    {
        const auto& model = *PlayerModel::I;
        // The type is stored as Enemy for each copy; the side it fights on is chosen later, by the
        // button that loads it.
        const OtherPlayerContainer copy{.Type = EOtherPlayer::Enemy,
                                        .Player = model.Player,
                                        .TerraPlayer = model.TerraPlayer,
                                        .CombatProfile = PlayerLinks::PlayerPerson->CombatProfile};
        Saver::I->Save(HeroPath(CountHeroes()), copy);
    }

    void DeleteHeroes()
    {
        // Goes upward and looks one number ahead each time, so the gap left by a deleted save does
        // not end the loop early.
        for (int number = 1; Saver::I->Exists(HeroPath(number)); ++number)
            Saver::I->Delete(HeroPath(number));
    }

    Rows SavedHeroes()
    {
        Rows rows;
        for (int number = 1; number < CountHeroes(); ++number)
        {
            const auto name = "Hero " + std::to_string(number);
            rows.push_back(Plain("- " + name, Red, [number] { LoadHero(number, EFraction::Enemy); }));
            rows.push_back(Plain("+ " + name, Green, [number] { LoadHero(number, EFraction::Player); }));
        }
        return rows;
    }

    void SpawnHero(const OtherPlayerContainer& profile, EFraction eFraction)
    {
        // Needs both the avatar and the character; if either is missing, the setup below is left
        // out.
        const auto other = Multiplayer::I().OnAddPlayer(profile);
        if (!other->Original || !other->Character)
            return;
        auto& avatar = *other->Original;
        avatar.GetTransform().SetPosition(HeroPlace() + Beside);
        auto& brain = avatar.GetObject().GetOrAddComponent<EnemyProfile>();
        if (avatar.Agent)
            avatar.Agent->Radius = 0.5F;
        // InitPlayer is told Enemy whatever side was asked for, so SetFraction has to follow it.
        brain.InitPlayer(other->Character, EFraction::Enemy);
        // The avatar's own component and its detector are turned off, while the EnemyProfile on
        // the same object stays on.
        avatar.SetEnabled(false);
        if (avatar.Detector)
            avatar.Detector->SetEnabled(false);

        auto& person = *avatar.Person;
        if (profile.CombatProfile)
            person.SetCombatProfile(profile.CombatProfile);
        // Set after the saved combat profile is in place; the other way round, that profile would
        // bring its own Priority and this one would be lost.
        person.CombatProfile->Priority = {EPersonTarget::Player};
        person.OnDie.Add([](Person& killed, Person*) { killed.DeathRemove(false); });
        person.SetFraction(eFraction);
        avatar.GetObject().AddComponent<CloneDebugInfo>().Init(avatar);
    }
}
