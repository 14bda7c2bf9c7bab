/*
 * Lists the stored preferences, each with a button that copies and logs it. Prepare reads them
 * once, covers the secret ones and builds every button from that snapshot, so a later change shows
 * only after Prepare has run again. Short values come first and long ones after a warning.
 */
using System.Globalization;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>The game's preferences on this device, among them a copy of the save. Whatever one could log in with stays covered.</summary>
public sealed class CheatPlayerPrefs : BaseCheat
{
    /// <summary>
    /// A value of 63 characters still goes among the short ones, one of 64 below the warning.
    /// </summary>
    private const int LongValue = 64;
    private const string Covered = "***";

    /// <summary>With one of these anybody could play as this player, or read and change their save.</summary>
    private static readonly string[] SecretWords =
        ["UniqueIdentifier", "Installation", "UserDetail", "Token", "Secret", "NONCE", "Password"];

    public CheatPlayerPrefs() => this.SetCheatDepartment(CheatForDepartment.Dev);

    public override string Icon => "harbour-book";

    public override void Prepare()
    {
        // Covered here, before anything is built from the values, so screen, clipboard and log get
        // the same "***".
        var values = Preferences.All().Select(pair => (pair.Key, Value: Show(pair.Key, pair.Value))).ToList();
        var all = string.Concat(values.Select(pair => Line(pair.Key, pair.Value)));
        this.SetDescription("Button Warning", "Buttons copy relevant values to clipboard and prints it on the console.");
        this.SetButtonArgument("Print and Copy All", () => PrintAndCopy(all));
        // Runs on through both loops. Each value field is labelled "Value: ", and only the unseen
        // number keeps their keys apart.
        var number = 1;
        foreach (var (key, value) in values.Where(pair => pair.Value.Length < LongValue)) Add(key, value, number++);
        this.SetDescription("Long Value Warning", "Values below may be too long to display properly.");
        foreach (var (key, value) in values.Where(pair => pair.Value.Length >= LongValue)) Add(key, value, number++);
    }

    public override void ApplyCheat() { }

    private void Add(string key, string value, int number)
    {
        this.SetButtonArgument(key, () => PrintAndCopy(Line(key, value)));
        this.SetStringArgument(PlainLines.Unseen($"{number}") + "Value: ", value);
    }

    /// <summary>
    /// One word anywhere in the key is enough, in any case: "myTOKENold" is covered by "Token".
    /// </summary>
    private static string Show(string key, object value) =>
        Array.Exists(SecretWords, word => key.Contains(word, StringComparison.OrdinalIgnoreCase))
        ? Covered
        : Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    private static string Line(string key, string value) => $"{key}\n{value}\n";

    private static void PrintAndCopy(string text)
    {
        App.Copy(text);
        App.Log(LogKind.Info, text);
    }
}
