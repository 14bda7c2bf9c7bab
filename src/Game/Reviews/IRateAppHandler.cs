namespace BrindleCove.Game.Reviews;

/// <summary>What <see cref="RateAppManager"/> needs of the game: its rules, its questions, and the way to its page.</summary>
public interface IRateAppHandler
{
    bool IsReady();

    /// <param name="rateAppType">Which kind.</param>
    /// <param name="cooldownIndex">How often the player has had their peace already.</param>
    RateAppCooldownData GetCooldownParameters(RateAppType rateAppType, int cooldownIndex);

    /// <inheritdoc cref="GetCooldownParameters"/>
    RateAppTriggerData GetTriggerParameters(RateAppType rateAppType, int cooldownIndex);
    void RedirectToStorePage();

    /// <summary>
    /// Asks whether they like the game. One of the two is called, now or later, unless they leave without an answer, or are being asked
    /// already.
    /// </summary>
    void ShowLikeConfirmationPopup(Action yesCallback, Action noCallback);

    /// <summary>Asks whether they would say so.</summary>
    void ShowRateConfirmationPopup(Action yesCallback, Action noCallback);

    long GetServerTimeInSec();

    /// <summary>Points for <see cref="RateAppManager.IsTaskTriggerReady"/>.</summary>
    int GetTaskTriggerParameters(RateAppType rateAppType);

    /// <summary>Asking leads somewhere.</summary>
    bool IsRateAppEnabled(RateAppType rateAppType);
    void ShowInAppReview();
    IReadOnlyList<RateAppType> GetSupportedRateAppTypes();
}

/// <summary>A store that asks for reviews by itself.</summary>
public interface IInAppReviewHandler
{
    bool IsAvailable { get; }
    void ShowInAppReview();
}

/// <summary>No store runs on this machine that could ask.</summary>
public sealed class DefaultInAppReviewHandler : IInAppReviewHandler
{
    public bool IsAvailable => false;
    public void ShowInAppReview() => App.Log(LogKind.Info, "Default InAppReview triggered.");
}
