/*
 * Checks the periodic quests in three passes: weeks after the first, weeks whose days don't join
 * up, and faults within a day. Times count in seconds from the start of the week, so the day at
 * index 2 must run from 2 to 3 times LiveCalendar.Day, and EndDate must be the number of days
 * times that length. Weeks that nobody plays go through the later passes as well.
 */
using BrindleCove.Calendar;
using BrindleCove.Game.Live.Tides;

namespace BrindleCove.ContentTools.Checks.Tables.Live;

/// <summary>Each day of the one week has quests for everybody, and the window has one row for each quest.</summary>
public sealed class TideRule : IContentRule
{
    public IEnumerable<Mistake> Check(GameContent content)
    {
        var weeks = content.Table<PeriodicQuestEventCollection>().Events;
        return
        [
            .. weeks.Skip(1).Select(week => Mistake.InTable<PeriodicQuestEventCollection>(
                $"Id {week.Id}", "nobody ever plays it, for the first week comes again and again.")),
            .. from week in weeks
               where !IsWhole(week)
               select Mistake.InTable<PeriodicQuestEventCollection>($"Id {week.Id}",
                   $"its \"QuestGroups\" must follow each other from 0 to its \"EndDate\", each {LiveCalendar.Day} seconds long."),
            .. from week in weeks
               from day in week.QuestGroups
               from fault in FaultsOf(day)
               select Mistake.InTable<PeriodicQuestEventCollection>($"Id {week.Id}, day {day.Id}", fault),
        ];
    }

    /// <summary>The game numbers its days by the calendar, and where none follows the week is over.</summary>
    private static bool IsWhole(PeriodicQuestEventData week) => week.EndDate == week.QuestGroups.Count * LiveCalendar.Day
        && week.QuestGroups.Index().All(day =>
            (day.Item.StartDate, day.Item.EndDate) == (day.Index * LiveCalendar.Day, (day.Index + 1) * LiveCalendar.Day));

    private static IEnumerable<string> FaultsOf(PeriodicQuestGroupData day)
    {
        // Only the last quest of a set is looked at, since it is what remains for a player whose
        // level is too low for those before it.
        foreach (var set in day.QuestSetList.Where(set => set.QuestList[^1].Requirements.HasParam(TaskRequirementConstants.MinLevel)))
            yield return $"in set {set.Id} a quest without \"{TaskRequirementConstants.MinLevel}\" must come last, or some get none.";
        // The numbers of all sets of the day are put together, so the same one in two sets is a
        // mistake, but on two days it is not.
        var quests = day.QuestSetList.SelectMany(set => set.QuestList).Select(quest => quest.QuestId).ToList();
        if (quests.Distinct().Count() < quests.Count) yield return "two of its quests have one \"QuestId\".";
    }
}
