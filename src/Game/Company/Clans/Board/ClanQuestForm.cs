/*
 * Turns the tasks of a quest into requests for the counter service, with the rewards for progress
 * and for completion. ClanCounterManager first derives the counter type from the quest's type,
 * then makes one form per request and calls WriteTask for each task. The clan, the user and the
 * extra text given to the form go into all it writes, so it serves only one clan and one creator.
 */
using System.Globalization;
using BrindleCove.Framework.Backend.Services.CounterService;
using BrindleCove.Framework.Core.Texts;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Objectives;
using BrindleCove.Game.Common.Company;
using ObjectiveTask = BrindleCove.Framework.Objectives.Task;

namespace BrindleCove.Game.Company.Clans.Board;

/// <summary>What the creator of a clan's quest says about one of its tasks.</summary>
public sealed class CounterTaskData
{
    /// <summary>The most that one member may add.</summary>
    public int ContributionLimit { get; set; }

    /// <summary>For every share in it.</summary>
    public Dictionary<CounterSubjectType, List<ExchangeData>> ProgressRewards { get; } = [];

    /// <summary>Once it is done.</summary>
    public Dictionary<CounterSubjectType, List<ExchangeData>> CompleteRewards { get; } = [];
}

/// <summary>Writes a quest down as the counter service wants to have it.</summary>
internal sealed class ClanQuestForm(string clanId, string userId, string? rewardExtra)
{
    /// <summary>
    /// Cut out wherever it stands, with case respected: "ClanEvent" becomes "Event", which must
    /// match a name in ClanCounterType.
    /// </summary>
    private const string ClanPrefix = "Clan";
    /// <summary>
    /// GetSubjectData names the user for ClanScore as well as for User, so only this place tells
    /// the two rewards apart.
    /// </summary>
    private const string ScorePlace = "ClanScore";
    private const string LetterPlace = "Message";

    /// <summary>The name of an objective's type is "Clan" and that of a counter's type.</summary>
    public static ClanCounterType questTypeToClanCounterType(ObjectiveType? type) =>
        (type?.Type.Replace(ClanPrefix, "", StringComparison.Ordinal)).ToEnum(ClanCounterType.Invalid);

    /// <summary>None for one that is nobody.</summary>
    public Subject? GetSubjectData(CounterSubjectType type) => type switch
    {
        CounterSubjectType.Clan or CounterSubjectType.ClanUsers => new() { type = NameOf(type), id = clanId },
        CounterSubjectType.User or CounterSubjectType.ClanScore => new() { type = NameOf(CounterSubjectType.User), id = userId },
        CounterSubjectType.Actor or CounterSubjectType.Actors => new() { type = NameOf(type) },
        _ => null,
    };

    /// <exception cref="FormatException">The task has no target.</exception>
    public TaskRequest WriteTask(ClanCounterType type, ObjectiveTask task, CounterTaskData data) => new()
    {
        conditions = new() { maxAmountPerUser = data.ContributionLimit },
        current = 0,
        goal = ReadTarget(task),
        data = task,
        on = new()
        {
            progress = WriteRewards(type, task, data.ProgressRewards, "progress"),
            complete = WriteRewards(type, task, data.CompleteRewards, "complete"),
        },
    };

    /// <summary>
    /// The service gets the enum's own names, so renaming a member changes the request: ClanUsers
    /// is sent as "clanusers".
    /// </summary>
    private static string NameOf(CounterSubjectType type) => type.ToString().ToLowerInvariant();
    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Whatever this throws, also for a number too big for an int, leaves GenerateQuest before
    /// anything is sent. The caller of CreateQuest gets the exception, and its error callback stays
    /// silent.
    /// </summary>
    private static int ReadTarget(ObjectiveTask task) =>
        int.Parse(task.TaskParameters.Find(parameter => parameter.Key == TaskBase.TASK_PARAMETER_TARGET)
            ?.Value ?? "", CultureInfo.InvariantCulture);

    /// <summary>
    /// One group per subject, one asset per reward: two rewards for User and one for ClanScore make
    /// two groups, both about the user, with two assets and one. A subject with an empty list still
    /// gets its group. ClanCounterManager looks at counterType in arriving letters to tell event
    /// rewards from others.
    /// </summary>
    private List<AssetGroup> WriteRewards(
        ClanCounterType type, ObjectiveTask task, Dictionary<CounterSubjectType, List<ExchangeData>> rewards, string reason) =>
            [.. rewards.Select(entry => new AssetGroup
        {
            subject = GetSubjectData(entry.Key),
            data = new ClanServiceMessageData {
                counterType = type, creatorId = userId, reason = reason, clanTaskOrder = task.Order, extra = rewardExtra },
            assets = [.. entry.Value.Select(reward => new Asset
            {
                place = entry.Key == CounterSubjectType.ClanScore ? ScorePlace : LetterPlace,
                type = ToText(reward.Type),
                subtype = ToText(reward.SubType),
                value = reward.Value,
            })],
        })];
}
