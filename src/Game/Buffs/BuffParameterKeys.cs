/*
 * Names the parameters of a buff and reads them as typed values. Handlers can use IsFor to test
 * whether a buff concerns a building. A kind or goods number that can't be read gives a default or
 * null instead of an exception.
 */
using System.Globalization;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buffs;

/// <summary>What a buff works on, or gives.</summary>
public static class BuffParameterKeys
{
    public const string MAP_ITEM_TYPE = "MapItemType";
    public const string MAP_ITEM_SUB_TYPE = "MapItemSubType";
    public const string RECIPE_ITEM = "RecipeItem";
    public const string REWARD_PACK_NAME = "RewardPackName";
    /// <summary>
    /// Optional, unlike the map item keys: without it ResourceItem parses an empty text and returns
    /// null.
    /// </summary>
    public const string RESOURCE_ITEM_TYPE = "ResourceItem";

    /// <summary>None if there is no such kind.</summary>
    public static MapItemType MapItemType(this KeyValueParameters parameters) =>
        Enum.TryParse<MapItemType>(parameters.GetParam(MAP_ITEM_TYPE), out var type) ? type : default;

    public static string MapItemSubType(this KeyValueParameters parameters) => parameters.GetParam(MAP_ITEM_SUB_TYPE);

    /// <summary>
    /// Both must match, and case counts in the kind as well as in the subtype.
    /// </summary>
    public static bool IsFor(this KeyValueParameters parameters, MapItemType type, string subType) =>
        parameters.MapItemType() == type && parameters.MapItemSubType() == subType;

    /// <summary>None if the buff names no goods.</summary>
    public static int? ResourceItem(this KeyValueParameters parameters) =>
        int.TryParse(parameters.GetOptionalParam(RESOURCE_ITEM_TYPE, ""), NumberStyles.Integer, CultureInfo.InvariantCulture, out var type)
            ? type
            : null;
}
