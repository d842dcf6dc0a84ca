#pragma once

#include "shell/StringBagStorage.h"

// The four choices of the options that end in the login scene.
namespace game {

// The login scene loads the texts of the new language.
void ChangeLanguage(SupportLanguage language);

// After each of the other three the device has forgotten all that it stored, also the language and the options.
void SignOut();
// Follows the server's answer that the account is deleted.
void ForgetDeletedAccount();
// Follows the network client, which has put the account of a sign-in platform in the place of the device's own.
void EnterLoadedAccount();

}  // namespace game
