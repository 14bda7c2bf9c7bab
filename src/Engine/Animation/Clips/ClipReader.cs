using BrindleCove.Engine.Assets;

namespace BrindleCove.Engine.Animation.Clips;

/// <summary>Reads the clips of a bundle.</summary>
internal sealed class ClipReader : AssetReader
{
    public override string Kind => "clip";
    public override object? Decode(AssetRow row) => Clip.Parse(row.Name, File.ReadAllText(row.Path));
}
