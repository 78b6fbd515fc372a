#pragma once

#include "platform/interface/Image.h"

namespace Trelvane::Common
{
    enum class EArmorPart : int;
    struct BaseArmor;
}

namespace Trelvane::Client
{
    struct ArmorHealthController;
    struct Person;

    // The gauge of one part of the armour, with a lamp for each of its modules.
    struct ArmorPartInformer
    {
        Link<Image> Health; // the images below it are the lamps

        FIELDS(Health)

        void InitUI();
        void Init(Person& person, const BaseArmor* armor, EArmorPart part, const ArmorHealthController& panel);

    private:
        void ShowHealth(bool isBroken, float share);

        std::vector<Link<Image>> modules_;
        Color whole_;
        bool miganieShow_ = false; // it blinks
    };

    // How much of each part of the hero's armour is left.
    struct ArmorHealthController : Component
    {
        static inline Link<ArmorHealthController> I;

        ArmorPartInformer ArmorChest, ArmorBack, ArmorHandLeft, ArmorHandRight, ArmorLegLeft, ArmorLegRight;
        Ref<Sprite> ModuleOn, ModuleOff;

        FIELDS_AFTER(Component, ArmorChest, ArmorBack, ArmorHandLeft, ArmorHandRight, ArmorLegLeft, ArmorLegRight,
                     ModuleOn, ModuleOff)

        void OnWake() override;
        void OnEnable() override;

        void Init();
        void OnChangeHealth();

    private:
        std::array<std::pair<ArmorPartInformer*, EArmorPart>, 6> Parts();
    };
}
