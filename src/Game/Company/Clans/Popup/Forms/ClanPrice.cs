using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Company.Clans.Help;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Company.Clans.Popup.Forms;

/// <summary>
/// Coins for something that the clan service has to grant. They are taken once it has: nobody pays for a refusal. The answer may get lost,
/// or the game may end before it comes. So the save says first what the player will owe if their clan turns out to have that name.
/// </summary>
public sealed class ClanPrice : Service, ITimerSubscriber
{
    private const string GroupName = "ClanPrice";

    /// <summary>Their clan has been founded for sure. That is owed even if it gets another name.</summary>
    private const string AnyName = "";

    /// <summary>Whoever plays again later than that has a clan for nothing.</summary>
    private const float SecondsOwed = 90 * 24 * 3600;

    [Inject] private readonly ClanManager _clanManager = null!;
    [Inject] private readonly ClanHelpManager _clanHelpManager = null!;
    [Inject] private readonly TimerManager _timerManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    public override bool MayWaitForConnection => true;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_clanManager, _clanHelpManager, _timerManager, _exchangeManagerWrapper, _dataManager];

    /// <summary>Lets a button say the price, or how many coins are missing.</summary>
    public void Label(VelButton button, int coins) =>
        _coinShortage.Label(button, coins.ToString(CultureInfo.InvariantCulture), coins);

    /// <summary>False: the player is told where to earn some. For those who want such offers the bank opens.</summary>
    public bool CanPay(int coins, BankPopupShowSource source)
    {
        if (_inventoryManager.GetValue(ExchangeType.Score, ScoreType.Coin) >= coins) return true;
        if (_coinShortage.MustEarn(new(ExchangeType.Score, ScoreType.Coin, coins)))
        {
            _coinShortage.Tell(coins);
            return false;
        }

        _bankPopupOpener.Open(source, ScoreType.Coin);
        _tooltip.AnimateShow("ui.bank.popup.tooltip.notenoughcoin");
        return false;
    }

    /// <summary>Call it before the clan service is asked.</summary>
    /// <param name="reason"><c>CLAN_CREATE</c> for a new clan, <c>CLAN_PROMOTE</c> for a new name. The price depends on it, too.</param>
    /// <param name="name">What the clan will be called.</param>
    public void Owe(int reason, string name)
    {
        _timerManager.StartTimer(this, IdentifierOf(reason, name), SecondsOwed, isRepeating: false);
        _dataManager.Save();
    }

    /// <summary>
    /// Takes what is owed for the clan as it is now. What is owed for anything else is remitted: hardly any of it was ever granted.
    /// </summary>
    /// <param name="place">On the screen, from where the coins are seen to go.</param>
    public void Settle(Vector3? place = null)
    {
        if (_clanManager.HasClan && _clanManager.GetActiveClanMemberInfo() == null) return; // whose it is will be heard later
        if (_clanManager.IsOwnerOfActiveClan && !TakeForOwn(place)) return;
        _timerManager.DeleteGroup(GroupName);
    }

    /// <summary>Nobody asks for it any more.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    protected override IEnumerator InitializeManager()
    {
        _timerManager.BindAllUnboundedTimers(this, GroupName);
        Listen<ClanJoinSignal>(() => Settle());
        SetManagerReady();
        Settle();
        yield break;
    }

    private static TimerIdentifier IdentifierOf(int reason, string name) =>
        new(GroupName, string.Create(CultureInfo.InvariantCulture, $"{reason} {name.Trim()}"));

    /// <summary>False if they have spent the coins meanwhile: they still owe them.</summary>
    private bool TakeForOwn(Vector3? place)
    {
        var name = _clanManager.CachedClanData!.Name ?? "";
        if (_timerManager.IsTimerExist(IdentifierOf(VelLogConstants.CLAN_CREATE, name))) NoteFounding();
        var isFoundingPaid = Take(VelLogConstants.CLAN_CREATE, AnyName, _clanHelpManager.CreateGold, place);
        return Take(VelLogConstants.CLAN_PROMOTE, name, _clanHelpManager.EditGold, place) && isFoundingPaid;
    }

    /// <summary>A new clan has its name from the beginning, even if another one was once to be called so.</summary>
    private void NoteFounding()
    {
        _timerManager.DeleteGroup(GroupName);
        Owe(VelLogConstants.CLAN_CREATE, AnyName);
    }

    /// <summary>True if it isn't owed, too.</summary>
    private bool Take(int reason, string name, int coins, Vector3? place)
    {
        var debt = IdentifierOf(reason, name);
        if (!_timerManager.IsTimerExist(debt)) return true;
        var price = new ExchangeData(ExchangeType.Score, ScoreType.Coin, -coins);
        if (!_exchangeManagerWrapper.ProcessAtomic(price, reason)) return false;
        _timerManager.DeleteTimer(debt);
        _dataManager.Save(); // the clan service keeps what it has granted, even if the game ends now
        if (place is { } from)
            _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(
                from, new(price), playSound: reason == VelLogConstants.CLAN_CREATE); // another name is nothing to celebrate
        return true;
    }
}
