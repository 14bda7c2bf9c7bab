using BrindleCove.Engine.Assets;

namespace BrindleCove.Engine.Audio;

/// <summary>The rows of kind "sound": an OGG file each, with its other takes beside it.</summary>
public sealed class SoundReader : AssetReader
{
    public override string Kind => "sound";
    public override bool TakesLong => true;
    public override object? Decode(AssetRow row) => new Sound(row.Name, Recording.ReadTakes(row.Path));
}
