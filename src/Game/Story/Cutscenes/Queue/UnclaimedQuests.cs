using System.Collections;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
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
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;

    private readonly HashSet<BaseQuestInfo> _unclaimed = [];
    private double _lastClaimAt = double.NegativeInfinity;

    public void Initialize()
    {
        _signalBus.Subscribe<StoryQuestFinishedSignal>(signal => Add(signal.StoryQuestModel.QuestInfo));
        _signalBus.Subscribe<StoryQuestClaimedSignal>(signal => OnQuestClaimed(signal.StoryQuestModel.QuestInfo));
        _signalBus.Subscribe<EventQuestFinishedSignal>(signal =>
        {
            if (signal.EventQuestModel.IsEventStoryQuest) Add(signal.EventQuestModel.QuestInfo);
        });
        _signalBus.Subscribe<EventQuestRewardedSignal>(signal => OnQuestClaimed(signal.EventQuestModel.QuestInfo));
    }

    /// <summary>The list here still has a finished quest to celebrate.</summary>
    public bool IsAnyListed
    {
        get
        {
            foreach (var quest in _unclaimed)
                if (IsListed(quest)) return true;
            return false;
        }
    }

    /// <summary>The same, or what it brings still flies to its counters.</summary>
    public bool IsAnySeen => IsAnyListed || AreLastIconsFlying;

    public IEnumerator WaitForRewards()
    {
        yield return null; // a quest that ends in this moment may not have been heard of yet
        var end = Time.Now + Patience;
        while (IsAnyListed && Time.Now < end) yield return null;
        if (IsAnyListed) GiveUp();
        while (AreLastIconsFlying) yield return null;
    }

    /// <summary>Each reward is claimed by itself.</summary>
    private bool AreLastIconsFlying => Time.Now < _lastClaimAt + SecondsForLastIcons;

    private void GiveUp()
    {
        LogManager.sendLogWarningEvent(
            "Nobody claims the rewards of a quest", LogPriority.NORMAL, nameof(UnclaimedQuests), nameof(WaitForRewards),
            new Dictionary<string, object?> { ["Quests"] = string.Join(',', _unclaimed.Where(IsListed).Select(quest => quest.QuestId)) });
        _unclaimed.RemoveWhere(IsListed);
    }

    /// <summary>On the island of an event the list of home isn't there: its quests are paid for after the journey back.</summary>
    private bool IsListed(BaseQuestInfo quest) =>
        quest is EventQuestInfo == MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex());

    private void Add(BaseQuestInfo quest)
    {
        if (quest.Rewards.Count > 0) _unclaimed.Add(quest);
    }

    private void OnQuestClaimed(BaseQuestInfo quest)
    {
        _unclaimed.Remove(quest);
        _lastClaimAt = Time.Now;
    }
}
