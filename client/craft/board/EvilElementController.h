#pragma once

#include "client/craft/animation/CustomAnimation.h"

namespace Trelvane::Client
{
    struct AbilityOffer;
    struct ElementCover;

    // The crown of the evil king, and the ceremony of his turn. What he does is decided by the board's EvilKing.
    struct EvilElementController : Component
    {
        static constexpr const char* Template = "Craft/InCraft/Extension/EvilSystem/EvilSystemPref";

        static inline Link<EvilElementController> I;

        std::string PointerSp;
        FIELDS_AFTER(Component, PointerSp)

        Routine Think(std::function<void()> cast);

        void OnWake() override;

    private:
        void EvilKingAppear();
        void Enter();
        void StartAction();
        void PopUpElements(); // the king and those whom he can reach, above the dimmed board
        void PopDownElements();
        Routine ShowAbilitys(); // the pointer hops over them
        void PointAt(const AbilityOffer& offer);
        void CompleteAction();

        Link<CustomAnimation> crown_;
        Link<Image> pointerOb_;
        std::vector<Link<ElementCover>> raised_; // above the dimmed board
    };
}
