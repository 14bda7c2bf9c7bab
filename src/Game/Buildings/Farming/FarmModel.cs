/*
 * Holds one bed's identity and place, fixed when it is built, and its crop and state, which change
 * as it is sown and harvested. It starts from a map definition or from a save record, and
 * ConvertToWisp makes a fresh record of it.
 */
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>One bed while the game runs.</summary>
public sealed class FarmModel
{
    public FarmModel(string mapItemDefinitionId, Vector2I mainPosition, string farmBuildingType) =>
        (MapItemDefinitionId, MainPosition, FarmBuildingType) = (mapItemDefinitionId, mainPosition, farmBuildingType);

    /// <summary>
    /// The definition needs its id by now; crop and state start at their defaults.
    /// </summary>
    public FarmModel(MapItemDefinition bed) : this(bed.Id!, bed.Rect.Position, bed.ItemSubType) { }

    public FarmModel(WispFarmData record)
        : this(record.MapItemDefinitionId ?? "", new(record.X, record.Y), record.FarmBuildingType ?? "") =>
        (ResourceItemType, State) = (record.ResourceItemType, (FarmState)record.State);

    public string MapItemDefinitionId { get; }

    /// <summary>The lowest of its cells.</summary>
    public Vector2I MainPosition { get; }
    public string FarmBuildingType { get; }

    /// <summary>What grows there or grew there last; 0: nothing ever did.</summary>
    public int ResourceItemType { get; set; }
    public FarmState State { get; set; }

    /// <summary>
    /// The state is saved as its number, so renumbering FarmState would change the meaning of
    /// existing saves.
    /// </summary>
    public WispFarmData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        FarmBuildingType = FarmBuildingType,
        ResourceItemType = ResourceItemType,
        State = (int)State,
    };
}
