/*
 * Searches forward from a quest through those that depend on it, until one meets a condition. The
 * base class does the walking, while its two subclasses supply the condition: a reward of some
 * type and subtype, or a task of some type. Show takes an open quest from FindOpen, names it in a
 * tooltip and hands it to QuestRequirementSearcher, which leads the player there. The lookups by
 * quest id start from whichever quest they are given, open or not, and show nothing.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Quests.Hints;

/// <summary>Finds an open quest that is wanted, or that leads to one that is.</summary>
public abstract class QuestTreeSearcher
{
    /// <summary>
    /// The first quest has depth 0, so a path holds at most 16 quests. This limit also ends the
    /// walk if quests depend on each other in a circle, as visited ones aren't remembered.
    /// </summary>
    private const int MAX_SEARCH_DEPTH = 15;

    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly QuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>-1: none.</summary>
    protected int FindInTree(int questId, Func<StoryQuestInfo, bool> isWanted, int depth = 0)
    {
        if (depth > MAX_SEARCH_DEPTH || _storyQuestManager.GetStoryQuestInfo(questId) is not { } info) return -1;
        // Depth first: a branch is followed to its end before the next one starts, and the first
        // hit stops the search, so the result needn't be the nearest match.
        return isWanted(info) ? info.QuestId
            : info.DependentQuestIds.Select(id => FindInTree(id, isWanted, depth + 1)).FirstOrDefault(id => id != -1, -1);
    }

    /// <summary>None: no open quest leads there.</summary>
    protected StoryQuestInfo? FindOpen(Func<StoryQuestInfo, bool> isWanted)
    {
        var open = _storyQuestManager.GetActiveQuests().ConvertAll(quest => quest.QuestInfo);
        // An open quest that is itself wanted wins over one that merely leads there, even if it
        // stands later in the list.
        return open.Find(info => isWanted(info)) ?? open.Find(info => FindInTree(info.QuestId, isWanted) != -1);
    }

    /// <summary>False: no open quest leads there.</summary>
    protected bool Show(Func<StoryQuestInfo, bool> isWanted)
    {
        if (FindOpen(isWanted) is not { } quest) return false;
        _tooltip.AnimateShow(isWanted(quest) ? "tooltip.questbrings" : HintRemarks.Leads,
            ["questName", _localizationManager.GetLocalizedString(quest.TranslationKey)]);
        // Lead starts a routine and returns at once, so true means that a quest was found, not
        // that the player has arrived.
        _questRequirementSearcher.Lead(quest);
        return true;
    }
}

/// <summary>For things that only quests give.</summary>
public sealed class QuestsRewardsSearcher : QuestTreeSearcher
{
    /// <param name="type">An <see cref="ExchangeType"/>.</param>
    /// <param name="subType">Which of them.</param>
    public bool ShowQuestRewardHint(int type, int subType) => Show(Gives(type, subType));

    /// <inheritdoc cref="ShowQuestRewardHint"/>
    public int GetQuestIdWithRewardInQuestTree(int questId, int type, int subType) => FindInTree(questId, Gives(type, subType));

    /// <inheritdoc cref="ShowQuestRewardHint"/>
    public bool IsRewardExistsInQuestTree(int questId, int type, int subType) =>
        GetQuestIdWithRewardInQuestTree(questId, type, subType) != -1;

    private static Func<StoryQuestInfo, bool> Gives(int type, int subType) =>
        info => info.Rewards.Exists(reward => reward.Type == type && reward.SubType == subType);
}

/// <summary>For deeds that a quest must ask for.</summary>
public sealed class QuestsTaskTypeSearcher : QuestTreeSearcher
{
    public bool ShowQuestRewardHint(string taskType) => Show(Has(taskType));

    /// <summary>The quest to which that hint leads.</summary>
    public StoryQuestInfo? FindQuestToHint(string taskType) => FindOpen(Has(taskType));
    public int GetQuestIdWithTaskInQuestTree(int questId, string taskType) => FindInTree(questId, Has(taskType));
    public bool IsTaskExistsInQuestTree(int questId, string taskType) => GetQuestIdWithTaskInQuestTree(questId, taskType) != -1;

    private static Func<StoryQuestInfo, bool> Has(string taskType) => info => info.Tasks.Exists(task => task.Type == taskType);
}
