using System.Globalization;

namespace BrindleCove.Backend.HelpDesk;

/// <summary>What players have written, and reported of each other, for the screen of whoever looks after the backend.</summary>
internal static class LetterSheet
{
    public static string Of(Question letter)
    {
        var facts = letter.Facts.Select(fact => $"    {fact.Key}: {fact.Value}\n");
        var answer = letter.Answer == null ? "" : $"--> {letter.Answer}\n";
        return Plain($"{letter.Id}  {TimeOf(letter.Written)}  {letter.Player}\n{letter.Text}\n{string.Concat(facts)}{answer}");
    }

    public static string Of(ReportedLine line) =>
        Plain($"{TimeOf(line.Reported)}  {line.Reporter} reports what {line.Player} said:\n{line.Text}\n");

    private static string TimeOf(DateTimeOffset time) => time.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>A terminal obeys some signs: with them, a player could wipe what stands there, or write something else over it.</summary>
    private static string Plain(string text) => string.Concat(text.Select(sign => char.IsControl(sign) && sign != '\n' ? ' ' : sign));
}
