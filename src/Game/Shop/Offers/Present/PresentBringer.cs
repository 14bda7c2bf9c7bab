using BrindleCove.Calendar;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Common.Timers;
using BrindleCove.Game.Shop.Offers.Popup;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Shop.Offers.Present;

/// <summary>Brings presents by itself. One that was neither taken nor left comes again: after a journey, or with the next start.</summary>
/// <param name="category">Its packages in the catalogue, and its timers in the save.</param>
/// <param name="activated">For the log, when a present comes.</param>
/// <param name="bought">For the log, when it is taken.</param>
public abstract class PresentBringer(string category, int activated, int bought) : Manager, ITimerSubscriber
{
    private const string OwedTimerKey = "Owed";
    private const int SecondsOwed = 30 * LiveCalendar.Day;

    /// <summary>Of one kind. If more wait to be opened, the others end with the game.</summary>
    private const int MostOwed = 9;

    [Inject] protected readonly IPaymentManager PaymentManager = null!;
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly TimerManager TimerManager = null!;
    [Inject] protected readonly WaitingPresents WaitingPresents = null!;
    [Inject] private readonly ILoadingScreen _loadingScreen = null!;

    /// <summary>How many of each package wait for their turn or are open now.</summary>
    private readonly Dictionary<string, int> _here = new(StringComparer.Ordinal);

    protected override bool IsUseAssetLoader => false;

    /// <summary>Reads the catalogue anew.</summary>
    public abstract void UpdatePackages();

    /// <summary>Nothing is to be done: a rest is over, or nobody has come back for a present.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    public override void Dispose()
    {
        base.Dispose();
        TimerManager.UnbindGroup(category);
    }

    protected abstract IEnumerable<Offer> All { get; }

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(BringOwed);

    protected void Begin()
    {
        ReadCatalogue();
        TimerManager.BindAllUnboundedTimers(this, category);
        Listen<OnlinePackagesReceivedSignal>(ReadCatalogue);
        Listen<PaymentSuccessSignal>(signal =>
        {
            if (signal.Package.Category != category) return;
            Offer.Log(bought, signal.Package);
            SettleOne(signal.Package); // together with what was in it
        });
        Listen<PresentClosedSignal>(signal =>
        {
            if (signal.Package.Category != category) return;
            var refId = signal.Package.AppReferenceId ?? "";
            if (signal.WasCard) WaitingPresents.Remove(refId);
            _here[refId] = Math.Max(0, CountHere(refId) - 1);
            if (signal.End == PresentEnd.Left) SettleOne(signal.Package);
            else if (signal.End == PresentEnd.Interrupted) BringOwed();
        });
    }

    /// <summary>It is the player's now, and waits for them if the game ends.</summary>
    protected void Note(Offer offer)
    {
        Offer.Log(activated, offer.Package);
        var timers = OwedOf(offer.Package).ToList();
        var free = timers.FindIndex(timer => !TimerManager.IsTimerExist(timer));
        TimerManager.StartTimer(this, timers[free < 0 ? ^1 : free], SecondsOwed, isRepeating: false);
        _here[offer.RefId] = CountHere(offer.RefId) + 1;
    }

    /// <summary>
    /// The player has found it, and opens it now. It was noted before. If one like it still waits at the rim, it comes after that: both are
    /// theirs.
    /// </summary>
    protected void Open(OfferPopupData window)
    {
        var offer = window.Offer;
        if (WaitingPresents.Count(offer.RefId) > 0) WaitingPresents.Add(new PopOfferPopupData(CardOf(offer), offer));
        else PopupManager.Queue(window);
    }

    /// <summary>It comes by itself, and waits at the rim. If it does so already, there is only one to be taken.</summary>
    protected void Bring(OfferPopupData card)
    {
        if (CountHere(card.Offer.RefId) > 0) return;
        Note(card.Offer);
        WaitingPresents.Add(card);
    }

    /// <summary>The package isn't brought again for a while.</summary>
    /// <param name="package">It may say for how long.</param>
    /// <param name="timer">Runs meanwhile.</param>
    /// <param name="usualSeconds">Else it is this long.</param>
    protected void LetRest(Package package, TimerIdentifier timer, int usualSeconds) => TimerManager.StartTimer(
        this, timer, package.Attributes.Cooldown is > 0 and var own ? own : usualSeconds, isRepeating: false);

    /// <summary>How a present looks that comes by itself, also one that was first found in a window.</summary>
    protected static string CardOf(Offer offer) =>
        offer.Package.Attributes.PopupName is { } name and not OfferTemplates.Gift ? name : OfferTemplates.GiftCard;

    /// <summary>It may come later than the player.</summary>
    private void ReadCatalogue()
    {
        UpdatePackages();
        BringOwed();
    }

    /// <summary>Nobody knows any more what brought it, or what it was to help with.</summary>
    private void BringOwed()
    {
        if (!_loadingScreen.IsLoadingComplete()) return;
        foreach (var offer in All.ToList())
        {
            for (var missing = OwedOf(offer.Package).Count(TimerManager.IsTimerExist) - CountHere(offer.RefId); missing > 0; missing--)
            {
                _here[offer.RefId] = CountHere(offer.RefId) + 1;
                WaitingPresents.Add(new PopOfferPopupData(CardOf(offer), offer));
            }
        }
    }

    /// <summary>How many of that package are the player's and wait to be taken.</summary>
    protected int CountHere(string refId) => _here.GetValueOrDefault(refId);

    private void SettleOne(Package package)
    {
        foreach (var timer in OwedOf(package).Where(TimerManager.IsTimerExist).TakeLast(1).ToList()) TimerManager.DeleteTimer(timer);
    }

    /// <summary>
    /// One for each present of that kind. It runs in the save from the moment the present comes until it is taken or left, but not for more
    /// than <see cref="SecondsOwed"/>.
    /// </summary>
    private IEnumerable<TimerIdentifier> OwedOf(Package package) => Enumerable.Range(1, MostOwed)
        .Select(number => new TimerIdentifier(category, $"{OwedTimerKey}{(number == 1 ? "" : number)}_{package.AppReferenceId}"));
}
