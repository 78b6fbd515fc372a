/*
 * Fills two groups of the developer menu: Reverses edits the plan of reverse attacks held on the
 * client, and Bosses adds and commands bosses and acts on the hero's target. The rows look up the
 * plan, the map or the target at the tap, so they follow the fight as it changes. Changes to
 * attacks and persons are made on local objects, while PromoteBoss sends a command to the server.
 */
#include "client/battle/bosses/BossController.h"
#include "client/battle/map/KillAll.h"
#include "client/battle/reverse/ReverseAttackActive.h"
#include "client/battle/reverse/ReverseAttackSystem.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/battle/units/TargetsList.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/actions/Spawning.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/DeveloperUIController.h"
#include "client/dev/console/Groups.h"
#include "client/dev/groups/Common.h"
#include "client/terrain/terra/TerraApostateController.h"
#include "client/toolkit/PlayerLinks.h"
#include "common/protocol/EServerCommand.h"
#include "common/protocol/requests/BossComand.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/TerraBoss.h"
#include "common/terra/holding/PlayerReverseAttacks.h"
#include "common/util/Util.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client::Console
{
    using C = EServerCommand;

    namespace
    {
        // ---- reverse attacks: as this device knows them ----

        PlayerReverseAttacks& Plan()
        {
            // A reference to the system's own list, so the edits made through it take effect
            // there.
            return ReverseAttackSystem::AttackList();
        }

        // Moves only the entry at the front and leaves the others at their times. An empty plan is
        // left as it is.
        void HurryFirstAttack()
        {
            if (!Plan().Attacks.empty())
                Plan().Attacks.front()->Time = Times::After(10);
        }

        // Attacks already under way keep their own counts, so clearing the plan alone would not
        // reach them. Both the total and the current wave are set to zero, and entries without an
        // attack are skipped.
        void DropWaves()
        {
            Plan().Waves = 0;
            for (const auto& active : ReverseAttackSystem::I->ActiveAttacks)
                if (active && active->Attack)
                    active->Attack->Waves = active->Attack->WavesCurrent = 0;
        }

        // ---- the hero's main target ----

        Row TargetRow(const std::string& label, const std::function<void(Person&)>& act)
        {
            return Plain(label, Red,
                         [act]
                         {
                             // The main target is asked for at each tap, so the row follows the
                             // hero's choice. Without a target nothing is done.
                             if (auto* target = PlayerLinks::PlayerPerson->TargetsList->MainPerson())
                                 act(*target);
                         });
        }

        // Kills everyone but the main target, the main player, buildings, Mahpella and those
        // already dead. Without a target, nobody is spared on that account.
        void KillOthers()
        {
            const auto* spared = PlayerLinks::PlayerPerson->TargetsList->MainPerson();
            // Loops over a copy, because a death may take a person out of the list and would then
            // upset a loop over the original.
            for (const auto& person : std::vector(PersonList::I().All))
                if (person && person != spared && !person->IsMainPlayer && !person->IsDead() && !person->Building &&
                    person->Id != EMob::Mahpella)
                    person->Death(nullptr, false);
        }

        // ---- bosses ----

        void PromoteBoss()
        {
            // Considers only bosses of the map now shown and picks one at random at each tap. With
            // none there, nothing is sent.
            const auto& bosses = ShownMap().Bosses;
            if (!bosses.empty())
                ServerController::Game->SendBossCommand(Util::Rnd.Pick(bosses), EBossComand::Progressia);
        }

        void ChaseBosses()
        {
            for (auto* boss : Scenes::FindComponents<BossController>())
                boss->ForceRun(EBossRuningType::Vosvratka);
        }

        Rows Apostates()
        {
            // This is the number of rows and not the highest level: the levels run from 0 to 8.
            constexpr int Levels = 9;
            Rows rows;
            for (int level = 0; level < Levels; ++level)
                rows.push_back(Plain(fmt::format("Ур {}", level), Red,
                                     [level] { TerraApostateController::SpawnApostates(EMob::SpecCroc, level); }));
            return rows;
        }
    }

    // "+1x" raises only the plan's count, so three taps from 0 make it 3. "Vozvratka 1x" puts it
    // back to 0 and clears the running attacks as well.
    Rows Reverses()
    {
        // clang-format off
        return {
            Plain("Vozvratka After 10s", Red, &HurryFirstAttack),
            Plain("Vozvratka +1x",       Red, [] { ++Plan().Waves; }),
            Plain("Vozvratka 1x",        Red, &DropWaves),
            Plain("Vozvratka stop",      Red, &StopReverses),
            Plain("Bugi go home",        Red, [] { PersonList::I().MobsGoHome(-1, false); }),
        };
        // clang-format on
    }

    // "TargetDamage71%" sets the health share to 0.29 and does not subtract, so of 1000 points 290
    // remain and a second tap takes off no more. The rows for regeneration and movement set a
    // factor to 0. "NoDamage" here turns over the hero's own flag, not the static one in
    // MainConstants.
    Rows Bosses()
    {
        // Each tap adds it once more, to the column that was opened last.
        const auto addUtils = []
        { DeveloperUIController::I->InitButton(Plain("Убегать как по возвратке", Yellow, &ChaseBosses)); };
        // clang-format off
        return {
            Plain    ("AddBoss",            Red,    [] { AddMob(MobTypeList::Get().Bugs.Bosses); }),
            Command  ("AddBoss ToSilver",   C::AddBossToSilver),
            Command  ("Время босса 1м",     C::BossTimer1m),
            Plain    ("Boss progress",      Yellow, &PromoteBoss),
            Command  ("Boss capture terra", C::BossCaptureTerra),
            Command  ("Boss terra near",    C::BossCaptureTerraNear),
            Plain    ("Utils ",             Red,    addUtils),
            Plain    ("Kill all",           Red,    [] { KillAll(false); }),
            Plain    ("KillAllExeptTarget", Red,    &KillOthers),
            TargetRow("Kill Target",        [](Person& target) { target.Death(nullptr, false); }),
            TargetRow("TargetRegenOff",     [](Person& target) { target.CombatProfile->Common.Regen.Coef = 0; }),
            TargetRow("TargetDamage71%",    [](Person& target) { target.SetHealthCoef(0.29F); }),
            TargetRow("TargetNotMove",      [](Person& target) { target.CombatProfile->Common.Movement.Coef = 0; }),
            Plain    ("NoDamage",           Yellow, [] { PlayerLinks::PlayerPerson->IsNoDamage = !PlayerLinks::PlayerPerson->IsNoDamage; }),
            Group    ("Супостаты",          Red,    &Apostates),
        };
        // clang-format on
    }
}
