using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.ContentTools.Checks.Tables;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// Keeps players from looking for wood, and then for wood: no quest wants a heap of one good as a price or in the storage, nor sends them
/// out for the same good as the one before it.
/// </summary>
internal static class Foraging
{
    /// <summary>More of one good looks like a wall, however fast it could be found.</summary>
    private const int MostOfOneGood = 10;

    /// <summary>Less than that is picked up on the way.</summary>
    private const int WorthLooking = 5;

    public static IEnumerable<Mistake> Faults(GameContent content, IReadOnlyList<PurseLine> story) =>
        story.SelectMany((line, i) => Heaps(content, line).Concat(Repeats(line, story.Take(i).ToList())));

    private static IEnumerable<Mistake> Heaps(GameContent content, PurseLine line) =>
        from price in PricesOf(content, line.Quest)
        where price.Value > MostOfOneGood && line.Found.GetValueOrDefault(price.SubType) > MostOfOneGood
        select line.Quest.Wrong(
            $"it asks for {price.Value} × item {price.SubType}, and players must look for {line.Found[price.SubType]} of them. {MostOfOneGood} are enough: ask for less, or for several goods.");

    private static IEnumerable<Mistake> Repeats(PurseLine line, List<PurseLine> earlier) =>
        from before in earlier
        where before == earlier[^1] || line.Quest.RequiredQuestIds.Contains(before.Quest.QuestId)
        from good in before.Found
        where good.Value >= WorthLooking && line.Found.GetValueOrDefault(good.Key) >= WorthLooking
        select line.Quest.Wrong(
            $"players look for {line.Found[good.Key]} × item {good.Key}, right after the {good.Value} for {before.Quest.QuestId}. Let one of the two ask for something else.");

    private static IEnumerable<ExchangeData> PricesOf(GameContent content, StoryQuestInfo quest) =>
        quest.Tasks.SelectMany(task => Enum.Parse<TaskType>(task.Type) switch
    {
        TaskType.HaveResourceItem =>
            [new(ExchangeType.ResourceItem, task.TaskParameters.GetIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE), task.Target)],
        TaskType.RestoreMapItem =>
            content.Buildings().Find(building => building.SubType == task.SubType())?.Stages.SelectMany(stage => stage.Ingredients) ?? [],
        _ => new StepPrices(content).Of(task),
    });
}
