using BrindleCove.Game.Features;

namespace BrindleCove.Game.Messages;

public sealed class MessagesInstaller : FeatureInstaller
{
    public override void InstallBindings() => BindService<MessageDelivery>();
}
