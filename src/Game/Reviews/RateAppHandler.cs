/*
 * Connects the general logic of RateAppManager to the two managers that know the rules and show
 * the questions. Calls about one kind of review are sent to the manager of that kind, and the two
 * questions and the store page go to the store review manager. It keeps no state of its own and
 * counts as ready only when both managers are.
 */
using BrindleCove.Framework.Backend.Clock;

namespace BrindleCove.Game.Reviews;

/// <summary>Leads each question to the one who asks it.</summary>
public sealed class RateAppHandler : IRateAppHandler
{
    [Inject] private readonly StoreReviewManager _storeReviewManager = null!;
    [Inject] private readonly InAppReviewManager _inAppReviewManager = null!;

    private readonly IReadOnlyList<RateAppType> _supportedRateAppTypes = [RateAppType.StoreReview, RateAppType.InAppReview];

    public bool IsReady() => _storeReviewManager.IsReady() && _inAppReviewManager.IsReady();

    /// <summary>None for a kind that there isn't.</summary>
    public ReviewManager? GetReviewManager(RateAppType rateAppType) => rateAppType switch
    {
        RateAppType.StoreReview => _storeReviewManager,
        RateAppType.InAppReview => _inAppReviewManager,
        _ => null,
    };

    /// <summary>Nothing but time ends the peace.</summary>
    public RateAppCooldownData GetCooldownParameters(RateAppType rateAppType, int cooldownIndex)
    {
        var configuration = ManagerOf(rateAppType).GetConfiguration();
        // An empty list of actions counts as fulfilled, so the required total of 1 is what keeps
        // the cooldown going: with no action to count, its points stay at 0, and 0 >= 1 is false.
        return new([], configuration.Cooldown, configuration.CooldownStopTotalTriggerRequirement);
    }

    public RateAppTriggerData GetTriggerParameters(RateAppType rateAppType, int cooldownIndex)
    {
        var manager = ManagerOf(rateAppType);
        return new(manager.GetActions(), manager.GetConfiguration().TotalTriggerRequirement);
    }

    public void RedirectToStorePage() => _storeReviewManager.OpenStorePage();
    public void ShowLikeConfirmationPopup(Action yesCallback, Action noCallback) =>
        _storeReviewManager.ShowLikeConfirmationPopup(yesCallback, noCallback);
    public void ShowRateConfirmationPopup(Action yesCallback, Action noCallback) =>
        _storeReviewManager.ShowRateConfirmationPopup(yesCallback, noCallback);
    public long GetServerTimeInSec() => Timestamp.GetServerTimeInSeconds();
    /// <summary>
    /// A total of 0 already meets this, so points don't hold up RateAppManager.IsTaskTriggerReady
    /// once the kind has been asked for.
    /// </summary>
    public int GetTaskTriggerParameters(RateAppType rateAppType) => -1;
    public void ShowInAppReview() => _inAppReviewManager.ShowInAppReview();
    public IReadOnlyList<RateAppType> GetSupportedRateAppTypes() => _supportedRateAppTypes;

    public bool IsRateAppEnabled(RateAppType rateAppType) =>
        rateAppType == RateAppType.StoreReview ? _storeReviewManager.LeadsSomewhere : _inAppReviewManager.IsAvailable;

    /// <summary>
    /// The rules can't be left out, so an unknown kind throws here, while GetReviewManager answers
    /// null.
    /// </summary>
    private ReviewManager ManagerOf(RateAppType rateAppType) =>
        GetReviewManager(rateAppType) ?? throw new ArgumentOutOfRangeException(nameof(rateAppType));
}
