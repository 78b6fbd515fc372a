/*
 * Declares the building window as one component whose members fall into three parts: the widgets
 * it works on, named in FIELDS_AFTER; the handlers it offers by address in OPERATIONS; and what is
 * chosen at the moment, which stands outside both lists. The choice runs from a group of kinds to
 * a view of that group and on to a left and a right variant, with Building for the one being
 * placed. Placing robots is kept apart in static members, which work without an instance of the
 * window.
 */
#pragma once

#include <vector>

#include "client/base/landing/ButtonControllerE.h"
#include "common/terra/buildings/EBuilding.h"
#include "platform/interface/Button.h"
#include "platform/interface/LayoutGroup.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    // Below, these types appear only behind references, pointers and Ref, so a declaration is
    // enough here. A source file that reads their members has to include the definitions itself.
    struct Building;
    struct BuildingType;
    struct ResearchLine;
}

namespace Trelvane::Client
{
    struct BuildButtonController;
    struct BuildingProgressImageController;
    struct BuildingSkinsController;
    struct OverviewStatRow;

    // The window of the building mode: what to build, where, and how far each kind is researched.
    struct DefenceUIController : Component
    {
        enum class ViewE
        {
            Min,      // the kinds of the group
            Progress, // their research
            Info,     // one form of one kind
            Build     // the two variants of the chosen kind
        };

        // One flag for the whole program, not one for each window: it keeps its value when a
        // window goes away, so whoever turns the mode on must also see that it is turned off.
        static inline bool robotBuilding = false; // the next tap on a cube places a robot

        // The field has the name of its type. Inside this struct plain Building means the field,
        // which is why the type carries its Common prefix here and in the private part while
        // BuildingType goes without.
        Ref<Common::Building> Building; // the variant that is being placed
        ViewE CurrentView = ViewE::Min;
        EBuildingGroup CurrentGroup = EBuildingGroup::Defence;

        Required<Object> DefenceGroup, UpgradeGroup, PagesGroup;
        std::vector<Link<Button>> DefenceButtons, UpgradeButtons; // by league
        Required<BuildButtonController> LeftBuildButton, RightBuildButton;
        Required<Button> OkButton, RotateButton, CloseButton;
        Required<Button> SelectButton, RemoveButton, RepairButton;
        Required<Button> BackButton;
        Required<Text> TextTerraCP, TextReverseCP;
        Required<Text> Colours; // what those of the cells mean
        Required<Object> MinViewBack, ProgressGroup, FullInfoView;
        Required<Object> Arrows; // move the camera, until the joystick does it for a building that is placed
        Required<LayoutGroup> ProgressGrid;
        Required<BuildingProgressImageController> ProgressImagePrefab;
        Required<Object> MeltRoot;
        Required<Text> InfoTitle;
        Required<OverviewStatRow> GunRow, StaffRow, ArmorRow;
        Required<BuildingSkinsController> Skins;
        std::vector<Link<BuildingProgressImageController>> BuildingImages;

        // Names the Required members and the two lists of buttons. Building, CurrentView,
        // CurrentGroup, BuildingImages and the private members are left out, being the state of
        // the moment. The names are written by hand, so a renamed widget has to be renamed here
        // too.
        FIELDS_AFTER(Component, DefenceGroup, UpgradeGroup, PagesGroup, DefenceButtons, UpgradeButtons, LeftBuildButton,
                     RightBuildButton, OkButton, RotateButton, CloseButton, SelectButton, RemoveButton, RepairButton,
                     BackButton, TextTerraCP, TextReverseCP, Colours, MinViewBack, ProgressGroup, FullInfoView, Arrows,
                     ProgressGrid, ProgressImagePrefab, MeltRoot, InfoTitle, GunRow, StaffRow, ArmorRow, Skins)
        OPERATIONS(&DefenceUIController::OnPagesButtonClick, &DefenceUIController::OnLeftRightClick,
                   &DefenceUIController::OnOkClick, &DefenceUIController::OnCloseClick,
                   &DefenceUIController::OnRotateClick, &DefenceUIController::OnCopyClick,
                   &DefenceUIController::OnRemoveClick, &DefenceUIController::OnRepaireClick,
                   &DefenceUIController::OnViewFromUpClick, &DefenceUIController::OnBackClick,
                   &DefenceUIController::ShowProgress, &DefenceUIController::HideProgress,
                   &DefenceUIController::MoveCamDown, &DefenceUIController::MoveCamTop,
                   &DefenceUIController::MoveCamRight, &DefenceUIController::MoveCamLeft)

        void Show(EBuildingGroup group);
        void EnableGroup(EBuilding type);
        void OnPagesButtonClick(EBuilding type);
        void OnLeftRightClick(int side); // 0: left
        void ControlButtonsOn();
        void UpdatePriceText();
        void Buy(int count);
        // Static like robotBuilding, so code that has only the tapped cube can ask without a
        // window. On false the tap is still free for another use.
        static bool BuildRobot(Object& cube); // true: the tap was meant for a robot

        void OnOkClick();
        void OnCloseClick();
        void OnRotateClick();
        void OnCopyClick();
        void OnRemoveClick();
        void OnRepaireClick();
        void OnBackClick();

        void ShowProgress();
        void HideProgress();
        void ShowInfo(const BuildingType& buildingType, int form);

        void OnViewFromUpClick();
        void MoveCam(Vector2 direction);
        // The four differ only in the vector: right is {1, 0}, left is its opposite {-1, 0}, and
        // the second number does the same for top and down. They take no argument, so each can
        // stand in OPERATIONS, while MoveCam itself needs a direction and does not.
        void MoveCamDown() { MoveCam({0, -1}); }
        void MoveCamTop() { MoveCam({0, 1}); }
        void MoveCamRight() { MoveCam({1, 0}); }
        void MoveCamLeft() { MoveCam({-1, 0}); }

        void OnEnable() override;
        void OnDisable() override;

    private:
        void EnterBuildingMode();
        void SwichView(ViewE view);
        void ShowLeagues(const std::vector<Link<Button>>& buttons);
        void ShowCP();
        void ShowCost();
        void MoveUp(bool up);
        void FinishBuy();
        bool OnClick(Button& button, ButtonControllerE mode);
        void ButtonsOkRotateClose(bool on);
        void ButtonsSelectRepairRemove(bool on);
        void ButtonsOn();
        void ButtonsOff();
        void ShowResearchProgress(const std::vector<Ref<ResearchLine>>& lines);
        void AddBuildingImages(size_t count);
        void UpdateProgress(const Ref<ResearchLine>& line);
        void ShowFigures();

        Ref<Common::Building> _leftBuilding, _rightBuilding;
        // Begins at the left, the side that OnLeftRightClick counts as 0.
        bool _isLeftSide = true;
        // Does not own the type, which must outlive this pointer. Null means that no type has been
        // chosen, and then _toldForm has no meaning either.
        const BuildingType* _told = nullptr; // whose figures he reads
        int _toldForm = 0;
    };
}
