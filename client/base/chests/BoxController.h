#pragma once

#include <map>
#include <string>

#include "base/Enum.h"
#include "base/Event.h"
#include "client/terrain/IClick.h"
#include "platform/objects/Component.h"

namespace Trelvane::Common
{
    struct DialogEffect;
    struct MapPos;
}

namespace Trelvane::Client
{
    ENUM(EOpen, int, None, Open, InBattle, NotNear, NoKey)

    // A chest on a terra. The hero opens it with a key, through a dialog that the server runs.
    struct BoxController : Component, IClick
    {
        static constexpr float BoxOpenDistance = 6.25F;

        static inline std::map<std::string, Link<BoxController>> Boxes; // of the loaded map, by their save names
        static inline Event<BoxController&, EOpen> OnTryOpen;

        Link<Object> Ray; // shows the way to it
        std::string OpenDialog = "Box";
        bool IsOpen = false;

        FIELDS_AFTER(Component, OpenDialog)

        static std::vector<BoxController*> GetOnTerra(const MapPos& terra);
        static BoxController* NearestClosed(); // to which no ray points yet
        static void ShowBoxesNearPlayer();

        void OnClick() override;
        void TryOpen(Vector3 heroPosition);
        void Open();
        void OpenWithoutEffect();
        void ShowCurrencyEffect(const DialogEffect& effect);
        void OnDialogEffect(const DialogEffect& effect);
        std::string ToStringSaveName() const; // its place in the world

        void OnStart() override;
        void OnEnable() override;
        void OnDestroy() override;

    private:
        EOpen Check(Vector3 heroPosition) const;
    };
}
