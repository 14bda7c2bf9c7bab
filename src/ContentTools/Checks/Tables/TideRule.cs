using BrindleCove.Game.Live.Tides;

namespace BrindleCove.ContentTools.Checks.Tables;

/// <summary>Of two days at once the player only gets the first, and the window has one row for each quest.</summary>
public sealed class TideRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content) =>
        from week in content.Table<PeriodicQuestEventCollection>().Events
        from day in week.QuestGroups
        from fault in FaultsOf(week, day)
        select Mistake.InTable<PeriodicQuestEventCollection>($"Id {week.Id}, day {day.Id}", fault);

    private static IEnumerable<string> FaultsOf(PeriodicQuestEventData week, PeriodicQuestGroupData day)
    {
        if (week.QuestGroups.Exists(other => other != day && other.StartDate <= day.StartDate && day.StartDate < other.EndDate))
            yield return "it begins before another day is over.";
        var quests = day.QuestSetList.SelectMany(set => set.QuestList).Select(quest => quest.QuestId).ToList();
        if (quests.Distinct().Count() < quests.Count) yield return "two of its quests have one \"QuestId\".";
    }
}
