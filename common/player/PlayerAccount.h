#pragma once

#include <string>
#include <vector>

#include "base/DateTime.h"
#include "base/Enum.h"
#include "base/Fields.h"
#include "base/Ref.h"

namespace Trelvane::Common
{
    struct Referer;

    ENUM(EGender, int, None, Malee, Famele)

    struct PlayerAccount
    {
        static constexpr int OprosInterval = 1'209'600; // seconds between two surveys
        static constexpr int SessionTime = 3000;        // seconds away that end a session

        std::string Login;
        std::string Password; // a salted hash. It never leaves the server
        std::string Email;
        std::string AuthId;
        std::string FirstName;
        std::string LastName;
        std::string NickName;      // as other players see him; follows the top hero's name until NickIsChange
        bool NickIsChange = false; // the player has chosen his nickname
        DateTime BirthDate;
        DateTime RegistrationDateTime;
        DateTime LastEnterDateTime;
        DateTime LastExitDateTime;
        int LastChatSync = 0;
        int LastEnterGame = 0; // global seconds
        int LastExitGame = 0;
        int DaysInGame = 0;
        std::vector<int> LastEvents;
        int LastChangeReferalCode = 0;
        std::string ReferalCode; // the player's own
        bool ReferalCodeUsed = false;
        Ref<Common::Referer> Referer; // who brought him
        int Friends = 0;
        std::string LastSessionIpAddress; // never leaves the server
        std::string Server;
        std::string Device;
        int Admin = 0;
        int Opros = 0;     // surveys
        int LastOpros = 0; // global second of the last one offered
        EGender GenderType = EGender::None;
        bool Banned = false;
        bool Test = false;
        bool HideCharacters = false;
        bool Online = false;

        FIELDS(Login, Password, Email, AuthId, FirstName, LastName, NickName, NickIsChange, BirthDate,
               RegistrationDateTime, LastEnterDateTime, LastExitDateTime, LastChatSync, LastEnterGame, LastExitGame,
               DaysInGame, LastEvents, LastChangeReferalCode, ReferalCode, ReferalCodeUsed, Referer, Friends,
               LastSessionIpAddress, Server, Device, Admin, Opros, LastOpros, GenderType, Banned, Test, HideCharacters,
               Online)

        bool IsCanOpros() const;
        bool IsMarket() const { return DaysInGame > 1; }
        bool IsNewSession() const;

        void SetPassword(const std::string& password);
        bool IsPassword(const std::string& password) const;
    };
}
