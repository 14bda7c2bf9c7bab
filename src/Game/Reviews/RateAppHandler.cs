namespace BrindleCove.Game.Reviews;

/// <summary>Leads each question to the one who asks it.</summary>
public sealed class RateAppHandler : IRateAppHandler
{
    [Inject] private readonly StoreReviewManager _storeReviewManager = null!;
    [Inject] private readonly InAppReviewManager _inAppReviewManager = null!;

    public bool IsReady() => _storeReviewManager.IsReady() && _inAppReviewManager.IsReady();
    public RateAppCooldownData GetCooldownParameters(RateAppType rateAppType, int cooldownIndex) => ReviewManager.Cooldown;
    public RateAppTriggerData GetTriggerParameters(RateAppType rateAppType, int cooldownIndex) => ReviewManager.Trigger;
    public void RedirectToStorePage() => _storeReviewManager.OpenStorePage();
    public void ShowLikeConfirmationPopup(Action yesCallback, Action noCallback) =>
        _storeReviewManager.ShowLikeConfirmationPopup(yesCallback, noCallback);
    public void ShowRateConfirmationPopup(Action yesCallback, Action noCallback) =>
        _storeReviewManager.ShowRateConfirmationPopup(yesCallback, noCallback);
    public int GetTaskTriggerParameters(RateAppType rateAppType) => -1;
    public void ShowInAppReview() => _inAppReviewManager.ShowInAppReview();
    public IReadOnlyList<RateAppType> GetSupportedRateAppTypes() => [RateAppType.StoreReview, RateAppType.InAppReview];

    public bool IsRateAppEnabled(RateAppType rateAppType) =>
        rateAppType == RateAppType.StoreReview ? _storeReviewManager.LeadsSomewhere : _inAppReviewManager.IsAvailable;
}
