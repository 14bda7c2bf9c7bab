using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;

namespace BrindleCove.Game.Shop.Payments.Store;

/// <summary>
/// What the player pays with in the toy store. Each day on which they play brings a few pebbles; what they don't spend, they save.
/// </summary>
public sealed class PebblePocket
{
    public const int PebblesADay = 3;
    private const int FirstPebbles = 4;

    /// <summary>Nobody needs thousands of coins at once: in a pack they cost more than in a real store.</summary>
    private const int CoinsForPebble = 250;

    /// <summary>If their last day lies farther ahead, the clock was wrong then. Whoever sets it back by no more has to wait.</summary>
    private const int MostDaysAhead = 2;
    private const int MostRemembered = 60;
    private const string CountKey = "ToyStore.Pebbles";
    private const string DayKey = "ToyStore.Day";
    private const string PaidDaysKey = "ToyStore.PaidDays";

    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    public int Count
    {
        get
        {
            Fill();
            return _playerPreferences.GetInt(CountKey);
        }
    }

    private static int Today => (int)(Timestamp.GetServerTimeInSeconds() / LiveCalendar.Day);

    /// <summary>A pebble for each dollar, and some more for coins.</summary>
    public static int PriceOf(Package package)
    {
        var coins = package.Items.Where(item => item.IsScore(ScoreType.Coin)).Sum(item => item.Amount);
        return Math.Max(1, package.GetUsdPriceAsInt()) + (coins / CoinsForPebble);
    }

    /// <summary>A number as it stands in a text.</summary>
    public static string Digits(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>So many more they would need.</summary>
    public int Missing(Package package) => Math.Max(0, PriceOf(package) - Count);

    /// <summary>Until the next ones come, such as "about 5 hours".</summary>
    public string DescribeWait()
    {
        Fill();
        var seconds = ((_playerPreferences.GetInt(DayKey) + 1L) * LiveCalendar.Day) - Timestamp.GetServerTimeInSeconds();
        return LocalizedTimeHelper.DescribeWait(seconds, _localizationManager);
    }

    /// <summary>Takes the price, or nothing if there is too little. Whoever keeps the purchase writes both to the disk.</summary>
    public bool Pay(Package package)
    {
        if (Missing(package) > 0) return false;
        _playerPreferences.Set(CountKey, Count - PriceOf(package));
        return true;
    }

    /// <summary>Call it on every day of play. Each day brings its pebbles once, however often the clock comes to it.</summary>
    public void Fill()
    {
        var last = _playerPreferences.GetInt(DayKey);
        if (Today == last || (Today < last && last - Today <= MostDaysAhead)) return;
        _playerPreferences.Set(DayKey, Today);
        if (Today < last || !NotePaid(Today)) return;
        _playerPreferences.Set(CountKey, last == 0 ? FirstPebbles : _playerPreferences.GetInt(CountKey) + PebblesADay);
    }

    /// <summary>False: that day has brought its pebbles before.</summary>
    private bool NotePaid(int day)
    {
        var paid = _playerPreferences.GetWords(PaidDaysKey);
        if (paid.Contains(Digits(day))) return false;
        _playerPreferences.SetWords(PaidDaysKey, paid.Append(Digits(day)).TakeLast(MostRemembered));
        return true;
    }
}
