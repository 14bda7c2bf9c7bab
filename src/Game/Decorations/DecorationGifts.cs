using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Story.Cutscenes;
using BrindleCove.Game.Story.Cutscenes.Queue;

namespace BrindleCove.Game.Decorations;

/// <summary>What decorations give, and how the story's own ones are shown when the quests that want them end.</summary>
public sealed class DecorationGifts : Component
{
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LastDeed _lastDeed = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    private readonly List<ExchangeData> _toAnnounce = [];
    private Routine? _announcement;

    /// <summary>Goods are there at once, the rest when its icon arrives.</summary>
    public void Give(DecorationItemInfo info, Vector3 startPosition) =>
        _flyingRewards.GiveFromMap(info.Rewards, startPosition, LogConstants.DECORATION_CLAIMABLE_REWARDS_CLAIMED, info.Type);

    protected override void OnEnable() => Listen<StoryQuestFinishedSignal>(OnQuestFinished);

    private void OnQuestFinished(StoryQuestFinishedSignal signal)
    {
        var tasks = signal.StoryQuestModel.QuestInfo.Tasks;
        if (!tasks.Exists(task => task.Type == nameof(TaskType.HaveDecorationItem))) return;
        _toAnnounce.AddRange(tasks.Where(task => task.TaskParameters.HasParam(TaskParameterConstants.DECORATION_ITEM_TYPE))
            .Select(task => new ExchangeData(ExchangeType.DecorationItem,
                task.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE), 1)));
        _announcement?.Stop();
        _announcement = StartRoutine(Announce());
    }

    /// <summary>
    /// The window comes as soon as the player has seen what they did for it, and heard what is said about that. Quests that end before then
    /// share it.
    /// </summary>
    private IEnumerator Announce()
    {
        yield return null;
        yield return _lastDeed.WaitUntilSeen();
        while (!_cutscenePlayQueue.IsIdle) yield return null;
        _popupManager.Queue(new RewardPopupData
        {
            TranslationKey = "rewardpopup.decorationquest.titletext",
            Promises = PromisedReward.Kept(_toAnnounce),
            SkipRewardTween = true,
            ComesByItself = true,
        });
        _toAnnounce.Clear();
    }
}
