/*
 * Checks each season's steps for their numbering, their targets and the place of the decoration.
 * FaultsOf yields bare texts, several for one season if need be, and Check ties them to the
 * season's Id.
 */
using BrindleCove.Game.Live.Season;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>The game finds the steps of a season by their numbers, and notes by those which gifts are taken.</summary>
public sealed class SeasonRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var table = content.Table<GoldPassEventCollection>();
        return table.GoldPassEventData.SelectMany(season => FaultsOf(table, season)
            .Select(fault => Mistake.InTable<GoldPassEventCollection>($"Id {season.Id}", fault)));
    }

    private static IEnumerable<string> FaultsOf(GoldPassEventCollection table, GoldPassEventData season)
    {
        // The order in the list counts, too: 0, 2, 1 is a mistake, while a season without steps
        // passes.
        if (!season.Stages.Select(step => step.Order).SequenceEqual(Enumerable.Range(0, season.Stages.Count)))
            yield return "the \"Order\" of its steps must be 0, 1, 2 ...";
        if (season.Stages is [{ Target: not 0 }, ..]) yield return "the \"Target\" of its first step must be 0.";
        if (season.Stages.Skip(1).Any(step => step.Target < 1))
            yield return "the \"Target\" of each step after the first must be above 0, or its gifts are free.";
        // Find gives null if no step has that number, and null doesn't match the pattern either,
        // so a "DecorationStage" beyond the last step is reported as well.
        if (table.Seasons.Count > 0
            && season.Stages.Find(step => step.Order == table.DecorationStage) is not { FreeRewards.Count: 0, FreeBuffs.Count: 0 })
            yield return "\"DecorationStage\" must be the \"Order\" of a step without a free gift, for the decoration would replace it.";
    }
}
