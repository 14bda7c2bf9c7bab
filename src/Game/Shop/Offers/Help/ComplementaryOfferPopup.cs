using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Kit;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Offers.Present;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Help;

/// <param name="popupName">How it is shown.</param>
/// <param name="offer">What the neighbour brings.</param>
/// <param name="requirements">What is still needed.</param>
/// <param name="building">The sub-type of the building that it is for.</param>
public sealed class ComplementaryOfferPopupData(string popupName, Offer offer, IReadOnlyList<ExchangeData> requirements, string building)
    : OfferPopupData(popupName, offer)
{
    public IReadOnlyList<ExchangeData> Requirements => requirements;
    public string Building => building;
}

/// <summary>A neighbour's help, and what it is good for.</summary>
public sealed class ComplementaryOfferPopup : PopOfferPopup
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly ThumbnailProvider _thumbnailProvider = null!;

    public SceneObject NeedArea { get; set; } = null!; // all of these are set by the template
    public Image Building { get; set; } = null!;
    public Label Before { get; set; } = null!;
    public Label After { get; set; } = null!;

    protected override int CancelAction => LogConstants.COMPLEMENTARY_OFFER_CANCEL;

    protected override void RefreshUI()
    {
        base.RefreshUI();
        var gift = _paymentHandler.PackageToExchange(Package)?.Find(reward => FindNeed(reward) != null);
        NeedArea.SetActive(gift != null);
        if (gift == null) return;
        Remark.Object.SetActive(false);
        var (held, needed) = (_inventoryManager.GetValue(gift.Type, gift.SubType), FindNeed(gift)!.Value);
        (Before.Text, After.Text) = (Write(held, needed), Write(held + gift.Value, needed));
        _thumbnailProvider.SetSprite(Building, DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME,
            ((ComplementaryOfferPopupData)Data).Building, isThere =>
        {
            if (!isThere) Building.Sprite = Pictures.Icon("task-building");
        });
    }

    private ExchangeData? FindNeed(ExchangeData reward) =>
        (Data as ComplementaryOfferPopupData)
            ?.Requirements.FirstOrDefault(need => need.Type == reward.Type && need.SubType == reward.SubType);

    private static string Write(int held, int needed) => HeldText.Of(Math.Min(held, needed), needed);
}
