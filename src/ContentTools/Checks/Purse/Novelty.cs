using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Company.Clans;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Live.Boards.Points;
using BrindleCove.Game.Live.Cave.Calls;
using BrindleCove.Game.Live.Presents;
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Tides;
using BrindleCove.Game.Live.Winds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Offers.Chain;

namespace BrindleCove.ContentTools.Checks.Purse;

/// <summary>Something that goes on beside the story, and when it opens to players.</summary>
/// <param name="What">In a word.</param>
/// <param name="Level">The level that players have by then.</param>
/// <param name="Minute">None: after the story.</param>
internal sealed record Novelty(string What, int Level, double? Minute)
{
    /// <summary>Half an hour of somebody at the window: they take about two and a half times as long as the planned play.</summary>
    private const double LeastMinutes = 12;

    /// <summary>In the order in which they come.</summary>
    public static List<Novelty> Of(GameContent content, Playthrough play)
    {
        List<Novelty> all =
        [
            At("gift of the day", content.Setting(DailyGiftManager.UnlockLevelKey)),
            At("season", content.Table<GoldPassEventCollection>().GoldPassEventData[0].LevelRequirement),
            At("clans", content.Setting(ClanKeys.MinLevelKey)),
            At("islands that come and go", content.Events.Min(island => island.UnlockLevel)),
            At("tides", TideWeeks.Level),
            At("boards", content.Setting(BoardPoints.TOURNAMENT_MINLEVELTOJOIN)),
            At("winds", content.Setting(BuffEventManager.MIN_LEVEL_KEY)),
            At("gangway", content.Table<ChainOfferCollection>().ChainOfferData[0].LevelRequirement),
        ];
        // These two stand on the island, where the story leads to them. The cave may answer only later.
        if (play.Lines.Find(line => line.Quest.Tasks.Exists(task => task.Type == nameof(TaskType.CompleteMergeOrder))) is { } table)
            all.Add(With("merge table", table));
        if (play.Lines.Find(line => line.Quest.QuestId == QuestOfCave(content)) is { } cave)
        {
            var answers = content.Setting(SlotConstants.SLOT_BUILDING_UNLOCK_LEVEL_KEY);
            all.Add(answers > cave.Level ? At("cave", answers) : With("cave", cave));
        }

        return [.. all.OrderBy(novelty => novelty.Minute ?? double.MaxValue).ThenBy(novelty => novelty.Level)];

        Novelty At(string what, int level) => new(what, level, play.MinuteOf(level));
        Novelty With(string what, PurseLine line) => new(what, line.Level, line.Minute);
    }

    /// <summary>One thing at a time, with room to get used to it.</summary>
    public static IEnumerable<Mistake> Faults(GameContent content, Playthrough play)
    {
        var all = Of(content, play);
        foreach (var (before, next) in all.Zip(all.Skip(1)))
            if (next.Level == before.Level || next.Minute - before.Minute < LeastMinutes)
                yield return Mistake.InTable<ExperienceTargetCollection>(
                    $"Level {next.Level}",
                    $"{next.What}: it opens right after {before.What}, and players meet one new thing in half an hour. Let one of them open at another level.");
    }

    public override string ToString() =>
        $"{(Minute is { } minute ? minute.ToString("0", CultureInfo.InvariantCulture) + " min" : "later"),12}  level {Level,2}  {What}";

    private static int? QuestOfCave(GameContent content) =>
        content.Islands.SelectMany(island => island.Items.Select(item => (island, item)))
        .Where(place => place.item.ItemType == MapItemType.GameBuilding)
            .Select(place => place.island.Pieces.GetValueOrDefault(place.item.Id!)?.Quest).FirstOrDefault();
}
