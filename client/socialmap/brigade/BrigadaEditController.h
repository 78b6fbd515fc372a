#pragma once

#include "client/socialmap/brigade/BrigadaIcoStarsController.h"
#include "client/ui/PoolInstancer.h"
#include "common/social/SocialMapBrigada.h"
#include "platform/interface/Button.h"
#include "platform/interface/Text.h"
#include "platform/interface/TextInput.h"

namespace Trelvane::Client
{
    // What the leader may change of his brigade: its name and emblem. The others read it.
    struct BrigadaEditController : Component
    {
        Required<TextInput> Name;
        Required<Object> EditRoot; // for the leader
        Required<Text> BlockText;  // for the others
        Required<Object> IcosRoot;
        Required<Image> IcoSelector;
        Required<Object> LocksRoot;

        FIELDS_AFTER(Component, Name, EditRoot, BlockText, IcosRoot, IcoSelector, LocksRoot)

        PoolInstancer<ESocialMapIco, Button> Icos;
        PoolInstancer<int, BrigadaIcoStarsController> Locks;
        SocialMapBrigada _brigada;

        void Show(const SocialMapBrigada& brigada);
        void SelectIco(ESocialMapIco ico, int delay);
        void Save();

        void OnWake() override;
        void OnEnable() override;

    private:
        void Mark(ESocialMapIco ico, int delay);
    };
}
