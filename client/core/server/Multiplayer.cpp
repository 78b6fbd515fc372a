/*
 * Keeps the other players met in this run, gives them avatars, and passes unit movements to and
 * from the server. A player enters through OnAddPlayer, which joins his holding to the map, finds
 * or makes his entry, and sets IsMultiplayer, without which SendMove stays silent. An attack by a
 * party takes the same way, then turns the avatar into an enemy and spawns the units of both sides
 * around their leaders. Units are registered in Persons by object number, the key by which OnMove
 * finds them. The map model must exist before anybody is added.
 */
#include "client/core/server/Multiplayer.h"

#include <algorithm>
#include <stdexcept>

#include <fmt/format.h>

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GlobalGridController.h"
#include "client/battle/allies/AllyControlSystem.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/DetectorPlayer.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/terrain/map/GlobalMapGenerator2.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "common/equipment/CharacterEquipment.h"
#include "common/operations/OperationParty.h"
#include "common/operations/OperationPartyAttack.h"
#include "common/operations/OperationPartyMember.h"
#include "common/player/Player.h"
#include "common/protocol/results/OtherPlayerContainer.h"
#include "common/terra/BaseTerra.h"
#include "common/terra/buildings/Building.h"
#include "common/terra/holding/PlayerAlly.h"
#include "common/terra/holding/TerraPlayer.h"
#include "common/util/CLog.h"
#include "platform/navigation/NavAgent.h"
#include "platform/objects/Clone.h"
#include "platform/time/Clock.h"

namespace Trelvane::Client
{

    namespace
    {
        // What the map knows of the player becomes what he brings.
        Ref<TerraPlayer> EnterMap(const Ref<TerraPlayer>& holding)
        {
            if (!GlobalMapGenerator2::Model)
                throw std::logic_error("another player came before the map");
            auto& players = GlobalMapGenerator2::Model->Players;
            // One holding per id: a known player keeps the object that the map already has, and
            // the new data is copied into it, so whoever holds that object sees the change.
            const auto known = std::ranges::find(players, holding->_id, &TerraPlayer::_id);
            if (known == players.end())
                return players.emplace_back(holding);
            // The caller may pass the very object that the map holds; then there is nothing to
            // copy.
            if (*known != holding)
                (*known)->CopyFrom(*holding);
            return *known;
        }

        // The avatar fights for the other side, led by a brain in place of a player.
        void MakeEnemy(PlayerOriginal& avatar, const Ref<Character>& hero)
        {
            avatar.GetObject().GetOrAddComponent<EnemyProfile>().InitPlayer(hero, EFraction::Enemy);
            avatar.SetEnabled(false);
            if (avatar.Detector)
                avatar.Detector->SetEnabled(false);
            if (!avatar.Person)
                return;
            // The profile must have been calculated by now; the attack overload of OnAddPlayer
            // does that before it comes here.
            avatar.Person->CombatProfile = hero->CombatProfile;
            avatar.Person->OnDie.Add([](Person& killed, Person*) { killed.DeathRemove(false); });
        }

        void HideWhileAlive(BuildingFrontController& building, const Link<Person>& enemy)
        {
            building.SetActive(false);
            if (enemy)
                enemy->OnDie.Add(&building, [&building](Person&, Person*) { building.SetActive(true); });
        }
    }

    Multiplayer& Multiplayer::I()
    {
        static Multiplayer instance;
        return instance;
    }

    Ref<OtherPlayer> Multiplayer::GetPlayer(const std::string& id) const
    {
        // Each entry's Player is dereferenced, so an entry must get its Player in the same call
        // that adds it to the list.
        const auto found = std::ranges::find_if(Players, [&](const auto& other) { return other->Player->_id == id; });
        return found == Players.end() ? nullptr : *found;
    }

    Ref<OtherPlayer> Multiplayer::OnAddPlayer(const OtherPlayerContainer& other)
    {
        return OnAddPlayer(other.Player, other.TerraPlayer);
    }

    Ref<OtherPlayer> Multiplayer::OnAddPlayer(const Ref<Player>& player, const Ref<TerraPlayer>& holding)
    {
        if (!player || !holding)
            throw std::invalid_argument("another player came without profile or holding");
        // This comes before the list is touched: if there is no map it throws, and Players stays
        // as it was.
        const auto onMap = EnterMap(holding);
        auto other = GetPlayer(player->_id);
        // A player who is already known keeps his entry and only has its contents replaced, so
        // meeting him twice makes no duplicate.
        if (!other)
            other = Players.emplace_back(MakeRef<OtherPlayer>());
        // The link is empty for a new entry, and also once an earlier avatar is gone; in both
        // cases a fresh one is cloned. A living avatar is used again and only initialised with the
        // current hero.
        if (!other->Original)
            other->Original = Clone(PlayerModel::I->PlayerPrefab);
        other->TerraPlayer = onMap;
        other->Player = player;
        other->Character = player->GetCurrentCharacter();
        if (other->Original)
            other->Original->InitOtherPlayer(other->Character);
        IsMultiplayer = true;
        return other;
    }

    void Multiplayer::OnAddPlayer(const OperationPartyAttack& attack)
    {
        const auto& hero = attack.EnemyHero;
        if (!hero || !attack.Enemy || !attack.Party || !GlobalMapGenerator2::Model)
            throw std::invalid_argument("an attack without fighters, or without a map");
        const auto enemy = MakeRef<Player>("", "");
        enemy->Characters = {hero};
        // The armour is remembered before GetAddPlayer and put back after it, and only then is the
        // combat profile calculated. In another order the profile would be worked out from the
        // wrong armour, and MakeEnemy would hand that profile to the avatar.
        const auto worn = hero->Equipment->Armor;
        const auto holding = GlobalMapGenerator2::Model->GetAddPlayer(*enemy);
        hero->Equipment->Armor = worn; // he only looks like a newcomer, who would get the beginner's
        hero->CalculateCombatProfile();
        const auto other = OnAddPlayer(enemy, holding);

        auto& avatar = *other->Original;
        avatar.GetTransform().SetPosition(PlayerLinks::PlayerTransform->Position() + Vector3{3, 1, 0});
        MakeEnemy(avatar, hero);
        // Who stands beside the mesh takes no step, and buildings may stand there.
        constexpr float largestBuilding = 9;
        // The avatar was put at a fixed offset from the player, which need not lie on the mesh.
        // The search for a point on it reaches 9 units, as far as the largest building.
        if (avatar.Agent)
            avatar.Agent->Warp(GlobalGridController::GetNavMeshHit(avatar.GetTransform().Position(), largestBuilding));
        // Read after the warp, so that the base point is where he really stands and not the first
        // guess.
        avatar.GetComponent<EnemyProfile>()->BasePoint = avatar.GetTransform().Position();

        // The attackers gather around the avatar, the player's own party around the player. Both
        // lists are joined, because the leader's death ends the fight for both sides.
        auto fighters = SpawnParty(*attack.Enemy, avatar);
        std::ranges::copy(SpawnParty(*attack.Party, *PlayerLinks::PlayerOriginal), std::back_inserter(fighters));
        avatar.Person->OnDie.Add(
            [fighters](Person&, Person*)
            {
                // The handler holds its own copy of the links. Some may be empty by then, and the
                // dead are left alone; only living fighters are deactivated.
                for (const auto& fighter : fighters)
                    if (fighter && !fighter->Person->IsDead())
                        fighter->Deactivate(true);
            });
        // The building where the player landed, if it has a view, is out of sight during the fight
        // and returns when the leader dies.
        if (const auto landing = PlayerModel::I->Landing())
            if (auto* view = BuildingExt::GetView(*landing))
                HideWhileAlive(*view, avatar.Person);
    }

    std::vector<Link<EnemyProfile>> Multiplayer::SpawnParty(const OperationParty& party, PlayerOriginal& hero)
    {
        std::vector<Link<EnemyProfile>> fighters;
        auto* allies = hero.GetComponent<AllyControlSystem>();
        // A hero without an AllyControlSystem gets no party: the list comes back empty, which is
        // no error.
        if (!allies)
            return fighters;
        for (const auto& member : party.Members)
        {
            if (member->IsDron())
                continue;
            // One member stands for Count units, so a member with Count 3 is spawned three times,
            // each from its own PlayerAlly. A spawn that fails is skipped and the rest still come.
            for (int i = 0; i < member->Count; ++i)
            {
                auto ally = MakeRef<PlayerAlly>();
                ally->Id = member->Id;
                ally->Lvl = member->Lvl;
                auto* fighter = allies->SpawnAlly(ally);
                if (!fighter)
                    continue;
                fighter->IsNoHide = true; // the land's troops know nothing of him
                fighter->BasePoint = hero.GetTransform().Position();
                // Units take the fraction of their leader, so for an attack MakeEnemy has to run
                // before the party is spawned.
                fighter->Person->SetFraction(hero.Person->GetEFraction());
                fighter->Activate();
                fighters.emplace_back(fighter);
            }
        }
        return fighters;
    }

    void Multiplayer::SendMove(const Person& person, Vector3 target, bool force)
    {
        constexpr float pause = 0.5F;        // the stick gives an order each frame
        constexpr float pauseOfUnits = 0.1F; // two large parties would use up all requests

        if (!IsMultiplayer || !(IsHost || force))
            return;
        const float now = Clock::Seconds();
        // This check stands before try_emplace. Otherwise a unit turned away here would be noted
        // as told, and would then wait half a second although nothing was sent.
        if (!force && now - unitToldAt_ < pauseOfUnits)
            return;
        const int number = person.GetObject().Number();
        const auto [told, isFirst] = toldAt_.try_emplace(number, now);
        // A unit told at 10.0 is refused at 10.3, since 0.3 is less than 0.5, and may be told
        // again at 10.5. A refusal does not move the stored time. Forced orders obey this pause
        // too; they only skip the host check and the pause shared by all units.
        if (!isFirst && now - told->second < pause)
            return;
        told->second = now;
        if (!force)
            unitToldAt_ = now;
        ServerController::Game->SendMove(number, target);
    }

    void Multiplayer::OnMove(int number, Vector3 target)
    {
        const auto person = Persons.find(number);
        // Uses find, so an unknown number adds no empty entry to Persons. A link whose unit is
        // gone is treated like an unknown number.
        if (person == Persons.end() || !person->second)
            return CLog::Error(fmt::format("No person for move to ({0}, {1}, {2})", target.X, target.Y, target.Z));
        SceneComponentsExt::MoveTo(*person->second, target);
    }

    void Multiplayer::Add(Person& person)
    {
        Persons[person.GetObject().Number()] = &person;
    }

    void Multiplayer::Remove(const Person& person)
    {
        Persons.erase(person.GetObject().Number());
        // The time goes as well, so a later unit with the same number does not inherit the pause.
        toldAt_.erase(person.GetObject().Number());
    }
}
