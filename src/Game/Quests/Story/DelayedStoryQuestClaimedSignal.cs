using BrindleCove.Framework.Core.Signals;

namespace BrindleCove.Game.Quests.Story;

/// <summary>The quests claimed lately, in their order. Read it while it is delivered; afterwards it is empty.</summary>
public sealed class DelayedStoryQuestClaimedSignal : DelayedSignalBase<StoryQuestClaimedSignal>
{
    private static readonly PerGame<DelayedStoryQuestClaimedSignal> Instance = new(() => new());

    private readonly List<StoryQuestClaimedSignal> _storyQuestClaimedSignals = [];

    private DelayedStoryQuestClaimedSignal() { }

    /// <summary>A quest stands here once for each of its rewards that has arrived.</summary>
    public IReadOnlyList<StoryQuestClaimedSignal> StoryQuestClaimedSignals => _storyQuestClaimedSignals;

    protected override float DelaySeconds => 1.6f;

    public static DelayedStoryQuestClaimedSignal GetInstance() => Instance.Value;

    public override void SetOrAdd(StoryQuestClaimedSignal signal) => _storyQuestClaimedSignals.Add(signal);

    public override void Fire(SignalBus signalBus)
    {
        try
        {
            signalBus.Fire(this);
        }
        finally
        {
            _storyQuestClaimedSignals.Clear();
        }
    }
}
