using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Moments;

namespace BrindleCove.Game.Expeditions;

/// <summary>One map that was opened or visited.</summary>
public sealed class ExpeditionModel(string mapIndex, int mapOrder, ExpeditionState state, long completedAt)
{
    public ExpeditionModel(WispExpeditionData saved)
        : this(saved.MapIndex ?? "", saved.MapOrder, (ExpeditionState)saved.State, saved.CompletedAt) { }

    public string MapIndex { get; } = mapIndex;

    /// <summary>Its place on the journey, as the map list has it now.</summary>
    public int MapOrder { get; set; } = mapOrder;
    public ExpeditionState State { get; set; } = state;

    /// <summary>Seconds of the server's clock; 0 while it isn't completed.</summary>
    public long CompletedAt { get; set; } = completedAt;

    public WispExpeditionData ToWispData() =>
        new() { MapIndex = MapIndex, MapOrder = MapOrder, State = (int)State, CompletedAt = CompletedAt };
}
