using System.Globalization;
using System.Text.Json.Serialization;

namespace BrindleCove.Backend;

/// <summary>Goods as the game counts them: 2, 2 are gems, 2, 3 energy.</summary>
public sealed record Goods(
    [property: JsonPropertyName("t")] int Type, [property: JsonPropertyName("st")] int SubType,
    [property: JsonPropertyName("v")] int Amount)
{
    /// <summary>From "2:2:50".</summary>
    /// <exception cref="FormatException">These are no goods: a game would promise them, and never give them.</exception>
    public static Goods Parse(string text)
    {
        var numbers = text.Split(':').Select(part => int.Parse(part.Trim(), NumberStyles.None, CultureInfo.InvariantCulture)).ToArray();
        if (numbers is not [var type, var subType, > 0 and var amount]) throw new FormatException($"\"{text}\" isn't type:subtype:amount");
        return KnownGoods.Has(type, subType)
            ? new(type, subType, amount)
            : throw new FormatException($"\"{text}\": the game has no goods {type}:{subType}");
    }
}
