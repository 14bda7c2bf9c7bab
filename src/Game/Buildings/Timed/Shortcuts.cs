using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>What lets living things grow faster, such as compost for beds.</summary>
/// <param name="ItemKey">The setting that names the resource item.</param>
/// <param name="SecondsKey">The setting that tells how much time one saves.</param>
/// <param name="MissingText">What the player is told when they have none.</param>
/// <param name="Sound">What is heard when it is used.</param>
/// <param name="Reason">Why it goes, for the log.</param>
/// <param name="GemSource">Who sends the player to the bank when gems are short.</param>
/// <param name="Source">The same when it is the fertilizer.</param>
public sealed record FertilizerKind(
    string ItemKey, string SecondsKey, string MissingText, string Sound, int Reason, BankPopupShowSource GemSource,
    BankPopupShowSource Source)
{
    public const string CompostKey = "Farm.Requirement.Fertilizer.Type";
    public const string CompostSecondsKey = "Fertilizer.Time.Reduction";
    public const string SpecialFeedKey = "Animal.Complete.Fertilizer.Type";
    public const string SpecialFeedSecondsKey = "PremiumFeed.Time.Reduction";

    public const string NoCompost = "fertilizer_not_enough";
    public const string NoSpecialFeed = "top.tooltip.animal.vitamin.missing";

    /// <summary>Crops and trees get the same.</summary>
    public static FertilizerKind CompostFor(int reason, BankPopupShowSource gemSource, BankPopupShowSource source) =>
        new(CompostKey, CompostSecondsKey, NoCompost, TouchSounds.Watering, reason, gemSource, source);
}

/// <summary>What came of some fertilizer.</summary>
public enum FertilizerEffect
{
    /// <summary>Nothing runs there, or the player has none: nothing has changed.</summary>
    None,

    /// <summary>Less time is left.</summary>
    Shorter,

    /// <summary>No time is left, and no timer. What follows is up to the caller.</summary>
    Finished,
}

/// <summary>The two ways not to wait: gems and fertilizer. Both are paid first, and only then does the time change.</summary>
public sealed class Shortcuts(BuildingClock clock, FertilizerKind fertilizer)
{
    /// <summary>Hardly ever met: the windows count for themselves how often the player wants what is missing.</summary>
    private const int TryThatOpensBank = 5;

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly GemPurse _gemPurse = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly TouchSounds _touchSounds = null!;

    private Helpings? _helpings;

    private Helpings Helpings => _helpings ??= new(_tooltip, _bankPopupOpener, fertilizer.MissingText, fertilizer.Source, TryThatOpensBank);

    /// <summary>Which resource item it is, how much the player has, and the seconds that one piece saves.</summary>
    public (int Item, int Count, int Seconds) Fertilizer
    {
        get
        {
            var item = _configurationManager.GetIntConfiguration(fertilizer.ItemKey, 0);
            return (item, _inventoryManager.GetValue(ExchangeType.ResourceItem, item),
                _configurationManager.GetIntConfiguration(fertilizer.SecondsKey, 0));
        }
    }

    /// <summary>Pays for what is left, and ends the timer. False, and the bank opens, if the player has too few gems.</summary>
    /// <param name="building">Where.</param>
    /// <param name="part">Which of several works there.</param>
    /// <param name="reason">For the log.</param>
    /// <param name="reasonItem">What it is paid for.</param>
    /// <param name="place">Where the player sees the gems go.</param>
    /// <param name="agreedPrice">What they were shown, if they were; it may hold a discount.</param>
    public bool TryPayWithGems(MapItemDefinition building, object? part, int reason, int reasonItem, Vector3 place, int? agreedPrice)
    {
        if (_gemPurse.Ask(agreedPrice ?? clock.GemPrice(building, part), fertilizer.GemSource) is not { } price) return false;
        if (price.Value < 0)
        {
            if (!_exchangeManagerWrapper.ProcessAtomic(price, reason, reasonItem)) return false;
            LogManager.LogAction(reason, reasonItem);
            _tweenManager.CreateSpendTweenFromWorldPosition<FloatingExchangeTween>(place, new(price));
        }
        clock.Stop(building, part);
        return true;
    }

    /// <summary>Uses one piece.</summary>
    /// <param name="building">Where.</param>
    /// <param name="part">Which of several works there.</param>
    /// <param name="reasonItem">What grows.</param>
    /// <param name="place">Where the player sees it go.</param>
    /// <param name="isTimeless">The work there goes on without a timer: any piece ends it.</param>
    public FertilizerEffect Fertilize(MapItemDefinition building, object? part, int reasonItem, Vector3 place, bool isTimeless = false)
    {
        var remaining = clock.Remaining(building, part);
        if (remaining <= 0 && !isTimeless) return FertilizerEffect.None;
        var (item, count, saved) = Fertilizer;
        var price = new ExchangeData(ExchangeType.ResourceItem, item, -1);
        if (count < 1 || !_exchangeManagerWrapper.ProcessAtomic(price, fertilizer.Reason, reasonItem))
        {
            Helpings.TellMissing();
            return FertilizerEffect.None;
        }

        Helpings.Begin();
        LogManager.LogAction(fertilizer.Reason, reasonItem);
        _touchSounds.Play(fertilizer.Sound);
        clock.Stop(building, part);
        var left = remaining - saved;
        if (left <= 0)
        {
            _tweenManager.CreateSpendTweenFromWorldPosition<UseTween>(place, new(price));
            return FertilizerEffect.Finished;
        }

        clock.Begin(building, left, part);
        _tweenManager.CreateSpendTweenFromWorldPosition<TimeReduceTween>(place, new(price, SavedTime(saved)));
        return FertilizerEffect.Shorter;
    }

    /// <summary>Hours, and minutes if there are any.</summary>
    public static string SavedTime(int seconds)
    {
        var saved = TimeSpan.FromSeconds(seconds);
        return string.Format(CultureInfo.InvariantCulture, saved.Minutes > 0 ? "-{0:D1}h:{1:D1}m" : "-{0:D1}h", saved.Hours, saved.Minutes);
    }
}
