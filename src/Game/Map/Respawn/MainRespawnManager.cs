/*
 * Runs the bound respawn handlers for a map, one after the other in the order of the injected
 * list, and names those same handlers as its dependencies.
 */
namespace BrindleCove.Game.Map.Respawn;

/// <inheritdoc cref="IRespawnManager"/>
public sealed class MainRespawnManager : Manager, IRespawnManager
{
    [Inject] private readonly List<IMapItemRespawnHandler> _mapItemRespawnHandlers = null!;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => _mapItemRespawnHandlers;

    public void RespawnMapItems(string mapIndex)
    {
        foreach (var handler in _mapItemRespawnHandlers) handler.RespawnMapItems(mapIndex);
    }
}
