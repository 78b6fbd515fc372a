#pragma once

#include "client/craft/animation/CustomAnimation.h"
#include "common/equipment/EArmorPart.h"
#include "platform/interface/Button.h"

namespace Trelvane::Client
{
    struct s_Figure;

    // One part of the armour in the chooser's window.
    struct ModulePartButton : Component
    {
        EArmorPart ArmorPart = EArmorPart::Chest;
        int Sockets = 2;
        Required<Button> partOb;
        Required<Image> Picture;
        Required<Text> PartLabel; // its durability
        Required<Object> slots;   // a marker for each socket
        FIELDS_AFTER(Component, ArmorPart, Sockets, partOb, Picture, PartLabel, slots)

        int Taken = 0;

        void Show(bool isOffered);
    };

    // When an armour is done, a gem travels to each slot on the board, and the player says which part gets it.
    struct s_chooseModuleSystem : Component
    {
        static constexpr const char* Template = "UI/Prefabs/Craft/ModuleSlotChooserPref";

        static inline Link<s_chooseModuleSystem> I;

        Required<Transform> Stick, Chooser;
        Required<CustomAnimation> ChooserGem;
        Required<Object> ChoosePartWindow;
        Ref<Sprite> SleepChooser;
        std::vector<Link<ModulePartButton>> armorPartsList;
        FIELDS_AFTER(Component, Stick, Chooser, ChooserGem, ChoosePartWindow, SleepChooser, armorPartsList)

        void Init(); // ends with the board's EndCraft

        void OnWake() override { I = this; }

    private:
        Routine StartScan(std::vector<Link<s_Figure>> slots);
        Routine Strike();
        Routine PreSealModule();
        std::vector<Link<ModulePartButton>> PartsWithRoom() const;
        void SealModule(ModulePartButton& part);

        Link<s_Figure> chooseFigure_; // the slot that is given away
        Link<ModulePartButton> chosen_;
    };
}
