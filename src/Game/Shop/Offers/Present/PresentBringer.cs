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
    private const int SecondsOwed = 30 * 86400;

    [Inject] protected readonly IPaymentManager PaymentManager = null!;
    [Inject] protected readonly PopupManager PopupManager = null!;
    [Inject] protected readonly TimerManager TimerManager = null!;
    [Inject] private readonly WaitingPresents _waitingPresents = null!;

    /// <summary>Those that wait for their turn or are open now.</summary>
    private readonly HashSet<string> _here = [];
    private bool _isPlayerHere;

    protected override bool IsUseAssetLoader => false;

    /// <summary>Reads the catalogue anew.</summary>
    public abstract void UpdatePackages();

    /// <summary>A rest that is over needs nobody: its timer is gone.</summary>
    public void TimerFinished(TimerIdentifier identifier, int callTimes) { }

    public override void Dispose()
    {
        base.Dispose();
        TimerManager.UnbindGroup(category);
    }

    protected abstract IEnumerable<Offer> All { get; }

    protected override void OnCreate() => Listen<MainSceneVisibleSignal>(() =>
    {
        _isPlayerHere = true;
        BringOwed();
    });

    protected void Begin()
    {
        ReadCatalogue();
        TimerManager.BindAllUnboundedTimers(this, category);
        Listen<OnlinePackagesReceivedSignal>(ReadCatalogue);
        Listen<PaymentSuccessSignal>(signal =>
        {
            if (signal.Package.Category != category) return;
            Log(bought, signal.Package);
            if (_waitingPresents.Count(signal.Package.AppReferenceId ?? "") < 2) Settle(signal.Package); // else another one is owed still
        });
        Listen<PresentClosedSignal>(signal =>
        {
            if (signal.Package.Category != category) return;
            var refId = signal.Package.AppReferenceId ?? "";
            _waitingPresents.Remove(refId);
            if (!signal.IsAnswered)
            {
                _here.Remove(refId);
                BringOwed();
            }
            else if (_waitingPresents.Count(refId) == 0) Settle(signal.Package);
        });
    }

    /// <summary>
    /// The player has found it, and opens it now. If one like it still waits at the rim, it comes after that: both are theirs.
    /// </summary>
    protected void Open(OfferPopupData window)
    {
        var offer = window.Offer;
        Note(offer);
        if (_waitingPresents.Count(offer.RefId) > 0) _waitingPresents.Add(new(CardOf(offer), offer));
        else PopupManager.Queue(window);
    }

    /// <summary>It comes by itself, and waits at the rim. If it does so already, there is only one to be taken.</summary>
    protected void Bring(OfferPopupData card)
    {
        if (_here.Contains(card.Offer.RefId)) return;
        Note(card.Offer);
        _waitingPresents.Add(card);
    }

    /// <summary>How a present looks that comes by itself, also one that was first found in a window.</summary>
    protected static string CardOf(Offer offer) =>
        offer.Package.Attributes.PopupName is { } name and not OfferTemplates.Gift ? name : OfferTemplates.GiftCard;

    /// <summary>It may come later than the player.</summary>
    private void ReadCatalogue()
    {
        UpdatePackages();
        BringOwed();
    }

    /// <summary>What brought it is gone for good, and so is what it was to help with.</summary>
    private void BringOwed()
    {
        if (!_isPlayerHere) return;
        foreach (var offer in All.Where(offer => TimerManager.IsTimerExist(OwedOf(offer.Package)) && !_here.Contains(offer.RefId)).ToList())
        {
            _here.Add(offer.RefId);
            _waitingPresents.Add(new(CardOf(offer), offer));
        }
    }

    private void Note(Offer offer)
    {
        Log(activated, offer.Package);
        TimerManager.StartTimer(this, OwedOf(offer.Package), SecondsOwed, isRepeating: false);
        _here.Add(offer.RefId);
    }

    private void Settle(Package package)
    {
        _here.Remove(package.AppReferenceId ?? "");
        TimerManager.DeleteTimer(OwedOf(package));
    }

    /// <summary>Runs in the save from the moment a present comes until it is taken or left.</summary>
    private TimerIdentifier OwedOf(Package package) => new(category, $"{OwedTimerKey}_{package.AppReferenceId}");

    private static void Log(int action, Package package) =>
        LogManager.LogAction(action, package.Id, new Dictionary<string, object?> { ["PackageId"] = package.AppReferenceId });
}
