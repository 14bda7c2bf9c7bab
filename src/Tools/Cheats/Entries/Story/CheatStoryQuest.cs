using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Backend.Routines;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Story;
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Story;

/// <summary>Leads to any quest of the story.</summary>
public sealed class CheatStoryQuest : BaseCheat
{
    private const string Maps = "Maps";
    private const string Quests = "Quests";
    private const string QuestId = "QuestId";
    private const string Reset = "Reset current progress";
    private const string GiveItems = "Give required quest items";
    private const string IgnoreLevel = "Ignore level requirement";
    private const string FillPurse = "Fill the purse";

    private static readonly PerGame<bool> IsRunning = new();

    [Inject] private readonly StoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly RoutineManager _coroutineManager = null!;
    [Inject] private readonly Container _diContainer = null!;

    private List<string> _mapList = [];

    public CheatStoryQuest() => this.MarkAsStarred();

    /// <summary>From the first step of a jump until its restart.</summary>
    public static bool IS_STORY_QUEST_CHEAT_RUNNING { get => IsRunning.Value; private set => IsRunning.Value = value; }

    public override string Icon => "expedition";

    private bool IsLevelIgnored => IsChosen(IgnoreLevel);

    /// <summary>The way for other tools. The player's story begins anew right before that quest.</summary>
    /// <param name="services">Of the island.</param>
    /// <param name="questId">One that exists.</param>
    public static void BeginAt(Container services, int questId)
    {
        var jump = new CheatStoryQuest();
        services.Inject(jump);
        jump.Apply(questId, resetData: true, isRequiredItemsNeeded: false);
    }

    /// <summary>As <see cref="BeginAt"/>, but what the player has and has done stays theirs.</summary>
    /// <param name="services">Of the island.</param>
    /// <param name="questId">One that isn't done yet, or the last one of a story that is to be over.</param>
    /// <param name="isStoryOver">That quest is done, too.</param>
    public static void GoOnAt(Container services, int questId, bool isStoryOver)
    {
        var jump = new CheatStoryQuest();
        services.Inject(jump);
        jump.Apply(questId, resetData: false, isRequiredItemsNeeded: false, isStoryOver);
    }

    public override void Prepare()
    {
        _mapList = _mapInfoManager.GetAllPlayableTemplateNames();
        this.SetDropdownArgument(Maps, []); // these three only get their places here, and are filled at the end
        this.SetDropdownArgument(Quests, []);
        this.SetIntArgument(QuestId, 0, QuestTyped);
        this.SetBoolArgument(Reset, true);
        this.SetBoolArgument(GiveItems, true);
        this.SetBoolArgument(IgnoreLevel, false);
        this.SetBoolArgument(FillPurse, false);
        foreach (var map in _storyQuestManager.GetFinishedQuests().GroupBy(quest => quest.MapIndex))
            this.SetDescription("FinishedQuests " + map.Key,
                $"{map.Key}: {string.Concat(map.Select(quest => Invariant($"{quest.QuestId}, ")))}");
        foreach (var id in _storyQuestManager.GetFinishedQuestsIds().Where(id => _storyQuestManager.GetStoryQuestInfo(id) == null))
            LogManager.sendLogErrorEvent(Invariant($"No quest data found for finished quest: {id}"), LogPriority.NORMAL,
                nameof(CheatStoryQuest), nameof(Prepare));
        UpdateQuests(MapTypeHelper.BaseMapIndex);
    }

    public override void ApplyCheat() =>
        Apply(this.GetNumber(QuestId), this.GetBoolArgument(Reset) == true, this.GetBoolArgument(GiveItems) == true);

    /// <summary>The game starts again a moment later, right before that quest, or when the story is over.</summary>
    /// <exception cref="ArgumentException">There is no such quest.</exception>
    public void Apply(int targetQuestId, bool resetData, bool isRequiredItemsNeeded, bool isStoryOver = false)
    {
        var target = _storyQuestManager.GetStoryQuestInfo(targetQuestId)
            ?? throw new ArgumentException(Invariant($"There is no quest {targetQuestId}"));
        if (!IS_STORY_QUEST_CHEAT_RUNNING)
            _coroutineManager.StartRoutine(ApplyCoroutine(target, resetData, isRequiredItemsNeeded, isStoryOver));
    }

    private IEnumerator ApplyCoroutine(StoryQuestInfo target, bool resetData, bool isRequiredItemsNeeded, bool isStoryOver)
    {
        IS_STORY_QUEST_CHEAT_RUNNING = true;
        try
        {
            var jump = _diContainer.New<QuestJump>();
            (jump.IsLevelIgnored, jump.IsRich, jump.IsStoryOver) = (IsLevelIgnored, IsChosen(FillPurse), isStoryOver);
            yield return jump.Run(target, resetData, isRequiredItemsNeeded);
        }
        finally
        {
            IS_STORY_QUEST_CHEAT_RUNNING = false;
        }
    }

    /// <summary>Tools that jump by themselves have prepared nothing.</summary>
    private bool IsChosen(string key) =>
        argumentDictionary.ContainsKey(CheatArgumentHelper.PREFIX_BOOL + key) && this.GetBoolArgument(key) == true;

    private void UpdateQuests(string map)
    {
        if (GetQuestList(map, 0) is [var first, ..]) QuestSelected(first);
        this.RefreshView();
    }

    private void QuestSelected(string option)
    {
        this.SetIntArgument(QuestId, int.Parse(option.Split(' ')[0], CultureInfo.InvariantCulture));
        this.RefreshView();
    }

    /// <summary>The lists follow whoever knows the number.</summary>
    private void QuestTyped(int id)
    {
        if (_storyQuestManager.GetStoryQuestInfo(id) is not { } quest) return;
        GetQuestList(quest.MapIndex, id);
        this.RefreshView();
    }

    /// <summary>Shows it, too.</summary>
    /// <param name="map">Whose quests are listed.</param>
    /// <param name="chosen">None of them: the first.</param>
    private List<string> GetQuestList(string map, int chosen)
    {
        this.SetDropdownArgument(Maps, _mapList, _mapList.IndexOf(map), UpdateQuests);
        var quests = _storyQuestManager.GetCollection().StoryQuests.FindAll(quest => quest.MapIndex == map);
        var options =
            quests.ConvertAll(quest => Invariant($"{quest.QuestId} {_localizationManager.GetLocalizedString(quest.TranslationKey)}"));
        this.SetDropdownArgument(Quests, options, Math.Max(0, quests.FindIndex(quest => quest.QuestId == chosen)), QuestSelected);
        return options;
    }
}
