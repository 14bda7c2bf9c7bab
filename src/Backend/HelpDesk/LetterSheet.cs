using System.Globalization;

namespace BrindleCove.Backend.HelpDesk;

/// <summary>What players have written, and reported of each other, for the screen of whoever looks after the backend.</summary>
internal static class LetterSheet
{
    public static string Of(Question letter)
    {
        var facts = letter.Facts.Select(fact => Indent($"  {fact.Key}: {fact.Value}"));
        var answer = letter.Answer == null ? "" : $"--> {letter.Answer}\n";
        return Plain($"{letter.Id}  {TimeOf(letter.Written)}  {letter.Player}\n{Indent(letter.Text)}{string.Concat(facts)}{answer}");
    }

    public static string Of(ReportedLine line) =>
        Plain($"{TimeOf(line.Reported)}  {line.Reporter} reports what {line.Player} said:\n{Indent(line.Text)}");

    private static string TimeOf(DateTimeOffset time) => time.ToLocalTime().ToString("yyyy-MM-dd HH:mm", CultureInfo.InvariantCulture);

    /// <summary>Else a player could write what looks like the letter of another, or like an answer.</summary>
    private static string Indent(string written) => $"  {written.Replace("\n", "\n  ", StringComparison.Ordinal)}\n";

    /// <summary>A terminal obeys some signs: with them, a player could wipe what stands there, or write something else over it.</summary>
    private static string Plain(string text) => string.Concat(text.Select(sign => char.IsControl(sign) && sign != '\n' ? ' ' : sign));
}
