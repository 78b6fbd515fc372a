#pragma once

#include <functional>
#include <vector>

#include "base/Ref.h"
#include "common/equipment/EArmorPart.h"
#include "common/equipment/EEquipmentPlace.h"
#include "common/equipment/EEquipmentState.h"
#include "common/equipment/ERarety.h"
#include "common/equipment/EquipmentFeature.h"
#include "common/equipment/EquipmentStatInfo.h"
#include "common/player/IEntity.h"
#include "common/player/heroes/EHeroRace.h"
#include "common/protocol/results/EnchatInfoResult.h"

namespace Trelvane::Common
{
    struct BaseElement;
    struct BaseElementType;
    struct BuffTypes;
    struct Character;
    struct Player;

    // An item that a hero wears: armour, weapon or armour module. The rules that all three share.
    struct BaseEquipment : IEntity
    {
        static constexpr int MinProk = 63; // failed enchanting takes no quality below it
        static constexpr const char* AutorLoot = "";
        static constexpr const char* AutorGenerator = "G";
        static constexpr const char* AutorAuction = "A";
        static constexpr const char* AutorMarket = "M";
        static constexpr const char* AutorCraft = "\u0421"; // a Cyrillic letter
        static constexpr float AddTriggerChance = 0.04f;
        static constexpr int ElementCost = 100;

        enum class EIcoGroup : int
        {
            None,
            Complects,
            Active,
            All,
            AllWhithText
        };

        EEquipmentState State = EEquipmentState::Normal;
        EHeroRace Race = EHeroRace::Admar;
        ERarety Rarety = ERarety::Regular;
        int Prok = 0; // quality in percent
        float Anomality = 0;
        float Weight = 0;
        int Sharpening = 0;    // what enchanting added, in percent
        int Price = 0;         // of GetTotalPrice, when it was last reckoned
        int Date = 0;          // global second in which it was made
        std::string AutorName; // an author code or a player's name
        Ref<EquipmentSpecAttack> SpecialAttack;
        std::vector<Ref<EquipmentEnergy>> Energy; // an armour has one for each colour, others at most one
        Ref<EquipmentSpecAttack> Ability;
        std::vector<Ref<EquipmentTrigger>> Triggers;
        std::vector<Ref<EquipmentComplect>> Complects;
        int Spents = 0; // price of the elements that enchanting used

        FIELDS_AFTER(IEntity, State, Race, Rarety, Prok, Anomality, Weight, Sharpening, Price, Date, AutorName,
                     SpecialAttack, Energy, Ability, Triggers, Complects, Spents)

        BaseEquipment(); // with a new id, made now

        // ---- what each kind answers ----
        virtual Ref<BaseEquipment> Clone() const = 0;  // under a new id
        virtual int GetComplectZnachimost() const = 0; // weight of its complects
        virtual int GetEnergyZnachimost() const = 0;   // weight of its energy
        virtual std::string GetKillsToNextComplectString() const { return {}; }
        virtual void SetRarety(ERarety rarety) = 0; // with the features that the rarity brings
        virtual float GetTotalPrice() const = 0;
        virtual float GetSharpParam(int sharp, int characterLevel) const = 0; // its main stat at that sharpening
        virtual void SetProk(int prok) = 0;                                   // with all that follows from the quality
        virtual int GetSharpProcentPerElement() const = 0;
        virtual std::vector<EquipmentStatInfo> GetStatInfo(const Character& character) const = 0;
        virtual std::string GetFeaturesIcosString(EIcoGroup group, const std::string& separator) const;
        virtual std::string GetName() const { return Name; }
        virtual int GetBasePrice() const = 0;
        std::string ToString() const override;

        // ---- what it is ----
        std::string GetAutorName() const;
        EQuality GetQuality() const;
        int GetMaxSharpening() const { return 60 + 20 * ToNumber(Rarety); }
        bool IsLocked() const { return State != EEquipmentState::Normal; }
        static EEquipmentPlace GetPlace(const BaseEquipment* item);
        bool IsSame(const BaseEquipment& item) const { return Rarety == item.Rarety && Name == item.Name; }
        std::string GetComplectName() const;

        // ---- features ----
        // Complects, triggers, special attack, ability, energies: requests name a feature by its place in this list.
        std::vector<Ref<IEquipmentFeature>> GetAllFeatures() const;
        int GetFeatureIndex(const IEquipmentFeature* feature) const; // -1 when it is not the item's
        Ref<IEquipmentFeature> GetFeatureByIndex(int index) const;
        void UpgradeFeatureAndCost(IEquipmentFeature& feature);
        int GetFeaturesCost() const;
        float GetFeaturesCostCoefficient() const { return 1 + static_cast<float>(GetFeaturesCost()) * 0.01f; }
        EEnergy GetEnergy() const; // of the first energy that is not blocked
        Ref<EquipmentEnergy> GetEquipmentEnergy() const;
        EBuff GetSpecialAttack() const;
        EBuff GetAbility() const;
        Ref<EquipmentTrigger> TryAddTrigger(ETrigger id);
        Ref<EquipmentComplect> TryGetNewComplect() const; // none when the item has them all
        Ref<EquipmentComplect> TryAddComplect();
        void TryAddSpecialAttack(EBuff id);
        void TryAddAbility();
        void TryAddEnergy(EEnergyType type);
        std::vector<std::string> GetFeaturesIcos(EIcoGroup group) const;

        // ---- price, rarity, kills ----
        float GetProkCoefficient() const { return static_cast<float>(Prok) / 100; }
        float GetCostProkCoefficient() const { return GetProkCoefficient() * GetProkCoefficient(); }
        float GetCostWithCoefficients(float baseCost) const;
        void UpdatePrice();
        bool AddRarety(); // false for a legend

        // ---- enchanting ----
        EnchatInfoResult CalcucaleAndGetEnchantInfo(Player& player, const BaseElement& element,
                                                    int curElementCount) const;
        EnchatInfoResult CalcucaleAndGetEnchantInfo(const Character& character, const BaseElement& element,
                                                    int curElementCount) const;
        EnchatInfoResult CalcucaleAndGetEnchantInfo(int level, int league, const BaseElementType& element,
                                                    int curElementCount) const;
        // Resolves an enchanting from its forecast. `useKey` spends a key that averts a loss, if the player has one.
        void Enchant(EnchatInfoResult& info, const std::function<bool()>& useKey);

    protected:
        void BeginAnew(); // as a copy: with an id and features of its own, and without the original's past
        bool OnKill(int kills, int first, int second);
        static std::string GetKillsToNextComplectString(int kills, int first, int second);

    private:
        void SucceedEnchanting(EnchatInfoResult& info);
        void FailEnchanting(EnchatInfoResult& info, const std::function<bool()>& useKey);
    };
}
