/*
 * Builds the console column that acts on the player's own hero: buffs, damage, movement,
 * experience, voice and starting bonuses. Each row holds an action or a server command, and the
 * actions mostly reach the hero through PlayerLinks and the stored character through PlayerModel,
 * both looked up on the tap. They need a hero in the world, as most of them use the links without
 * a test. The nested Pyramid column differs: it keeps a link to the hero it was built for.
 */
#include "client/battle/buffs/PersonBuff.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/battle/units/PersonList.h"
#include "client/chat/ChatController.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/dev/DeveloperStatsGroupController.h"
#include "client/dev/actions/HeroActions.h"
#include "client/dev/actions/WorldActions.h"
#include "client/dev/console/Groups.h"
#include "client/heroes/growth/ChangeLeagueController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/audio/AudioCollection.h"
#include "client/ui/MessageBox.h"
#include "client/ui/UIObjects.h"
#include "common/equipment/abilities/EBuff.h"
#include "common/equipment/combat/EVisualEffect.h"
#include "common/player/Player.h"
#include "common/player/bonuses/EStartMapBonus.h"
#include "common/player/heroes/Character.h"
#include "common/protocol/EServerCommand.h"
#include "common/util/Util.h"
#include "platform/navigation/NavAgent.h"
#include "platform/scenes/Scenes.h"

namespace Trelvane::Client::Console
{
    namespace
    {
        using C = EServerCommand;

        constexpr float ReadingSeconds = 500;

        // Gives a reference, so the player's person must exist when it is called. The rows call it
        // inside their actions, which lets the column be built before there is a person.
        Person& Me()
        {
            return *PlayerLinks::PlayerPerson;
        }

        // Searches the scenes on every call and may come back with null, so the caller has to test
        // the result.
        ChatController* TheChat()
        {
            return Scenes::FindComponent<ChatController>(true);
        }

        // ---- kinds of rows ----

        Row BuffRow(const std::string& label, Color mark, Ref<PersonBuff> (*make)())
        {
            // Takes a maker instead of a finished buff, so that every tap adds a buff object of
            // its own and does not hand the same one to the person twice.
            return Plain(label, mark, [make] { Me().AddBuff(make(), nullptr); });
        }

        Row EnergyRow(const std::string& label, EEnergy energy)
        {
            return Plain(label, Red, [energy] { EnergoDamage(energy); });
        }

        Row WarpRow(const std::string& label, float height)
        {
            // The height is added to the second component of the position: -3 takes the hero down
            // and 3 takes it up, while the other two components stay.
            return Plain(label, Cyan,
                         [height]
                         {
                             // Without an agent the tap does nothing. PlayerOriginal itself has to
                             // be set, as only its agent is tested.
                             if (const auto& agent = PlayerLinks::PlayerOriginal->Agent)
                                 agent->Warp(PlayerLinks::PlayerPosition + Vector3{0, height, 0});
                         });
        }

        // ---- what they do ----

        Ref<PersonBuff> HundredfoldShots()
        {
            // The return type has to be spelled out: without it the lambda would return a copy of
            // the attribute, and the multiplier would not reach the profile. Only the ranged
            // damage of the right hand is affected.
            const auto get = [](CombatProfile& profile) -> Atribute& { return profile.RightHand.RangeDamage; };
            return PersonBuff::MulAttribute(get, 100, 10, EBuff::DamageX, EVisualEffect::None);
        }

        void AddExperience()
        {
            // Gives a share from 0.1 up to 0.5 of what the next level needs. A random number of
            // 0.5 makes 0.1 + 0.4 * 0.5 = 0.3.
            const double share = 0.1 + 0.4 * Util::Rnd.NextDouble();
            const auto needed = PlayerModel::I->Character->NextLevelExperience();
            // The cast cuts off the fraction: 0.3 of 1005 is 301.5 and goes out as 301.
            ServerController::Game->SendSetExperience(static_cast<int>(needed * share));
        }

        // One pass over the person list that keeps the closest so far. It does not ask which side
        // a person is on, so an ally may be chosen too.
        void AttackNearest()
        {
            Person* nearest = nullptr;
            float least = 0;
            for (const auto& person : PersonList::I().All)
            {
                // The list can hold empty entries. The player must be skipped as well, or its own
                // distance of zero would win over the others.
                if (!person || person == PlayerLinks::PlayerPerson)
                    continue;
                const float distance =
                    ClientPositionExt::GetDistanse(PlayerLinks::PlayerTransform->Position(), *person);
                // The first candidate is taken without comparing, so the starting 0 in least never
                // counts. Distances of 7, 4 and 9 leave the person at 4; on a tie the earlier one
                // in the list stays.
                if (nearest && distance >= least)
                    continue;
                nearest = person;
                least = distance;
            }
            // Nobody else in the list means no attack.
            if (nearest)
                Me().ForceAttak(*nearest);
        }

        void Speak()
        {
            // Must come before the call below, so that the voice starts from the same value on
            // each tap, whatever earlier voices left here.
            AudioCollection::NextHeroVoice = 0;
            AudioCollection::PlayHeroVoice(PlayerModel::I->Character->HeroType);
        }

        void ShowStages()
        {
            const auto& profile = PlayerModel::I->Character->CombatProfile;
            // The stored character's profile goes first, and the person in the world is asked only
            // if there is none. In that case the person's own profile has to exist.
            MessageBox::I().Show((profile ? profile : Me().CombatProfile)->GetProfileCalcStages(), ReadingSeconds);
        }

        Rows FirstBonuses()
        {
            Rows rows;
            // The rows follow the enum, so a new bonus gets its row without a change here. Each
            // action keeps its own copy of the bonus, as the loop variable is gone by the time of
            // the tap.
            for (const auto bonus : ValuesOf<EStartMapBonus>())
                rows.push_back(Plain(TextLocalExt::Name(bonus), Blue,
                                     [bonus]
                                     {
                                         PlayerModel::I->Player->Achivements.AddStartBonusDebug(bonus);
                                         // Announced after the bonus is added, so that whoever
                                         // reacts to the update finds it in the player's
                                         // achievements.
                                         PlayerModel::I->OnUpdatePlayerProfile();
                                     }));
            return rows;
        }

        Rows Pyramid()
        {
            // The hero is captured once, while the column is built, and shared by the rows below.
            // After the hero has been replaced, the column must be built again to act on the new
            // one.
            const auto row =
                [hero = PlayerLinks::PlayerOriginal](const std::string& label, void (PlayerOriginal::*act)())
            {
                return Plain(label, Red,
                             [hero, act]
                             {
                                 // A hero that is gone makes the tap do nothing. Get() supplies
                                 // the raw pointer that the call through a pointer to member works
                                 // on.
                                 if (hero)
                                     (hero.Get()->*act)();
                             });
            };
            return {
                row("В повозку", &PlayerOriginal::DoTransport),
                row("Из повозки", &PlayerOriginal::RemoveTransport),
                row("Таймсфера ", &PlayerOriginal::CreateTimeSphere),
                row("Убрать Таймсфера ", &PlayerOriginal::TimeSphereRmove),
                row("Дрон ", &PlayerOriginal::DronKing),
                row("Убрать Дрон ", &PlayerOriginal::RemoveDronKing),
            };
        }
    }

    // Two position rows look alike but work differently: "Set position" writes the transform,
    // while "Reset position" warps the navigation agent and so needs one. Both ask
    // GetRandonPosition for a point, so neither leads back to where the hero stood. "Big vision"
    // adds 1 to the coefficient on every tap, and no row here takes it back.
    Rows Hero()
    {
        // The panel is not asked whether it is open. The flag starts as false with each build, so
        // the first tap opens the panel, and if it was already open it takes a second tap to close
        // it.
        const auto showsStats = MakeRef<bool>(false);
        const auto turnStats = [showsStats]
        {
            *showsStats = !*showsStats;
            UIObjects::DeveloperStats()->SetActive(*showsStats);
        };
        // clang-format off
        return {
            Plain    ("Suicide",                Black,  [] { Me().Death(nullptr, false); }),
            Command  ("Пересчитать скилл",      C::DayCalcSkill),
            BuffRow  ("Баф на 100 урона",       Green,  &HundredfoldShots),
            Plain    ("Голос",                  Cyan,   &Speak),
            WarpRow  ("Вниз",                   -3),
            WarpRow  ("Вверх",                  3),
            Plain    ("Поменять профиль",       Yellow, &ChangeProfile),
            Plain    ("Просмотр профиля",       Yellow, &ShowStages),
            Plain    ("Stats",                  Blue,   turnStats),
            Plain    ("Respek",                 Blue,   [] { UIObjects::ChangeLeague()->Show(true); }),
            Plain    ("Respek admin",           Blue,   [] { UIObjects::ChangeLeague()->ActiveCheat(); }),
            Plain    ("Big vision",             Grey,   [] { Me().CombatProfile->Common.Vision.Coef += 1; }),
            Plain    ("Add XP",                 Cyan,   &AddExperience),
            Plain    ("LevelUp",                Cyan,   &LevelUp),
            Plain    ("New skill",              Cyan,   &AddSkill),
            Plain    ("Add health",             Cyan,   &AddHealth),
            BuffRow  ("Баф скорость",           Cyan,   +[] { return PersonBuff::Speedup(5, 5); }),
            EnergyRow("Damage vitality",        EEnergy::Electro),
            EnergyRow("Damage morale",          EEnergy::Ice),
            EnergyRow("Damage fury",            EEnergy::Fire),
            Plain    ("Damage",                 Red,    [] { HurtHero(50); }),
            Plain    ("Damage all 100",         Red,    [] { HurtAll(100); }),
            Plain    ("AttakNearest",           Red,    &AttackNearest),
            Plain    ("Set position",           Grey,   [] { PlayerLinks::PlayerTransform->SetPosition(GetRandonPosition()); }),
            Plain    ("Reset position",         Grey,   [] { PlayerLinks::PlayerOriginal->Agent->Warp(GetRandonPosition()); }),
            Plain    ("On/Off",                 Grey,   [] { SceneComponentsExt::SwichActive(Me()); }),
            Plain    ("Все статы ",             Blue,   [] { if (auto* chat = TheChat()) chat->IsShowAllStats = !chat->IsShowAllStats; }),
            Command  ("Заполнить ачивки",       C::AddAchivements),
            Command  ("Очистить ачивки",        C::DeleteAchivements),
            BuffRow  ("Баф на неуяз на минуту", Blue,   +[] { return PersonBuff::Immortal(60); }),
            Group    ("Стартовые бонусы",       Blue,   &FirstBonuses),
            Group    ("Пирамида",               White,  &Pyramid),
        };
        // clang-format on
    }
}
