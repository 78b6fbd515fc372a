#include "client/socialmap/menus/PersonMoveController.h"

#include "base/Records.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "common/social/SocialMapBiomData.h"
#include "platform/input/Input.h"
#include "platform/physics/FlatCollider.h"

namespace Trelvane::Client
{
    RECORDS(PersonMoveController)

    void PersonMoveController::Show(const Ref<Sprite>& image, const Transform& tr, MenuPersonsController& menuPers,
                                    PersonsInfoController& infoPers, const std::function<void()>&)
    {
        MenuPerson = &menuPers;
        infoPerson = &infoPers;
        Ico->Sprite = image;
        const auto from = tr.Position();
        GetTransform().SetPosition({from.X, from.Y, GetTransform().Position().Z});
        press = true;
        select = false;
        const auto finger = Input::PointerPosition();
        horizonInput = finger.X;
        verticalInput = finger.Y;
    }

    void PersonMoveController::UnShow()
    {
        select = false;
        SetActive(false);
    }

    void PersonMoveController::OnFrame()
    {
        if (Input::PointerWentUp())
        {
            press = false;
            select = true;
        }
        if (press)
        {
            const auto finger = Input::PointerPosition();
            oldPositionX = std::exchange(horizonInput, finger.X);
            oldPositionY = std::exchange(verticalInput, finger.Y);
            const auto at = GetTransform().Position();
            GetTransform().SetPosition({at.X + horizonInput - oldPositionX, at.Y + verticalInput - oldPositionY, at.Z});
        }
        else if (select)
            Drop();
    }

    // Over what cannot take him he waits for the next tap.
    void PersonMoveController::Drop()
    {
        const auto* below = FlatCollider::At(Input::PointerPosition());
        auto* row = below ? below->GetComponent<PersonsInfoController>() : nullptr;
        auto* biom = below ? below->GetComponent<BiomsInfoController>() : nullptr;
        if (!row && !biom)
            return UnShow();
        if (row && row != infoPerson.Get())
        {
            UnShow();
            MenuPerson->MovePerson(*row);
        }
        else if (biom && !biom->Selected && biom->BiomData && biom->BiomData->Explored)
        {
            UnShow();
            MenuPerson->MovePersonToBiom(*biom);
        }
    }
}
