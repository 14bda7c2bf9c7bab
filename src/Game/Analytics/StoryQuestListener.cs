using BrindleCove.Game.Common.Features;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Analytics;

/// <summary>
/// The quest of the port has an id of its own in the log. So have the quests 1 to 9 and 11, but this story has none of those: it begins
/// with 1137.
/// </summary>
public sealed class StoryQuestListener : IInitializable
{
    private const int PortQuest = 288;

    [Inject] private readonly SignalBus _signalBus = null!;

    public void Initialize() => _signalBus.Subscribe<StoryQuestFinishedSignal>(OnFinished);

    private static void OnFinished(StoryQuestFinishedSignal signal)
    {
        int? actionId = signal.StoryQuestModel.QuestInfo.QuestId switch
        {
            >= 1 and <= 9 and var quest => LogConstants.QUEST_1_SUCCESS + quest - 1,
            11 => LogConstants.QUEST_11_SUCCESS,
            PortQuest => LogConstants.CARGO_QUEST_SUCCESS,
            _ => null,
        };
        if (actionId is { } id) LogManager.LogAction(id);
    }
}

public sealed class StoryQuestListenerInstaller : FeatureInstaller
{
    public override void InstallBindings() => Container.BindSelfAndInterfaces<StoryQuestListener>().AsObject().Single().Eager();
}
