#include "platform/files/Credentials.h"

#include <filesystem>
#include <map>
#include <memory>

#include <libsecret/secret.h>

#include "platform/files/EngineLog.h"
#include "platform/files/Folders.h"
#include "platform/files/SealedFiles.h"

namespace Trelvane::Platform
{
    namespace
    {
        const SecretSchema* Schema()
        {
            static const SecretSchema schema{
                "trelvane.Credential", SECRET_SCHEMA_NONE, {{"key", SECRET_SCHEMA_ATTRIBUTE_STRING}}};
            return &schema;
        }

        // Tells whether a call reached the keyring, and frees what it says otherwise.
        bool IsReached(GError* error)
        {
            if (!error)
                return true;
            EngineLog::Once(ELogLevel::Info, std::string("No keyring, sealed files serve instead: ") + error->message);
            g_error_free(error);
            return false;
        }

        // The keyring is one for all runs. A run with other data, such as a test, must not replace the player's
        // password.
        std::string InKeyring(const std::string& key)
        {
            return Folders::IsDataUsual() ? key : key + " " + std::filesystem::absolute(Folders::Data()).string();
        }

        SealedFiles Sealed()
        {
            return {Folders::Data() + "/credentials", Folders::Keys() + "/credentials.key"};
        }

        // As this game has last read or written them, like its preferences: another one beside it may have stored
        // another account's since.
        std::map<std::string, std::string> known;
    }

    bool Credentials::Write(const std::string& key, const std::string& text)
    {
        known[InKeyring(key)] = text;
        GError* error = nullptr;
        secret_password_store_sync(Schema(), SECRET_COLLECTION_DEFAULT, ("Trelvane " + key).c_str(), text.c_str(),
                                   nullptr, &error, "key", InKeyring(key).c_str(), nullptr);
        if (IsReached(error))
        {
            Sealed().Remove(key); // of a time without the keyring: it would be read first
            return true;
        }
        const auto reason = Sealed().Write(key, text);
        if (!reason.empty())
            EngineLog::Error("A credential is not kept: " + reason);
        return reason.empty();
    }

    // What was sealed while the keyring was closed is newer than what the keyring holds.
    std::optional<std::string> Credentials::Read(const std::string& key)
    {
        const auto name = InKeyring(key);
        if (const auto found = known.find(name); found != known.end())
            return found->second;
        if (const auto sealed = Sealed().Read(key))
            return known[name] = *sealed;
        GError* error = nullptr;
        const std::unique_ptr<char, void (*)(char*)> found(
            secret_password_lookup_sync(Schema(), nullptr, &error, "key", name.c_str(), nullptr),
            &secret_password_free);
        if (!IsReached(error) || !found)
            return std::nullopt;
        return known[name] = found.get();
    }

    void Credentials::Remove(const std::string& key)
    {
        known.erase(InKeyring(key));
        GError* error = nullptr;
        secret_password_clear_sync(Schema(), nullptr, &error, "key", InKeyring(key).c_str(), nullptr);
        IsReached(error);
        Sealed().Remove(key);
    }
}
