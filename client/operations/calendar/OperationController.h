#pragma once

#include "client/ui/PoolInstancer.h"
#include "common/operations/OperationPath.h"
#include "common/timers/FrameSkiper.h"
#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct BaseOperation;
    struct OperationParty;
    struct PlayerOperation;
}

namespace Trelvane::Client
{
    struct OperationEncounterController;
    struct OperationInfoController;
    struct OperationLineController;
    struct OperationPartyGroupController;
    struct OperationRewardController;

    // An operation: a card of the calendar, and its map when it is looked at closely. The templates with their maps are
    // written from assets/Maps.txt.
    struct OperationController : Component
    {
        Required<Object> Root; // with the views of the points, in their order
        Required<Object> PointsRoot, LinesRoot;
        Required<OperationLineController> OperationLinePrefab;
        Required<Object> PathPrefab; // a dot
        Required<Image> CloudsImage;
        Required<OperationInfoController> InfoPrefab;
        Required<Button> InfoButton;
        Required<Text> Title;
        Required<Image> Fon, Raund, RaundProgress, PlayerPos;
        Required<Button> OperButton;
        Required<OperationPartyGroupController> PartyPrefab;
        Required<OperationRewardController> Rewards;
        Required<Rectangle> PartyRoot; // lies on the card, or in the dock of the window
        Required<Object> Head;         // keeps its size when the card grows
        PoolInstancer<OperationPath, OperationLineController> Lines;
        Link<OperationPartyGroupController> Party; // made when it is first needed
        bool IsNear = false;                       // it is looked at closely
        Vector3 Pos;                               // its place in the calendar

        FIELDS_AFTER(Component, Root, PointsRoot, LinesRoot, OperationLinePrefab, PathPrefab, CloudsImage, InfoPrefab,
                     InfoButton, Title, Fon, Raund, RaundProgress, PlayerPos, OperButton, PartyPrefab, Rewards,
                     PartyRoot, Head)
        OPERATIONS(&OperationController::OnClick)

        void Show(const Ref<PlayerOperation>& operation);
        void Show(const Ref<OperationParty>& party);
        void ShowOther(const Ref<OperationParty>& party);
        void ShowOperationPath();
        void ShowTime();
        void ShowParty(bool show);
        void ShowPartyPos();
        void SetPos(Vector2 pos);
        void OnClick();
        bool IsEqual(const BaseOperation& o) const;
        OperationInfoController& Info();
        Object& GetEncounterTransform(int pos) const;
        const Ref<PlayerOperation>& Operation() const { return operation_; }

        static void ShowPathPart(Object& points, int progress, int progressNext, int max);

        void OnEnable() override;
        void OnFrame() override;

    private:
        void ShowClouds();
        void DrawPaths();
        void DrawPath(const OperationPath& path, bool isPlanned);

        Link<OperationInfoController> info_;
        Ref<PlayerOperation> operation_;
        FrameSkiper second_{1};
    };
}
