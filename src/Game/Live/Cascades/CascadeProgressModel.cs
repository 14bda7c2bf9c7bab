using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Live.Cascades;

/// <summary>How far the player is on one track.</summary>
public sealed class CascadeProgressModel(string cascadeId, string trackId)
{
    public CascadeProgressModel(WispCascadeProgressData record) : this(record.CascadeId ?? "", record.TrackId ?? "") =>
        (TrackStage, StageProgress, Begun) = (record.TrackStage, record.StageProgress, record.Begun);

    public string CascadeId { get; } = cascadeId;
    public string TrackId { get; } = trackId;

    /// <summary>How many stages are finished, and so the index of the present one.</summary>
    public int TrackStage { get; set; }
    public int StageProgress { get; set; }

    /// <summary>When this turn of the track began, in server seconds; 0 if nobody knows, or if it sleeps.</summary>
    public long Begun { get; init; }

    public bool IsOf(string cascadeId, string trackId) => CascadeId == cascadeId && TrackId == trackId;

    public WispCascadeProgressData ConvertToWisp() =>
        new() { CascadeId = CascadeId, TrackId = TrackId, TrackStage = TrackStage, StageProgress = StageProgress, Begun = Begun };
}
