#pragma once

#include "client/craft/weapons/s_ModuleCraftWeapon.h"
#include "platform/interface/Button.h"

namespace Trelvane::Common
{
    struct PlayerInventory;
}

namespace Trelvane::Client
{
    // The weapon craft: elements and vials are dragged into two or three modules, each of which then tunes one stat.
    struct CraftWeaponController : Component
    {
        static constexpr const char* TutorBuyHelp = "HelpForWeapCraft"; // saved once the tips were shown

        static inline Link<CraftWeaponController> I;

        Required<Object> CraftUI, Windows, Modules, Corners, StatsUI, CentreElementListTransform, Typs;
        Required<Image> ImWeap1, ImWeap2; // both of the current weapon
        Required<Text> prokText;
        Required<Button> ButtonFinish, ButtonRestart, ButtonExit;

        bool Initiated = false;
        Ref<BaseWeapon> currentWeapon;
        std::vector<const WeaponCraftInfo*> TargetsList; // one for each module
        std::vector<Link<s_ModuleCraftWeapon>> modules;
        int CurrentProk = 0;
        int dopProk = 0; // spare points: tuning down earns them, tuning up spends them

        FIELDS_AFTER(Component, CraftUI, Windows, Modules, Corners, StatsUI, CentreElementListTransform, Typs, ImWeap1,
                     ImWeap2, prokText, ButtonFinish, ButtonRestart, ButtonExit)
        OPERATIONS(&CraftWeaponController::Finish, &CraftWeaponController::Restart, &CraftWeaponController::Exit)

        void Init();
        bool AddElementToGrid(Vector2 pixel, const std::string& id);
        bool AddFialToGrid(Vector2 pixel, EBonus vial);
        void ShowProk();

        // What lies on the board is used up by each of the three.
        void Finish();
        void Restart() { RestartContinue(currentWeapon); }
        void RestartContinue(const Ref<BaseWeapon>& weapon);
        void Exit();

        void OnWake() override;

    private:
        void InitModules();
        void CreateStage();
        void FillElements();
        void FillFials();
        static Object& NewPlace(); // in the row
        std::vector<const WeaponCraftInfo*> CalcListTargets() const;
        Object* Put(Vector2 pixel, s_ModuleCraftWeapon::Content content);
        void Recalculate();
        bool RecalcWeaponList(); // true when the present one can be begun again
        void ReFieldButtonsWeaponList(const std::vector<Ref<BaseWeapon>>& baseWeapons);
        std::vector<s_ModuleCraftWeapon::Content> Placed() const;
        int CalculateSaldo() const;
        void KeepStock();
        OrderedMap<EBonus, int> GetDicOnBoard() const;
        void SpisanieFialov();
        void WriteOff();
        void ShowResWindow(const std::string& mes);
        void SendAnaliticsInfo(const std::string& name, const std::string& id) const;

        Ref<PlayerInventory> inventory_; // whose stock is what the player has in hand
        float openedAt_ = 0;
        bool isWrittenOff_ = false;
        bool isLeaving_ = false;
    };
}
