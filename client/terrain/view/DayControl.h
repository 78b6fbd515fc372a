#pragma once

#include <utility>
#include <vector>

#include "base/Enum.h"
#include "platform/maths/Color.h"
#include "platform/maths/Curve.h"
#include "platform/objects/Component.h"

namespace Trelvane::Platform
{
    struct ColorCurves;
    struct HeightFog;
    class Light;
    class Surroundings;
}

namespace Trelvane::Client
{
    ENUM(EDay, int, Day, Night)

    // The light of one kind of weather.
    struct DayColorSet
    {
        Color Day{220.0F / 256, 192.0F / 256, 168.0F / 256}; // of the sun
        Color Night{198.0F / 256, 208.0F / 256, 240.0F / 256};
        Color Fog{0, 88.0F / 256, 108.0F / 256};
        Color FogNight = Fog;
        Color AmbDay{249.0F / 256, 121.0F / 256, 121.0F / 256};
        Color AmbNight{80.0F / 256, 180.0F / 256, 234.0F / 256};
        Color AmbDayEquator{255.0F / 256, 255.0F / 256, 255.0F / 256};
        Color AmbNightEquator{135.0F / 256, 135.0F / 256, 135.0F / 256};
        Color AmbDayGround{255.0F / 256, 0, 0};
        Color AmbNightGround = Color::Black;

        FIELDS(Day, Night, Fog, FogNight, AmbDay, AmbNight, AmbDayEquator, AmbNightEquator, AmbDayGround,
               AmbNightGround)
    };

    // Day and night on the map, and the dark of its basements.
    struct DayControl final : Component
    {
        static inline Link<DayControl> I;
        static inline bool IsNight = false;
        static inline bool IsDay = false; // its middle half

        float DaySeconds = 600;
        float IntensityTime = 1; // seconds in which the sun changes by 1 when the hero goes down or up
        float IntensityDay = 0.5F;
        float IntensityPodval = 0.05F;
        float Brightness = 1;      // of the sun's light at an intensity of 1
        float NightCorrection = 1; // how far the colour curves bend at night
        float FogHeight = 0.4F;
        float FogPodvalHeight = 1.5F;
        std::vector<DayColorSet> DayColors{1};
        int ColorIndex = 0;
        Required<Light> Sun;

        DayColorSet DayColor;
        EDay DayPart = EDay::Day;
        float TimeFromStart = 0;
        float DayTime = 0;        // 0 is midnight, 0.5 noon
        float DayCoefficient = 0; // 0 at midnight, 1 at six, 2 at noon
        float MinDayCoefficient = 0.3F;
        float MaxDayCoefficient = 0.98F;
        float NextDemonSpawn = 0;

        FIELDS_AFTER(Component, DaySeconds, IntensityTime, IntensityDay, IntensityPodval, Brightness, NightCorrection,
                     FogHeight, FogPodvalHeight, DayColors, ColorIndex, Sun)

        void Init(); // six in the morning
        void SetDayTime(float houers);
        void SetDayTime(); // one step of the clock
        void SetColors(int index);
        void ChangeColors();
        void SetNightFromOptins();
        void SetIntensityPodval();
        void SetBunker(bool bunker);
        void MoveFog(float light, Color fogColor);
        void DemonSpawn();
        void SetNightColorcorrection(float coefficient);
        static void LerpCurve(Curve& curve, const CurveKey& from, const CurveKey& to, float lerp);
        static void SetSkyColor(float dayTime);
        static void SetSkyColor(Color color);

        void OnWake() override;
        void OnEnable() override;
        void OnDisable() override;
        void OnFrame() override;

    private:
        void InitComponents();
        void ReadClock();
        float Warmth() const;
        void ShowLight();
        void MoveLight(float to);
        float Daylight() const;

        Link<ColorCurves> filtr_;
        Link<HeightFog> globalFog_;
        float shown_ = 1;                    // the coefficient that the colours have
        std::pair<bool, bool> shownOptions_; // "Colour correction" and "White day", as they are shown
        float openSky_ = 1;                  // 0 in the full dark of a basement
        bool isRunning_ = false;             // the clock stands until the player is on the map
    };
}
