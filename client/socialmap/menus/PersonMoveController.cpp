/*
 * Drags the icon of a picked person after the finger and decides what letting go means. Show
 * begins with the finger down, OnFrame moves the icon by the finger's travel, and Drop looks at
 * what lies below the finger at release. A fitting target makes the persons menu move him, while a
 * release over his own row or a closed biome leaves him waiting for a tap. PutDown and UnShow end
 * the move together.
 */
#include "client/socialmap/menus/PersonMoveController.h"

#include "base/Records.h"
#include "client/socialmap/menus/BiomsInfoController.h"
#include "client/socialmap/menus/MenuPersonsController.h"
#include "client/socialmap/menus/PersonsInfoController.h"
#include "common/social/map/SocialMapBiomData.h"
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
        // X and Y come from the row, but the icon keeps its own Z and so its depth in the scene.
        GetTransform().SetPosition({from.X, from.Y, GetTransform().Position().Z});
        press = true;
        select = false;
        const auto finger = Input::PointerPosition();
        // Starting from the present finger position makes the first step in OnFrame count from
        // here; otherwise the icon would jump by a stale distance.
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
        if (!MenuPersonsController::SelectSocPerson) // a tap has sent him away
            return UnShow();
        // The second test covers a release whose event was not seen in this frame, so the icon
        // cannot stay stuck to a lifted finger.
        const bool isLetGo = Input::PointerWentUp() || !Input::IsPointerHeld();
        // The release that makes him wait is handled in this branch, so the same event is not
        // taken below for a tap that cancels the move.
        if (press)
        {
            const auto finger = Input::PointerPosition();
            oldPositionX = std::exchange(horizonInput, finger.X);
            oldPositionY = std::exchange(verticalInput, finger.Y);
            const auto at = GetTransform().Position();
            // Only the difference is applied: a finger going from 100 to 130 moves the icon by 30,
            // wherever on it the finger was put down.
            GetTransform().SetPosition({at.X + horizonInput - oldPositionX, at.Y + verticalInput - oldPositionY, at.Z});
            if (isLetGo)
                Drop();
        }
        else if (Input::PointerWentUp() && !IsOverTarget()) // the places and biomes take a tap by themselves
        {
            MenuPersonsController::PutDown();
            UnShow();
        }
    }

    namespace
    {
        template <class View>
        View* BelowFinger()
        {
            const auto* hit = FlatCollider::At(Input::PointerPosition());
            return hit ? hit->GetComponent<View>() : nullptr;
        }
    }

    bool PersonMoveController::IsOverTarget() const
    {
        return BelowFinger<PersonsInfoController>() || BelowFinger<BiomsInfoController>();
    }

    void PersonMoveController::Drop()
    {
        press = false;
        select = true;
        auto* row = BelowFinger<PersonsInfoController>();
        auto* biom = BelowFinger<BiomsInfoController>();
        // A biome accepts him if it is explored and is not the one already selected.
        const bool isOpen = biom && !biom->Selected && biom->BiomData && biom->BiomData->Explored;
        if ((row && row == infoPerson.Get()) || (biom && !isOpen))
            return;
        if (row)
            MenuPerson->MovePerson(*row);
        else if (biom)
            MenuPerson->MovePersonToBiom(*biom);
        // Reached also with nothing below the finger, in which case the move simply ends without a
        // change.
        MenuPersonsController::PutDown();
        UnShow();
    }
}
