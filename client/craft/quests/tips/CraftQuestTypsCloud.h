#pragma once

#include "common/craft/Position.h"
#include "platform/interface/Text.h"

namespace Trelvane::Client
{
    struct CraftQuestTyps;

    ENUM(TypsDestroyType, int, OnTime, OnCompleted)
    ENUM(TypsPointerType, int, NoPoint, PointPlace, PointPlaceOpenTyp, PointPlaceMove, PointPlaceAdd,
         PointPlaceMoveDown, PointHold)
    ENUM(TypsDestroyIssue, int, OnShreder, OnPlaceMove, OnPlaceAdd, OnAdd, OnMove, OnThreeLine, OnThreeLineCubeActivate,
         OnPlaceFree, OnPlaceMoveFrom, OnClick, OnModuleCreate, OnModuleDestroy)

    // What the good hero says about the next step of a quest, and what on the board ends it. It may have two steps.
    struct CraftQuestTypsCloud : Component
    {
        TypsDestroyType DestroyType = TypsDestroyType::OnTime;
        TypsDestroyIssue IssuteType{}, IssuteType2{};
        TypsPointerType PointerType{}, PointerType2{};
        Position BindCell, BindCell2;                // the second counts unless a coordinate is 0
        std::vector<Position> bindCells, bindCells2; // of the steps about modules
        int Stage = 0;
        float DestroyTime = 10;
        Required<Text> MainText;
        Link<CraftQuestTyps> CinematicController; // a little play, if it has one
        Link<Object> im1, im2;                    // seen only in the middle of the screen

        FIELDS_AFTER(Component, DestroyType, IssuteType, IssuteType2, PointerType, PointerType2, BindCell, BindCell2,
                     bindCells, bindCells2, Stage, DestroyTime, MainText, CinematicController, im1, im2)

        virtual void DestroyCloud() {}
        virtual void ToRightPanel();
        virtual void ToCenterPanel();
    };

    // Its right half stays behind when it goes to the panel.
    struct CraftQuestTypsCloudDoubleSide : CraftQuestTypsCloud
    {
        Link<Object> FieldPointer;
        Required<Object> PartRight;

        FIELDS_AFTER(CraftQuestTypsCloud, FieldPointer, PartRight)

        void DestroyCloud() override;
        void ToRightPanel() override;
        void ToCenterPanel() override;
    };

    struct CraftQuestTypsCloudFirstWelcome : CraftQuestTypsCloud
    {
        FIELDS_AFTER(CraftQuestTypsCloud)
    };

    struct CraftQuestTypsCloudTextOnly : CraftQuestTypsCloud
    {
        FIELDS_AFTER(CraftQuestTypsCloud)
    };
}
