using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>The common part of all task handlers: how an event is compared with what a task asks for.</summary>
public abstract class TaskHandler : ITaskHandler
{
    public abstract TaskType TaskType { get; }
    public abstract bool IsReady { get; }

    public abstract int GetTrueProgress(QuestTaskModel task);
    public abstract void ShowHint(QuestTaskModel task);
    public abstract string GetTranslation(QuestTaskModel task);
    public abstract void SetThumbnailSprite(Image image, QuestTaskModel task);
    public abstract bool IsTaskReadyToComplete(QuestTaskModel task);
    public abstract void AutoCompleteTask(string mapIndex, TaskInfo task);
    public virtual List<MapItemDefinition> GetMapItemDefinitions(QuestTaskModel task) => [];

    /// <summary>Both say the same, key by key. Where the map doesn't matter, it must be named all the same.</summary>
    public virtual bool MatchTaskParameters(QuestTaskModel task, KeyValueParameters notificationParameters, bool ignoreMapIndex)
    {
        var wanted = task.TaskInfo.TaskParameters.Values;
        return wanted.Count == notificationParameters.Values.Count
            && wanted.All(pair => IsIgnored(pair.Key, ignoreMapIndex)
                || Matches(notificationParameters, pair.Key, value => value == pair.Value));
    }

    public virtual int CountFor(QuestTaskModel task, int amount) => amount;

    public override string ToString() => GetType().Name;

    /// <summary>As above, but the task lists the subtypes of which each counts, and the event may say more than asked for.</summary>
    protected static bool MatchesWithArrayParameters(QuestTaskModel task, KeyValueParameters parameters, bool ignoreMapIndex)
    {
        var wanted = task.TaskInfo.TaskParameters;
        return wanted.Values.All(pair => IsIgnored(pair.Key, ignoreMapIndex) || Matches(parameters, pair.Key, value =>
            pair.Key == TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE
                ? TaskPossibleValuesContains(wanted.GetArrayParam<string>(pair.Key), value)
                : value == pair.Value));
    }

    protected static bool TaskPossibleValuesContains(List<string>? values, string value) => values?.Contains(value) ?? false;

    private static bool IsIgnored(string key, bool ignoreMapIndex) => ignoreMapIndex && key == TaskParameterConstants.MAP_INDEX;

    private static bool Matches(KeyValueParameters parameters, string key, Func<string, bool> isWanted) =>
        parameters.HasParam(key) && isWanted(parameters.GetParam(key));
}
