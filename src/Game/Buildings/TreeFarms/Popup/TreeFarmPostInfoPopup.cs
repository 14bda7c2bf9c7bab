/*
 * Sells tree beds from the post while the map stays in view beside the window. OnStart notes the
 * camera's view, brings parts of the HUD over the window, moves the camera and wires the card.
 * OnClose gives these back under the same key, Object.Name, and then tells the listeners and the
 * opener. In between, each click on the purchase button runs PurchaseButtonCallback, which buys a
 * bed or shows what stands in the way.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms.Popup;

/// <summary>The orchard: one more tree bed for coins. The window stays for the next one.</summary>
public sealed class TreeFarmPostInfoPopup : LockablePopup<TreeFarmPostInfoPopupData>
{
    private const float CameraSeconds = 0.5f;

    /// <summary>Far enough to see all places for beds, wherever the next one will lie.</summary>
    private const float Zoom = 0.3f;

    /// <summary>From the post to the middle of the screen: the window covers what lies on the right.</summary>
    private static readonly Vector3 BehindWindow = new(2, 0, -2);

    [Inject] private readonly TreeFarmPlacement _placement = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly SecondClick _secondClick = new();
    private (Vector3 Place, float Zoom) _previousView;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public TreeFarmPostInfoItem Item { get; set; } = null!; // set by the template

    public override void OnClose()
    {
        base.OnClose();
        _cameraController.UnlockMove(Object.Name);
        if (!IsDestroying) _cameraController.ReturnTo(_previousView);
        _hudController.LeaveWindow(Object.Name);
        _signalBus.Fire<TreeFarmPostPopupClosedSignal>();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        // Noted before the camera moves and before the early return, because OnClose goes back to
        // it. Left unset it would be the zero point with zoom 0.
        _previousView = _cameraController.NoteView();
        _hudController.ShowOverWindow(Object.Name, HudAreaType.Level, HudAreaType.Coin, HudAreaType.Gem);
        // The post may be gone by the time the window starts. The camera target, the card and the
        // signal below all need it, so nothing more is set up.
        if (!Data.MapItem.IsValidObj())
        {
            PopupManager.Hide(this);
            return;
        }

        _cameraController.LockMove(Object.Name);
        _cameraController.MoveAndNormalizedZoom(
            Data.MapItem.GetRectCenterWorldPosition() + BehindWindow, CameraSeconds, Zoom, null);
        // Comes before the listeners, since Refresh needs the post and its info, which are null
        // until Init has run.
        Item.Init(Post, PurchaseButtonCallback);
        AcceptButton = Item.PurchaseButton;
        Listen<InventoryUpdatedSignal>(signal =>
        {
            if (signal.Type == ExchangeType.Score) Item.Refresh(); // coins may come while one looks
        });
        Listen<LevelChangedSignal>(Item.Refresh); // there may be room for more
        _signalBus.Fire(new TreeFarmPostPopupShownSignal(Post));
    }

    private MapItemDefinition Post => Data.MapItem.Definition;

    private void PurchaseButtonCallback()
    {
        // Drops a click that closely follows a purchase, so that a double click doesn't buy two
        // beds. Await is called only after a bed was bought, so a refused click can be repeated at
        // once.
        if (_secondClick.IsDue || !_placement.MayHaveMore(Post)) return;
        // The limit and a free place are separate questions: a bed may be allowed while the map
        // has no spot for it. Once both are settled, a failed Buy is treated as a lack of coins.
        if (_placement.GetAvailableTreeBedPosition(Post) is not { } place) _tooltip.AnimateShow(BedPostItemBehaviour.NoRoomText);
        else if (_placement.Buy(Post, place))
        {
            _secondClick.Await();
            Item.Refresh();
        }
        else _coinShortage.ShowWay(_placement.PriceOf(Post));
    }
}

public sealed class TreeFarmPostInfoPopupData(MapItem mapItem) : PopupData(nameof(TreeFarmPostInfoPopup))
{
    /// <summary>The post.</summary>
    public MapItem MapItem => mapItem;
}
