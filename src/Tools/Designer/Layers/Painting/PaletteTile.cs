using System.Text.Json;
using BrindleCove.Framework.Core.Files;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Tools.Designer.Layers.Painting;

/// <summary>Something that a brush can put on the cells of an island.</summary>
/// <param name="Name">In the palette.</param>
public abstract record PaletteTile(string Name);

/// <summary>A remark on each cell.</summary>
/// <param name="Data">Its texts, each as a file writes it, with commas between.</param>
public sealed record MetaTile(MetaType Type, string Data = "")
    : PaletteTile(Data == "" ? $"{Type}" : $"{Type}: {Data.Replace("\"", "", StringComparison.Ordinal)}")
{
    public static MetaTile Of(MetaType type, IEnumerable<string> data) =>
        new(type, string.Join(", ", data.Select(text => JsonSerializer.Serialize(text, JsonSupport.Options))));

    /// <summary>As the file says it.</summary>
    internal string Write() => Data == "" ? $"\"type\": \"{Type}\"" : $"\"type\": \"{Type}\", \"data\": [{Data}]";
}

/// <summary>A tree, a bush or a stone.</summary>
/// <param name="Kind">As authors write it: "Tree-Palm".</param>
/// <param name="CellSizeOnWorld">The room that it takes.</param>
public sealed record MapDesignerTile(string Kind, Vector2I CellSizeOnWorld) : PaletteTile(Kind);
