using System.Globalization;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>Something for a player, to make up for a fault. Their game shows it at its next start.</summary>
/// <param name="Text">A text or the key of one; empty for the usual one.</param>
public sealed record SupportGift(string Text, IReadOnlyList<GiftItem> Items)
{
    internal const string MessageType = "SupportMessage";

    private const int Compensation = 1;

    internal JsonObject ToMessage() => new()
    {
        ["smt"] = Compensation,
        ["mi"] = Text,
        ["cd"] = "",
        ["rwl"] =
            new JsonArray([.. Items.Select(item => new JsonObject { ["t"] = item.Type, ["st"] = item.SubType, ["v"] = item.Amount })]),
    };
}

/// <summary>As the game counts things: 2, 2 are gems, 2, 3 energy.</summary>
public readonly record struct GiftItem(int Type, int SubType, int Amount)
{
    /// <summary>From "2:2:50".</summary>
    /// <exception cref="FormatException">It is no item.</exception>
    public static GiftItem Parse(string text)
    {
        var numbers = text.Split(':').Select(part => int.Parse(part, CultureInfo.InvariantCulture)).ToArray();
        return numbers is [var type, var subType, > 0 and var amount]
            ? new(type, subType, amount)
            : throw new FormatException($"\"{text}\" isn't type:subtype:amount");
    }
}
