namespace BrindleCove.Framework.Core.Files;

/// <summary>A sprite by the names under which content keeps it.</summary>
public sealed class SpritePath
{
    public string? AtlasName;
    public string? SpriteName;

    public SpritePath() { }

    public SpritePath(string atlasName, string spriteName) => (AtlasName, SpriteName) = (atlasName, spriteName);
}
