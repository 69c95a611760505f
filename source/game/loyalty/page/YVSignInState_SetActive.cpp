/*
 * Asks LMX anew in each Update, so both lists follow a sign-in or sign-out without being told of
 * it.
 */
#include "YVSignInState_SetActive.h"

#include "game/common/ui/Parts.h"
#include "game/loyalty/client/LMX.h"

REGISTER_COMPONENT(YVSignInState_SetActive)

void YVSignInState_SetActive::Update()
{
    const bool isSignedIn = ZQ_Lumiscape::LMX::IsLoggedIn();
    for (Object* one : _enableWhenSignedIn)
        Common::Show(one, isSignedIn);
    for (Object* one : _enableWhenSignedOut)
        Common::Show(one, !isSignedIn);
}
