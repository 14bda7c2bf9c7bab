using BrindleCove.ContentTools.Maps;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.ContentTools.Checks.Islands;

internal static class IslandRows
{
    /// <summary>Names a thing by its kind and place, as one looks for it on the island.</summary>
    public static Mistake Wrong(this MapLayout island, MapItemDefinition item, string cure) =>
        new(island.FileOf(item), $"{ItemKind.NameOf(item)} at {item.Rect.Position}", cure);

    public static Mistake Wrong(this MapItemInfo info, string cure) =>
        Mistake.InTable<MapItemInfoCollection>($"Type {info.Type}, SubType {info.SubType}", cure);

    /// <param name="row">Of what its author has written.</param>
    public static Mistake Wrong(this MapLayout island, string row, string cure) =>
        new($"maps/{island.Source.Name}/{MapSource.FileName}", row, cure);
}
