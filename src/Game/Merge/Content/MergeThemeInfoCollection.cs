using System.Text.Json.Serialization;

namespace BrindleCove.Game.Merge.Content;

/// <summary>The looks of the weeks. Pictures are named as "bundle/sprite".</summary>
public sealed class MergeThemeInfoCollection
{
    public List<MergeThemeInfo> MergeThemeInfos { get; set; } = [];

    [JsonIgnore]
    public IReadOnlyDictionary<MergeEventTheme, MergeThemeInfo> InfosByTheme =>
        field ??= MergeThemeInfos.DistinctBy(info => info.Theme).ToDictionary(info => info.Theme);
}

public sealed class MergeThemeInfo
{
    public MergeEventTheme Theme { get; set; }

    /// <summary>Red, green, blue and alpha from 0 to 1: of the light cells, then of the dark ones.</summary>
    public List<float[]> ThemeColors { get; set; } = [];

    /// <summary>Over what is shut until the next stage.</summary>
    public List<string> FullLockVisuals { get; set; } = [];

    /// <summary>Over what its twin frees.</summary>
    public List<string> HalfLockVisuals { get; set; } = [];

    /// <summary>Over what stays shut for longer.</summary>
    public List<string> SpecialLockVisuals { get; set; } = [];
    public string Background { get; set; } = "";

    public Color ColorOf(int index)
    {
        var channels = ThemeColors[index < ThemeColors.Count ? index : 0];
        return new(channels[0], channels[1], channels[2], channels[3]);
    }
}
