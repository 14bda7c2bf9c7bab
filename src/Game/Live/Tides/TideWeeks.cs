using BrindleCove.Calendar;

namespace BrindleCove.Game.Live.Tides;

/// <summary>Makes the weeks of the calendar from the one in the content. Their quests are shared.</summary>
public static class TideWeeks
{
    private const int WeeksBefore = 1;
    private const int WeeksAfter = 4;

    /// <summary>From when on players meet them.</summary>
    public static int Level => LiveCalendar.Ours.Row(LiveRows.Tides).Level;

    /// <summary>The start of the week with that id; 0 for none.</summary>
    public static long StartOf(int eventId) => eventId > 0 ? LiveCalendar.Ours.Turn(LiveRows.Tides, eventId - 1).Start : 0;

    /// <summary>The week of that time and those round it.</summary>
    public static PeriodicQuestEventCollection Make(PeriodicQuestEventCollection content, long time)
    {
        var made = new PeriodicQuestEventCollection();
        if (content.Events is [var week, ..])
        {
            var number = LiveCalendar.Ours.TurnAt(LiveRows.Tides, time).Number;
            for (var i = number - WeeksBefore; i <= number + WeeksAfter; i++)
                made.Events.Add(Date(week, LiveCalendar.Ours.Turn(LiveRows.Tides, i)));
        }
        made.OnAfterDeserialize();
        return made;
    }

    /// <summary>Any week, however long ago. None without tides in the content.</summary>
    public static PeriodicQuestEventData? Find(PeriodicQuestEventCollection content, int eventId)
    {
        if (content.Events is not [var week, ..] || eventId < 1) return null;
        var made = Date(week, LiveCalendar.Ours.Turn(LiveRows.Tides, eventId - 1));
        made.Index();
        return made;
    }

    private static PeriodicQuestEventData Date(PeriodicQuestEventData week, Turn turn) => new()
    {
        Id = turn.Number + 1,
        StartDate = turn.Start + week.StartDate,
        EndDate = turn.Start + week.EndDate,
        TemplateName = week.TemplateName,
        TranslationKey = week.TranslationKey,
        Description = week.Description,
        ThumbnailName = week.ThumbnailName,
        TokenName = week.TokenName,
        RewardTrack = week.RewardTrack,
        QuestGroups = week.QuestGroups.ConvertAll(day => new PeriodicQuestGroupData
        {
            Id = LiveCalendar.Ours.DayAt(turn.Start + day.StartDate) + 1,
            StartDate = turn.Start + day.StartDate,
            EndDate = turn.Start + day.EndDate,
            QuestSetList = day.QuestSetList,
        }),
    };
}
