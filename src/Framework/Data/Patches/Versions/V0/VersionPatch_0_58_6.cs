/*
 * Changes what TutorialOrder1 and TutorialOrder2 ask for in the cargo ports of all maps, and adds
 * the requested amounts to the held resources.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Framework.Data.Patches.Versions.V0;

/// <summary>The first two orders at the port ask for other goods, and whoever still has one of them is given these.</summary>
public sealed class VersionPatch_0_58_6 : SavePatch
{
    private const int ResourceItem = 3;
    private const int FormerGoods = 90;
    private const int Goods = 4520;

    public override Version PatchVersion { get; } = new(0, 58, 6);

    protected override void Change(IDataStorageModifier save)
    {
        var held = save.Get<WispInventoryData>().ResourceItem;
        var orders = save.Get<WispCargoPortsByMapData>().CargoPortsOfMapDict.Values
            .SelectMany(map => map.CargoPorts).SelectMany(port => port.Slots).SelectMany(ship => ship.Orders);
        foreach (var requirement in orders.Where(order => order.OrderId is "TutorialOrder1" or "TutorialOrder2")
            .SelectMany(order => order.Requirements))
        {
            // This comes before the key is made, so that the new goods are given: 5 of 90 become 5
            // of 4520, and "4520" grows by 5. Goods the player doesn't hold yet count from zero.
            if (requirement is { Type: ResourceItem, SubType: FormerGoods }) requirement.SubType = Goods;
            var key = requirement.SubType.ToString(CultureInfo.InvariantCulture);
            held[key] = held.GetValueOrDefault(key) + requirement.Value;
        }
    }
}
