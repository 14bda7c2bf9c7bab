using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>Coins for something that the clan service has to grant. They are taken once it has: nobody pays for a refusal.</summary>
public sealed class ClanPrice
{
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>False: the player is told so, and the bank opens, where they can get some.</summary>
    public bool CanPay(int coins, BankPopupShowSource source)
    {
        if (_inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= coins) return true;
        _bankPopupOpener.Open(source, ScoreType.Coin);
        _tooltip.AnimateShow("ui.bank.popup.tooltip.notenoughcoin");
        return false;
    }

    /// <param name="reason">For the log.</param>
    /// <param name="place">On the screen, from where they are seen to go.</param>
    public void Pay(int coins, int reason, Vector3 place)
    {
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin, -coins);
        if (!_exchangeManagerWrapper.ProcessAtomic(price, reason)) return;
        _dataManager.Save(); // the clan service keeps what it has granted, even if the game ends now
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(place, new(price), true, null, null, true);
    }
}
