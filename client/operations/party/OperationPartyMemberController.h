#pragma once

#include "platform/interface/Button.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct OperationPartyMember;
}

namespace Trelvane::Client
{
    struct InfoImageController;

    // The cell of one stack of a party, or of its leader.
    struct OperationPartyMemberController : Component
    {
        Required<Platform::Image> Image;
        Required<Platform::Image> DmdImage;   // covers it by the damage that it has taken
        Required<Platform::Image> CellImage;  // the frame, which moves in a fight
        Required<Platform::Image> MovedImage; // it has struck
        Required<Button> AddButton, MaxButton, DropButton;
        Required<Text> Count, Level;
        Link<Text> Uklon, Damage;
        Required<InfoImageController> Item; // the loot that it carries
        bool IsTheirs = false;              // it fights against the player's party

        FIELDS_AFTER(Component, Image, DmdImage, CellImage, MovedImage, AddButton, MaxButton, DropButton, Count, Level,
                     Uklon, Damage, Item, IsTheirs)

        void Show(const Ref<OperationPartyMember>& m);
        void ShowParamValue(const OperationPartyMember* m, bool showUklon, int uklonValue, int damageValue);
        void ShowFree();
        void ShowCherep(); // a stack that was lost
        void ShowInitCount();
        const Ref<OperationPartyMember>& Member() const { return member_; }

    private:
        Ref<OperationPartyMember> member_;
    };
}
