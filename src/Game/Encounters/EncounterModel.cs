using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Encounters;

/// <summary>How far the player is with one encounter. Completed ones keep their last hit points.</summary>
public sealed class EncounterModel(string mapItemDefinitionId, int x, int y, int currentHP)
{
    public EncounterModel(WispEncounterData saved) : this(saved.MapItemDefinitionId ?? "", saved.X, saved.Y, saved.CurrentHP) { }

    public string MapItemDefinitionId { get; } = mapItemDefinitionId;
    public int X { get; } = x;
    public int Y { get; } = y;
    public int CurrentHP { get; set; } = currentHP;

    public WispEncounterData ToWispData() => new() { MapItemDefinitionId = MapItemDefinitionId, X = X, Y = Y, CurrentHP = CurrentHP };
}

/// <summary>All encounters of a map that the player has met.</summary>
public sealed class MapEncountersModel(string mapIndex) : MapItemModels<EncounterModel>(mapIndex);
