using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>A bed of the garden as it lies on the map.</summary>
public sealed class FarmItemBehaviour : BedItemBehaviour
{
    public const string Begin = "Begin";
    public const string Middle = "Middle";
    public const string End = "End";

    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly GrowingBeds _growingBeds = null!;

    public override void Init()
    {
        UnsubscribeSignals();
        SubscribeSignals();
        SetSelected(false);
        RefreshView();
        IsInitialized = true;
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Queue(new FarmPopupData(MapItem));
        return true;
    }

    public override void SubscribeSignals()
    {
        SignalBus.Subscribe<FarmStartedSignal>(OnStarted);
        SignalBus.Subscribe<FarmCompletedSignal>(OnCompleted);
        SignalBus.Subscribe<FarmClaimedSignal>(OnClaimed);
        SignalBus.Subscribe<MapItemSortingsRefreshedSignal>(RefreshSorting);
    }

    public override void UnsubscribeSignals()
    {
        SignalBus.TryUnsubscribe<FarmStartedSignal>(OnStarted);
        SignalBus.TryUnsubscribe<FarmCompletedSignal>(OnCompleted);
        SignalBus.TryUnsubscribe<FarmClaimedSignal>(OnClaimed);
        SignalBus.TryUnsubscribe<MapItemSortingsRefreshedSignal>(RefreshSorting);
    }

    public override void Dispose()
    {
        _growingBeds.Forget(this);
        base.Dispose();
    }

    public override void RefreshView()
    {
        var model = _farmManager.GetFarmModel(MapItem.Definition);
        if (model.State == FarmState.Empty) Plants.Clear();
        else ShowPlant(model.ResourceItemType, StageOf(model), model.FarmBuildingType);
        if (model.State == FarmState.Producing) _growingBeds.Watch(this);
        else _growingBeds.Forget(this);
    }

    protected override void OnDestroy()
    {
        _growingBeds.Forget(this);
        UnsubscribeSignals();
    }

    private string StageOf(FarmModel model)
    {
        if (model.State != FarmState.Producing) return End;
        var bed = MapItem.Definition;
        var whole = _farmManager.GetRecipeOfModel(bed, model) is { } recipe ? _farmManager.GetRecipeTime(bed, recipe) : 0;
        return _farmManager.GetRemainingTime(bed) > whole * 0.5f ? Begin : Middle;
    }

    private void OnStarted(FarmStartedSignal signal) => RefreshIfMine(signal.Model);
    private void OnCompleted(FarmCompletedSignal signal) => RefreshIfMine(signal.Model);
    private void OnClaimed(FarmClaimedSignal signal) => RefreshIfMine(signal.Model);

    private void RefreshIfMine(FarmModel model)
    {
        if (model.MapItemDefinitionId == MapItem.Definition.Id) RefreshView();
    }
}
