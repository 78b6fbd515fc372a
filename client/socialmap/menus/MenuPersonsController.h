#pragma once

#include <string>
#include <vector>

#include "client/socialmap/menus/PersonsInfoController.h"
#include "client/ui/PoolInstancer.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/ESocMapBuilding.h"

namespace Trelvane::Common
{
    struct SocialMapBuilding;
    struct SocialMapBuildingBiom;
    struct SocialMapPlayer;
}

namespace Trelvane::Client
{
    struct BiomsInfoController;
    struct PersonMoveController;
    struct SocialMapInfoPlayerController;
    struct SocialMapUIController;

    // A row of persons. The player picks up one of his own and drops him elsewhere: into a queue, out of a building,
    // into another person's place, or into a neighbour biome.
    struct MenuPersonsController : Component
    {
        using Player = Ref<SocialMapPlayer>;
        using Person = Ref<SocialPerson>;

        static inline Ref<SocialPerson> SelectSocPerson; // who is being moved

        Required<Object> PersonsRoot;
        Required<PersonsInfoController> PersonsPrefab;
        Link<Object> RootInfo;
        Link<Button> InfoButton;
        Link<SocialMapInfoPlayerController> InfoPanel;
        Link<Object> Hint; // where his persons set out, come from, or who may wait here: shown when it is asked

        FIELDS_AFTER(Component, PersonsRoot, PersonsPrefab, RootInfo, InfoButton, InfoPanel, Hint)

        PoolInstancer<Person, PersonsInfoController> Persons;      // of a player or a biome
        PoolInstancer<Person, PersonsInfoController> PersonsQueue; // of a queue or a building
        Link<PersonMoveController> PersonMove;
        Link<PersonsInfoController> LastPerson; // from where the last one was picked up
        std::string buildId;                    // empty for a biome

        void Show(const SocialMapPlayer& player);
        void ShowToBiom(const Player& player, Link<PersonMoveController> person, EBiom biomId,
                        const std::string& Idbuilding, bool biom, ESocMapBuilding type,
                        const std::vector<Ref<SocialMapBuildingBiom>>& bioms);
        void ShowToQueue(const std::vector<Player>& players, EBiom biomId, const Ref<SocialMapBuilding>& build,
                         bool queue, Link<PersonMoveController> person, Link<SocialMapUIController> main);

        static void PutDown(); // nobody is being moved any more
        void MovePerson(PersonsInfoController& v);
        void MovePersonToBiom(BiomsInfoController& biom);
        static Ref<Sprite> SwitchSprite(const SocialPerson& p);

    private:
        void Place(size_t rows);
        void FitIn(size_t rows);
        void Move();
        void ReMove(const Person& SocPerson);
        void MoveFromBuilding();
        void PickUp(const Person& person, PersonsInfoController& row);
        void PressBiomRow(const Player& player, ESocMapBuilding type, const Person& person, PersonsInfoController& row);
        void PressQueueRow(const Person& person, PersonsInfoController& row, const Link<SocialMapUIController>& main);
        void DropOn(PersonsInfoController& row);
        Routine Last(Link<PersonsInfoController> v);

        RoutineLink picking_;
    };
}
