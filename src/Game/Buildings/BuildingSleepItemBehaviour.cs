using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings;

/// <summary>A building that sleeps at times. Each kind knows when.</summary>
public abstract class BuildingSleepItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly IRestorationManager RestorationManager = null!;

    public SceneObject SleepObject { get; set; } = null!; // set by the template

    public override bool IsEligibleToCheckClickRequirements() => false;

    public override void Init()
    {
        RefreshView();
        IsInitialized = true;
    }

    public override void RefreshView() => SetActiveSleepObject(IsLevelUnlocked() && IsRestored() && IsSleeping());
    public override void ExecuteRefreshInteractionArrow() { }

    /// <summary>A building that never was a ruin is whole, too.</summary>
    public bool IsRestored() => RestorationManager.IsWhole(MapItem.Definition);

    public void SetActiveSleepObject(bool active) => SleepObject.SetActive(active);

    /// <summary>Listens, until the component is disabled, to all that may wake the building or send it to sleep.</summary>
    protected abstract void RegisterEvents();
    protected abstract bool IsSleeping();

    protected void RefreshIfMine(MapItemDefinition building)
    {
        if (IsInitialized && building.Id == MapItem.Definition.Id) RefreshView();
    }

    /// <summary>The story may hide the building and show it later.</summary>
    protected override void OnEnable()
    {
        RegisterEvents();
        if (IsInitialized) RefreshView();
    }
}
