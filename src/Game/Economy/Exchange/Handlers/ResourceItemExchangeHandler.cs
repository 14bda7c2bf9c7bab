/*
 * Keeps resource items as inventory counts, logged under consecutive numbers that start at
 * FirstResourceItem.
 */
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Economy.Exchange.Handlers;

public sealed class ResourceItemExchangeHandler : InventoryExchangeHandler
{
    public override int Type => ExchangeType.ResourceItem;

    public override int GetDiffType(int subType) => subType + DiffConstants.FirstResourceItem;
}
