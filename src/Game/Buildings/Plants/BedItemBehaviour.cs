using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;

namespace BrindleCove.Game.Buildings.Plants;

/// <summary>A bed in which something can grow. It can be tapped wherever it lies.</summary>
public abstract class BedItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;

    private GroundLight? _light;

    public PlantedBed Plants { get; set; } = null!; // set by the template

    /// <summary>None for a plant that the bed doesn't know.</summary>
    public FarmItemRoot? GetFarmItemRoot(int subType) => Plants.GetRoot(subType);

    public override bool IsReachableForClick() => true;
    public override void ExecuteRefreshInteractionArrow() { }

    /// <summary>Light falls round it.</summary>
    public void SetSelected(bool isSelected) =>
        GroundLight.ShowChosen(ref _light, Transform, MapItem.Definition.Rect.Size, isSelected);

    /// <summary>The player may have moved it, so its place in the order of drawing isn't the designers' but the map's.</summary>
    public void RefreshSorting()
    {
        if (IsInitialized && _mapSortingManager.TryGetSortingValue(MapItem.Definition.Rect.Position, out var value))
            MapItem.SetBaseSortingValue(value);
    }

    protected override void OnEnable() => Listen<MapItemSortingsRefreshedSignal>(RefreshSorting);

    /// <summary>Shows the plant in this stage of its life.</summary>
    protected void ShowPlant(int subType, string stage, string bedType)
    {
        if (!Plants.Show(subType, stage)) App.Log(LogKind.Error, $"Farm root not found: {subType} Type: {bedType}");
    }
}
