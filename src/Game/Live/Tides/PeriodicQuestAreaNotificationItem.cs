/*
 * Shows quest news one card at a time. Callers put news in a queue, and a single routine takes
 * them out in order, fills the card, slides it in, holds it and slides it out. The routine ends
 * when the queue is empty, and the next news starts a new one. While the dock is unfolded the card
 * is kept hidden, whatever the routine does.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Hud.Dock;

namespace BrindleCove.Game.Live.Tides;

/// <summary>A card that slides out beside the bell and tells of one quest after the other.</summary>
public sealed class PeriodicQuestAreaNotificationItem : Component
{
    private const float PreWaitPeriod = 0.25f;
    private const float PostWaitPeriod = 0.75f;
    private const float FadeSeconds = 0.5f;
    private const float SlideWidth = 60;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;

    private readonly Queue<AnimateQueueData> _animationQueue = [];
    private Routine? _playRoutine;

    public ScreenDock Dock { get; set; } = null!; // all are set by the scene
    public SceneObject Content { get; set; } = null!;
    public CanvasGroup CanvasGroup { get; set; } = null!;
    public Label TaskDescription { get; set; } = null!;
    public Image RewardIcon { get; set; } = null!;
    public Label RewardAmount { get; set; } = null!;
    public SceneObject NewBadge { get; set; } = null!;
    public SceneObject CompletedIcon { get; set; } = null!;

    public void QueueAndPlay(PeriodicQuestModel questModel, bool isNew)
    {
        _animationQueue.Enqueue(new(questModel, isNew));
        // A running routine finds the new entry by itself when it next looks at the queue. A
        // second one would move the same card at the same time.
        if (_playRoutine is not { IsRunning: true }) _playRoutine = StartRoutine(Play());
    }

    protected override void OnStart() => Content.SetActive(false);

    /// <summary>The buttons of the open bell stand there.</summary>
    protected override void OnLateUpdate()
    {
        // Done each frame, since the routine may switch the card on again. The queue doesn't wait:
        // news whose turn comes meanwhile passes unseen.
        if (Dock.IsUnfolded) Content.SetActive(false);
    }

    private IEnumerator Play()
    {
        while (_animationQueue.TryDequeue(out var news))
        {
            // Filled while the card is still hidden, so nobody sees the text change. One card
            // takes about 0.25 + 0.5 + 0.75 + 0.5 = 2 seconds, so three in a row take about 6.
            RefreshView(news);
            yield return Wait.Seconds(PreWaitPeriod);
            Content.SetActive(true);
            yield return Tween.Value(0f, 1f, FadeSeconds, Show).Eased(Ease.OutCubic).On(this);
            yield return Wait.Seconds(PostWaitPeriod);
            yield return Tween.Value(1f, 0f, FadeSeconds, Show).Eased(Ease.InQuart).On(this);
            Content.SetActive(false);
        }
    }

    private void Show(float share)
    {
        CanvasGroup.Alpha = share;
        // At share 0 the card is 60 to the right and invisible, at 0.5 it is 30 away, at 1 it is
        // in place.
        Content.Transform.LocalPosition = new((1 - share) * SlideWidth, 0, 0);
    }

    private void RefreshView(AnimateQueueData news)
    {
        var (quest, isNew) = news;
        TaskDescription.Text = _localizationManager.GetLocalizedString(quest.QuestData.TranslationKey);
        // Only the first reward is shown. Without one, icon and amount are cleared, or those of
        // the quest before would remain.
        var reward = quest.QuestData.Rewards.FirstOrDefault();
        RewardIcon.Object.SetActive(reward != null);
        if (reward != null) _inventoryInfoProvider.SetIcon(RewardIcon, reward);
        RewardAmount.Text = reward?.Value.ToString(CultureInfo.InvariantCulture) ?? "";
        NewBadge.SetActive(isNew);
        CompletedIcon.SetActive(!isNew);
    }

    /// <param name="IsNew">It was handed out just now; else it is done.</param>
    private readonly record struct AnimateQueueData(PeriodicQuestModel QuestModel, bool IsNew);
}
