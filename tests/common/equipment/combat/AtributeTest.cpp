/*
 * Checks a stat that holds a profile value V, a percent P and a coefficient Coef telling how much
 * of V is left. Changes to the current value move Coef, while changes to the profile move V. The
 * later tests cover random checks, a view over two stats and a stat whose value is an enum name.
 */
#include "common/equipment/combat/Atribute.h"

#include "common/equipment/EArmorType.h"
#include "common/equipment/combat/EnumAtribute.h"
#include "common/util/CLog.h"

namespace Trelvane::Common
{
    TEST(AtributeTest, MovesItsValueWithinTheProfile)
    {
        Atribute life(EParamType::TotalDurability, 200);
        EXPECT_TRUE(life.IsMaxValue());
        // Setters return the new coefficient, 100 / 200 = 0.5, while AddValueClamp returns the
        // resulting value, kept between 0 and V.
        EXPECT_FLOAT_EQ(life.SetValue(100), 0.5f);
        EXPECT_FLOAT_EQ(life.AddValueClamp(300), 200);
        EXPECT_FLOAT_EQ(life.AddValueClamp(-500), 0);
        // NAN must not get into the coefficient, because every later sum with it would be NAN too.
        EXPECT_FLOAT_EQ(life.AddCoefClamp(NAN), 0);

        life.Coef = 0.3f;
        life.AddProfileValueClamp(-300);
        EXPECT_FLOAT_EQ(life.V, 0);
        EXPECT_FLOAT_EQ(life.Coef, 0.3f);
        life.SetValue(50); // there is nothing to fill
        EXPECT_FLOAT_EQ(life.Coef, 0.3f);
        // Growing from a zero profile fills the stat, so the old 0.3 is replaced by 1.
        life.AddProfileValueClamp(50);
        EXPECT_FLOAT_EQ(life.Coef, 1);
    }

    TEST(AtributeTest, WritesItselfForPeople)
    {
        const Atribute nothing, half(EParamType::Mind, 12.25f, 7.5f), plain(EParamType::Mind, 50);
        EXPECT_EQ(nothing.GetInfo(0), "");
        EXPECT_EQ(nothing.GetInfoAll(0), "0/0%");
        // 12.25 is exact in binary, so this pins the half being rounded up; rounding half to even
        // would give 12.2.
        EXPECT_EQ(half.GetInfo(1), "12.3/7.5%");
        EXPECT_EQ(plain.GetInfo(0), "50");
        EXPECT_EQ(half.ToString(), "Mind: 12.25/12.25 7.5");
    }

    TEST(AtributeTest, AStakeFiresAsOftenAsItsChanceSays)
    {
        const auto fired = [](float chance)
        {
            const Atribute stake(EParamType::StavkaDodge, 10, chance);
            int count = 0;
            for (int i = 0; i < 2000; ++i)
                count += stake.IsChance();
            return count;
        };
        EXPECT_EQ(fired(0), 0);
        EXPECT_EQ(fired(100), 2000);
        // For 2000 independent draws at one half the standard deviation is about 22, so 150 leaves
        // ample room against random failures.
        EXPECT_NEAR(fired(50), 1000, 150);
    }

    TEST(AtributeTest, AViewChangesBothHands)
    {
        const auto right = MakeRef<Atribute>(EParamType::RangeDamage),
                   left = MakeRef<Atribute>(EParamType::RangeDamage, 8);
        MultyAtribute view({right, left});
        EXPECT_EQ(view.GetInfo(0), "8");
        EXPECT_EQ(view.GetInfoAll(0), "0/8");
        // Without an index the first hand is read, here the right one with 0, although GetInfo
        // leaves that zero out.
        EXPECT_FLOAT_EQ(view.GetValue(), 0);
        EXPECT_FLOAT_EQ(view.GetProfileValue(1), 8);
        EXPECT_FLOAT_EQ(view.AddCoef(0.1f), 1.1f);
        EXPECT_EQ(view.GetCoefInfo(), "1.1/1.1");
        view.MulProfileValue(2);
        EXPECT_FLOAT_EQ(left->V, 16);
    }

    TEST(AtributeTest, ANameCannotBeReckonedWith)
    {
        std::string error;
        CLog::OnError.Add([&](const std::string& text, EColor) { error = text; });
        EnumAtribute<EArmorType> type(EParamType::ArmorType);
        type.V = EArmorType::Heavy;
        type.SetCoef(2);
        // The subscriber holds a reference to the local string, so it has to go before the test
        // ends.
        CLog::DropSubscribers();

        EXPECT_EQ(error, "SetCoef to ArmorType");
        EXPECT_EQ(type.GetInfo(1), "Heavy");
        EXPECT_EQ(type.GetV("V"), AttributeField(2));
        EXPECT_EQ(type.GetV("Coef"), AttributeField());
        type.Clear();
        EXPECT_EQ(type.V, EArmorType::Light);
    }
}
