using System.Text.Json.Nodes;

namespace BrindleCove.ContentTools.Figures;

/// <summary>
/// An animal that scenes lead about like people. It has no parts that turn, but a picture for each thing it does; those are tools,
/// because people can hold them, too. Clips choose among them by the slot "gait", and lift it by the joint "body".
/// </summary>
/// <param name="Name">As scenes call it.</param>
/// <param name="Stand">It looks to the left.</param>
/// <param name="First">One half of a step.</param>
/// <param name="Second">The other half.</param>
/// <param name="Busy">What it likes to do.</param>
internal sealed record AnimalFigure(string Name, string Stand, string First, string Second, string Busy)
{
    /// <summary>The side that is drawn; the other one is its mirror image.</summary>
    private const string ToTheLeft = "315";

    public static IReadOnlyList<AnimalFigure> All { get; } =
    [
        new("Fox", "fox-boot", "fox-boot-run-1", "fox-boot-run-2", "fox-boot-glad"),
        new("FoxFamily", "fox-family-1", "fox-family-1", "fox-family-2", "fox-family-2"),
        new("Goat", "goat-guest", "goat-guest", "goat-guest", "goat-guest-nibbles"),
        new("Hedgehogs", "hedgehogs-1", "hedgehogs-1", "hedgehogs-2", "hedgehogs-1"),
    ];

    public JsonObject Describe(IReadOnlyList<string> clips) => new()
    {
        ["joints"] = new JsonArray(new JsonObject { ["name"] = "body" }),
        ["views"] = new JsonObject
        {
            [ToTheLeft] = new JsonArray(new JsonObject
            {
                ["joint"] = "body",
                ["slot"] = "gait",
                ["looks"] = new JsonObject { ["stand"] = Stand, ["one"] = First, ["two"] = Second, ["busy"] = Busy },
            }),
        },
        ["clips"] = new JsonArray([.. clips.Select(clip => JsonValue.Create(clip))]),
    };
}
