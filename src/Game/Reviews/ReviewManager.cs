/*
 * Watches for finished quests that are a good moment to ask for one kind of review, and reports
 * them. The ids of those quests are read from the configuration in InitializeManager, before the
 * listeners are set up that compare against them. A match is fired as a ReviewMomentSignal, which
 * RateAppManager counts. The rules for that counting, actions and configuration, are constants
 * shared by all kinds; a subclass adds its kind, its settings name and the signal for event
 * quests.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Reviews;

/// <summary>Knows the quests after which one kind of review may be asked for.</summary>
public abstract class ReviewManager(RateAppType type, string settings) : Service
{
    internal const string StoryQuestsKey = ".StoryQuestIDs"; // after the name of the kind

    /// <summary>
    /// With 0, neither sort of quest is required by itself; only the total decides.
    /// </summary>
    private const int STORY_QUEST_FINISH_TRIGGER_REQUIREMENT = 0;
    private const int EVENT_QUEST_FINISH_TRIGGER_REQUIREMENT = 0;
    private const int RATE_TRIGGER_TOTAL_REQUIREMENT = 1;
    private const int COOLDOWN_STOP_TRIGGER_REQUIREMENT = 1;
    private const int TRIGGER_COOLDOWN = 60;

    private static readonly RateAppConfiguration Configuration = new(
        STORY_QUEST_FINISH_TRIGGER_REQUIREMENT, EVENT_QUEST_FINISH_TRIGGER_REQUIREMENT, RATE_TRIGGER_TOTAL_REQUIREMENT,
        COOLDOWN_STOP_TRIGGER_REQUIREMENT, TRIGGER_COOLDOWN);

    /// <summary>
    /// One quest of either sort is enough: it brings 1 point, the total needed is 1, and the other
    /// sort's 0 meets its minimum of 0. These objects are templates for all kinds; RateAppData
    /// counts on copies, so their totals stay 0.
    /// </summary>
    private static readonly RateTriggerAction[] ActionList =
    [
        new() { type = RateAppTriggerConstants.TRIGGER_STORY_QUEST_FINISHED, value = 1, minReq = STORY_QUEST_FINISH_TRIGGER_REQUIREMENT },
        new() { type = RateAppTriggerConstants.TRIGGER_EVENT_QUEST_FINISHED, value = 1, minReq = EVENT_QUEST_FINISH_TRIGGER_REQUIREMENT },
    ];

    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    /// <summary>The quests after which it may be asked.</summary>
    public IReadOnlySet<int> TriggerStoryQuestIDs { get; private set; } = new HashSet<int>();
    public IReadOnlySet<int> TriggerEventQuestIDs { get; private set; } = new HashSet<int>();

    /// <summary>Players are asked after any one of the quests, and again after a while.</summary>
    public RateAppConfiguration GetConfiguration() => Configuration;

    /// <summary>What counts.</summary>
    public IReadOnlyList<RateTriggerAction> GetActions() => ActionList;

    public override IReadOnlyList<IService?> GetDependencies() => [_configurationManager];

    protected override IEnumerator InitializeManager()
    {
        TriggerStoryQuestIDs = FillQuestIDs(settings + StoryQuestsKey);
        TriggerEventQuestIDs = FillQuestIDs(settings + ".EventQuestIDs");
        Listen<DelayedStoryQuestClaimedSignal>(signal =>
        {
            // One signal can carry several claimed quests, and they make one report together: two
            // listed quests claimed at once bring 1 point, not 2.
            if (signal.StoryQuestClaimedSignals.Any(claimed => TriggerStoryQuestIDs.Contains(claimed.StoryQuestModel.QuestInfo.QuestId)))
                Report(RateAppTriggerConstants.TRIGGER_STORY_QUEST_FINISHED);
        });
        ListenToEvents();
        SetManagerReady();
        yield break;
    }

    /// <summary>Some count a quest of an event when its tasks are done, others when the player has its rewards.</summary>
    protected abstract void ListenToEvents();

    protected void ReportEventQuest(EventQuestModel quest)
    {
        if (TriggerEventQuestIDs.Contains(quest.QuestInfo.QuestId)) Report(RateAppTriggerConstants.TRIGGER_EVENT_QUEST_FINISHED);
    }

    /// <summary>
    /// Goes over the bus, so this class needs no reference to RateAppManager, which gets its rules
    /// from here through the handler.
    /// </summary>
    private void Report(string action) => _signalBus.Fire(new ReviewMomentSignal(type, action));

    private HashSet<int> FillQuestIDs(string key)
    {
        var ids = new HashSet<int>();
        foreach (var text in _configurationManager.GetStringConfiguration(key, "")
            .Split(';', StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries))
        {
            // Takes digits only, without a sign. From "12; 15;x;12" come 12 and 15: the spaces are
            // trimmed, the repeated id falls together in the set, and x is logged and skipped
            // without losing the rest.
            if (int.TryParse(text, NumberStyles.None, CultureInfo.InvariantCulture, out var id)) ids.Add(id);
            else LogManager.sendLogErrorEvent($"{key} names a quest \"{text}\"", LogPriority.HIGH, GetType().Name, nameof(FillQuestIDs));
        }
        return ids;
    }
}
