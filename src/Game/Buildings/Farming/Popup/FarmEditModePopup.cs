/*
 * Lets the player choose a place with a ghost that can be dragged, either for a new bed or for one
 * that is being moved. SelectedMapItem in the data decides which, and the purchase button then
 * moves or buys. OnStart hides the HUD and disables the colliders of the map, and OnClose takes
 * both back, so each way out has to go through closing. After a purchase RefreshPopup brings the
 * next ghost as long as the post may have more. Meanwhile OnUpdate colours the button and leads a
 * misplaced ghost back to the soil.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Placing;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>A board at the foot of the screen, while a bed looks for its place on the map.</summary>
public sealed class FarmEditModePopup : GamePopup<FarmEditModePopupData>
{
    private const string LockName = nameof(FarmEditModePopup);
    private const float CameraSeconds = 0.45f;
    private const float ShakeSeconds = 0.3f;

    /// <summary>So long a bed lies where it can't stay, for the player to see that.</summary>
    private const float SecondsAstray = 0.8f;

    [Inject] private readonly FarmPlacement _placement = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    private readonly SecondClick _secondClick = new();
    private HashSet<Vector2I> _zone = []; // set by OnStart
    private MapItemDragItem? _dragItem;
    private float _secondsAstray;
    private bool _isMoved;

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public Label LimitText { get; set; } = null!;
    public VelButton PurchaseButton { get; set; } = null!;
    public VelButton CancelButton { get; set; } = null!;

    /// <summary>None once the board goes.</summary>
    public MapItemDragItem? DragItem => _dragItem;

    /// <summary>
    /// Moving is free, so coins matter only for buying. The result merely colours the button: a
    /// click on a grey one still arrives and tells the player what is wrong.
    /// </summary>
    public bool IsPurchaseButtonMainClickActive() =>
        _dragItem?.GetIsValid() == true && (Moved != null || _placement.IsCurrencyEnoughForPurchase(Post));

    public void OnPurchaseButtonClick()
    {
        if (_dragItem is not { } ghost) return;
        if (!ghost.GetIsValid())
        {
            _tooltip.AnimateShow(BedPostItemBehaviour.NoRoomText);
            Shake(ghost);
        }
        else if (Moved is { } bed)
        {
            // The cell must be read before ClearDragItem destroys the ghost.
            var cell = ghost.GetPosition();
            ClearDragItem();
            bed.Object.SetActive(true);
            _placement.Move(bed, cell);
            // Tells OnClose that the bed is already visible again.
            _isMoved = true;
            PopupManager.Hide(this);
        }
        else if (_placement.Buy(Post, ghost.GetPosition())) AfterPurchase();
        else
        {
            PopupManager.Hide(this);
            _coinShortage.ShowWay(_placement.PriceOf(Post));
        }
    }

    public override void OnClose()
    {
        base.OnClose();
        ClearDragItem();
        // If the move was given up, the bed hidden by InitEditMode appears again where it was.
        if (!_isMoved) Moved?.Object.SetActive(true);
        _hudController.RemoveHideLockFromAll(LockName);
        _mapLoadManager.GetActiveMap()?.MapItemsController.EnableAllColliders();
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        // Has to be filled before RefreshPopup, because the ghost made there is checked against
        // this set.
        _zone = [.. _placement.ZoneOf(Post)];
        TitleText.Text = _localizationManager.GetLocalizedString(_placement.BedOf(Post).TranslationKey);
        _hudController.AddHideLockToAll(LockName);
        _mapLoadManager.GetActiveMap()!.MapItemsController.DisableAllColliders(); // only the ghost and the ground answer
        CancelButton.Clicked.Add(CancelButtonClick);
        PurchaseButton.Clicked.Add(() =>
        {
            // AfterPurchase arms this, so that the second half of a double click doesn't buy
            // another bed.
            if (!_secondClick.IsDue) OnPurchaseButtonClick();
        });
        AcceptButton = PurchaseButton;
        Listen<LevelChangedSignal>(ShowLimit); // there may be room for more
        RefreshPopup();
    }

    protected override void OnUpdate()
    {
        if (IsClosing) return;
        var color = IsPurchaseButtonMainClickActive() ? ButtonColor.Green : ButtonColor.Grey;
        if (PurchaseButton.Face().Color != color) PurchaseButton.Face().Color = color;
        // The time runs only while the ghost lies in a wrong place and nobody holds it; any other
        // frame sets it back to 0.
        if (_dragItem is { IsDragged: false } ghost && !ghost.GetIsValid()) LeadBack(ghost);
        else _secondsAstray = 0;
    }

    private FarmPostInfo Post => Data.FarmPostInfo;
    private MapItem? Moved => Data.SelectedMapItem;

    private void CancelButtonClick() => PopupManager.Hide(this);

    private bool PositionValidationFunction(IEnumerable<Vector2I> cells) => _placement.IsFree(_zone, cells, Moved?.Definition);

    private void RefreshPopup()
    {
        // After a purchase the ghost of the bed just bought is still there and has to go before
        // the next one comes.
        ClearDragItem();
        ShowLimit();
        if (Moved is { } bed) InitEditMode(bed);
        else if (_placement.FindPlace(Post) is { } place) InitBuyFarmMode(place);
        else
        {
            PopupManager.Hide(this);
            _tooltip.AnimateShow(FarmPostItemBehaviour.CrampedText);
        }
    }

    private void ShowLimit()
    {
        var (count, limit) = _placement.CountBeds(Post);
        LimitText.Text = Moved != null
            ? _localizationManager.GetLocalizedString("farming.where")
            : _localizationManager.CountOf("farming.beds", count, limit);
    }

    private void InitEditMode(MapItem bed)
    {
        ShowDeed(_localizationManager.GetLocalizedString("farming.put"));
        // The ghost stands in for the bed, which would otherwise be seen twice.
        bed.Object.SetActive(false);
        Show(bed.Definition);
    }

    private void InitBuyFarmMode(Vector2I place)
    {
        ShowDeed(_localizationManager.BuildFor(_placement.PriceOf(Post)));
        Show(_placement.NewBed(Post, place));
    }

    /// <summary>Whoever has tapped beside the soil needn't look for it.</summary>
    private void LeadBack(MapItemDragItem ghost)
    {
        _secondsAstray += Time.Delta;
        if (_secondsAstray < SecondsAstray) return;
        // Reset even if no place is found below, so the next search waits its full time again
        // instead of running in each frame.
        _secondsAstray = 0;
        if (_placement.FindPlaceNear(Post, ghost.GetPosition(), Moved?.Definition) is not { } place) return;
        ghost.GlideTo(place);
        // This definition serves only to reckon the middle of the place; nothing is bought or put
        // there.
        var middle = _placement.NewBed(Post, place).GetRectCenterWorldPosition();
        if (!_cameraController.GetCamera().Shows(middle)) LookAt(middle);
    }

    private void ShowDeed(string deed)
    {
        PurchaseButton.Face().Label.Text = deed;
        PurchaseButton.Face().Icon?.Object.SetActive(Moved == null);
    }

    private void Show(MapItemDefinition bed)
    {
        _dragItem = MapItemDragItem.Template.Create();
        _dragItem.Init(bed, PositionValidationFunction);
        if (Moved != null) _dragItem.TakeUp(); // the finger that has held it may go on with it at once
        StartRoutine(LookWhenFree(_dragItem, bed.GetRectCenterWorldPosition()));
    }

    /// <summary>A view that glides would push a bed along that somebody holds. Whoever has moved it sees it already.</summary>
    private IEnumerator LookWhenFree(MapItemDragItem ghost, Vector3 place)
    {
        var start = ghost.GetPosition();
        while (ghost.IsDragged) yield return null;
        // While the routine waited, the ghost may have been bought, cleared or replaced; then it
        // is no longer _dragItem and the camera stays where it is.
        if (ghost == _dragItem && ghost.GetPosition() == start) LookAt(place);
    }

    private void LookAt(Vector3 place) => _cameraController.CameraPositionController.MoveToPosition(place, CameraSeconds, null);

    private void AfterPurchase()
    {
        // Must be armed before the next ghost appears, as that one could be bought with the same
        // button at once.
        _secondClick.Await();
        if (_placement.MayHaveMore(Post)) RefreshPopup();
        else PopupManager.Hide(this);
    }

    private void ClearDragItem()
    {
        if (_dragItem is not { } ghost) return;
        // The field is emptied first, so DragItem no longer offers a ghost that is being
        // destroyed. A second call finds null and does nothing, which OnClose relies on after a
        // move.
        _dragItem = null;
        ghost.Clear();
        ghost.Object.Destroy();
    }

    private static void Shake(MapItemDragItem ghost)
    {
        // Finishing a shake that still runs puts the ghost back in its place. Without that, a
        // quick second click would read a shifted position as the place of rest, and the ghost
        // would stay there.
        Tween.Kill(ghost.Transform, complete: true);
        var place = ghost.Transform.Position;
        // The sine makes three full swings, and the factor 1 - share lets them fade out. At a
        // share of 1/12 the sine is 1, so the shift is 0.06 * 11/12 = 0.055 along x and the same
        // backwards along z.
        Tween.Value(0f, 1f, ShakeSeconds,
            share => ghost.Transform.Position = place + (new Vector3(1, 0, -1) * (MathF.Sin(share * MathF.PI * 6) * 0.06f * (1 - share))))
            .On(ghost.Transform).OnComplete(() => ghost.Transform.Position = place);
    }
}

/// <summary>
/// The constructor chosen decides the mode: the one for buying leaves SelectedMapItem null, the one
/// for moving leaves ItemToPlaceInfo null. Both need the post.
/// </summary>
public sealed class FarmEditModePopupData : PopupData
{
    /// <summary>To buy a bed.</summary>
    public FarmEditModePopupData(FarmBuildingInfo itemToPlaceInfo, FarmPostInfo farmPostInfo) : base(nameof(FarmEditModePopup)) =>
        (ItemToPlaceInfo, FarmPostInfo) = (itemToPlaceInfo, farmPostInfo);

    /// <summary>To move one.</summary>
    public FarmEditModePopupData(MapItem selectedMapItem, FarmPostInfo farmPostInfo) : base(nameof(FarmEditModePopup)) =>
        (SelectedMapItem, FarmPostInfo) = (selectedMapItem, farmPostInfo);

    public MapItem? SelectedMapItem { get; }
    public FarmBuildingInfo? ItemToPlaceInfo { get; }

    /// <summary>Whose soil and whose limit count.</summary>
    public FarmPostInfo FarmPostInfo { get; }
}
