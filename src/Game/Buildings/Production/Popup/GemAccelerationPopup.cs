/*
 * Offers to finish one running deed for gems while its countdown goes on. OnStart fills the view
 * from the deed and hands the countdown a discounted price. From there a click pays, the close
 * button or a click outside declines, and a deed that ends by itself closes the window.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>All places are taken: shall one be finished for gems? Only a click agrees.</summary>
public sealed class GemAccelerationPopup : GamePopup<GemAccelerationPopupData>
{
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly GemDiscount _gemDiscount = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    public override bool CanFreezeCamera => false;

    public Image Icon { get; set; } = null!; // these are set by the template
    public Label AmountText { get; set; } = null!;
    public Label NameText { get; set; } = null!;
    public DeedCountdown Countdown { get; set; } = null!;
    public GemButton GemButton { get; set; } = null!;
    public Button CancelButton { get; set; } = null!;

    public override void OnOutsideClick() => OnCloseButtonPressed();

    public override void OnClose()
    {
        base.OnClose();
        // A window that is on its way out must not take a second payment.
        GemButton.Interactable = false;
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        if (!Data.IsSourceActive())
        {
            PopupManager.Hide(this);
            return;
        }

        var deed = Data.Deed;
        _inventoryInfoProvider.SetIcon(Icon, deed.Product);
        AmountText.Text = CountText.Of(deed.Amount);
        NameText.Text = _goodsNames.Of(deed.Product);
        // The copy computes its price anew at each call, so the countdown's refreshes follow both
        // time and discount. Data.Deed keeps the full price.
        Countdown.Show(deed with { Price = () => _gemDiscount.Reduce(deed.Price()) }, OnGemButtonPressed);
        CancelButton.Clicked.Add(OnCloseButtonPressed);
    }

    /// <summary>Time may have done it.</summary>
    protected override void OnUpdate()
    {
        if (!Data.Deed.IsPending()) CloseIfOpen();
    }

    private void OnCloseButtonPressed() => PopupManager.Hide(this);

    private void OnGemButtonPressed(int price)
    {
        // Hidden first, whatever comes of it; spent gems are shown only if Finish accepts the
        // price that was on the button.
        PopupManager.Hide(this);
        if (Data.Deed.Finish(price)) _tweenManager.ShowSpentGems(GemButton.Transform.Position, price);
    }
}
