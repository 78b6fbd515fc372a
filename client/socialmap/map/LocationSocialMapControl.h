#pragma once

#include <map>
#include <string>
#include <vector>

#include "client/ui/PoolInstancer.h"
#include "common/social/map/EBiom.h"
#include "common/social/map/LinkBiom.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct SocialMapBiom;
    struct SocialMapBiomData;
    struct SocialMapBuilding;
    struct SocialMapBuildingBiom;
    struct SocialMapInfo;
    struct SocialMapPlayers;
}

namespace Trelvane::Client
{
    struct MenuBiomController;
    struct MenuPersonsController;
    struct PersonMoveController;
    struct SocMapBuildingController;
    struct SocialMapMineOrLairController;

    // One biome on the social map: its name and persons, who owns it, its building, its mines and lairs.
    struct LocationSocialMapControl : Component
    {
        using Names = std::map<EBiom, std::string>;
        using Buildings = std::vector<Ref<SocialMapBuildingBiom>>;
        using Place = Ref<SocialMapBuilding>;

        EBiom BiomId = EBiom::None;
        Required<Text> BiomName, IconType, Count;
        Required<Image> Explored; // on only when the group has explored the biome; fills with the building's strength
        Required<Object> Sign;    // its name and all around it
        Required<Image> ImageWay, ImageLock, ImageArms, Border;
        Required<Object> ButtonСhoice; // with a Cyrillic letter
        Required<Object> Tower;        // one marker for each kind of building
        Link<Object> Places;

        FIELDS_AFTER(Component, BiomId, BiomName, IconType, Count, Explored, Sign, ImageWay, ImageLock, ImageArms,
                     Border, ButtonСhoice, Tower, Places)

        PoolInstancer<Place, SocialMapMineOrLairController> PlaceMineOrLair;
        Ref<SocialMapInfo> map;
        Ref<SocialMapPlayers> mapPlayer; // the player's own group
        Ref<SocialMapBiom> biom;
        std::vector<Ref<SocialMapBiomData>> list_bd;
        Buildings list_building;
        std::vector<LinkBiom> linkBioms;
        Names nameLocation;
        Link<MenuPersonsController> MenuPersons;
        Link<MenuBiomController> MenuBioms;
        Link<PersonMoveController> Person;
        bool ExploredBiom = false; // or next to one that is

        void Show(const Names& nameLoc, const std::vector<Ref<SocialMapBiom>>& bioms, const Ref<SocialMapInfo>& smp,
                  const Buildings& biombuilding, MenuPersonsController& menuPersons, MenuBiomController& menuBioms,
                  PersonMoveController& person, const std::vector<LinkBiom>& lB,
                  const LocationSocialMapControl* biomSelect);
        void UpdateData(const Ref<SocialMapInfo>& map);
        void UpdateMenuPerson();
        void ShowMineOrLair(const std::vector<Place>& MineOrLair, bool vis);
        void SelectBiom(int c);
        void UnSelectBiom();
        void SelectBuilding();
        void UnSelectBuilding();
        SocMapBuildingController* getTower() const;
        bool IsHomeOf(const SocMapBuildingController& building) const;

    private:
        void FindOwnGroup();
        void ShowExplored(const SocialMapBuildingBiom& building);
        void ShowMarker(const Ref<SocialMapBuildingBiom>& building);
        void ShowOwner(const SocialMapBuilding& building);
        const SocialMapPlayers* FindOwner(const SocialMapBuilding& building) const;
    };
}
