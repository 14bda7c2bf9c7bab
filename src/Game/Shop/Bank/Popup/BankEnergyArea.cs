using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Shop.Ads;

namespace BrindleCove.Game.Shop.Bank.Popup;

/// <summary>
/// Energy and dynamite for gems, and energy for a film, or for nothing from friends. What the player can't use yet isn't there. Built once
/// for each opening.
/// </summary>
public sealed class BankEnergyArea : Component
{
    public const int EnergyPacks = 4;

    [Inject] private readonly IAdActivationManager _adActivationManager = null!;
    [Inject] private readonly RewardedAdInfoManager _rewardedAdInfoManager = null!;
    [Inject] private readonly DynamiteLock _dynamiteLock = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    private readonly List<BankPopupEnergyItem> _energyItems = [];
    private readonly List<BankPopupDynamiteItem> _dynamiteItems = [];

    public RectTransform RootEnergyOffers { get; set; } = null!; // all three are set by the template
    public RectTransform RootPowerUpItems { get; set; } = null!;
    public BankFriends Friends { get; set; } = null!;
    public Button AskFriendsButton => Friends.AskButton;

    /// <summary>There is something on these shelves, or somebody who sends some.</summary>
    public bool HasWares => _energyItems.Count > 0 || AdItem != null || HasDynamite || Friends.Object.ActiveSelf;

    /// <summary>None where no film may be offered.</summary>
    public BankPopupAdItem? AdItem { get; private set; }

    /// <summary>The smallest first, as with the dynamite.</summary>
    public IReadOnlyList<BankPopupEnergyItem> EnergyItems => _energyItems;
    public IReadOnlyList<BankPopupDynamiteItem> DynamiteItems => _dynamiteItems;

    public void Init(BankPopup bankPopup)
    {
        Friends.Init(bankPopup);
        for (var pack = 1; pack <= EnergyPacks && _gemOffers.AreOn; pack++)
        {
            var item = BankTemplates.Energy.Create(RootEnergyOffers);
            item.Init(pack, bankPopup);
            _energyItems.Add(item);
        }

        _energyItems.Sort((one, other) => one.Value.CompareTo(other.Value));
        foreach (var item in _energyItems) item.Transform.MoveToFront();

        SetAdItem(bankPopup);
        for (var pack = 1; pack <= Dynamites.Kinds.Count; pack++)
        {
            var item = BankTemplates.Dynamite.Create(RootPowerUpItems);
            item.Init(pack, bankPopup);
            item.Object.SetActive(HasDynamite);
            _dynamiteItems.Add(item);
        }

        Arrange();
    }

    private void SetAdItem(BankPopup bankPopup)
    {
        if (!_adActivationManager.IsDeviceAdCompatible() || _adActivationManager.GetLevelAhead(AdKeys.ENERGY_BUY_POPUP_AD) != 0
            || _rewardedAdInfoManager.GetRewardedAdInfo(AdKeys.ENERGY_BUY_POPUP_AD) is not { } info) return;
        AdItem = BankTemplates.Film.Create(RootPowerUpItems);
        AdItem.Init(info, bankPopup);
    }

    /// <summary>At the merge table there is nothing to blow up.</summary>
    private bool HasDynamite => _dynamiteLock.IsOpen && !_mergeLaunchManager.IsAway;

    /// <summary>Without packs the upper shelf is free for the other things, and without friends the whole width.</summary>
    private void Arrange()
    {
        var (upper, lower) = (RootEnergyOffers.AnchoredPosition, RootPowerUpItems.AnchoredPosition);
        var x = Friends.Object.ActiveSelf ? upper.X : 0;
        RootEnergyOffers.AnchoredPosition = new(x, upper.Y);
        RootPowerUpItems.AnchoredPosition = new(x, _energyItems.Count > 0 ? lower.Y : upper.Y);
    }

    /// <summary>
    /// For whoever explains something here: all buttons but the exceptions, which get the reverse. Friends can't be asked meanwhile.
    /// </summary>
    public void LockButtons(bool active, params IReadOnlyList<Button> exceptions)
    {
        var buttons = _energyItems.Select(item => (Button)item.PurchaseButton)
            .Concat(_dynamiteItems.SelectMany(item => new Button[] { item.UseButton, item.PurchaseButton }));
        if (AdItem != null) buttons = buttons.Append(AdItem.WatchButton);
        foreach (var button in buttons) button.Interactable = active != exceptions.Contains(button);
        AskFriendsButton.Interactable = active && exceptions.Count == 0;
    }
}
