using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Buildings.Restoration;
using BrindleCove.Game.Economy.Exchange;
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
    /// <summary>The player may hand over some of it while the present waits.</summary>
    public IReadOnlyList<ExchangeData> Requirements { get; set; } = requirements;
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

    protected override void OnStart()
    {
        base.OnStart();
        Listen<InventoryUpdatedSignal>(ShowNeed);
        Listen<RestorationPopupClosedSignal>(ShowNeed);
    }

    protected override void RefreshUI()
    {
        base.RefreshUI();
        ShowNeed();
        if (Data is not ComplementaryOfferPopupData { Building: var building }) return;
        _thumbnailProvider.SetSprite(Building, DynamicSpriteBundleNames.BUILDING_THUMBNAILS_BUNDLENAME, building, isThere =>
        {
            if (!isThere) Building.Sprite = Pictures.Icon("task-building");
        });
    }

    /// <summary>When nothing is lacking any more, the giver's words take its place.</summary>
    private void ShowNeed()
    {
        if (CloseLock.IsLocked()) return; // they have just taken it
        var gift = _paymentHandler.PackageToExchange(Package)?.Find(reward => FindNeed(reward) is { } need && Count(reward) < need.Value);
        NeedArea.SetActive(gift != null);
        ShowRemark(isWanted: gift == null);
        if (gift == null) return;
        var (held, needed) = (Count(gift), FindNeed(gift)!.Value);
        (Before.Text, After.Text) = (Write(held, needed), Write(held + gift.Value, needed));
    }

    private int Count(ExchangeData reward) => _inventoryManager.GetValue(reward.Type, reward.SubType);

    private ExchangeData? FindNeed(ExchangeData reward) =>
        (Data as ComplementaryOfferPopupData)?.Requirements.FirstOrDefault(reward.GetTuple().IsSameType);

    private static string Write(int held, int needed) => HeldText.Of(Math.Min(held, needed), needed);
}
