/*
 * Registers the popup for support letters and binds the message services, among them
 * MessageDelivery, which queues that popup on greeting.
 */
using BrindleCove.Game.Features;

namespace BrindleCove.Game.Messages;

public sealed class MessagesInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => SupportPopup.Register();

    public override void InstallBindings()
    {
        Container.BindSelfAndInterfaces<MessageExpireHandler>().AsObject().Single();
        BindService<MessageManager>();
        BindService<MessageDelivery>();
    }
}
