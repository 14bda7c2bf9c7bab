/*
 * Carries one buff between the manager, its timers and the save, as a timer key or a record of
 * texts. Its own Equals replaces that of the record, so list searches in BuffManager ignore marks
 * too. The timer key does keep the marks, which gives equal buffs separate timers.
 */
using System.Globalization;
using BrindleCove.Framework.Data.Records;
using BrindleCove.Game.Common.Deeds;

namespace BrindleCove.Game.Buffs;

/// <summary>A buff that the player has.</summary>
public sealed record BuffModel(string BuffName, KeyValueParameters BuffParameters, float Value)
{
    private const float Precision = 0.0005f;
    private const char TIMER_KEY_SEPARATOR = ';';

    public BuffModel(BuffInfo info) : this(info.BuffName, info.BuffParameters, info.Value) { }

    public BuffModel(WispBuffData record) : this(record.BuffName ?? "", new(record.BuffParameters), Parse(record.BuffValue ?? "")) { }

    public string CleanName => Buffs.BuffName.Clean(BuffName);

    /// <summary>What a timer of this buff is called.</summary>
    public string TimerKey => string.Join(TIMER_KEY_SEPARATOR, BuffName, BuffParameters, ValueText);

    /// <summary>
    /// Round-trip format and invariant culture, so that Parse gets the same value back under each
    /// language setting.
    /// </summary>
    private string ValueText => Value.ToString("R", CultureInfo.InvariantCulture);

    /// <summary>
    /// Needs exactly three parts, so neither the name nor the parameters may contain the separator.
    /// </summary>
    public static BuffModel FromTimerKey(string key) => key.Split(TIMER_KEY_SEPARATOR) is [var name, var parameters, var value]
        ? new(name, new(parameters), Parse(value))
        : throw new FormatException($"\"{key}\" names no buff");

    public BuffInfo ToInfo() => new(BuffName, BuffParameters, Value);

    public WispBuffData ConvertToWisp() => new() { BuffName = BuffName, BuffValue = ValueText, BuffParameters = BuffParameters.ToString() };

    /// <summary>Marks don't count.</summary>
    public bool Equals(BuffModel? other) =>
        other != null && CleanName == other.CleanName && MathF.Abs(Value - other.Value) <= Precision
            && BuffParameters.Equals(other.BuffParameters);

    /// <summary>
    /// Only the clean name counts, because equal buffs must share a hash and 0.25 equals 0.2504
    /// within the precision.
    /// </summary>
    public override int GetHashCode() => CleanName.GetHashCode(StringComparison.Ordinal);

    private static float Parse(string text) => float.Parse(text, CultureInfo.InvariantCulture);
}
