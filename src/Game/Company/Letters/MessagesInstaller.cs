/*
 * Registers the support popup's template and binds the message services, with the expire handler
 * as one instance under itself and its interfaces.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Company.Letters;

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
