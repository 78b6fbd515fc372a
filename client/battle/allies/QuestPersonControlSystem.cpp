/*
 * Brings quest persons onto the map, keeps the list of them and takes them off again.
 * SpawnQuestPersons is the entry: it sends away those who are elsewhere, asks the server for
 * missing quests and spawns whoever is needed at the landing capsule. Both ways of placing a
 * person, by id and by cell, end in the longer SpawnQuestPerson, which makes the unit and enters
 * it in QuestPersons. The list holds links that may die, so it is swept before it is walked, or
 * its links are checked. A profile that is destroyed takes itself out through Remove.
 */
#include "client/battle/allies/QuestPersonControlSystem.h"

#include "client/base/buildings/BuildingExt.h"
#include "client/base/buildings/BuildingFrontController.h"
#include "client/base/grid/GridCell.h"
#include "client/base/info/OrdersSelection.h"
#include "client/battle/allies/QuestPersonProfile.h"
#include "client/battle/brains/EnemyProfile.h"
#include "client/battle/hero/PlayerOriginal.h"
#include "client/battle/units/Person.h"
#include "client/core/Dock.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/RequestCounts.h"
#include "client/core/server/ServerComponentsExt.h"
#include "client/core/server/ServerController.h"
#include "client/toolkit/ClientPositionExt.h"
#include "client/toolkit/PlayerLinks.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/ui/floats/UIImages.h"
#include "common/quests/dayliks/PlayerDayliks.h"
#include "common/quests/persons/QuestPerson.h"
#include "common/social/SocialMapPlayer.h"
#include "common/terra/Location.h"
#include "common/terra/MobTypeList.h"
#include "common/terra/holding/TerraPlayer.h"
#include "platform/navigation/NavAgent.h"

namespace Trelvane::Client
{
    void QuestPersonControlSystem::SpawnQuestPersons()
    {
        SendAway(); // the map of the neighbours may have come after they were placed
        if (PlayerModel::Location().NoSessionQuests)
            return;
        // Clears dead links first, so the searches below run over living persons.
        RemoveDead(QuestPersons);
        // Until the server has answered, whoever was asked still looks as if he had a quest to give.
        const bool isAsked = RequestCounts::IsAwaited(OperationCode::SessionQuest);
        // Asking and placing are separate: a giver may be asked for a quest and placed in the same
        // pass. The flag above was read before the loop, so a request sent for one giver doesn't
        // hold back the others.
        const auto quests = PlayerModel::I->TerraPlayer->Dayliks;
        for (const auto& giver : quests->QuestPersons)
        {
            if (!isAsked && giver.CanGiveQuest() && !quests->GetDaylik(giver.Id))
                SelectQuest(giver.Id);
            if (giver.NeedOnMap() && !GetQuestPerson(giver.Id) && !IsAway(giver.Id))
                SpawnQuestPerson(giver.Id);
        }
    }

    void QuestPersonControlSystem::SelectQuest(EMob id)
    {
        // This one has no quest to fetch from the server: choosing him opens a selection on the
        // client.
        if (id == EMob::GeneralArgus)
            OrdersSelection::ShowTitan();
        else
            ServerController::Game->SendGetQuest(id);
    }

    QuestPersonProfile* QuestPersonControlSystem::SpawnQuestPerson(EMob id)
    {
        constexpr float aboveTheFloor = 0.3f, stepOutSeconds = 3, stepOutRadius = 7, searchHeight = 20;

        const auto landing = PlayerModel::I->Landing();
        auto* capsule = landing ? BuildingExt::GetView(*landing) : nullptr;
        // He has to come out of the capsule, so without a view of it nobody is made and the caller
        // gets null.
        if (!capsule)
            return nullptr;
        const auto position = ServerComponentsExt::GetPosition(*landing) + Vector3::Up * aboveTheFloor;
        auto* person =
            SpawnQuestPerson(MakeRef<PlayerAlly>(MobTypeList::GetQuestPersonPrams(id, *PlayerModel::I->Player)),
                             position, {}, &capsule->GetTransform(), EMoveType::DefendBase);
        if (!person)
            return nullptr;
        // Runs after the delay. If he is more than about 1 away from the capsule's position in the
        // XZ plane, something else has moved him, and he is left alone. Otherwise he is warped to
        // the start point and sent to a spot on a circle of radius 7 round it, brought down to the
        // ground.
        const auto stepOut = [person, position]
        {
            if (!ClientPositionExt::IsEqualXZ(person->GetTransform().Position(), position, 1)) // he is needed elsewhere
                return;
            person->Mob->Agent->Warp(position);
            person->Mob->SetMovementTargetForce(SceneComponentsExt::GetPositionOnTerra(
                ClientPositionExt::OnUnitCircle(position, stepOutRadius), searchHeight));
        };
        // The capsule may be gone by the time the delay ends. The link shows that, and he then
        // steps out without a door to open.
        const auto leave = [person, stepOut, door = Link(capsule)]
        {
            if (door)
                PlayerOriginal::OpenCapsule(*door, person, stepOut);
            else
                stepOut();
        };
        // Behind a page nobody walks: he would stay in there.
        Dock::SetDelay(person, stepOutSeconds, [person, leave] { Dock::DoWhen3dGame(person, 0, leave); });
        return person;
    }

    QuestPersonProfile* QuestPersonControlSystem::SpawnQuestPerson(const Ref<PlayerAlly>& ally, Vector3 position,
                                                                   Quaternion rotation, Transform* owner,
                                                                   EMoveType move)
    {
        constexpr float nearVision = 7, leastSpeed = 3.5F;

        // Without a player no unit is made. Callers have to expect null from here.
        auto* mob = PlayerLinks::IsPlayer
                        ? ServerComponentsExt::SpawnNeitralAlly(MobTypeList::GetMobType(ally->Id), position, rotation)
                        : nullptr;
        if (!mob)
            return nullptr;
        mob->InitAlly(ally);
        if (auto& speed = mob->Person->CombatProfile->Common.Movement.V; speed == 0)
            speed = leastSpeed; // he could never leave the capsule
        // The owner is what the move type refers to: the hero's transform for a spawn point, the
        // capsule's for a person who defends the base, and null for one who doesn't move.
        mob->SetMoveType(move, owner);
        mob->NearVision = nearVision;
        mob->IsNoHide = true; // who follows the hero never gives him up
        mob->Person->SetIsShowHealth(EShowHealth::Show);

        auto& person = mob->GetObject().GetOrAddComponent<QuestPersonProfile>();
        // Entered before SetQuestPersons, which walks the list and so fills in Person and Mob of
        // the new profile as well. Callers use both as soon as they get him, and GetQuestPerson
        // reads Person without a check.
        QuestPersons.emplace_back(&person);
        SetQuestPersons();
        return &person;
    }

    QuestPersonProfile* QuestPersonControlSystem::AddQuestPerson(const GridCell& cell)
    {
        const auto captain =
            MakeRef<PlayerAlly>(MobTypeList::GetQuestPersonPrams(EMob::Capitan, *PlayerModel::I->Player));
        return SpawnQuestPerson(captain, cell.Center, {}, nullptr, EMoveType::NotMove);
    }

    void QuestPersonControlSystem::SetQuestPersons()
    {
        // The loop uses the links unchecked, so the dead ones must go first.
        RemoveDead(QuestPersons);
        for (const auto& person : QuestPersons)
            person->SetQuestPerson();
    }

    bool QuestPersonControlSystem::IsAway(EMob id)
    {
        // Without a social map nobody is away. A quest person on it counts as away when he is not
        // in a biom, or when he is in one at another position than the hero. One who is in a biom
        // at the hero's own position is here.
        const auto& own = PlayerModel::I->SocialMapPlayer;
        return own && std::ranges::any_of(own->Persons,
                                          [&](const auto& person)
                                          {
                                              return person->IsKind(ESocialPerson::Quest) && person->Type == id &&
                                                     (!person->IsInBiom() || person->Position != own->PositionPlayer);
                                          });
    }

    void QuestPersonControlSystem::SendAway()
    {
        for (const auto& person : std::vector(QuestPersons)) // each leaves the list as it goes
            if (person && IsAway(person->Person->Id))
            {
                LOG(Info, "Удаление квестовика: " + NameOf(person->Person->Id));
                person->DestroyObject();
            }
    }

    void QuestPersonControlSystem::Remove(QuestPersonProfile& person)
    {
        std::erase(QuestPersons, &person);
        // Called while the profile is being destroyed, when the float images may already be gone.
        if (UIImages::I)
            UIImages::I->RemoveFloatImage(person.GetTransform());
    }

    QuestPersonProfile* QuestPersonControlSystem::GetQuestPerson(const QuestPerson& npc) const
    {
        return GetQuestPerson(npc.Id);
    }

    QuestPersonProfile* QuestPersonControlSystem::GetQuestPerson(EMob npc) const
    {
        // Dead links are passed over, so the list may be searched without sweeping it first. The
        // first match wins, and null means that he is not on the map.
        const auto found = std::ranges::find_if(QuestPersons, [npc](const auto& person)
                                                { return person && person->Person->Id == npc; });
        return found == QuestPersons.end() ? nullptr : found->Get();
    }
}
