/*
 * Shows what grows in a bed and opens its popup on a click. The farm manager holds the state; this
 * class only redraws from it, at Init and whenever a farm signal names its bed. While something is
 * planted the bed is also registered with GrowingBeds, and it is taken off there when it is empty,
 * disposed or destroyed.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Items;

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

    /// <summary>
    /// The model is only asked for once Init has run.
    /// </summary>
    public override bool IsReadyForPlayer => IsInitialized && _farmManager.GetFarmModel(MapItem.Definition).State == FarmState.Complete;

    public override void Init()
    {
        SetSelected(false);
        RefreshView();
        IsInitialized = true;
        RefreshSorting(); // it may have come out of the fog
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        _popupManager.Queue(new FarmPopupData(MapItem) { IsClicked = true });
        return true;
    }

    public override void Dispose()
    {
        _growingBeds.Forget(this);
        base.Dispose();
    }

    public override void RefreshView()
    {
        var model = _farmManager.GetFarmModel(MapItem.Definition);
        if (model.State == FarmState.Empty)
        {
            Plants.Clear();
            _growingBeds.Forget(this);
            return;
        }

        ShowPlant(model.ResourceItemType, StageOf(model), model.FarmBuildingType);
        _growingBeds.Watch(this, isRipe: model.State == FarmState.Complete);
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        // These signals tell of any bed, so RefreshIfMine compares ids before it redraws.
        Listen<FarmStartedSignal>(signal => RefreshIfMine(signal.Model, isSown: true));
        Listen<FarmCompletedSignal>(signal => RefreshIfMine(signal.Model));
        Listen<FarmClaimedSignal>(signal => RefreshIfMine(signal.Model));
        Listen<FarmClearedSignal>(signal => RefreshIfMine(signal.Model));
    }

    protected override void OnDestroy() => _growingBeds.Forget(this);

    private string StageOf(FarmModel model)
    {
        // RefreshView has dealt with empty beds already, so whatever isn't producing is shown
        // full-grown.
        if (model.State != FarmState.Producing) return End;
        var bed = MapItem.Definition;
        var whole = _farmManager.GetRecipeOfModel(bed, model) is { } recipe ? _farmManager.GetRecipeTime(bed, recipe) : 0;
        // Of 60 seconds, 31 left still give Begin, while 30 give Middle. Without a recipe the
        // whole is 0, and any time left gives Begin.
        return _farmManager.GetRemainingTime(bed) > whole * 0.5f ? Begin : Middle;
    }

    private void RefreshIfMine(FarmModel model, bool isSown = false)
    {
        // A signal before Init can be dropped, because Init draws the current state itself.
        if (!IsInitialized || model.MapItemDefinitionId != MapItem.Definition.Id) return;
        RefreshView();
        // Comes after the redraw, which puts the new plant there.
        if (isSown) Plants.Sprout();
    }
}
