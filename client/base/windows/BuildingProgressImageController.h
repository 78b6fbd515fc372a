#pragma once

#include "base/Event.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    enum class EBuilding : int;

    struct BuildingType;
    struct Research;
    struct ResearchLine;
    template <class T>
    struct PlayerProgress;
}

namespace Trelvane::Client
{
    // One form of a research line: whether it is open, and how many more must be built to open the next.
    struct BuildingProgressImageController : Component
    {
        Required<Image> BackImage, ProgressImage, BuildingImage;
        Required<Image> LineImage; // to the form before
        Required<Button> BuildingButton, UskorButton;
        Required<Text> ProgressText;
        Event<const BuildingType&, int> OnNeedOpenInfo; // and the form

        FIELDS_AFTER(Component, BackImage, ProgressImage, BuildingImage, LineImage, BuildingButton, UskorButton,
                     ProgressText)
        OPERATIONS(&BuildingProgressImageController::OnBuildingButtonClick)

        void Show(ResearchLine& line, int form, const Research& research, const PlayerProgress<EBuilding>* progress);
        void OnBuildingButtonClick();

    private:
        void ShowCount(const Research& research, bool isNextUnlocked);

        const BuildingType* _buildingType = nullptr;
        int _level = 0;
    };
}
