using BrindleCove.Game.Buildings.Restoration;

namespace BrindleCove.Game.Buildings;

/// <summary>A building that sleeps while it has nothing to do.</summary>
public abstract class BuildingSleepItemBehaviour : BuildingMapItemBehaviour
{
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly IRestorationManager RestorationManager = null!;

    public SceneObject SleepObject { get; set; } = null!; // set by the template

    public override bool IsEligibleToCheckClickRequirements() => false;

    public override void Init()
    {
        RegisterEvents();
        RefreshView();
        IsInitialized = true;
    }

    public override void RefreshView() => SetActiveSleepObject(IsLevelUnlocked() && IsRestored() && IsSleeping());
    public override void ExecuteRefreshInteractionArrow() { }

    /// <summary>A building that never was a ruin is whole, too.</summary>
    public bool IsRestored() => RestorationManager.IsWhole(MapItem.Definition);

    public void SetActiveSleepObject(bool active) => SleepObject.SetActive(active);

    protected abstract void RegisterEvents();
    protected abstract void UnRegisterEvents();
    protected abstract bool IsSleeping();

    /// <summary>The story may hide the building and show it later.</summary>
    protected override void OnEnable()
    {
        if (!IsInitialized) return;
        RegisterEvents();
        RefreshView();
    }

    protected override void OnDisable() => UnRegisterEvents();
}
