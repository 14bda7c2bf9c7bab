/*
 * Offers two ways to ask for a review, both of which turn event quest signals into reports through
 * ReportEventQuest. The store way puts its questions into the popup queue and opens a link, while
 * the in-app way hands its work to IInAppReviewHandler. They also react at different moments: the
 * first when an event quest is claimed, the second when it is finished.
 */
using BrindleCove.Framework.Backend.Connection;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Program.State;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Reviews.Popup;

namespace BrindleCove.Game.Reviews;

/// <summary>Two questions of our own; a yes to both opens the page of the game, if it has one.</summary>
public sealed class StoreReviewManager() : ReviewManager(RateAppType.StoreReview, "Store.Review")
{
    [Inject] private readonly UserManager _userManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ConnectionManager _connectionManager = null!;

    /// <summary>We don't ask for what leads nowhere.</summary>
    public bool LeadsSomewhere => StoreHelper.HasStoreLink(_userManager);

    public void OpenStorePage() => StoreHelper.OpenStoreLink(_userManager);

    public void ShowLikeConfirmationPopup(Action yes, Action no) =>
        Ask(new LikeAppConfirmationPopupData(yes, no) { ComesUnasked = true });
    public void ShowRateConfirmationPopup(Action yes, Action no) => Ask(new RateAppConfirmationPopupData(yes, no));

    protected override void ListenToEvents() => Listen<EventQuestClaimedSignal>(signal => ReportEventQuest(signal.EventQuestModel));

    private void Ask(BaseReviewAppPopupData question)
    {
        // Without internet nothing is shown and NoCallback runs at once. The caller still gets an
        // answer, and must be ready for it before this method returns.
        if (_connectionManager.InternetStatus != InternetReachability.Internet) question.NoCallback();
        else _popupManager.QueueOnce(question);
    }
}

/// <summary>The question of a store that runs beside the game.</summary>
public sealed class InAppReviewManager() : ReviewManager(RateAppType.InAppReview, "InApp.Review")
{
    [Inject] private readonly IInAppReviewHandler _inAppReviewHandler = null!;

    public bool IsAvailable => _inAppReviewHandler.IsAvailable;
    public void ShowInAppReview() => _inAppReviewHandler.ShowInAppReview();

    protected override void ListenToEvents() => Listen<EventQuestFinishedSignal>(signal => ReportEventQuest(signal.EventQuestModel));
}
