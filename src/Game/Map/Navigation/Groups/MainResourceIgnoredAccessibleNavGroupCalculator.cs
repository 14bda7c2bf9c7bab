/*
 * Decides which items can be passed if one chosen resource can't be had. SetIgnoredResourceItem
 * picks the resource, and GetMapItemEligibility then turns away the items that need it, so the
 * choice has to be made before a calculation starts.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Map.Navigation.Groups;

/// <summary>What could be opened without one resource. It belongs to no group; whoever looks for that resource asks for it.</summary>
public sealed class MainResourceIgnoredAccessibleNavGroupCalculator : MainAccessibleNavGroupCalculator
{
    [Inject] private readonly FinishedBuildings _finishedBuildings = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;

    private int _ignoredResourceItemType;

    public override IReadOnlyList<IService?> GetDependencies() => [MetaManager, .. _finishedBuildings.Services, _mapItemInfoManager];

    public override NavigationGroupType GetNavGroup() => NavigationGroupType.None;

    /// <summary>
    /// One value is held at a time: a second call replaces the first for each item checked from
    /// then on.
    /// </summary>
    public void SetIgnoredResourceItem(int resourceItemType) => _ignoredResourceItemType = resourceItemType;

    public override bool GetMapItemEligibility(UnifiedMapDataModel mapModel, MapItemDefinition mapItemDefinition)
    {
        if (!mapItemDefinition.IsNavigatable) return false;
        // A basic item without info or needed goods passes on level alone, because null differs
        // from every resource type.
        if (mapItemDefinition.ItemType.IsBasicMapItem())
            return IsLevelMet(mapItemDefinition)
                && _mapItemInfoManager.GetInfo(mapItemDefinition)?.NeededGoods?.SubType != _ignoredResourceItemType;
        return !mapItemDefinition.ItemType.IsRestorableBuilding() || _finishedBuildings.IsRestored(mapItemDefinition)
            || !_finishedBuildings.NeedsForRestoration(mapItemDefinition, ExchangeType.ResourceItem, _ignoredResourceItemType);
    }
}
