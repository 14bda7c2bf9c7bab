using System.Collections;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.Game.Story.Cutscenes.Queue;

/// <summary>Quests whose rewards are still on their way to the player, who sees those first, and then what follows.</summary>
public sealed class UnclaimedQuests : IInitializable
{
    /// <summary>Seconds after which the story goes on without them.</summary>
    private const double Patience = 20;

    /// <summary>A reward is claimed with its first icon. The others are right behind it, and their counters leave with the scene.</summary>
    private const float SecondsForLastIcons = 0.9f;

    [Inject] private readonly SignalBus _signalBus = null!;

    private readonly HashSet<int> _waitingToClaimQuestIds = [];
    private double _lastClaimAt = double.NegativeInfinity;

    public void Initialize()
    {
        _signalBus.Subscribe<StoryQuestFinishedSignal>(OnQuestFinished);
        _signalBus.Subscribe<StoryQuestClaimedSignal>(signal => OnRewarded(signal.StoryQuestModel.QuestInfo));
        _signalBus.Subscribe<EventQuestFinishedSignal>(signal =>
            Add(signal.EventQuestModel.QuestInfo, signal.EventQuestModel.IsEventStoryQuest));
        _signalBus.Subscribe<EventQuestRewardedSignal>(signal => OnRewarded(signal.EventQuestModel.QuestInfo));
    }

    public IEnumerator WaitForRewards()
    {
        yield return null; // a quest that ends in this moment may not have been heard of yet
        var end = Time.Now + Patience;
        while (_waitingToClaimQuestIds.Count > 0 && Time.Now < end) yield return null;
        if (_waitingToClaimQuestIds.Count > 0) GiveUp();
        while (Time.Now < _lastClaimAt + SecondsForLastIcons) yield return null; // each reward is claimed by itself
    }

    private void GiveUp()
    {
        LogManager.sendLogWarningEvent(
            "Nobody claims the rewards of a quest", LogPriority.NORMAL, nameof(UnclaimedQuests), nameof(WaitForRewards),
            new Dictionary<string, object?> { ["Quests"] = string.Join(',', _waitingToClaimQuestIds) });
        _waitingToClaimQuestIds.Clear();
    }

    private void OnQuestFinished(StoryQuestFinishedSignal signal) => Add(signal.StoryQuestModel.QuestInfo, isListed: true);

    private void Add(BaseQuestInfo quest, bool isListed)
    {
        if (isListed && quest.Rewards.Count > 0) _waitingToClaimQuestIds.Add(quest.QuestId);
    }

    private void OnRewarded(BaseQuestInfo quest)
    {
        _waitingToClaimQuestIds.Remove(quest.QuestId);
        _lastClaimAt = Time.Now;
    }
}
