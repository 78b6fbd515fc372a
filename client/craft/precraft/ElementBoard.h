#pragma once

#include "common/player/IEntity.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    // A card in the list before a craft: a chain of quests, a recipe, an armour, an element or a perk. Each kind has a
    // template of its own, which fills the links that it needs.
    struct ElementBoard : Component
    {
        Ref<const IEntity> Element;
        bool IsLock = false;

        Link<Image> Icon;
        Link<Button> selectButton;

        // Of an element: description, durability, anomaly, weight, amount owned, name. Of the others Label1 names it.
        Link<Text> Label1, Label2, Label3, Label4, Label5, Label6, LabelRed, LabelYellow, LabelBlue;
        Link<Image> ElementType, ElementColor;

        // Of an armour.
        Link<Text> nameArmor, Discription, CustomName, DurabilityText, ProkText, ModulesText, CasinText, AnomalityText,
            WeightText, ArmorPrice, SharpText, ChargesText;
        Link<Text> StarsForCraft;
        Link<Image> ImageRarety;

        // Of a recipe.
        Link<Text> LabelMain, labelMiddle, LabelSecond, Biglevl;
        Link<Object> Lock, ProgressBarCover, QuestGoals, SavedRecept;
        Link<Image> ProgressBar;
        Link<Object> DeleteYesNo;
        Link<Button> buttonYes, buttonNo;
        Link<Object> ProgressBack;
        Link<Image> ProgressFront;
        Link<Text> ProgressText;

        FIELDS_AFTER(Component, Icon, selectButton, Label1, Label2, Label3, Label4, Label5, Label6, LabelRed,
                     LabelYellow, LabelBlue, ElementType, ElementColor, nameArmor, Discription, CustomName,
                     DurabilityText, ProkText, ModulesText, CasinText, AnomalityText, WeightText, ArmorPrice, SharpText,
                     ChargesText, StarsForCraft, ImageRarety, LabelMain, labelMiddle, LabelSecond, Biglevl, Lock,
                     ProgressBarCover, QuestGoals, SavedRecept, ProgressBar, DeleteYesNo, buttonYes, buttonNo,
                     ProgressBack, ProgressFront, ProgressText)
        OPERATIONS(&ElementBoard::Selected, &ElementBoard::ThemeChange)

        void InstantinateBoard(); // shows the element
        void Selected();
        void LockButton();
        void SetProgressBar(float current, float max);
        void ThemeChange(int view);
    };
}
