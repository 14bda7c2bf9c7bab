using BrindleCove.ContentTools.Checks.Story;
using BrindleCove.Game.Buildings.Merchant;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Quests.Tasks;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>
/// Keeps the story from becoming one long chore: no quest wants too much cleared, none wants what the one before it wanted, and players
/// always have something to spend, but never so much that energy and coins stop mattering.
/// </summary>
internal static class Rhythm
{
    private const int MostTouches = 15;

    /// <summary>Less than that is picked up on the way.</summary>
    private const int ManyGathered = 6;
    private const string Gathering = "gather";
    private const int LeastEnergy = 15;
    private const int MostEnergy = 150;
    private const int LeastCoins = 100;
    private const int MostCoins = 600;
    private const int TooManyInARow = 3;

    public static IEnumerable<Mistake> Faults(GameContent content, IReadOnlyList<PurseLine> story)
    {
        foreach (var line in story.Where(line => line.Touches > MostTouches))
            yield return line.Quest.Wrong(
                $"{line.Touches} things have to be cleared for it, and {MostTouches} are enough. Ask for less, let what stands there yield more, or take coins for a part of it.");
        foreach (var fault in Stretches(story, "energy", line => line.Energy, LeastEnergy, MostEnergy)
            .Concat(Stretches(story, "coins", line => line.Coins, LeastCoins, MostCoins)))
            yield return fault;

        // The opening teaches one thing after the other, each in less than a minute.
        var afterLessons = story.Skip(story.ToList().FindLastIndex(line => EggOrders.Quests.Contains(line.Quest.QuestId)) + 1).ToList();
        foreach (var (before, line) in afterLessons.Zip(afterLessons.Skip(1)))
        {
            var (first, second) = (DeedsOf(content, before), DeedsOf(content, line));
            if (second.Count > 0 && first.SetEquals(second))
                yield return line.Quest.Wrong(
                    $"it wants the same as {before.Quest.QuestId} before it: {string.Join(" and ", second)}. Change one of them, or put another quest between them.");
            else if (first.Contains(Gathering) && second.Contains(Gathering))
                yield return line.Quest.Wrong(
                    $"{line.Gathered} things have to be cleared for goods, right after the {before.Gathered} of {before.Quest.QuestId}. Let one of the two ask for something else.");
        }
    }

    /// <summary>One quest or two may leave them rich or poor, or there would be nothing to save for.</summary>
    private static IEnumerable<Mistake> Stretches(
        IReadOnlyList<PurseLine> story, string what, Func<PurseLine, int> amount, int least, int most)
    {
        var outside = 0;
        foreach (var line in story)
        {
            outside = amount(line) >= least && amount(line) <= most ? 0 : outside + 1;
            if (outside == TooManyInARow)
                yield return line.Quest.Wrong(
                    $"players have {amount(line)} {what} after it, and {least} to {most} are good. So it was after the {TooManyInARow - 1} before it: change what they give or cost.");
        }
    }

    /// <summary>What the player does for it, in a word each.</summary>
    public static SortedSet<string> DeedsOf(GameContent content, PurseLine line)
    {
        var deeds = line.Quest.Tasks.Select(task => DeedOf(content, task)).OfType<string>();
        return new(line.Gathered >= ManyGathered ? deeds.Append(Gathering) : deeds, StringComparer.Ordinal);
    }

    /// <summary>None: it is done by the way, or shows in what has been gathered.</summary>
    private static string? DeedOf(GameContent content, TaskInfo task) => Enum.Parse<TaskType>(task.Type) switch
    {
        TaskType.HaveResourceItem or TaskType.HaveDecorationItem or TaskType.CompleteMergeOrder => null,
        TaskType.ClearPosition => IsSwitch(content, task) ? "set something going" : "open a way",
        TaskType.ClearMapItem when task.ItemType() != MapItemType.Other || IsLayer(content, task) => "open a way",
        TaskType.ClearMapItem => "search",
        TaskType.RevealMapItem or TaskType.RevealPosition or TaskType.InteractMapItem => "look",
        TaskType.RestoreMapItem => "mend",
        TaskType.UpgradeSail => "build the ship",
        TaskType.Upgrade or TaskType.InventoryUpgrade or TaskType.EnergyCapacityUpgrade => "improve",
        TaskType.CraftResourceItem or TaskType.StartProduction or TaskType.CraftInBuilding => "make",
        TaskType.CollectResourceItem or TaskType.ClaimFromClaimableBuilding => "collect",
        TaskType.Plant => "sow",
        TaskType.FeedAnimal or TaskType.GainEnergy => "feed",
        TaskType.BuyAnimal or TaskType.BuyFarm or TaskType.BuyShip => "buy",
        TaskType.CompleteOrder => "sell",
        TaskType.CompleteAnyTavernOrderXTimes or TaskType.CompleteTavernRewardTrackXTimes => "cook",
        TaskType.LoadBarrel or TaskType.SendShip => "load ships",
        TaskType.CompleteEncounter => "help somebody",
        TaskType.GoToExpedition => "sail",
        TaskType.PlaceDecoration => "decorate",
        _ => task.Type,
    };

    /// <summary>A bell or a wheel that changes something elsewhere.</summary>
    private static bool IsSwitch(GameContent content, TaskInfo task) =>
        content.Islands.Exists(island => island.Source.Name == task.MapIndex()
            && island.Keys.Values.Any(key => key.Rect.Position == task.Cell()));

    /// <summary>One of several things on one spot, which bar the way together.</summary>
    private static bool IsLayer(GameContent content, TaskInfo task) => content.Islands.Exists(island => island.Layers.Values.Any(layers =>
        layers.Any(kind => kind.Type == task.ItemType() && kind.Subtype == task.SubType())));
}
