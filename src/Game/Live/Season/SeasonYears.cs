using BrindleCove.Calendar;

namespace BrindleCove.Game.Live.Season;

/// <summary>
/// Makes the seasons of the calendar from the one in the content. The id of a season is its number in the calendar and one more.
/// </summary>
/// <param name="Content">As designers wrote it.</param>
/// <param name="EndOverride">A season that ends at another time, by its id; at the latest when the next one begins.</param>
public sealed record SeasonYears(GoldPassEventCollection Content, (int Id, long End) EndOverride)
{
    private const int SeasonsBefore = 13;

    /// <summary>Of a hundred years. One that was on trial may have had a higher one.</summary>
    private const int LastId = 1300;

    /// <summary>
    /// Seasons that a maker has set up for themselves, with their dates. No other one runs then, but what was earned in one is still paid.
    /// </summary>
    public GoldPassEventCollection? OnTrial { get; init; }

    /// <summary>The season of that time, the next one, and a year of those before, of which makers choose one to try.</summary>
    public GoldPassEventCollection Around(long time)
    {
        if (OnTrial != null) return OnTrial;
        var made = new GoldPassEventCollection();
        var id = IdAt(time);
        for (var i = Math.Max(1, id - SeasonsBefore); i <= id + 1; i++)
            if (Make(i) is { } season) made.GoldPassEventData.Add(season);
        made.OnAfterDeserialize();
        return made;
    }

    /// <summary>Whenever that was. None without a season in the content.</summary>
    public GoldPassEventData? Make(int id)
    {
        if (OnTrial?.GetEventById(id) is { } onTrial) return onTrial;
        if (Content.GoldPassEventData is not [var usual, ..] || id < 1) return null;
        if (id > LastId) return null; // it was on trial
        var turn = LiveCalendar.Ours.Turn(LiveRows.Season, id - 1);
        var special = Content.Seasons.Count > 0 ? Content.Seasons[(id - 1) % Content.Seasons.Count] : null;
        var season = new GoldPassEventData
        {
            Id = id,
            PackageAppRefId = usual.PackageAppRefId,
            StartDate = turn.Start + usual.StartDate,
            EndDate = GetEndTime(id, usual, turn),
            Stages = usual.Stages.ConvertAll(
                stage => special != null && stage.Order == Content.DecorationStage ? stage.WithFreeGift(special.Decoration) : stage),
            LevelRequirement = usual.LevelRequirement,
            CompensationReward = usual.CompensationReward,
            SkipTierGemAmount = usual.SkipTierGemAmount,
            GoldPassActivatedBuffs = usual.GoldPassActivatedBuffs,
            ThemeId = special?.ThemeId ?? usual.ThemeId,
        };
        season.Prepare();
        return season;
    }

    private long GetEndTime(int id, GoldPassEventData usual, Turn turn) => id == EndOverride.Id
        ? Math.Min(EndOverride.End, LiveCalendar.Ours.Turn(LiveRows.Season, id).Start + usual.StartDate)
        : turn.Start + usual.EndDate;

    public static int IdAt(long time) => LiveCalendar.Ours.TurnAt(LiveRows.Season, time).Number + 1;
}
