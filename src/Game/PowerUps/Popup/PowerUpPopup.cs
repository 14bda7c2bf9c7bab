/*
 * Runs the choice of a place for one dynamite, from opening to lighting it or putting it away.
 * OnStart puts the drag item on a good first cell, hides the HUD and switches off the map items'
 * colliders; OnClose destroys the item and gives HUD and colliders back. In between, OnUpdate asks
 * the item in every update what the button and the hints should show. OnConfirm creates the
 * barrel, PutAway doesn't, and both then close through TryHide.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.PowerUps.Popup;

/// <summary>
/// The kind fixes the picture, the size of the blast and what is created. A tap on the HUD button
/// leaves IsInHand false, a drag sets it.
/// </summary>
public sealed class PowerUpPopupData(int powerUpType) : PopupData(nameof(PowerUpPopup))
{
    public int PowerUpType => powerUpType;

    /// <summary>The finger has brought it along, and still holds it.</summary>
    public bool IsInHand { get; init; }
}

/// <summary>The player looks for the place where their dynamite should go off.</summary>
public sealed class PowerUpPopup : LockablePopup<PowerUpPopupData>
{
    private const string LockName = nameof(PowerUpPopup);

    /// <summary>So far from the middle everything is still on the screen.</summary>
    private const int SeenCells = 7;
    /// <summary>
    /// Has to exceed 98, the rank of the farthest corner at 7, 7, or a useful place there could
    /// lose to a useless one in the middle. It is 147.
    /// </summary>
    private const int BehindAllOthers = 3 * SeenCells * SeenCells;

    [Inject] private readonly IPowerUpManager _powerUpManager = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly DynamiteAtHand _dynamiteAtHand = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private PowerUpDragItem? _dragItemSelected;
    private bool _isLit;
    /// <summary>
    /// No count is -1, so the first one is told even if it is 0.
    /// </summary>
    private int _toldCount = -1;

    public VelButton ConfirmButton { get; set; } = null!; // these six are set by the template
    public VelButton CancelButton { get; set; } = null!;
    public SceneObject DragHint { get; set; } = null!;
    public Label DragText { get; set; } = null!;
    public SceneObject BlockedHint { get; set; } = null!;
    public SceneObject NothingHint { get; set; } = null!;

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;
    public PowerUpDragItem? DragItem => _dragItemSelected;

    public override void OnEscapePressed() => PutAway();

    public override void OnClose()
    {
        base.OnClose();
        _dragItemSelected.Alive()?.Object.Destroy();
        _dragItemSelected = null;
        _powerUpManager.ClearHighlights();
        _hudController.RemoveHideLockFromAll(LockName);
        _mapLoadManager.GetActiveMap()?.MapItemsController.EnableAllColliders();
        Data.Callback?.Invoke();
        // PowerUpArea makes its button usable again on this signal; until then the player can't
        // take another.
        _signalBus.Fire<PowerUpPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        // Comes before Init, which already draws the frame in this size.
        _powerUpManager.SetActiveGridSize(Data.PowerUpType);
        _dragItemSelected = PowerUpDragItem.Template.Create();
        _dragItemSelected.Init(Data.PowerUpType, FindStart(_cameraController.CameraPositionController.GetCellPosition()));
        _hudController.AddHideLockToAll(LockName);
        _mapLoadManager.GetActiveMap()!.MapItemsController.DisableAllColliders(); // only the dynamite and the ground answer
        ConfirmButton.Face().Icon!.Sprite = Pictures.Icon(Dynamites.PictureOf(Data.PowerUpType));
        ConfirmButton.Clicked.Add(OnConfirm);
        CancelButton.Clicked.Add(PutAway);
        if (Data.IsInHand) _dragItemSelected.TakeInHand();
        _signalBus.Fire<PowerUpPopupShownSignal>();
    }

    protected override void OnUpdate()
    {
        if (_dragItemSelected is not { } dynamite) return;
        ConfirmButton.Interactable = dynamite.IsOfUse && !_isLit;
        BlockedHint.SetActive(!dynamite.IsValid);
        NothingHint.SetActive(dynamite is { IsValid: true, IsOfUse: false });
        TellCleared(dynamite.Cleared);
    }

    /// <summary>Nobody who wants to clear a whole wood lights it for a single bush.</summary>
    private void TellCleared(int count)
    {
        if (count == _toldCount) return;
        _toldCount = count;
        DragText.Text = _localizationManager.GetLocalizedString("dynamite.drag", "amount", count.ToString(CultureInfo.InvariantCulture));
    }

    /// <summary>
    /// As near to the middle of the screen as somebody gets to light it, where there is something to blow up if possible.
    /// </summary>
    private Vector2I FindStart(Vector2I middle)
    {
        // The middle stays if no cell in sight can be reached; the dynamite then starts there as
        // blocked.
        var (best, leastRank) = (middle, int.MaxValue);
        for (var x = -SeenCells; x <= SeenCells; x++)
        {
            for (var y = -SeenCells; y <= SeenCells; y++)
            {
                var (cell, rank) = (new Vector2I(middle.X + x, middle.Y + y), (x * x) + (y * y));
                // Cells that can't win any more are dropped before the manager is asked about
                // them.
                if (rank >= leastRank || !_powerUpManager.IsPositionSelfReachable(Data.PowerUpType, cell)) continue;
                // Useless cells still compete among themselves, so the nearest of them is taken if
                // there is nothing to clear in sight.
                if (!_powerUpManager.CanUsePowerUp(Data.PowerUpType, cell)) rank += BehindAllOthers;
                if (rank < leastRank) (best, leastRank) = (cell, rank);
            }
        }

        return best;
    }

    private void OnConfirm()
    {
        if (_dragItemSelected is not { IsOfUse: true } dynamite || _isLit) return;
        _signalBus.Fire<PowerUpConfirmedSignal>();
        // Set before the barrel is made and the window closes, so a second tap lights nothing more
        // and PutAway doesn't say that the dynamite was kept.
        _isLit = true;
        _powerUpManager.CreatePowerUp(dynamite.Transform.Position, dynamite.Transform.Rotation, Data.PowerUpType, dynamite.GetPosition());
        TryHide();
    }

    /// <summary>Bigger ones aren't seen on the map, so the player hears where theirs is.</summary>
    private void PutAway()
    {
        // Hides first and tells only if that worked. With offers on, the button on the map stands
        // for small dynamite, so only another kind gets the note. With offers off it depends on
        // which kind the button has come to show.
        if (TryHide() && !_isLit && Data.PowerUpType != _dynamiteAtHand.Kind)
            _tooltip.AnimateShow(_gemOffers.AreOn ? "powerup.kept" : "powerup.kept.rest");
    }
}
