using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Buffs;

/// <summary>An advantage as content describes it. Two are the same if they do the same, whoever granted them.</summary>
public sealed class BuffInfo : IEquatable<BuffInfo>
{
    public const string BUFF_THUMBNAILS_BUNDLE_NAME = DynamicSpriteBundleNames.BUFF_THUMBNAILS_BUNDLENAME;

    private const float Precision = 1e-6f;

    public BuffInfo() { }

    public BuffInfo(string buffName, KeyValueParameters buffParameters, float value) =>
        (BuffName, BuffParameters, Value) = (buffName, buffParameters, value);

    /// <summary>See <see cref="Buffs.BuffName"/>.</summary>
    public string BuffName { get; set; } = "";

    /// <summary>What it works on, or gives: see <see cref="BuffParameterKeys"/>.</summary>
    public KeyValueParameters BuffParameters { get; set; } = new();
    public float Value { get; set; }

    public static string GetThumbnailBundleName() => BUFF_THUMBNAILS_BUNDLE_NAME;

    public string GetCleanBuffName() => Buffs.BuffName.Clean(BuffName);

    public bool Equals(BuffInfo? other) =>
        other != null && GetCleanBuffName() == other.GetCleanBuffName() && IsAbout(Value, other.Value)
            && BuffParameters.Equals(other.BuffParameters);

    public override bool Equals(object? obj) => Equals(obj as BuffInfo);
    public override int GetHashCode() => GetCleanBuffName().GetHashCode(StringComparison.Ordinal);

    internal static bool IsAbout(float a, float b) =>
        MathF.Abs(a - b) <= MathF.Max(Precision * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);
}
