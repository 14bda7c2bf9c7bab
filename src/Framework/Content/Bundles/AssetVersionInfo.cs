using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Content.Bundles;

/// <summary>One version of a bundle, as the index lists it.</summary>
public class AssetVersionInfo : IEquatable<AssetVersionInfo>
{
    public string Name = "";

    /// <summary>For which kind of device it was built.</summary>
    public string Variant = "";

    /// <summary>32 hexadecimal digits.</summary>
    public string Hash = default(Hash128).ToString();
    public string FileName = "";

    /// <summary>Bytes.</summary>
    public int FileSize;
    public uint Crc;

    /// <summary>Bundles that must be loaded before this one.</summary>
    public string[]? Dependencies;

    public AssetVersionInfo() { }

    public AssetVersionInfo(AssetVersionInfo other) =>
        (Name, Variant, Hash, FileName, FileSize, Crc, Dependencies) =
        (other.Name, other.Variant, other.Hash, other.FileName, other.FileSize, other.Crc, other.Dependencies);

    [JsonIgnore]
    public Hash128 Hash128
    {
        get => Hash128.Parse(Hash);
        set => Hash = value.ToString();
    }

    public bool Equals(AssetVersionInfo? other) =>
        other != null
        && Name == other.Name && Variant == other.Variant && Hash128 == other.Hash128
        && FileName == other.FileName && FileSize == other.FileSize && Crc == other.Crc
        && Dependencies.IsSame(other.Dependencies, isNullAndEmptySame: true);

    public override bool Equals(object? obj) => Equals(obj as AssetVersionInfo);
    public override int GetHashCode() => HashCode.Combine(Name, Variant, FileName, FileSize, Crc);
}
