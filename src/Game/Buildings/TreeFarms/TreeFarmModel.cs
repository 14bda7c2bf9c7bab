using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.TreeFarms;

/// <summary>One tree bed while the game runs.</summary>
public sealed class TreeFarmModel
{
    /// <summary>Where beds of the cove belong of which nobody says otherwise.</summary>
    public const string DEFAULT_TREE_POST = "TreeFarmPost_Main_1_1";

    /// <summary>The bed once bore a tree, and no longer does.</summary>
    private const int Cleared = -1;

    public TreeFarmModel(MapItemDefinition bed, string postId = DEFAULT_TREE_POST) =>
        (MapItemDefinitionId, MainPosition, TreeBedType, TreeFarmPostDefinitionId) = (bed.Id!, bed.Rect.Position, bed.ItemSubType, postId);

    public TreeFarmModel(WispTreeFarmData record)
    {
        (MapItemDefinitionId, TreeBedType) = (record.MapItemDefinitionId ?? "", record.TreeBedType ?? "");
        MainPosition = new(record.X, record.Y);
        TreeFarmPostDefinitionId = string.IsNullOrEmpty(record.TreeFarmPostDefinitionId)
            ? DEFAULT_TREE_POST
            : record.TreeFarmPostDefinitionId;
        (RanchItemSubType, CompletedAmount, State) = (record.RanchItemSubType, record.CompletedAmount, (TreeFarmState)record.State);
    }

    public string MapItemDefinitionId { get; }

    /// <summary>The lowest of its cells.</summary>
    public Vector2I MainPosition { get; }
    public string TreeBedType { get; }

    /// <summary>The post where it was bought; for a bed that lay there from the start, the first one of its island.</summary>
    public string TreeFarmPostDefinitionId { get; }

    /// <summary>The tree that stands there.</summary>
    public int RanchItemSubType { get; set; }

    /// <summary>What this tree has borne so far.</summary>
    public int CompletedAmount { get; set; }
    public TreeFarmState State { get; set; }

    public void Clear() => (RanchItemSubType, CompletedAmount, State) = (Cleared, 0, TreeFarmState.Empty);

    public WispTreeFarmData ConvertToWisp() => new()
    {
        MapItemDefinitionId = MapItemDefinitionId,
        X = MainPosition.X,
        Y = MainPosition.Y,
        TreeFarmPostDefinitionId = TreeFarmPostDefinitionId,
        TreeBedType = TreeBedType,
        RanchItemSubType = RanchItemSubType,
        CompletedAmount = CompletedAmount,
        State = (int)State,
    };
}
