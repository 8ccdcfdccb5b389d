// From one login to the next. Each brings a new player, record by record; open screens go on showing the old
// one until all of it is there, and all that was fetched before has been fetched again. What the login does
// itself sees the new one: see net/LoginWork.
#pragma once
#include <memory>

namespace vyr {

class ClientPlayerInstance;

namespace PlayerArrival {

void Begin(std::unique_ptr<ClientPlayerInstance> player);
void Complete();  // now MyPlayer() is the new one
void Cancel();    // the login has failed
void Leave();     // nobody is signed in

// To whom what the server sends belongs: the one who arrives, else MyPlayer().
ClientPlayerInstance* Receiver();

}  // namespace PlayerArrival
}  // namespace vyr
