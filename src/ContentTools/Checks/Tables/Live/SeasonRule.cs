/*
 * Goes through the steps of each season and turns each fault into a mistake under the season's Id.
 * FaultsOf yields only the sentence and Check adds table and Id, so a further rule is one more
 * yield in FaultsOf. The rules don't stop at the first fault. Those about free gifts also look at
 * Seasons and DecorationStage, which belong to the whole table and not to one season.
 */
using BrindleCove.Game.Live.Season;
using BrindleCove.Game.Live.Season.Popup;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>
/// The game finds the steps of a season by their numbers, and notes by those which gifts are taken. Each step but the grand prize has a
/// gift for everybody, and whoever may buy the pass sees all that it brings.
/// </summary>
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
        if (!season.Stages.Select(step => step.Order).SequenceEqual(Enumerable.Range(0, season.Stages.Count)))
            yield return "the \"Order\" of its steps must be 0, 1, 2 ...";
        if (season.Stages is [{ Target: not 0 }, ..]) yield return "the \"Target\" of its first step must be 0.";
        if (season.Stages.Skip(1).Any(step => step.Target < 1))
            yield return "the \"Target\" of each step after the first must be above 0, or its gifts are free.";
        // The grand prize is left out by dropping the last step. Once the table has Seasons, the
        // step at DecorationStage may be without a free gift, too, and the last rule below even
        // demands it.
        foreach (var step in season.Stages.SkipLast(season.HasGrandPrize ? 1 : 0).Where(step =>
            step is { FreeRewards.Count: 0, FreeBuffs.Count: 0 } && (table.Seasons.Count == 0 || step.Order != table.DecorationStage)))
            yield return $"step {step.Order} has nothing for those without the pass: fill its \"FreeRewards\".";
        if (PremiumRewards.KindsIn(season).Count() > SeasonTemplates.MostKinds)
            yield return $"its \"GoldPassRewards\" are of more than {SeasonTemplates.MostKinds} kinds: there is no room where it is sold.";
        if (season.HasGrandPrize && season.Stages[^1].GoldPassRewards.Count > SeasonTemplates.MostPrizes)
            yield return $"there is room for {SeasonTemplates.MostPrizes} \"GoldPassRewards\" in its last step, and no more.";
        // Find gives null when no step has this number, and null doesn't match the pattern, so a
        // missing step is reported just like one with a free gift.
        if (table.Seasons.Count > 0
            && season.Stages.Find(step => step.Order == table.DecorationStage) is not { FreeRewards.Count: 0, FreeBuffs.Count: 0 })
            yield return "\"DecorationStage\" must be the \"Order\" of a step without a free gift, for the decoration would replace it.";
    }
}
