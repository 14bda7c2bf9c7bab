using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>The basket: every ripe bed that it crosses is harvested, and with a click all of them.</summary>
public sealed class FarmPopupCollectArea : BaseActionArea
{
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly FieldRound _round = null!;

    private MapItem? _currentTouchedFarm;

    /// <summary>Not led over the beds. It may have been a double click.</summary>
    public bool WasClicked { get; private set; }

    /// <summary>It lies in its place as if nobody had used it.</summary>
    public override void Init()
    {
        base.Init();
        _currentTouchedFarm = null;
        ActionItem.ShowPicture(true);
    }

    /// <summary>The basket stays for the others.</summary>
    public void Harvest(MapItem bed)
    {
        _farmManager.ClaimCompletedFarm(bed.Definition);
        if (Window.FindBeds(FarmState.Complete).Count == 0) Window.EndWork();
    }

    protected override void UseOnce()
    {
        WasClicked = true;
        _round.Harvest(Window);
    }

    protected override void BeginDrag()
    {
        WasClicked = false;
        base.BeginDrag();
        SignalBus.Fire<FarmCollectDragStartedSignal>();
    }

    protected override void DragHit(Hit hit)
    {
        var bed = Window.FindBed(hit) ?? hit.Collider.Object.Get<MapItemCollider>()?.MapItem;
        if (bed == null || !_farmManager.IsFarm(bed.Definition)) bed = null;
        if (bed == _currentTouchedFarm) return;
        _currentTouchedFarm = bed;
        if (bed == null || _farmManager.GetFarmModel(bed.Definition).State != FarmState.Complete) return;
        IsUsed = true;
        _farmManager.ClaimCompletedFarm(bed.Definition);
    }

    protected override void CancelDestroy()
    {
        EndDrag();
        if (!Window.TryGoOn()) base.CancelDestroy();
    }

    protected override void CancelCollect(SceneObject? draggedItem, Action onCompleted)
    {
        EndDrag();
        base.CancelCollect(draggedItem, onCompleted);
    }

    private FarmPopup Window => FarmPopup.Of(this);

    private void EndDrag()
    {
        _currentTouchedFarm = null;
        SignalBus.Fire<FarmCollectDragEndedSignal>();
    }
}
