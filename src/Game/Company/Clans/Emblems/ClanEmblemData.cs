using System.Globalization;
using System.Text.Json;
using BrindleCove.Framework.Core.Texts;

namespace BrindleCove.Game.Company.Clans.Emblems;

/// <summary>What an emblem is made of: a few named texts, which travel as JSON.</summary>
public abstract class BaseClanEmblemData
{
    protected Dictionary<string, string> emblemData = [];

    /// <summary>It was made from a text that is no emblem.</summary>
    public bool IsUnreadable { get; private set; }

    public string Serialize() => JsonSerializer.Serialize(emblemData);

    /// <summary>A text that can't be read gives an emblem without parts.</summary>
    public void Deserialize(string? text)
    {
        try
        {
            emblemData = string.IsNullOrEmpty(text) ? [] : JsonSerializer.Deserialize<Dictionary<string, string>>(text) ?? [];
            IsUnreadable = !emblemData.Values.All(part => int.TryParse(part, NumberStyles.Integer, CultureInfo.InvariantCulture, out _));
        }
        catch (JsonException)
        {
            emblemData = [];
            IsUnreadable = true;
        }
    }
}

/// <summary>A frame with a picture in it. Their ids begin with 1.</summary>
public sealed class ClanEmblemData : BaseClanEmblemData, IEquatable<ClanEmblemData>
{
    private const int FirstPart = 1;

    public ClanEmblemData() { }

    public ClanEmblemData(string? text) => Deserialize(text);

    /// <summary>The names are also those of the pictures.</summary>
    public enum Part
    {
        bg = 1,
        icon = 2,
    }

    public static ClanEmblemData CreateDefault() => Create(FirstPart, FirstPart);

    public static ClanEmblemData Create(int frameId, int iconId)
    {
        var emblem = new ClanEmblemData();
        emblem.SetEmblemPart(Part.bg, frameId);
        emblem.SetEmblemPart(Part.icon, iconId);
        return emblem;
    }

    /// <summary>Never one with the last frame or picture: whoever has those has chosen them.</summary>
    public static ClanEmblemData CreateRandom() => Create(
        Chance.Looks.Next(FirstPart, ClanConstants.EmblemFramePartCount), Chance.Looks.Next(FirstPart, ClanConstants.EmblemIconPartCount));

    public ClanEmblemData Copy() => Create(GetEmblemPart(Part.bg), GetEmblemPart(Part.icon));

    /// <summary>The first one if the emblem has none.</summary>
    public int GetEmblemPart(Part part) => emblemData.GetValueOrDefault(KeyOf(part)).ParseOrDefault(FirstPart);

    /// <summary>As it is drawn: the first one, too, for an id that doesn't exist.</summary>
    public int GetShownPart(Part part) =>
        GetEmblemPart(part) is var id && id >= FirstPart && id <= ClanConstants.GetPartCount(part) ? id : FirstPart;

    public void SetEmblemPart(Part part, int id) => emblemData[KeyOf(part)] = id.ToString(CultureInfo.InvariantCulture);

    public bool Equals(ClanEmblemData? other) =>
        other != null && GetEmblemPart(Part.icon) == other.GetEmblemPart(Part.icon)
            && GetEmblemPart(Part.bg) == other.GetEmblemPart(Part.bg);

    public override bool Equals(object? obj) => Equals(obj as ClanEmblemData);
    public override int GetHashCode() => HashCode.Combine(GetEmblemPart(Part.icon), GetEmblemPart(Part.bg));

    private static string KeyOf(Part part) => ((int)part).ToString(CultureInfo.InvariantCulture);
}
