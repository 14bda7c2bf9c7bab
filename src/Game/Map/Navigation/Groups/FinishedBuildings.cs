/*
 * Tells whether a building is whole by asking the restoration manager or the remote items manager,
 * and keeps no state of its own. As it is no service itself, whoever uses it has to put Services
 * among its own dependencies, as MainBasicItemAccessibleNavGroupCalculator does.
 */
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.RemoteItems;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>Things that one can walk across only when they are whole, such as bridges.</summary>
public sealed class FinishedBuildings
{
    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly IRemoteMapItemsManager _remoteMapItemsManager = null!;

    /// <summary>Must be ready before anybody asks.</summary>
    public IReadOnlyList<IService> Services => [_restorationManager, _remoteMapItemsManager];

    public bool IsRestored(MapItemDefinition definition) => _restorationManager.IsRestorationFinished(definition);

    public bool NeedsForRestoration(MapItemDefinition definition, int exchangeType, int exchangeSubType) =>
        _restorationManager.IsSpecificExchangeNeededForRestoration(definition, exchangeType, exchangeSubType);

    /// <summary>
    /// Looked up by map index and id together, where the restoration manager gets the whole
    /// definition.
    /// </summary>
    public bool IsAltered(MapItemDefinition definition) =>
        _remoteMapItemsManager.IsAlteredMapItemCompleted(definition.MapIndex, definition.Id!);
}
