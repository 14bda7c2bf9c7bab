using System.Text.Json.Serialization;

namespace BrindleCove.Framework.Data.Saving;

/// <summary>
/// Names one written state of the save. Numbers rise along a line; a save that begins anew, or is replaced by the one of
/// another device, begins a line of its own.
/// </summary>
public readonly record struct SavePoint(string Line, long Number)
{
    public static SavePoint BeginLine() => new(Guid.NewGuid().ToString("N"), 0);

    /// <remarks>Not written with it: it has a next one, too, and so on.</remarks>
    [JsonIgnore] public SavePoint Next => this with { Number = Number + 1 };

    /// <summary>This state contains whatever the other one did.</summary>
    public bool Includes(SavePoint other) => Line == other.Line && Number >= other.Number;

    public override string ToString() => $"{Line} {Number}";
}
