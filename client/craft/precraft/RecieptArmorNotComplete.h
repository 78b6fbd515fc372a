#pragma once

#include "client/craft/precraft/ElementBoard.h"
#include "common/protocol/results/ReceptPreview.h"

namespace Trelvane::Client
{
    // A place on an armour's card for a board that was put aside. A tap chooses that board, a second one deletes it.
    struct RecieptArmorNotComplete : Component
    {
        Required<Image> fill;
        Required<Text> delText, progressText;
        Required<Object> receptOn, receptOff;

        FIELDS_AFTER(Component, fill, delText, progressText, receptOn, receptOff)
        OPERATIONS(&RecieptArmorNotComplete::Selected)

        void SetRecieptID(const ReceptPreview& rec, ElementBoard& card);
        void Selected();

    private:
        bool IsChosen() const;
        void ChangeText();
        void DeleteYesNo();
        void SelectNo();
        void DeleteThisRecept();

        std::string id_;
        Link<ElementBoard> parentBoard_;
    };
}
