using System.Collections;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Decorations;

/// <summary>What decorations give, and how the story's decorations are shown when its quests give them.</summary>
public sealed class DecorationGifts : Component
{
    private const int MostIcons = 5;
    private const int Reason = LogConstants.DECORATION_CLAIMABLE_REWARDS_CLAIMED;

    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    private readonly List<ExchangeData> _toAnnounce = [];
    private Routine? _announcement;

    /// <summary>Goods are there at once, the rest when its icon arrives.</summary>
    public void Give(DecorationItemInfo info, Vector3 startPosition)
    {
        _exchangeManagerWrapper.HandleConditionalExchange(info.Rewards, Reason, info.Type);
        foreach (var reward in info.Rewards)
        {
            _tweenManager.CreateRewardTweenFromWorldPosition<MapItemRewardTween>(startPosition, new RewardTweenData(reward), () =>
            {
                if (!ExchangeManagerWrapper.IsGivenAtOnce(reward)) _exchangeManagerWrapper.Submit(reward, Reason, info.Type);
            }, null, MostIcons, isShowText: false);
        }
    }

    protected override void OnEnable() => Listen<StoryQuestFinishedSignal>(OnQuestFinished);

    private void OnQuestFinished(StoryQuestFinishedSignal signal)
    {
        var tasks = signal.StoryQuestModel.QuestInfo.Tasks;
        if (!tasks.Exists(task => task.Type == nameof(TaskType.HaveDecorationItem))) return;
        _toAnnounce.AddRange(tasks.Where(task => task.TaskParameters.HasParam(TaskParameterConstants.DECORATION_ITEM_TYPE))
            .Select(task => new ExchangeData(ExchangeType.DecorationItem, task.TaskParameters.GetIntParam(TaskParameterConstants.DECORATION_ITEM_TYPE), 1)));
        _announcement?.Stop();
        _announcement = StartRoutine(Announce());
    }

    /// <summary>Quests that end in the same frame share one window. The player has the decorations already.</summary>
    private IEnumerator Announce()
    {
        yield return null;
        _popupManager.Queue(new RewardPopupData
        {
            TranslationKey = "rewardpopup.decorationquest.titletext",
            Rewards = [.. _toAnnounce],
            SkipRewardTween = true,
        });
        _toAnnounce.Clear();
    }
}
