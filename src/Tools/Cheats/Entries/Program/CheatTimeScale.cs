/*
 * Sets the time scale, by a button for a fixed step or by a typed number. The buttons write
 * Time.Scale at once; the typed number waits for ApplyCheat, which checks its range first.
 */
using static System.FormattableString;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Makes the game run faster or slower.</summary>
public sealed class CheatTimeScale : BaseCheat
{
    private const string Custom = "Custom Time Scale: ";
    private const int Fastest = 100;

    private static readonly (string Name, float Scale)[] Steps =
    [
        ("x1/2", 0.5f), ("x1", 1), ("x1.1", 1.1f), ("x1.2", 1.2f), ("x1.3", 1.3f), ("x1.4", 1.4f), ("x1.5", 1.5f), ("x2", 2), ("x4", 4),
        ("x8", 8),
    ];

    public CheatTimeScale() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "speed";

    public override void Prepare()
    {
        this.SetCheatInfo(
            " - Changes the time scale of the game with the accordingly. \n - The numbers are not multiplicative. Meaning that it time will go slower"
            + " by half after clicking x1/2 and clicking it again will not affect the time scale.");
        // Filled when Prepare runs. A step button doesn't write it again, so Apply after "x4" sets
        // the number still standing here.
        this.SetFloatArgument(Custom, Time.Scale);
        foreach (var (name, scale) in Steps) this.SetButtonArgument(name, () => Time.Scale = scale);
    }

    /// <exception cref="ArgumentException">Time can't run backwards, nor so fast that the game wouldn't keep up.</exception>
    public override void ApplyCheat()
    {
        // A field without a number keeps the present scale.
        var scale = this.GetFloatArgument(Custom) ?? Time.Scale;
        // Both ends are allowed: 0 and 100 pass, -0.5 and 101 throw and leave the scale as it was.
        if (scale is < 0 or > Fastest) throw new ArgumentException(Invariant($"Time runs at x0 to x{Fastest}"));
        Time.Scale = scale;
    }
}
