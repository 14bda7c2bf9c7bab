using BrindleCove.Game.Common.Features;

namespace BrindleCove.Game.Common.StandIns;

/// <summary>Installed last: lets a stand-in answer for each service that nobody has bound.</summary>
/// <param name="kind">For whom: <see cref="StandIn{TService}"/> or <see cref="LastingStandIn{TService}"/>.</param>
public sealed class StandInsInstaller(Type kind, GameParts parts) : Installer
{
    public override void InstallBindings()
    {
        foreach (var type in parts.Types)
        {
            if (type.BaseType is not { IsGenericType: true } known || known.GetGenericTypeDefinition() != kind) continue;
            var service = known.GenericTypeArguments[0];
            if (!Container.IsBound(service)) Container.Bind(type, service).AsObject().Single();
        }
    }
}
