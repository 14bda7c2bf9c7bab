using BrindleCove.Framework.Backend.Clock;
using BrindleCove.Framework.Content.Bundles;
using BrindleCove.Framework.Data;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>The cascades: each feeds a row of tracks from the play of one feature, one track after the other.</summary>
[ContentTable(CascadeInfoManager.CASCADE_INFO_COLLECTION_PATH)]
public sealed class CascadeEventInfoCollection : ISerializationHooks
{
    /// <summary>By rising level, over all files: the first one above the player's own hides all that follow.</summary>
    public List<CascadeEventInfo> CascadeEventInfos = [];

    public void OnAfterDeserialize()
    {
        foreach (var info in CascadeEventInfos)
        {
            info.CascadeId = WithoutSeparator(info.CascadeId);
            info.EndDate = TimeUtils.EndOf(info.EndDate);
            foreach (var track in info.TrackInfos) track.TrackId = WithoutSeparator(track.TrackId);
            info.TrackInfos.Sort((one, other) => one.OrderId.CompareTo(other.OrderId));
        }
    }

    /// <summary>The keys of timers are cut at underscores.</summary>
    private static string WithoutSeparator(string id) => id.Replace('_', '-');
}

public sealed class CascadeEventInfo
{
    public string CascadeId = "";

    /// <summary>One of <see cref="CascadeFeatureConstants"/>.</summary>
    public string FeatureType = "";

    /// <summary>Server seconds.</summary>
    public long StartDate;
    public long EndDate;
    public int LevelRequirement;
    public List<CascadeEventTrackInfo> TrackInfos = [];

    /// <summary>Seconds until the first track comes round again.</summary>
    public int CalculateCyclePeriod() => TrackInfos.Sum(track => track.ActiveDuration + track.SleepDuration);

    public bool IsOpen(long now) => StartDate <= now && now < EndDate;

    /// <summary>Whose turn it is at that time, and how many seconds of it have passed. It begins awake, and may end asleep.</summary>
    public (CascadeEventTrackInfo Track, int Passed)? FindTurn(long now)
    {
        if (!IsOpen(now) || CalculateCyclePeriod() is not (> 0 and var period)) return null;
        var passed = (int)((now - StartDate) % period);
        foreach (var track in TrackInfos)
        {
            if (passed < track.ActiveDuration + track.SleepDuration) return (track, passed);
            passed -= track.ActiveDuration + track.SleepDuration;
        }

        return null;
    }
}

public sealed class CascadeEventTrackInfo
{
    public string TrackId = "";
    public int OrderId;
    public int ActiveDuration;
    public int SleepDuration;

    /// <summary>The row of the calendar with which it comes and goes; empty: none. Only the checker asks.</summary>
    public string CalendarRow = "";

    /// <summary>It changes nothing: no icon is taken from here.</summary>
    public string TokenIconOverride = "";

    /// <summary>
    /// What feeds the track: hidden goods that are there for this alone, see <see cref="CascadeInventoryResetter"/>. The amount says
    /// nothing.
    /// </summary>
    public ExchangeData TokenType = new();
    public List<CascadeEventStageInfo> StageInfos = [];
}

public sealed class CascadeEventStageInfo
{
    public int TargetProgress;
    public List<ExchangeData> Rewards = [];
}
