using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.PowerUps;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Energy;
using BrindleCove.Game.Economy.Energy.Rest;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Unlocks;
using BrindleCove.Game.Shop.Bank.Popup;

namespace BrindleCove.Game.Shop.Bank;

/// <summary>
/// Opens the bank over the window in which the player is, so that they are back there when they close it; only what hangs over the map
/// ends. As long as nobody has spoken of the shop, they are told what brings more instead. So is whoever looks for energy and wants no
/// offers.
/// </summary>
public sealed class BankPopupOpener : IBankPopupOpener
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ShopDoor _shopDoor = null!;
    [Inject] private readonly DynamiteLock _dynamiteLock = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;
    [Inject] private readonly EnergyManager _energyManager = null!;
    [Inject] private readonly TiredPlayer _tiredPlayer = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;

    public void Open(BankPopupShowSource source, int preSelectTab)
    {
        if (_popupManager.GetActivePopup<BankPopup>() is { } bank) GoBackTo(bank, preSelectTab);
        else if (!IsOpen(preSelectTab)) TellWhatBrings(preSelectTab);
        else if (preSelectTab == ScoreType.Energy && !_gemOffers.AreOn) ShowRest(source);
        else _popupManager.Show(new BankPopupData(source, preSelectTab));
    }

    public void Ask(BankPopupShowSource source, int scoreType)
    {
        if (_gemOffers.AreOn) Open(source, scoreType);
        else TellWhatBrings(scoreType);
    }

    /// <summary>
    /// Whoever is rested needs no window, unless a lesson runs, which may speak of the dynamite there, or some of it lies nowhere else.
    /// </summary>
    private void ShowRest(BankPopupShowSource source)
    {
        if (_energyManager.GetMaxGainAmount(ScoreType.Energy) > 0 || _tutorialManager.IsAnyTutorialActive() || HasBiggerDynamite)
            _tiredPlayer.ShowWays(source);
        else TellWhatBrings(ScoreType.Energy);
    }

    /// <summary>The button on the map gives only the smallest that the player has.</summary>
    private bool HasBiggerDynamite =>
        _dynamiteLock.IsOpen && Dynamites.Kinds.Count(kind => _inventoryManager.GetValue(ExchangeType.PowerUp, kind) > 0) > 1;

    /// <summary>What the bank leads to has a price, too, and lies over it.</summary>
    private void GoBackTo(BankPopup bank, int tab)
    {
        while (_popupManager.FindNextAbove(bank) is { } above) _popupManager.Hide(above);
        bank.SetTab(tab);
    }

    private void TellWhatBrings(int scoreType) => _tooltip.AnimateShow(scoreType switch
    {
        ScoreType.Coin => "shop.later.coins",
        ScoreType.Energy => "shop.later.energy",
        _ => "scoreItem_2_info",
    });

    /// <summary>Dynamite lies beside the energy, from the first rocks on that need it.</summary>
    private bool IsOpen(int tab) => _shopDoor.IsKnown || (tab == ScoreType.Energy && _dynamiteLock.IsOpen);
}
