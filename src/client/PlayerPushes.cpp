#include "client/PlayerPushes.h"

#include "client/MyPlayer.h"
#include "client/answers/Answers.h"
#include "net/NetworkManager.h"

namespace vyr {

void TakePlayerPushes(NetworkManager& net) {
    for (PacketType type : Answers::Pushes()) {
        net.AddPushHandler(PacketCallback::For(type, [](const PacketPtr& push) {
            if (ClientPlayerInstance* player = MyPlayer()) Answers::Apply(*push, *player);
        }));
    }
}

}  // namespace vyr
