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
            Settle(signal.Package);
        });
        Listen<PopupHideStartedSignal>(signal =>
        {
            if (signal.Popup is not PopOfferPopup { Data.Offer.Package: var package } window || package.Category != category) return;
            if (window.IsAnswered) Settle(package);
            else
            {
                _here.Remove(package.AppReferenceId ?? "");
                BringOwed();
            }
        });
    }

    protected void Bring(OfferPopupData window)
    {
        var package = window.Offer.Package;
        Log(activated, package);
        TimerManager.StartTimer(this, OwedOf(package), SecondsOwed, isRepeating: false);
        Queue(window);
    }

    /// <summary>If it still waits to be answered, that one comes now: there is only one to be taken.</summary>
    protected void BringOnce(OfferPopupData window)
    {
        if (_here.Contains(window.Offer.RefId)) PopupManager.CallIn(window.Name);
        else Bring(window);
    }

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
            Queue(new(offer.Package.Attributes.PopupName ?? "", offer) { ComesUnasked = true, IsTreat = true });
    }

    private void Queue(OfferPopupData window)
    {
        _here.Add(window.Offer.RefId);
        PopupManager.Queue(window);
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
