/*
 * Shows what the next bed of a farm post costs and how many it has, then leads on to placing it.
 * OnStart hides the HUD, moves the camera over the post's zone, fills the card and wires the
 * button. The button either explains that the limit is reached or replaces this popup with the one
 * for placing. OnClose gives the HUD back and runs the callback from the popup data, if there is
 * one.
 */
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;

namespace BrindleCove.Game.Buildings.Farming.Popup;

public sealed class FarmSelectPopupData(FarmPostInfo farmPostInfo) : PopupData(nameof(FarmSelectPopup))
{
    public FarmPostInfo FarmPostInfo => farmPostInfo;
}

/// <summary>
/// What a bed of the post costs and how many there may be, before one looks for its place. So far a click on the post begins with the
/// place.
/// </summary>
public sealed class FarmSelectPopup : GamePopup<FarmSelectPopupData>
{
    private const float CameraSeconds = 0.5f;
    private const float Zoom = 0.2f;

    [Inject] private readonly FarmPlacement _placement = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override bool IsBlockerVisible => false;
    public override bool CanFreezeCamera => false;

    public BuyCardParts Card { get; set; } = null!; // both are set by the template
    public VelButton SelectButton { get; set; } = null!;

    public void SelectButtonClicked()
    {
        // The grey button still takes clicks, so the limit has to be checked here as well; the
        // tooltip then tells why nothing happens.
        if (IsFull)
        {
            _tooltip.AnimateShow("top.tooltip.farm.maxamountreached");
            SoundManager.PlaySoundIfExists(MomentSounds.FailedSound);
            return;
        }
        PopupManager.Hide(this);
        PopupManager.Show(new FarmEditModePopupData(_placement.BedOf(Post), Post));
    }

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        // The lock goes by name, so Object.Name must still be what it was in OnStart, or the HUD
        // stays hidden.
        _hudController.RemoveHideLockFromAll(Object.Name);
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        _hudController.AddHideLockToAll(Object.Name);
        var zone = _placement.ZoneOf(Post);
        // Average throws on an empty list, so a post without a zone leaves the camera where it is.
        // Otherwise the target is the mean of the cells: X of 2, 3 and 4 gives 3. The Y of a cell
        // becomes the Z of the world.
        if (zone.Count > 0)
            _cameraController.MoveAndNormalizedZoom(
                new Vector3((float)zone.Average(cell => cell.X), 0, (float)zone.Average(cell => cell.Y)), CameraSeconds, Zoom, null);

        var (count, limit) = _placement.CountBeds(Post);
        this.Frame().Title.Text = Card.Name.Text = _localizationManager.GetLocalizedString(_placement.BedOf(Post).TranslationKey);
        _thumbnailProvider.SetSprite(Card.Picture, FarmPostInfoCollection.LIMIT_THUMBNAILS_BUNDLE_NAME, Post.Type);
        Card.PlusSignArea.SetActive(!IsFull);
        Card.Limit.Text = IsFull ? _localizationManager.NextLimit("farmselectpopup", limit, _placement.NextLimit(Post))
            : _localizationManager.CountOf("farming.beds", count, limit);
        SelectButton.Face().Label.Text = _localizationManager.BuildFor(_placement.PriceOf(Post));
        SelectButton.Face().Color = IsFull ? ButtonColor.Grey : ButtonColor.Green;
        SelectButton.Clicked.Add(SelectButtonClicked);
        AcceptButton = SelectButton;
    }

    private FarmPostInfo Post => Data.FarmPostInfo;

    /// <summary>
    /// Asks the placement each time it is read, so a click is judged by the present count and not
    /// by the one from OnStart.
    /// </summary>
    private bool IsFull => !_placement.MayHaveMore(Post);
}
