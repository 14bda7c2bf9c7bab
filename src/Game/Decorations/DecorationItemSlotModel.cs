/*
 * Holds what one stand contains while the game runs and turns it from and into its saved record.
 * Fill and Clear each set state, item id and mirroring in one step, so the three agree; the item's
 * PlacedCount is for DecorationManager to keep in step.
 */
using BrindleCove.Framework.Data.Records;

namespace BrindleCove.Game.Decorations;

/// <summary>A place for a decoration, and what stands there.</summary>
public sealed class DecorationItemSlotModel(string mapItemDefinitionId)
{
    /// <summary>
    /// Leaves Flipped at false: the record may lack it, and DecorationModel then takes the item's
    /// value.
    /// </summary>
    public DecorationItemSlotModel(WispDecorationItemSlotData saved) : this(saved.MapItemDefinitionId ?? "") =>
        (State, DecorationItemDefinitionId) = ((DecorationItemSlotState)saved.State, saved.DecorationItemDefinitionId ?? "");

    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public DecorationItemSlotState State { get; private set; }

    /// <summary>Empty if nothing stands there.</summary>
    public string DecorationItemDefinitionId { get; private set; } = "";

    /// <summary>What stands there is shown mirrored.</summary>
    public bool Flipped { get; set; }

    public void Fill(string decorationItemDefinitionId, bool isFlipped) =>
        (State, DecorationItemDefinitionId, Flipped) = (DecorationItemSlotState.Full, decorationItemDefinitionId, isFlipped);

    public void Clear() => (State, DecorationItemDefinitionId, Flipped) = (DecorationItemSlotState.Empty, "", false);

    public WispDecorationItemSlotData ToWispData() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        State = (int)State,
        DecorationItemDefinitionId = DecorationItemDefinitionId,
        Flipped = Flipped ? 1 : 0,
    };
}

public enum DecorationItemSlotState
{
    /// <summary>
    /// Saved as numbers, so a changed value would misread stored slots.
    /// </summary>
    Empty = 0,
    Full = 1,
}
