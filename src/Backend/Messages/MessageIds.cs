using System.Globalization;

namespace BrindleCove.Backend.Messages;

/// <summary>
/// Ids of messages are their time in milliseconds. A game asks for what came after the last id it has seen: a lower one would never
/// be read. So they rise for ever, also when the clock is set back.
/// </summary>
internal sealed class MessageIds(Database database)
{
    private const string LastId = "last_mid";

    /// <param name="time">In milliseconds, when the message was written.</param>
    public long Next(long time)
    {
        var id = Math.Max(time, (database.ReadNumber(LastId) ?? 0) + 1);
        database.Write(LastId, id);
        return id;
    }

    public static string Format(long id) => string.Create(CultureInfo.InvariantCulture, $"{id / 1000}.{id % 1000:000}");

    /// <summary>Ids travel as seconds with a fraction, which some games have kept as a floating number.</summary>
    public static long? Parse(string text) =>
        decimal.TryParse(text, NumberStyles.Float, CultureInfo.InvariantCulture, out var seconds)
            && Math.Abs(seconds) < long.MaxValue / 1000
            ? (long)Math.Round(seconds * 1000)
            : null;
}
