using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.PowerUps.Popup;

/// <summary>Some potions, cookies or sticks of dynamite for gems. How many and for how much, the settings say.</summary>
public abstract class PowerUpPack : Component
{
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    private int _value;

    public Label PowerUpText { get; set; } = null!; // these three are set by the template
    public Image Image { get; set; } = null!;
    public GemButton PurchaseButton { get; set; } = null!;

    protected abstract string SettingsOf { get; }
    protected abstract int PowerUp { get; }
    protected abstract int Reason { get; }
    protected abstract GemSpendReasonType GemReason { get; }
    protected abstract BankPopupShowSource Source { get; }

    /// <param name="order">From 1 on.</param>
    public void Init(int order)
    {
        (_value, var price) = GemPack.Read(_configurationManager, SettingsOf + ".Pack", order);
        PowerUpText.Text = "x" + _value.ToString(CultureInfo.InvariantCulture);
        PurchaseButton.Goods = [new(ExchangeType.PowerUp, PowerUp, _value)];
        PurchaseButton.Init(price, Buy, GemReason);
    }

    /// <summary>The price is what the button showed.</summary>
    private void Buy()
    {
        if (_gemPurse.Ask(PurchaseButton.Price, Source) is not { } price) return;
        if (!_exchangeManagerWrapper.ProcessAtomic(price, Reason)) return;
        LogManager.LogAction(Reason, 0);
        var bought = _exchangeManagerWrapper.Commit(new ExchangeData(ExchangeType.PowerUp, PowerUp, _value), Reason);
        _flyingRewards.Fly([bought], Image.Transform.Position);
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(PurchaseButton.Transform.Position, new(price));
    }
}

/// <summary>The three cards of such a shop.</summary>
public static class PowerUpPacks
{
    /// <summary>Where the pieces of a pack stand in their heap, and how large they are.</summary>
    private static readonly (float X, float Y, float Size)[][] Heaps =
    [
        [(0, 16, 116)],
        [(-30, 34, 82), (32, 32, 82), (0, 4, 96)],
        [(-36, 48, 70), (36, 48, 70), (0, 54, 74), (-24, 6, 84), (26, 4, 84)],
    ];

    public static IReadOnlyList<Template<T>> Templates<T>(string icon) where T : PowerUpPack =>
        [.. Heaps.Select(heap => new Template<T>("Pack", b => NewPack<T>(b, icon, heap)))];

    /// <summary>Where the cards lie side by side.</summary>
    public static RectTransform AddRow(Builder b, Component window)
    {
        var row = b.Row(window, 9);
        row.Padding = new(0, 0, 0, 106); // for the prices, which hang below the cards
        return row.RectTransform;
    }

    private static T NewPack<T>(Builder b, string icon, (float X, float Y, float Size)[] heap) where T : PowerUpPack
    {
        var pack = b.New<RectTransform>("Pack").Sized(162, 236).Object.Add<T>();
        var card = b.Card(pack, 162, 236).At(Align.MiddleCenter);
        b.Glow(card, 76).CenteredAt(Align.MiddleCenter, 0, 14);
        foreach (var (x, y, size) in heap) pack.Image = b.Icon(card, icon, size).CenteredAt(Align.MiddleCenter, x, y);
        pack.PowerUpText = b.Label(card, TextStyle.Amount.Sized(38), "", 120, 46).At(Align.LowerCenter, 0, 22);
        pack.PurchaseButton = b.GemButton<GemButton>(card, 150, 80).CenteredAt(Align.LowerCenter, 0, -50);
        return pack;
    }
}
