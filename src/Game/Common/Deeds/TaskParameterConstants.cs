namespace BrindleCove.Game.Common.Deeds;

/// <summary>The names under which tasks and reports say what they mean.</summary>
public static class TaskParameterConstants
{
    public const string MAP_INDEX = "MapIndex";
    public const string X = "X";
    public const string Y = "Y";
    public const string MAP_ITEM_TYPE = "MapItemType";
    public const string MAP_ITEM_SUB_TYPE = "MapItemSubType";
    public const string MAP_ITEM_DEFINITION_ID = "DefinitionId";

    /// <summary>A list of names in a task, the one name of the event in a report.</summary>
    public const string MAP_ITEM_SUB_TYPE_MULTIPLE = "MapItemSubTypeMultiple";

    public const string RESOURCE_ITEM_TYPE = "ResourceItemType";
    public const string DECORATION_ITEM_TYPE = "DecorationItemType";
    public const string DECORATION_SLOT_ID = "DecorationSlotId";
    public const string MERCHANT_TYPE = "MerchantType";
    public const string ANIMAL_TYPE = "AnimalType";
}
