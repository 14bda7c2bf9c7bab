using System.Globalization;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings;

/// <summary>What content says of every kind of building.</summary>
public class LevelUnlockableBuildingInfo : ITypedInfo
{
    public int Id { get; set; }

    /// <summary>The subtype of its map items.</summary>
    public string Type { get; set; } = "";
    public int UnlockLevel { get; set; }
    public string TranslationKey { get; set; } = "";

    /// <summary>What the log says of the building for which something is paid or given.</summary>
    public Dictionary<string, object?> ExtraOf(MapItemDefinition building) => new()
    {
        ["ItemType"] = ((int)building.ItemType).ToString(CultureInfo.InvariantCulture),
        ["SubItemID"] = Id.ToString(CultureInfo.InvariantCulture),
    };
}
