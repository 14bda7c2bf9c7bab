using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Quests.Tasks;

/// <summary>Reads what a task speaks of. A key that it doesn't have is a fault of content and throws, if nothing else is said.</summary>
public static class TaskInfoExtensions
{
    public static bool IsOf(this TaskInfo task, TaskType type) => task.Type == type.ToString();

    public static string MapIndex(this TaskInfo task) => task.TaskParameters.GetParam(TaskParameterConstants.MAP_INDEX);
    public static string SubType(this TaskInfo task) => task.TaskParameters.GetParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE);

    /// <summary>None for a name that nobody knows.</summary>
    public static MapItemType ItemType(this TaskInfo task) =>
        Enum.TryParse<MapItemType>(task.TaskParameters.GetParam(TaskParameterConstants.MAP_ITEM_TYPE), out var type)
            ? type
            : MapItemType.None;

    /// <summary>It is about things of one kind: <see cref="ItemType"/> and <see cref="SubType"/> can be read.</summary>
    public static bool NamesKind(this TaskInfo task) =>
        task.TaskParameters.HasParam(TaskParameterConstants.MAP_ITEM_TYPE)
            && task.TaskParameters.HasParam(TaskParameterConstants.MAP_ITEM_SUB_TYPE);

    /// <summary>It wants just such things cleared.</summary>
    public static bool WantsCleared(this TaskInfo task, MapItemDefinition item) =>
        task.IsOf(TaskType.ClearMapItem) && task.ItemType() == item.ItemType && task.SubType() == item.ItemSubType;

    /// <summary>The goods that it is about; 0: none.</summary>
    public static int Goods(this TaskInfo task) =>
        task.TaskParameters.GetOptionalIntParam(TaskParameterConstants.RESOURCE_ITEM_TYPE, 0);

    /// <summary>The stand for a decoration that it names; empty: none.</summary>
    public static string Stand(this TaskInfo task) =>
        task.TaskParameters.GetOptionalParam(TaskParameterConstants.DECORATION_SLOT_ID, "");

    public static Vector2I Cell(this TaskInfo task) =>
        new(task.TaskParameters.GetIntParam(TaskParameterConstants.X), task.TaskParameters.GetIntParam(TaskParameterConstants.Y));

    /// <summary>The several subtypes of which each counts.</summary>
    public static List<string> SubTypes(this TaskInfo task) =>
        task.TaskParameters.GetArrayParam<string>(TaskParameterConstants.MAP_ITEM_SUB_TYPE_MULTIPLE) ?? [];

    public static IReadOnlyList<MapItemTypeTuple> Kinds(this TaskInfo task) =>
        [.. task.SubTypes().Select(subType => new MapItemTypeTuple(task.ItemType(), subType))];

    /// <summary>The wells and other buildings of which any will do, where the task wants what they give.</summary>
    public static IReadOnlyList<MapItemTypeTuple> Givers(this TaskInfo task) =>
        [.. task.SubTypes().Select(subType => new MapItemTypeTuple(MapItemType.ClaimableBuilding, subType))];

    /// <summary>What designers have placed of the kind that the task names, whether it still stands or not.</summary>
    public static List<MapItemDefinition> TargetsOn(this TaskInfo task, UnifiedMapDataModel? map)
    {
        var (type, subType) = (task.ItemType(), task.SubType());
        return map?.MapDefinitionsRawData.MapItemDefinitions.FindAll(item => item.ItemType == type && item.ItemSubType == subType) ?? [];
    }
}
