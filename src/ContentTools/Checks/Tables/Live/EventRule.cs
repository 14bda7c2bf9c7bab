/*
 * Tests each event island by itself and reports what it finds as mistakes that carry the island's
 * Id and a cure. Five checks run for each island and their results are strung together, so one
 * island can bring several mistakes and no check holds up the next. The name and the quest numbers
 * are compared with the rest of the content, the visits are worked out first and then counted, and
 * the maps and colours are read from the island alone. It is all lazy: nothing is checked until
 * the caller goes through the result.
 */
using BrindleCove.Framework.Data;
using BrindleCove.Game.Live.Islands;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>Whenever an island comes round, it has as much to do and to give as the others.</summary>
public sealed class EventRule : IContentRule
{
    /// <summary>
    /// Jobs and Tokens hold for each visit on its own, not for the island over all its visits.
    /// </summary>
    private const int Jobs = 8;
    private const int Tokens = 120;

    public IEnumerable<Mistake> Check(GameContent content) =>
        content.Events.SelectMany(island =>
            Name(content, island).Concat(Visits(content, island)).Concat(Maps(island)).Concat(Numbers(content, island))
                .Concat(Colours(island)));

    private static IEnumerable<Mistake> Name(GameContent content, EventInfo island)
    {
        // The lookup gives one event for a name. When two share it, the one that the lookup gives
        // passes, and the other is reported with the Id of the first.
        if (content.Table<EventInfoCollection>().EventInfosByTemplateName[island.TemplateName] is var known && known != island)
            yield return Wrong(island, $"event {known.Id} has the same \"TemplateName\", and the game would find only that one.");
    }

    private static IEnumerable<Mistake> Visits(GameContent content, EventInfo island)
    {
        var table = content.Table<EventInfoCollection>();
        // An island that lists no visits is still checked once, as visit 0. With three in the list
        // the loop takes 0, 1 and 2.
        for (var visit = 0; visit < Math.Max(1, island.Visits.Count); visit++)
        {
            var made = IslandTurns.OfVisit(table, island, visit);
            var tokens = made.EventWideQuests.SelectMany(quest => quest.Rewards)
                .Where(reward => reward is { Type: ExchangeType.Score, SubType: ScoreType.EventToken })
                .Sum(reward => reward.Value);
            // Both must be right: eight jobs of 15 tokens make 120 and pass, but seven jobs that
            // make 120 don't. Rewards of other types are left out of the sum.
            if (made.EventWideQuests.Count != Jobs || tokens != Tokens) yield return Wrong(
                island, $"the visit {visit} has {made.EventWideQuests.Count} jobs with {tokens} tokens. It needs {Jobs} with {Tokens}.");
            if (made.RewardTrack.Select(gift => gift.Target).Distinct().Count() < made.RewardTrack.Count) yield return Wrong(
                island, $"two gifts of the visit {visit} have one \"Target\".");
            // This compares with the tokens that the jobs really give, not with the 120 they
            // should. If they give 100, a gift at 110 is reported as well as the wrong sum.
            if (made.RewardTrack.Exists(gift => gift.Target > tokens))
                yield return Wrong(island, $"a gift of the visit {visit} asks for more tokens than there are.");
        }
    }

    private static IEnumerable<Mistake> Maps(EventInfo island)
    {
        // The place in the list counts, too: maps numbered 2, 1 are reported though no number is
        // missing. An island without maps passes.
        if (!island.MapEventInfo.Select(map => map.Order).SequenceEqual(Enumerable.Range(1, island.MapEventInfo.Count))) yield return Wrong(
            island, "the \"Order\" of its maps must be 1, 2, 3 ...");
        foreach (var map in island.MapEventInfo.Where(map => !map.MapEventQuest.Exists(quest => quest.IsEventStoryQuest)))
            yield return Wrong(island, $"\"{map.TemplateName}\" needs a quest with \"IsEventStoryQuest\", or it counts as done at once.");
        foreach (var map in island.MapEventInfo.Where(map => map.TurningPoints.Count > 0 || (map.Fleet, map.GuestBoat) != (null, null)))
            yield return Wrong(
                island,
                $"\"{map.TemplateName}\" has \"TurningPoints\", a \"Fleet\" or a \"GuestBoat\", which only islands of the story can have.");
        foreach (var map in island.MapEventInfo)
            foreach (var quest in map.MapEventQuest.Where(quest => quest.MapIndex != map.TemplateName))
                yield return Wrong(island, $"\"MapIndex\" of quest {quest.QuestId} must be \"{map.TemplateName}\", or it never begins.");
    }

    /// <summary>The list of quests shows both at home.</summary>
    private static IEnumerable<Mistake> Numbers(GameContent content, EventInfo island) =>
        from quest in island.AllQuests
        where content.HasQuest(quest.QuestId)
        select Wrong(island, $"the story has a quest {quest.QuestId}, too. Give this one another \"QuestId\".");

    /// <summary>A window that shows the island stumbles over any other.</summary>
    private static IEnumerable<Mistake> Colours(EventInfo island) =>
        from colour in island.View.Sky.Concat(island.View.Hills)
        where Color.ReadHex(colour) == null
        select Wrong(island, $"nobody can read the colour \"{colour}\" in its \"View\". Write one such as \"#ffd412\".");

    private static Mistake Wrong(EventInfo island, string cure) => Mistake.InTable<EventInfoCollection>($"Id {island.Id}", cure);
}
