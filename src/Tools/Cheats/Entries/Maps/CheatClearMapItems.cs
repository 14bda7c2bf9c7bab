using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Tools.Kit;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Takes trees, rocks and the like off the island, as far as the player could get.</summary>
public sealed class CheatClearMapItems : BaseCheat
{
    private const string ClearType = "Clear Type";
    private const string Deepness = "Cloud Deepness";
    private const int DeepnessIfEmpty = 2;

    [Inject] private readonly Container _container = null!;
    [Inject] private readonly Obstacles _obstacles = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;

    public override string Icon => "task-tree";

    public override void Prepare()
    {
        this.SetDropdownArgument(ClearType, [.. Enum.GetValues<NavigationGroupType>().Where(type => type != NavigationGroupType.Reachable)
            .Select(type => type.ToString())]);
        this.SetIntArgument(Deepness, Preferences.GetInt(NavigationManager.WallCloudDeepnessKey));
        this.SetButtonArgument("Apply Deepness", () =>
            Preferences.Set(NavigationManager.WallCloudDeepnessKey, this.GetIntArgument(Deepness) ?? DeepnessIfEmpty));
        this.SetButtonArgument("Reset Deepness", () => Preferences.Delete(NavigationManager.WallCloudDeepnessKey));
    }

    public override void ApplyCheat() => ClearBasicMapItems(Enum.Parse<NavigationGroupType>(this.GetDropdownArgument(ClearType)!));

    public void ClearBasicMapItems(NavigationGroupType navGroupType)
    {
        if (_mapPlacementDataManager.GetActiveMapDataModel() is not { } map) return;
        var cells = CellsOf(map.MapDefinitionsRawData.Index, navGroupType);
        var items = map.MapItemDefinitionsByDefinitionId.Values.Where(item => item.ItemType.IsBasicMapItem() && IsOn(item, cells)).ToList();
        foreach (var item in items) _obstacles.AutoCompleteItemIfNeeded(item); // the story can't go on without what lies in some of them
        _container.New<WholesaleRemoval>().Remove(items);
    }

    /// <summary>"All" stands for several groups, and each of them is kept by itself.</summary>
    private HashSet<Vector2I> CellsOf(string mapIndex, NavigationGroupType groups) =>
    [
        .. Enum.GetValues<NavigationGroupType>().Where(group => int.IsPow2((int)group) && groups.HasFlag(group))
            .SelectMany(group => _navigationManager.GetNavigationPositions(mapIndex, group, allowDirtiedMap: false)),
    ];

    private static bool IsOn(MapItemDefinition item, IReadOnlySet<Vector2I> cells)
    {
        foreach (var cell in item.Rect)
            if (cells.Contains(cell)) return true;
        return false;
    }
}
