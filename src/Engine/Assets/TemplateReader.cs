using BrindleCove.Engine.Objects;

namespace BrindleCove.Engine.Assets;

/// <summary>The rows of kind "template": a name for what a registered function makes from the other fields of the row.</summary>
internal sealed class TemplateReader : AssetReader
{
    public override string Kind => "template";
    public override object Decode(AssetRow row) => row;

    public override object Finish(AssetRow row, object? decoded)
    {
        var use = row.Fields.TryGetProperty("use", out var named) ? named.GetString()! : row.Name;
        return Templates.Make(use, row) ?? throw new InvalidDataException($"Nobody makes templates of the kind \"{use}\"");
    }
}
