using System.Collections;
using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Live.Season.Popup;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Shop.Offers.Requirements;
using BrindleCove.Game.Shop.Payments;

namespace BrindleCove.Game.Live.Season;

/// <summary>Chooses the package that sells the pass, of those that are meant for this player.</summary>
public sealed class GoldPassOfferManager : Manager
{
    [Inject] private readonly SeasonBook _book = null!;
    [Inject] private readonly GoldPassGifts _gifts = null!;
    [Inject] private readonly IPaymentManager _paymentManager = null!;
    [Inject] private readonly IPaymentHandler _paymentHandler = null!;
    [Inject] private readonly RequirementsHandlersManager _requirementsHandlersManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly GemOffers _gemOffers = null!;

    private Routine? _waiting;
    private float _offerWaitPeriod;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [_paymentManager, _configurationManager, _popupManager];

    /// <summary>None if no season runs, or the player has it or wants no offers.</summary>
    public Package? GetPassOnSale() => _gemOffers.AreOn && _book.IsActive && !_book.Progress.IsGoldPassActivated ? GetValidPackage() : null;

    /// <param name="logActionId">Who leads there.</param>
    public void Show(int logActionId)
    {
        if (GetPassOnSale() == null) return;
        if (_popupManager.GetActivePopup<GoldPassOfferPopup>() is not { } open) _popupManager.Show(new GoldPassOfferPopupData(logActionId));
        else if (_popupManager.FindNextAbove(open) is { } bank) _popupManager.Hide(bank); // where they have seen its card
    }

    /// <summary>The most prioritised one; the first of them, if there are several.</summary>
    public Package? GetValidPackage()
    {
        var package = _paymentManager.GetPackages(PaymentConstants.IapCategoryGoldPass)
            .Where(_requirementsHandlersManager.AreAllRequirementsMet)
            .Select(package => new Offer(package)).GetMostPrioritised().FirstOrDefault()?.Package;
        if (package == null)
            LogManager.sendLogErrorEvent("Can't get valid gold pass package", LogPriority.HIGH, nameof(GoldPassOfferManager),
                nameof(GetValidPackage));
        return package;
    }

    /// <summary>The season's own one, at the full price.</summary>
    public Package? GetBasePackage()
    {
        var package = _book.Season is { } season ? _paymentManager.GetPackage(season.PackageAppRefId) : null;
        if (package == null)
            LogManager.sendLogErrorEvent("No active GoldPass base package.", LogPriority.HIGH, nameof(GoldPassOfferManager),
                nameof(GetBasePackage));
        return package;
    }

    /// <summary>None: it costs something else.</summary>
    public int? FindPriceInGems(Package pass) =>
        _paymentHandler.InGamePriceToExchange(pass, isSpend: false) is { Type: ExchangeType.Score, SubType: ScoreType.Gem } price
            ? price.Value
            : null;

    /// <summary>None if the player has had no season.</summary>
    public PassBargain? GetBargain() =>
        _book.Season is { } season ? new(season, _book.Score, Timestamp.GetServerTimeInSeconds()) : null;

    protected override IEnumerator InitializeManager()
    {
        _offerWaitPeriod = _configurationManager.GetFloatConfiguration("GoldPass.AllFreeClaimed.Offer.WaitTime", 0.25f);
        Listen<GoldPassEventRewardClaimStartedSignal>(OnRewardClaimed);
        SetManagerReady();
        yield break;
    }

    /// <summary>Whoever has no free gift left to take may be shown the rest, as late as the settings say.</summary>
    private void OnRewardClaimed()
    {
        if (_book.Progress.IsGoldPassActivated || _gifts.CanClaimAnyFreeReward()) return;
        _waiting?.Stop();
        _waiting = StartRoutine(OfferLater());
    }

    private IEnumerator OfferLater()
    {
        yield return Wait.Seconds(_offerWaitPeriod);
        Show(LogConstants.GOLD_PASS_OFFER_OPENED_FROM_CLAIM_FREE_ALL);
    }
}
