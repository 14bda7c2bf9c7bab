using BrindleCove.Engine.Assets;

namespace BrindleCove.Engine.Animation.Rigs;

/// <summary>Reads the figures of a bundle.</summary>
internal sealed class RigReader : AssetReader
{
    public override string Kind => "rig";
    public override object? Decode(AssetRow row) => RigShape.Parse(File.ReadAllText(row.Path));
}
