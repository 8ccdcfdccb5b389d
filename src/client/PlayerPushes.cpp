/*
 * Registers a handler for each type in Answers::Pushes(). The receiver is looked up for each push,
 * so during a login the arriving player gets it.
 */
#include "client/PlayerPushes.h"

#include "client/PlayerArrival.h"
#include "client/answers/Answers.h"
#include "net/NetworkManager.h"

namespace vyr {

void TakePlayerPushes(NetworkManager& net) {
    for (PacketType type : Answers::Pushes()) {
        net.AddPushHandler(PacketCallback::For(type, [](const PacketPtr& push) {
            if (ClientPlayerInstance* player = PlayerArrival::Receiver()) Answers::Apply(*push, *player);
        }));
    }
}

}  // namespace vyr
