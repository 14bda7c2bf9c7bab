/*
 * Tells whether an exchange fills the storage: it must be a resource item, known to the manager,
 * in a category that takes room; unknown items count as no.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Items;

namespace BrindleCove.Game.Economy.Storage;

public sealed class MainInventoryCapacityBoundChecker : Service, IInventoryCapacityBoundChecker
{
    [Inject] private readonly ResourceItemManager _resourceItemManager = null!;

    public override IReadOnlyList<IService?> GetDependencies() => [_resourceItemManager];

    public bool IsCapacityBoundExchange(int type, int subType) =>
        type == ExchangeType.ResourceItem && _resourceItemManager.FindResourceItemInfo(subType)?.Category.TakesRoom() == true;
}
