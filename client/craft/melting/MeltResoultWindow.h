#pragma once

#include "client/craft/melting/ForgeResultWindow.h"

namespace Trelvane::Common
{
    struct BaseArmor;
}

namespace Trelvane::Client
{
    // The melted armour. It is the player's once he has signed it and the server has taken it.
    struct MeltResoultWindow : ForgeResultWindow
    {
        Required<Text> priceMelt, priceArmor;

        FIELDS_AFTER(ForgeResultWindow, priceMelt, priceArmor)
        OPERATIONS(&MeltResoultWindow::On_ClickFinish)

        void Init(int recieptXp, Ref<BaseArmor> armor, int potr, int plus); // gold spent; what it has gained in price
        void On_ClickFinish();

    private:
        Ref<BaseArmor> armorBase_;
        bool isSent_ = false;
    };
}
