using System.Text.Json;
using System.Text.Json.Nodes;

namespace BrindleCove.Backend.Messages;

/// <summary>Something for a player, to make up for a fault. Their game shows it in a quiet moment.</summary>
/// <param name="Text">A text or the key of one; empty for the usual one.</param>
public sealed record SupportGift(string Text, IReadOnlyList<Goods> Items)
{
    internal const string MessageType = "SupportMessage";

    private const int Compensation = 1;

    internal JsonObject ToMessage() => new()
    {
        ["smt"] = Compensation,
        ["mi"] = Text,
        ["cd"] = "",
        ["rwl"] = JsonSerializer.SerializeToNode(Items),
    };
}
