/*
 * Binds the connection manager and the network probe that it has injected.
 */
namespace BrindleCove.Framework.Backend.Connection;

public sealed class ConnectionModuleInstaller : Installer
{
    public override void InstallBindings()
    {
        Container.Bind<INetworkProbe>().To<NetworkProbe>().AsObject().Single();
        // Eager, because its regular checks must run even if nothing asks for it.
        Container.BindSelfAndInterfaces<ConnectionManager>().AsComponent().Single().Eager();
    }
}
