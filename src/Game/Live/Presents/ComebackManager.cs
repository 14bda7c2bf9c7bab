/*
 * Measures how long the player was away and, at the greeting, queues a present whose pack depends
 * on that absence and on what they have paid. InitializeManager loads the last visit into
 * _lastLoginTime and Greet judges it; after that the hourly note, a pause and the end of the game
 * move it to now. Whatever needs the length of the absence must therefore ask before
 * AskForComebackReward. The dates of earlier presents keep a second one from following too soon.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Calendar;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Live.Presents;

/// <summary>Remembers when the player was here last, and has a present for them if that was long ago.</summary>
public sealed class ComebackManager : Manager, IComebackManager, IGreeting
{
    /// <summary>Its window shows rewards like others, but looks like none of them.</summary>
    public const string PopupName = "ComebackPopup";

    private const string MIN_LEVEL_KEY = "Comeback.MinLevel";
    private const string FIRST_INTERVAL_KEY = "Comeback.FirstInterval";
    private const string SECOND_INTERVAL_KEY = "Comeback.SecondInterval";
    private const string IGNORE_REWARD_POPUPS_INTERVAL_KEY = "Comeback.Ignore.Finish.Popups.Interval";
    private const string NON_PLAYER_PAYMENT_POINT_KEY = "Comeback.Nonpayer";
    private const string FIRST_PAYMENT_POINT_KEY = "Comeback.FirstPaymentPoint";
    private const string DateFormat = "MM/dd/yyyy HH:mm:ss";
    private const string Title = "comeback.popup.title";
    private const int Week = 7 * LiveCalendar.Day;
    private const float SecondsBetweenNotes = 3600;

    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IRewardPackManager _rewardPackManager = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly LevelManager _levelManager = null!;

    private int _ignoreRewardPopupsInterval;
    private DateTime _lastLoginTime;

    /// <summary>On which a present has come. A clock that was ahead has brought that of an absence that is yet to come.</summary>
    private List<int> _presentDates = [];
    private bool _isNewUser;
    private bool _isCheatUsed;

    /// <summary>Until then they are as good as away: they may only look at the title, and leave again.</summary>
    private bool _hasGreeted;
    private bool? _isIgnoreRewardPopups;

    /// <summary>The reward packs of all who come back.</summary>
    public static IEnumerable<string> Packs =>
        Enum.GetValues<Absence>().SelectMany(_ => Enum.GetValues<PackSize>(), (absence, size) => PackOf(absence, size));

    public int MinLevel { get; private set; }
    public int FirstInterval { get; private set; }
    public int SecondInterval { get; private set; }
    public int NonPlayerPaymentPoint { get; private set; }
    public int FirstPaymentPoint { get; private set; }
    public int TotalPayment { get; private set; }

    public GreetingOrder Order => GreetingOrder.Welcome;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() =>
        [_dataManager, _configurationManager, _exchangeManagerWrapper, _popupManager, _rewardPackManager, _paymentManager, _userManager];

    public void Greet()
    {
        IsIgnoreRewardPopups(); // keeps the answer: the next call ends the absence
        AskForComebackReward();
        _hasGreeted = true;
    }

    /// <summary>
    /// The first answer stays for the life of this object: _lastLoginTime moves on after the
    /// greeting, and a fresh calculation would then find no absence.
    /// </summary>
    public bool IsIgnoreRewardPopups() => _isIgnoreRewardPopups ??= CalculateIgnoreRewardPopups();

    public bool IsRewardReady() => !_isNewUser && SecondsAway >= FirstInterval;

    /// <summary>The setting is the last level without a present. Others of that name are the first with theirs; this is meant so.</summary>
    public bool IsLevelRequirementMet() => _levelManager.GetLevel() > MinLevel;

    /// <summary>None: they weren't away for long.</summary>
    public string? GetRewardPack()
    {
        // Both limits belong to the longer side: with the default settings, exactly one week away
        // is ShortTerm and exactly two weeks are LongTerm.
        var away = SecondsAway;
        if (away < FirstInterval) return null;
        return PackOf(away >= SecondInterval ? Absence.LongTerm : Absence.ShortTerm, SizeOfPack);
    }

    public void AskForComebackReward()
    {
        if (IsReady() && IsRewardReady() && IsLevelRequirementMet() && !HasHadPresent)
        {
            // Not null here, as IsRewardReady has already found the absence to be at least
            // FirstInterval.
            var name = GetRewardPack()!;
            if (_rewardPackManager.Get(name) is not { Id: > 0 } pack)
            {
                App.Log(LogKind.Error, "No comeback package found!");
                return;
            }

            Give(pack.Id, _rewardPackManager.GetRewards(name));
        }

        // Reached without a present too: a player whose level is too low uses up the absence all
        // the same. It has to follow the checks, which would otherwise see no time away.
        UpdateUserLastLogin(Timestamp.GetServerDateTime());
        Save();
    }

    public void UpdateUserLastLogin(DateTime time) => _lastLoginTime = time;

    /// <summary>For the makers: they were away so many days, and have paid that much.</summary>
    public void SetAndSaveCheatData(int day, int totalPayment)
    {
        // Keeps NoteLogin from moving the made-up login time to now, so later saves still hold it.
        _isCheatUsed = true;
        // Counts back from the last login and not from now, so repeated calls add up. The half day
        // puts the absence past the limit: 7 gives 7.5 days.
        _lastLoginTime = _lastLoginTime.AddDays(-day - 0.5);
        _presentDates.Clear();
        TotalPayment = totalPayment;
        if (_dataManager.GetData<WispPaymentData>(WispDataConstants.WISPDATA_KEYWORD_PAYMENT) is { } payment)
        {
            payment.TotalPayment = totalPayment;
            _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_PAYMENT, payment, true);
        }

        Save();
    }

    public override void LoadData()
    {
        // The saved text names no time zone and is taken as UTC. If it is missing or unreadable,
        // now counts as the last login, so an unknown absence brings no present.
        _lastLoginTime = DateTime.TryParse(
            Record?.UserLastLogin, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal,
            out var time)
            ? time : Timestamp.GetServerDateTime();
        _presentDates = [.. Presents?.ComebackDates ?? []];
        TotalPayment = _paymentManager.GetTotalPayment();
    }

    public override void SaveData(bool isImmediate)
    {
        // Before the manager is ready the fields may not be loaded yet, and saving would put their
        // empty values over the record. InitializeManager therefore calls LoadData before
        // SetManagerReady.
        if (!IsReady() || Record is not { } record) return;
        record.UserLastLogin = _lastLoginTime.ToString(DateFormat, CultureInfo.InvariantCulture);
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_COMMON, record, isImmediate);
        if (Presents is not { } presents) return;
        // DailyGiftManager keeps its own fields in this same record, so only the dates of this
        // class are replaced in it.
        presents.ComebackDates = [.. _presentDates];
        _dataManager.SetData(WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT, presents, isImmediate);
    }

    public override void Dispose()
    {
        NoteLogin();
        base.Dispose();
    }

    protected override IEnumerator InitializeManager()
    {
        MinLevel = _configurationManager.GetIntConfiguration(MIN_LEVEL_KEY, 7);
        FirstInterval = _configurationManager.GetIntConfiguration(FIRST_INTERVAL_KEY, Week);
        SecondInterval = _configurationManager.GetIntConfiguration(SECOND_INTERVAL_KEY, 2 * Week);
        _ignoreRewardPopupsInterval = _configurationManager.GetIntConfiguration(IGNORE_REWARD_POPUPS_INTERVAL_KEY, 2 * Week);
        NonPlayerPaymentPoint = _configurationManager.GetIntConfiguration(NON_PLAYER_PAYMENT_POINT_KEY, 0);
        FirstPaymentPoint = _configurationManager.GetIntConfiguration(FIRST_PAYMENT_POINT_KEY, 100);
        _isNewUser = _userManager.BrandNewUser;
        LoadData();
        SetManagerReady();
        StartRoutine(NoteWhileOpen());
        yield break;
    }

    protected override void OnApplicationPause(bool paused)
    {
        // Going and returning are treated alike. Once the player was greeted, a return moves the
        // login time to now, so ten days in the background don't count as an absence.
        NoteLogin();
        Save();
    }

    private WispCommonData? Record => _dataManager.GetData<WispCommonData>(WispDataConstants.WISPDATA_KEYWORD_COMMON);
    private WispDailyGiftData? Presents => _dataManager.GetData<WispDailyGiftData>(WispDataConstants.WISPDATA_KEYWORD_DAILYGIFT);
    private double SecondsAway => (Timestamp.GetServerDateTime() - _lastLoginTime).TotalSeconds;

    private static int Today => (int)(Timestamp.GetServerTimeInSeconds() / LiveCalendar.Day);

    /// <summary>
    /// Whole days on both sides. With FirstInterval at one week, a present on day 100 blocks days
    /// 94 to 106, and 107 is free again. Math.Abs lets a date that lies ahead count only while it
    /// is near; without it, such a date would block presents until it had passed.
    /// </summary>
    private bool HasHadPresent => _presentDates.Exists(date => Math.Abs(Today - date) < FirstInterval / LiveCalendar.Day);

    private bool CalculateIgnoreRewardPopups() => !_isNewUser && SecondsAway >= _ignoreRewardPopupsInterval;

    /// <summary>
    /// With the defaults 0 and 100, a total of 0 gives Small, 1 to 100 Medium and 101 Large. Below
    /// NonPlayerPaymentPoint there is no size, and PackOf then makes a name that Packs doesn't
    /// list.
    /// </summary>
    private PackSize? SizeOfPack => TotalPayment > FirstPaymentPoint ? PackSize.Large
        : TotalPayment > NonPlayerPaymentPoint ? PackSize.Medium
        : TotalPayment == NonPlayerPaymentPoint ? PackSize.Small : null;

    /// <summary>
    /// The names of the enum members are part of the key, as in Comeback-LongTerm-Small, so
    /// renaming one asks for another pack.
    /// </summary>
    private static string PackOf(Absence absence, PackSize? size) => $"Comeback-{absence}-{size}";

    private void NoteLogin()
    {
        // Before the greeting this would wipe out the absence that Greet has yet to judge.
        if (_hasGreeted && !_isCheatUsed) _lastLoginTime = Timestamp.GetServerDateTime();
    }

    /// <summary>The game may stay open for weeks, and then end without a word.</summary>
    private IEnumerator NoteWhileOpen()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenNotes);
            NoteLogin();
            Save();
        }
    }

    private void Give(int packId, IReadOnlyList<ExchangeData> rewards)
    {
        // AskForComebackReward saves after this, so the date is stored together with the new login
        // time and HasHadPresent still finds it after a restart.
        _presentDates.Add(Today);
        LogManager.LogAction(LogConstants.COMEBACK_REWARD_CLAIMED, packId);
        _popupManager.Queue(new RewardPopupData(PopupName, PopupQueueOrders.ComebackRewardPopup)
        {
            TranslationKey = Title,
            OpenLogConstant = LogConstants.COMEBACK_POPUP_OPEN,
            Promises = _exchangeManagerWrapper.Commit(rewards, LogConstants.COMEBACK_REWARD_CLAIMED, title: Title),
            ComesUnasked = true,
        });
    }

    private enum Absence { ShortTerm, LongTerm }

    private enum PackSize { Small, Medium, Large }
}
