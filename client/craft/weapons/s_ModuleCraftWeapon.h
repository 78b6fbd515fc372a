#pragma once

#include <array>

#include "common/player/craft/CraftData.h"
#include "common/player/craft/WeaponCraft.h"
#include "platform/interface/Image.h"
#include "platform/interface/Text.h"

namespace Trelvane::Common
{
    struct BaseElementType;
}

namespace Trelvane::Client
{
    ENUM(EWStats, int, Red, Yellow, Blue, Metall, Crystall, Plastic)

    // Six cells of the weapon's board. They want so many elements of some colours and structures, and a vial; once they
    // have them, or are full without, they are cleared and one stat of the weapon can be tuned.
    struct s_ModuleCraftWeapon : Component
    {
        static constexpr int Cells = 6;

        // What lies on a cell: one of the two, or nothing.
        struct Content
        {
            const BaseElementType* Element = nullptr;
            EBonus Vial = EBonus::None;

            bool IsEmpty() const { return !Element && Vial == EBonus::None; }
        };

        Required<Object> Block;                  // a child for each cell
        Required<Object> Tuning, State1, State2; // the signs for full and for finished
        Required<Text> CurStat, CurStatName, CurStatNum, targ;
        Required<Image> fill;
        Ref<Sprite> RedSpr, YellowSpr, BlueSpr, MetallSpr, CrystallSpr, PlasticSpr; // what its cells want

        const WeaponCraftInfo* Target = nullptr;
        WeaponCraft::Stat Stat;
        std::array<Content, Cells> Contents;
        int countPlusMinus = 0; // of its tuning, up or down
        bool StateFinish = false;
        bool IsStateFull = false;

        FIELDS_AFTER(Component, Block, Tuning, State1, State2, CurStat, CurStatName, CurStatNum, targ, fill, RedSpr,
                     YellowSpr, BlueSpr, MetallSpr, CrystallSpr, PlasticSpr)
        OPERATIONS(&s_ModuleCraftWeapon::Plus, &s_ModuleCraftWeapon::Minus)

        static bool CountsAs(const BaseElementType& element, EWStats kind); // one of two colours counts for both

        void Init(const WeaponCraftInfo& target, const BaseWeapon& weapon);
        Object* Put(Vector2 pixel, Content content); // the cell that has taken it, if one has
        void Calculate();                            // after every change of what lies on the board
        bool IsDone() const { return StateFinish || IsStateFull; }
        void Plus();
        void Minus();

    private:
        std::vector<std::pair<EWStats, int>> TargetStats() const;
        void SetParam();
        void clearBoard();
        void Tune(int step);
    };
}
