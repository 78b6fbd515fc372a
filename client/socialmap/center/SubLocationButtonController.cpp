/*
 * Runs the button of a place within a location, in two settings. OnWake looks up the place's row
 * by Id, and the other methods rely on it. On the planet, InitSublocation sets the picture and
 * hides everything, then ShowSublocation shows the button and checks whether he may enter. On the
 * location's own map, ShowMap compares the place with the player's current one instead. Taps go
 * out through OnClick with a war state.
 */
#include "client/socialmap/center/SubLocationButtonController.h"

#include "base/Records.h"
#include "client/core/player/PlayerModel.h"
#include "client/toolkit/LockExt.h"
#include "client/toolkit/SceneComponentsExt.h"
#include "client/toolkit/looks/ImageExt.h"
#include "common/player/Player.h"
#include "common/player/heroes/Character.h"
#include "common/terra/Location.h"
#include "common/terra/holding/PlayerLocations.h"
#include "common/texts/TextLocalExt.h"

namespace Trelvane::Client
{
    RECORDS(SubLocationButtonController)

    namespace
    {
        constexpr int NameSize = 30;
        constexpr int PlacesOfChaos = 10; // the first so many in the month's rating
        constexpr int BossLevel = 11;
    }

    void SubLocationButtonController::OnWake()
    {
        Location = LocationTypeData::Type(Id);
        if (PlaceName)
            PlaceName->Content = TextLocalExt::Name(Id);
    }

    Ref<SubLocation> SubLocationButtonController::GetLocation() const
    {
        return PlayerModel::I->Player->Locations->Get(Id);
    }

    void SubLocationButtonController::InitSublocation()
    {
        Image->Sprite = ImageExt::GetSprite(*Location);
        Image->SetActive(false);
        Button->SetActive(false);
        State->SetActive(false);
    }

    void SubLocationButtonController::ShowSublocation(bool show)
    {
        Image->SetActive(show);
        Button->SetActive(show);
        if (!show)
            return;
        const bool isKnown = GetLocation() != nullptr;
        Info->Content = "";
        // The order matters: for a known place ShowCondition is not called, and as that also
        // writes Info, the text stays empty.
        Button->SetInteractable(isKnown || ShowCondition());
        // Listeners can tell the cases apart: Battle for a place where he has progress, None for a
        // new one.
        SceneComponentsExt::SetOnClick(*Button,
                                       [this, isKnown] { OnClick(isKnown ? EWarState::Battle : EWarState::None); });
    }

    // Writes the condition into Info whether or not it is met, so he can read what is asked of
    // him.
    bool SubLocationButtonController::ShowCondition()
    {
        const auto& player = *PlayerModel::I->Player;
        std::string condition;
        bool isMet = false;
        switch (Location->Group)
        {
        case ELocationGroup::SpecSoft:
            condition = TextResource::x1МестоПоУдержанию;
            // Both must hold: the rating, and that he is now at the location this place belongs
            // to.
            isMet = player.Rating.IsSoft() && Location->Parent == player.Location;
            break;
        case ELocationGroup::SpecChaos:
            condition = TextResource::СтаньтеЛидеромПоCP;
            // Places count from 1, so a place of 0 does not pass. 1 and 10 pass, 11 does not.
            isMet = player.Rating.CpMonth.Place >= 1 && player.Rating.CpMonth.Place <= PlacesOfChaos;
            break;
        case ELocationGroup::Boss:
            condition = TextResource::ДостигнитеУровня + "\u00a0" + std::to_string(BossLevel);
            isMet = PlayerModel::I->Character->Level >= BossLevel;
            break;
        default: break;
        }
        Info->Content = SceneComponentsExt::InSize(TextLocalExt::Name(Id), NameSize) + fmt::format("\n({})", condition);
        return isMet;
    }

    void SubLocationButtonController::ShowMap()
    {
        const auto current = PlayerModel::I->Player->Locations->CurrentLocation;
        Image->Sprite = ImageExt::GetSprite(*Location);
        Info->Content = "";
        // Relies on the order of the ELocation values: a lower Id than the current one is marked
        // as passed, a higher one is locked, and the current one is open without a mark.
        State->SetActive(Id < current);
        LockExt::ShowLock(*Button, current < Id, "");
        SceneComponentsExt::SetOnClick(*Button, [this] { OnClick(EWarState::Battle); });
    }
}
