using BrindleCove.Calendar;

namespace BrindleCove.Game.Live.Islands;

/// <summary>
/// Lets the islands of the content come round by the calendar, one after the other. Each time an island has other jobs and gifts, until
/// it begins again with its first visit.
/// </summary>
public static class IslandTurns
{
    /// <summary>Each with the dates of its running turn, or else of its next one.</summary>
    /// <param name="content">The islands as designers write them.</param>
    /// <param name="time">From when on.</param>
    /// <param name="recall">Gives an event as it is known already, or else the same one.</param>
    public static EventInfoCollection Make(EventInfoCollection content, long time, Func<EventInfo, EventInfo> recall)
    {
        var made = new EventInfoCollection();
        var islands = content.GetStarters();
        var turn = LiveCalendar.Ours.RunningOrNext(LiveRows.Island, time);
        for (var i = 0; i < islands.Count; i++)
        {
            var next = LiveCalendar.Ours.Turn(LiveRows.Island, turn.Number + LiveCalendar.PlaceInRound(i - turn.Number, islands.Count));
            made.MapEvents.AddRange(content.MapEvents.Where(island => island == islands[i]
                || islands[i].FollowingEventNames.Contains(island.TemplateName))
                .Select(island => recall(Date(island, next, islands.Count))));
        }

        made.OnAfterDeserialize();
        return made;
    }

    /// <summary>An event as it was when it began at that time; none if it didn't.</summary>
    public static EventInfo? Find(EventInfoCollection content, string name, long start)
    {
        var islands = content.GetStarters();
        if (islands.Count == 0 || content.EventInfosByTemplateName.GetValueOrDefault(name) is not { } island) return null;
        var turn = LiveCalendar.Ours.TurnAt(LiveRows.Island, start);
        var running = islands[LiveCalendar.PlaceInRound(turn.Number, islands.Count)];
        if (turn.Start + island.StartDate != start || (running != island && !running.FollowingEventNames.Contains(name))) return null;
        var found = Date(island, turn, islands.Count);
        found.Init();
        return found;
    }

    /// <summary>An island as it is each time that it comes round for that visit.</summary>
    /// <param name="visit">From 0 on.</param>
    public static EventInfo OfVisit(EventInfoCollection content, EventInfo island, int visit)
    {
        var islands = content.GetStarters();
        var made = Date(
            island, LiveCalendar.Ours.Turn(LiveRows.Island, (visit * islands.Count) + Math.Max(0, islands.IndexOf(island))), islands.Count);
        made.Init();
        return made;
    }

    private static EventInfo Date(EventInfo island, Turn turn, int count)
    {
        var round = (int)Math.Floor(turn.Number / (double)count);
        var visit = island.Visits.Count == 0 ? null : island.Visits[LiveCalendar.PlaceInRound(round, island.Visits.Count)];
        return new()
        {
            Id = island.Id,
            TemplateName = island.TemplateName,
            TranslationKey = island.TranslationKey,
            Description = island.Description,
            ThumbnailName = island.ThumbnailName,
            TokenName = island.TokenName,
            View = island.View,
            UnlockLevel = island.UnlockLevel,
            StartDate = turn.Start + island.StartDate,
            EndDate = turn.Start + island.EndDate,
            EventQuestInfos = island.EventQuestInfos.FindAll(quest => IsOn(island, visit, quest.QuestId, other => other.QuestIds)),
            MapEventInfo = island.MapEventInfo,
            RewardTrack = island.RewardTrack.FindAll(gift => IsOn(island, visit, gift.Id, other => other.MilestoneIds)),
            FollowingEventNames = island.FollowingEventNames,
        };
    }

    private static bool IsOn(EventInfo island, EventVisit? visit, int id, Func<EventVisit, List<int>> idsOf) =>
        visit == null || idsOf(visit).Contains(id) || !island.Visits.Exists(other => idsOf(other).Contains(id));
}
