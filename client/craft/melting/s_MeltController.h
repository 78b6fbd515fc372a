#pragma once

#include "client/craft/melting/Gorn.h"
#include "client/craft/melting/MeltStats.h"
#include "common/player/goods/ECurrency.h"

namespace Trelvane::Client
{
    // Melting: the player pays for rolls of three furnaces until one of them offers what he wants for his armour.
    struct s_MeltController : Component
    {
        struct StatPanel
        {
            EStat Type = EStat::Durability;
            Link<Text> StatLable;
            Link<Object> Choice; // the button for what can be chosen about its gain, if anything

            FIELDS(Type, StatLable, Choice)
        };

        static inline Link<s_MeltController> I;

        Required<Object> MainCanvas, MainUI;
        std::vector<Link<Gorn>> GornList;
        std::vector<StatPanel> StatPanels;
        Required<Image> ArmorImage, ChargesBar;
        Required<Button> MeltButton, MakeButton, KeyButton;
        Required<CustomAnimation> MeltFlame; // on the melt button, in the colour of the best furnace
        Required<Text> Price, LockPrice, ChargesText, PrizeText, MakeItemLabel;
        Required<Object> Key;
        Required<CustomAnimation> AnimatedCover;
        Required<Object> RegularPrize, EpicePrize, RarePrize; // cheer for three alike, one after the other
        Required<SSEFade> MeltButtonRepiater;                 // invites to melt again

        Random Dice;
        Link<Gorn> ChooseGorn;
        int CurrentPrice = 0;     // of the next melt
        int PotrachennoeGold = 0; // what this visit has cost, counted in gold
        int Help = 0;             // of that, for keys and locks
        int countPushToButtonMelt = 0;
        ERarety SavedRarity = ERarety::Regular; // after three legends the last charge gives three more
        bool IsLockAllButtons = false;
        bool IsExit = false;

        FIELDS_AFTER(Component, MainCanvas, MainUI, GornList, StatPanels, ArmorImage, ChargesBar, MeltButton,
                     MakeButton, KeyButton, MeltFlame, Price, LockPrice, ChargesText, PrizeText, MakeItemLabel, Key,
                     AnimatedCover, RegularPrize, EpicePrize, RarePrize, MeltButtonRepiater)
        OPERATIONS(&s_MeltController::StartMelt, &s_MeltController::OnClickKey, &s_MeltController::PutLocker,
                   &s_MeltController::OpenGhornStats, &s_MeltController::ChangeDegradeWeight,
                   &s_MeltController::ChangeDegradeAnomality, &s_MeltController::PereraspredilenieResista,
                   &s_MeltController::MakeItem)

        void StartMelt();
        void OnClickKey();
        void PutLocker(int numb);
        void OpenGhornStats(int num);
        void ChangeDegradeWeight(); // whether its gain lowers it
        void ChangeDegradeAnomality();
        void PereraspredilenieResista(EStat resist); // the other two shields share its gain, or no longer do
        void MakeItem();
        void Exit();

        void OnWake() override;
        void OnStart() override;

    private:
        struct Purchase
        {
            int Price = 0;
            ECurrency Currency = ECurrency::Gold;
            std::function<void()> Then;
            std::string Id; // the server takes it once, however often it is asked
        };

        void Buy(int price, ECurrency currency, std::function<void()> then);
        void Ask(const Purchase& purchase);
        Routine StartMeltContinue();
        void CalculateChanceFillGorn();
        bool CheckThreeOn(); // true when the next melt is free
        Routine PlayerCover(ERarety rarity);
        void FadeText(); // ends the cheer; what was won stays written
        void ShowWhatToDo();
        void EndMelt(bool isFree);
        void SetLocker(Gorn& gorn);
        void HideGorns();
        void PlayerCreateAnimButton(bool canMake);
        int ShareOfPrice(float share) const; // in crystals
        void ShowCosts();
        void ShowMeltFlame();
        void ShowStats();
        void TellStatistics(int stars, int experience, int priceRaznica) const;

        std::optional<Purchase> unanswered_; // the connection was lost first
        MeltStats::Choice choice_;
        RoutineLink cover_;
        int sesTime_ = 0;
    };
}
