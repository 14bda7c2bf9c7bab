using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Locks;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Mines.Popup;

/// <param name="mapItem">The mine.</param>
public sealed class MinePopupData(MapItem mapItem) : PopupData(nameof(MinePopup))
{
    public MapItem MapItem { get; } = mapItem;
}

/// <summary>Which tool shall go into the mine? It is dragged there.</summary>
public sealed class MinePopup : MapItemPopup
{
    private const float Zoom = 0.1f;

    [Inject] private readonly IMineManager _mineManager = null!;
    [Inject] private readonly IHudController _hudController = null!;

    /// <summary>While it holds a key, the window stays open.</summary>
    public StringLockBin CloseLockBin { get; } = new();

    public MinePopupSelectArea SelectArea { get; set; } = null!; // these are set by the template
    public MinePopupIngredientArea IngredientArea { get; set; } = null!;

    /// <summary>The middle of the mine, wherever the tools hang.</summary>
    public RectTransform MinePlace { get; set; } = null!;

    /// <summary>Round the mine.</summary>
    public RectTransform DragEndArea { get; set; } = null!;
    public MineBuildingInfo BuildingInfo { get; private set; } = null!; // set by OnStart

    /// <returns>False: it stays open, or is closing already.</returns>
    public bool TryHide()
    {
        if (CloseLockBin.IsLocked() || IsClosing) return false;
        PopupManager.Hide(this);
        return true;
    }

    public override void OnCrossPressed() => TryHide();
    public override void OnEscapePressed() => TryHide();

    public override void OnOutsideClick()
    {
        if (!CloseLockBin.IsLocked()) base.OnOutsideClick();
    }

    public override void OnClose()
    {
        base.OnClose();
        _hudController.LeaveWindow(Object.Name);
    }

    protected override void OnStart()
    {
        _hudController.ShowOverWindow(Object.Name, HudAreaType.Level, HudAreaType.Coin, HudAreaType.Gem);
        if (Data is not MinePopupData { MapItem: var mine } || !mine.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        Frame(mine, mine.GetLocalCenterProjectionOntoMapItemGrid(CameraController.GetCamera()), Zoom);
        _mineManager.CheckInitial(mine.Definition);
        BuildingInfo = _mineManager.GetMineBuildingInfo(mine.Definition);
        IngredientArea.Init(this);
        SelectArea.Init(this);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<MineStartedSignal>(_ => TryHide());
    }

    /// <summary>Near the edge of the screen the tools hang aside. They still point at the mine, and it still takes them.</summary>
    protected override void OnShift()
    {
        MinePlace.AnchoredPosition = WayToThing;
        SelectArea.PointArrows();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal.Type == ExchangeType.ResourceItem) SelectArea.Refresh();
    }
}
