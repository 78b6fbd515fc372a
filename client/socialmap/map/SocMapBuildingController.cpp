/*
 * Draws the state of a building on the map: the look of its level, a sign for exchanges and marks
 * for the player's own persons. Show with a building stores it and the head count, then ShowImage
 * derives the signs from them and from SocialMapUIController::PlayerCurrent. The other Show opens
 * the persons' menu and clears the marks, and UnShow brings them back through ShowImage. The
 * building has to be stored before that second Show, which reads it for anything but a spaceport.
 */
#include "client/socialmap/map/SocMapBuildingController.h"

#include "base/Records.h"
#include "client/socialmap/map/SocialMapUIController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/PersonMoveController.h"
#include "common/social/SocialMapPlayer.h"
#include "common/social/map/SocialMapBuilding.h"
#include "common/social/map/SocialMapBuildingBiom.h"

namespace Trelvane::Client
{
    RECORDS(SocMapBuildingController)

    namespace
    {
        constexpr float PersonsInTower = 3;

        // So many marks, from the last one backwards.
        void Mark(const Link<Object>& root, int count)
        {
            if (!root)
                return;
            // With three marks and a count of 2, the third and second are on and the first is off.
            // A count of 0 turns all off.
            auto marks = root->GetComponentsBelow<Image>(true);
            std::ranges::reverse(marks);
            for (int i = 0; auto* mark : marks)
                mark->SetEnabled(i++ < count);
        }
    }

    void SocMapBuildingController::Show(const Ref<SocialMapBuildingBiom>& biom, int count)
    {
        constexpr float planned = 0.7F;
        Biom = biom;
        IdBiom = biom->building->IdBiom;
        const int level = biom->LevelBuilding;
        // Another level leaves the choice of look as it was.
        if (level >= 0 && level <= 3)
        {
            level0->SetActive(level < 2);
            level1->SetActive(level == 2);
            level2->SetActive(level == 3);
        }
        // Levels 0 and 1 share one look, so level 1 must set the alpha back to 1 after level 0 has
        // made it translucent.
        if (level < 2)
            for (auto* image : level0->GetComponentsBelow<Image>(true))
                image->Color = image->Color.WithAlpha(level == 0 ? planned : 1);
        // Set before ShowImage, which reads it for the progress: 2 persons fill two thirds.
        k = count;
        ShowImage(*biom);
    }

    void SocMapBuildingController::ShowImage(const SocialMapBuildingBiom& biom)
    {
        const auto& building = *biom.building;
        if (building.TypeBuilding == ESocMapBuilding::Spaceport)
            return IcoQuestion->SetActive(!biom.ListExchangesGold.empty() || !biom.ListExchangesCrystal.empty());
        if (!IsTower(building.TypeBuilding))
            return;
        if (HeaderProgress)
            HeaderProgress->FillAmount = static_cast<float>(k) / PersonsInTower;
        IcoQuestion->SetActive(!biom.ListExchangesGold.empty());

        // Only the player's own persons count here, unlike in k. Without a current player both
        // stay 0 and the marks go out.
        int inside = 0, queued = 0;
        if (const auto& own = SocialMapUIController::PlayerCurrent)
            for (const auto& person : own->Persons)
            {
                inside += person->PositionInBiom == building._id;
                queued += person->Queue == building._id;
            }
        Mark(IcoHeader, inside);
        Mark(IcoChallendger, queued);
    }

    void SocMapBuildingController::Show(EBiom biomId, const Ref<SocialMapPlayer>& mapPlayer,
                                        MenuPersonsController& menuPersons, PersonMoveController& person,
                                        MenuPersonsController&)
    {
        if (id == ESocMapBuilding::Spaceport)
        {
            IcoQuestion->SetActive(false);
            menuPersons.SetActive(false);
        }
        else if (mapPlayer)
            menuPersons.ShowToBiom(mapPlayer, &person, biomId, Biom->building->_id, false, Biom->building->TypeBuilding,
                                   {});
        Mark(IcoHeader, 0);
        Mark(IcoChallendger, 0);
    }

    void SocMapBuildingController::UnShow()
    {
        // Counts afresh, so persons who moved in the meantime are shown where they are now.
        if (Biom)
            ShowImage(*Biom);
    }
}
