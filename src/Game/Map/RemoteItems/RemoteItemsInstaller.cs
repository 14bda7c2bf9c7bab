/*
 * Plugs the remote map items into the game, registering their template and binding their manager.
 */
using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Map.RemoteItems;

public sealed class RemoteItemsInstaller : FeatureInstaller
{
    public override void RegisterTemplates() => RemoteItemTemplates.Register();
    public override void InstallBindings() => BindService<MainRemoteMapItemsManager>();
}
