/*
 * Shows rows of persons and lets the player pick one up and drop him on another row or a biome.
 * Three methods fill the rows: for a player, for a biome or building, and for a queue or those
 * inside a building. A press either picks up, through PickUp, or drops, through DropOn and
 * MovePerson, which sends the command to the server. Who is being moved is static and shared by
 * all menus of this kind, as are the flags other rows read, so a finished or refused drop ends in
 * PutDown.
 */
#include "client/socialmap/menus/MenuPersonsController.h"

#include "base/Records.h"
#include "client/core/Statics.h"
#include "client/core/player/PlayerModel.h"
#include "client/core/server/GameClient.h"
#include "client/core/server/ServerController.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/PersonMoveController.h"
#include "client/socialmap/menus/SocialMapInfoPlayerController.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "client/ui/LocalText.h"
#include "common/player/MainConstants.h"
#include "common/player/Player.h"
#include "common/player/PlayerParams.h"
#include "common/player/heroes/HeroTypeData.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/BiomInfo.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"
#include "common/social/requests/SocialMapCommand.h"
#include "platform/interface/LayoutGroup.h"

namespace Trelvane::Client
{
    RECORDS(MenuPersonsController)
    RESETS(Player, MenuPersonsController::SelectSocPerson)

    namespace
    {
        constexpr int LeastLevelAtTower = 3;

        // With the lock enabled there must be a current player with actions left; with it disabled
        // the answer is yes, even without a player.
        bool HasAction()
        {
            const auto& own = SocialMapUIController::PlayerCurrent;
            return (own && own->LimitOfAction > 0) || !MainConstants::IsLockEnabled;
        }

        void Send(const Ref<SocialPerson>& other, ESocialCommand command)
        {
            // The person being moved is read from the static selection, so this has to run before
            // PutDown clears it; the other person may be null.
            ServerController::Game->SendSocialMapExchange(MenuPersonsController::SelectSocPerson, other, command);
        }
    }

    Ref<Sprite> MenuPersonsController::SwitchSprite(const SocialPerson& p)
    {
        switch (static_cast<ESocialPerson>(p.TypePerson))
        {
        case ESocialPerson::Hero: return ImageExt::GetSpriteHuman(HeroTypeData::GetHeroType(p.Type).Race);
        case ESocialPerson::Quest: return ImageExt::GetMobSprite(NameOf(p.Type) + "New");
        case ESocialPerson::Officers: return ImageExt::GetSprite(EAchiverPersons::PersonOfficer);
        case ESocialPerson::Soldiers: return ImageExt::GetSprite(EAchiverPersons::PersonLoyalist);
        default: return nullptr;
        }
    }

    // The layout keeps an even number of places; half of one brings an odd row back to the middle.
    void MenuPersonsController::Place(size_t rows)
    {
        constexpr float half = 45;
        // Three rows give a shift of 45 and a left padding of -90; two rows give 0 for both, which
        // also undoes what an earlier odd row left behind.
        const float shift = rows % 2 == 1 ? half : 0;
        PersonsRoot->GetComponent<LayoutGroup>()->Padding.Left = -2 * shift;
        PersonsRoot->GetTransform().SetLocalPosition({shift, 0, 0});
        FitIn(rows);
    }

    // A finger on a row picks a person up, so nothing scrolls: many of them stand one behind the other.
    void MenuPersonsController::FitIn(size_t rows)
    {
        constexpr float widest = 8;
        const auto count = static_cast<float>(rows);
        const float rest =
            PersonsRoot->GetComponent<Rectangle>()->Width() - count * PersonsPrefab->GetComponent<Rectangle>()->Width();
        // The free width is shared among the gaps and capped at 8. In a root 400 wide, five rows
        // of 100 leave -100 over four gaps, so each overlaps the last by 25; three rows would get
        // 50 and are held to 8. A single row has no gap, and the check keeps it from dividing by
        // zero.
        const float spacing = rows > 1 ? std::min(widest, rest / (count - 1)) : widest;
        PersonsRoot->GetComponent<LayoutGroup>()->Spacing.X = spacing;
        auto shown = PersonsRoot->GetComponentsBelow<PersonsInfoController>(true); // the page may open only now
        // The search also returns inactive rows, so those switched off themselves are dropped
        // here; otherwise back() might not be the last visible one.
        std::erase_if(shown, [](const auto* row) { return !row->GetObject().IsActiveSelf(); });
        for (auto* row : shown) // the next one covers its end
        {
            constexpr float edge = 4;
            // Only a negative spacing hides anything: at -25 a row loses 25 at its end and its
            // name stops at -29, while the last row, which nothing covers, stops at -4.
            const float covered = row == shown.back() ? 0 : std::max(0.0F, -spacing);
            auto& name = *row->Name;
            auto& room = name.Area();
            const auto endAt = [&room](float x) { room.SetUpperRight({x, room.UpperRight().Y}); };
            endAt(-edge - covered);
            name.FitInto(1);
            // Asks whether the name would fit at its least size, multiplied out to avoid a
            // division: 120 wide at size 20 with a least size of 10 needs 60, so a room of 70 is
            // enough.
            const bool isWhole = name.PreferredSize(0).X * name.LeastSize <= room.Width() * name.Size;
            name.Align = isWhole ? EAlign::Middle : EAlign::Start; // of a long one the beginning is seen
            // A name that cannot fit anyway gets the covered strip back, as its tail is cut off by
            // the next row.
            if (!isWhole)
                endAt(-edge);
        }
    }

    void MenuPersonsController::Show(const SocialMapPlayer& player)
    {
        // Only persons in the same biome as the player himself are listed.
        std::vector<Person> rows;
        std::ranges::copy_if(player.Persons, std::back_inserter(rows),
                             [&](const auto& person) { return person->Position == player.PositionPlayer; });
        Persons.ShowAll(rows, *PersonsPrefab, *PersonsRoot,
                        [](const Person& person, PersonsInfoController& row) { row.Show(person); });
        if (Hint)
            Hint->SetActive(player.Id == PlayerModel::Id());
        SetActive(true);
        Place(rows.size());
    }

    void MenuPersonsController::ShowToBiom(const Player& player, Link<PersonMoveController> person, EBiom biomId,
                                           const std::string& Idbuilding, bool biom, ESocMapBuilding type,
                                           const std::vector<Ref<SocialMapBuildingBiom>>& bioms)
    {
        const auto& own = SocialMapUIController::PlayerCurrent;
        buildId = Idbuilding;
        PersonMove = person;
        // Mines and lairs outside the current player's own biome count as wild. They open only if
        // one of the given buildings lies in that biome.
        const bool isWild =
            own && biomId != own->PositionPlayer && (type == ESocMapBuilding::Mine || type == ESocMapBuilding::Lair);
        const bool isOpen =
            !isWild || std::ranges::any_of(bioms, [&](const auto& held) { return held->building->IdBiom == biomId; });
        std::vector<Person> rows;
        // For a biome everyone present is listed, busy or not; for a building only free persons,
        // and none at all while it is closed to the player. Loyalists are left out of both.
        for (const auto& known : player->Persons)
            if (known->Type != EMob::Loyalist && known->Position == biomId && (biom || (known->IsFree() && isOpen)))
                rows.push_back(known);
        // A null entry stands for a place, not a person: PressBiomRow treats it as a target to
        // drop on.
        if (!biom && own && own->GetPersonByPositionInBiom(Idbuilding))
            rows.push_back(nullptr); // the way out of the building

        Persons.ShowAll(rows, *PersonsPrefab, *PersonsRoot,
                        [&](const Person& shown, PersonsInfoController& row)
                        {
                            // The handler runs long after this method has returned, so it keeps
                            // its own copies of the player and the person and a link to the row.
                            row.Show(shown, PersonsInfoController::BiomList,
                                     [this, player, type, shown, row = Link(&row)]
                                     { PressBiomRow(player, type, shown, *row); });
                        });
        if (Hint)
            Hint->SetActive(rows.empty() && isOpen && type != ESocMapBuilding::Clan); // else nobody can wait there
        SetActive(true);
        Place(rows.size());
    }

    void MenuPersonsController::ShowToQueue(const std::vector<Player>& players, EBiom biomId,
                                            const Ref<SocialMapBuilding>& build, bool queue,
                                            Link<PersonMoveController> person, Link<SocialMapUIController> main)
    {
        PersonMove = person;
        buildId = build->_id;
        std::vector<Person> rows;
        // The largest number of bricks among those listed, 0 if there are none; every row is given
        // the same value.
        double mostBricks = 0;
        // The same loop serves both views: the flag decides whether the building's id is compared
        // with the queue a person waits in or with the place he is in.
        for (const auto& player : players)
            for (const auto& known : player->Persons)
                if (known->Type != EMob::Loyalist && known->Position == biomId &&
                    (queue ? known->Queue : known->PositionInBiom) == build->_id)
                {
                    rows.push_back(known);
                    mostBricks = std::max(mostBricks, static_cast<double>(known->Bricks));
                }
        const auto& own = SocialMapUIController::PlayerCurrent;
        const bool isTower = IsTower(build->TypeBuilding);
        // Towers ask for level 3: a free person of level 2 in this biome can join any other queue,
        // but not a tower's.
        const auto canJoin = [&](const auto& known)
        { return known->Position == biomId && known->IsFree() && (!isTower || known->Level >= LeastLevelAtTower); };
        // The empty place at the end is offered only in a queue, never for a clan building, and
        // only if one of the current player's persons could take it.
        if (queue && build->TypeBuilding != ESocMapBuilding::Clan && own && std::ranges::any_of(own->Persons, canJoin))
            rows.push_back(nullptr);
        if (RootInfo)
            RootInfo->SetActive(queue && !rows.empty());
        if (Hint) // somebody is there, but too weak for a tower
            Hint->SetActive(isTower && rows.empty() && own &&
                            std::ranges::any_of(own->Persons, [biomId](const auto& known)
                                                { return known->Position == biomId && known->IsFree(); }));
        if (InfoButton)
            SceneComponentsExt::SetOnClick(*InfoButton, [this] { InfoPanel->ShowQueue(); });

        PersonsQueue.ShowAll(rows, *PersonsPrefab, *PersonsRoot,
                             [&](const Person& shown, PersonsInfoController& row)
                             {
                                 row.ShowToQueue(shown, queue, mostBricks, [this, shown, main, row = Link(&row)]
                                                 { PressQueueRow(shown, *row, main); });
                             });
        SetActive(true);
        FitIn(rows.size());
    }

    // ---- a person is picked up ----

    void MenuPersonsController::DropOn(PersonsInfoController& row)
    {
        // Pressing a target while nobody is picked up does nothing.
        if (SelectSocPerson)
            MovePerson(row);
    }

    void MenuPersonsController::PressBiomRow(const Player& player, ESocMapBuilding type, const Person& person,
                                             PersonsInfoController& row)
    {
        if (!person)
            return DropOn(row);
        const auto& persons = player->Persons;
        // The list may be older than the player's data, so the person is looked up again at the
        // press.
        if (std::ranges::find(persons, person) == persons.end() || !person->IsInBiom()) // he is on his way already
            return;
        const auto hero =
            person->IsKind(ESocialPerson::Hero) ? PlayerModel::I->Player->GetCharacterByName(person->Name) : nullptr;
        // A hero who is selected for play cannot be sent away; the player is told so, and nobody
        // is picked up.
        if (hero && hero->State == EHeroState::Selected)
            return SocialMapUIController::I->TellFor(LocalText::Get("SocialHeroPlays"));
        if (IsTower(type) && person->Level < LeastLevelAtTower)
            return SocialMapUIController::I->TellFor(LocalText::Get("SocialTowerLevel"));
        // Another row may still be animated from an earlier pick-up, so all are stopped before the
        // new one starts.
        for (const auto& other : Persons.Instances)
            other->StopAnimation();
        PickUp(person, row);
        // Has to come after PickUp, which begins with PutDown and would clear the flag again. From
        // here on a click on a biome row moves the person there.
        BiomsInfoController::Move = true;
    }

    void MenuPersonsController::PressQueueRow(const Person& person, PersonsInfoController& row,
                                              const Link<SocialMapUIController>& main)
    {
        // In a queue list even an occupied row is a target, so persons are picked up only from the
        // other lists.
        if (!person || row.LevelMenu == PersonsInfoController::QueueList)
            return DropOn(row);
        if (!PersonMove)
            return;
        const auto& own = SocialMapUIController::PlayerCurrent;
        // Somebody else's person cannot be moved; a press on him opens his player's information
        // instead.
        if (!own || std::ranges::find(own->Persons, person) == own->Persons.end())
        {
            if (main)
                main->SelectInfoPlayer(person);
            return;
        }
        PickUp(person, row);
    }

    void MenuPersonsController::PickUp(const Person& person, PersonsInfoController& row)
    {
        // Clears the earlier selection and its flags first, so that nothing of the last pick-up
        // carries over.
        PutDown();
        PersonMove->Show(SwitchSprite(*person), row.Ico->GetTransform(), *this, row, nullptr);
        SelectSocPerson = person;
        LastPerson = &row;
        PersonsInfoController::SelectedLevelMenu = row.LevelMenu;
        // The wait for the previous row is cancelled, otherwise that row would start its animation
        // with a different person selected.
        picking_.Stop();
        picking_ = Run(Last(&row));
        PersonMove->SetActive(true);
    }

    Routine MenuPersonsController::Last(Link<PersonsInfoController> v)
    {
        constexpr float moment = 0.5F;
        co_await Seconds{moment};
        // Half a second is long enough for the row to vanish, be hidden or the person be dropped,
        // so all three are checked again after the wait.
        if (!v || !v->IsActive() || !SelectSocPerson)
            co_return;
        v->StartAnimation();
        PersonsInfoController::MoveTo = true;
    }

    // ---- and dropped ----

    void MenuPersonsController::PutDown()
    {
        SelectSocPerson = nullptr;
        // The waiting routine is not stopped here; it ends by itself when it finds nobody
        // selected.
        BiomsInfoController::Move = PersonsInfoController::startAnim2 = PersonsInfoController::MoveTo = false;
    }

    void MenuPersonsController::MovePerson(PersonsInfoController& v)
    {
        // The kind of row decides the command, and the first match wins: the way out of a
        // building, then a person of the current player, then a place in a queue. PutDown comes
        // last because each branch still needs the selection.
        if (v.IsBiom)
            MoveFromBuilding();
        else if (v.PersonOfCurrentPlayer)
            ReMove(v.SocPersonForRemove);
        else if (v.LevelMenu == PersonsInfoController::QueueList)
            Move();
        PutDown();
    }

    void MenuPersonsController::Move()
    {
        const auto& own = SocialMapUIController::PlayerCurrent;
        if (buildId.empty() || !own || !HasAction())
            return;
        // A player may have one person in each queue, so a second one is refused with a message.
        if (own->GetPersonByQueue(buildId))
            return SocialMapUIController::I->TellFor(LocalText::Get("SocialWaitsAlready"));
        // The local person is changed at once, before the server has answered.
        SelectSocPerson->PersonMoveEncounter(buildId);
        Send(nullptr, ESocialCommand::MoveToQueue);
    }

    void MenuPersonsController::ReMove(const Person& SocPerson)
    {
        Send(SocPerson, ESocialCommand::ReMoveToHead);
    }

    void MenuPersonsController::MoveFromBuilding()
    {
        if (!SelectSocPerson->IsFree())
            Send(nullptr, ESocialCommand::ReMoveFromBuilding);
    }

    // A quest person who leaves home leaves the land too, as soon as the server's map says so.
    void MenuPersonsController::MovePersonToBiom(BiomsInfoController& biom)
    {
        // A refused move still ends the pick-up, so no flag stays set.
        if (!SelectSocPerson || !HasAction())
            return PutDown();
        // A name that is no known biome becomes None.
        const auto to = ParseEnum<EBiom>(biom.NameBiom).value_or(EBiom::None);
        SelectSocPerson->PersonMoveBiom(to, biom.link);
        Send(nullptr, ESocialCommand::MoveTo);
        // The picture and the row it came from are updated while the person is still selected;
        // PutDown follows only then.
        biom.MovePerson(SwitchSprite(*SelectSocPerson), biom.link);
        if (LastPerson)
            LastPerson->SelectMove(*SelectSocPerson);
        PutDown();
    }
}
