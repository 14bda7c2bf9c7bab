using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data;

/// <summary>
/// An amount of one thing: rewards, prices, requirements and payouts are lists of these. An exchange gives what is positive and takes what
/// is negative. Content writes prices as positive, too: whoever takes them turns them round with <see cref="Negative"/>.
/// </summary>
public sealed class ExchangeData
{
    public ExchangeData() { }

    public ExchangeData(int type, int subType, int value)
    {
        Type = type;
        SubType = subType;
        Value = value;
    }

    /// <summary>See <see cref="ExchangeType"/>.</summary>
    [JsonPropertyName("t")] public int Type { get; set; }

    [JsonPropertyName("st")] public int SubType { get; set; }
    [JsonPropertyName("v")] public int Value { get; set; }

    public ExchangeData Clone() => new(Type, SubType, Value);

    /// <summary>The same, taken instead of given.</summary>
    public ExchangeData Negative() => new(Type, SubType, -Value);

    public string ExchangeToString() => $"Type : {Type} / SubType : {SubType} / Value : {Value}";

    public override string ToString() => ExchangeToString();
}
