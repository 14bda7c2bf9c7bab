using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.RemoteItems;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Things that one can walk across only when they are whole, such as bridges.</summary>
public sealed class FinishedBuildings
{
    [Inject(Optional = true)] private readonly IRestorationManager? _restorationManager = null;
    [Inject(Optional = true)] private readonly IRemoteMapItemsManager? _remoteMapItemsManager = null;

    /// <summary>Must be ready before anybody asks.</summary>
    public IEnumerable<IService> Services => new IService?[] { _restorationManager }.OfType<IService>();

    public bool IsRestored(MapItemDefinition definition) => _restorationManager?.IsRestorationFinished(definition) ?? false;

    public bool NeedsForRestoration(MapItemDefinition definition, int exchangeType, int exchangeSubType) =>
        _restorationManager?.IsSpecificExchangeNeededForRestoration(definition, exchangeType, exchangeSubType) ?? false;

    public bool IsAltered(MapItemDefinition definition) =>
        _remoteMapItemsManager?.IsAlteredMapItemCompleted(definition.MapIndex, definition.Id!) ?? false;
}
