#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "client/craft/rules/Figure.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // The view of a figure: a frame around a boost, a tower on a slot with a line from every element that feeds it,
    // and a hammer while it has rivals.
    struct s_Figure : Component
    {
        Required<Image> Frame, FigureImage;
        Required<Image> SlotOn; // the part of the armour that got the slot
        Required<CustomAnimation> SlotCover;
        Required<Button> SealButton;
        Required<Text> Lab; // the slot's casing
        FIELDS_AFTER(Component, Frame, FigureImage, SlotOn, SlotCover, SealButton, Lab)
        OPERATIONS(&s_Figure::Seal, &s_Figure::OnClickOpenSlotCover)

        static constexpr const char* Template = "UI/Craft/Board/FigurePref";

        Ref<Figure> Model;

        void Init(Ref<Figure> figure);
        void Seal();
        void HideShowButton(bool show);
        void CloseSlotCover(); // takes it away
        void OpenSlotCover();
        void OnClickOpenSlotCover();

    private:
        void ShowChoice();
        void ShowAlone();
        void ShowBlow(bool seals);
        void DrawLines();
        void DestroyFigure();
        void RaiseTower();
        CustomAnimation& Play(const std::string& name, Object& layer, float lift = 0, bool isReverse = false);

        std::vector<Link<Object>> lineList_;
        std::vector<Position> linked_;
        RoutineLink cover_;
        std::optional<bool> wasChoosing_;
    };
}
