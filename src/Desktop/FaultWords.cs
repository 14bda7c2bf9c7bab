using System.Globalization;

namespace BrindleCove.Desktop;

/// <summary>What the player reads when the game has no voice of its own: before its texts are loaded, or after a fault.</summary>
/// <param name="language">That of the desktop. The game soon sets another one for all that it writes.</param>
public sealed class FaultWords(CultureInfo language)
{
    /// <summary>The reason follows.</summary>
    public string BadStart => Choose("Brindle Cove can't start like this.", "So kann Brindle Cove nicht starten.");

    /// <inheritdoc cref="BadStart"/>
    public string NoWindow => Choose(
        "Brindle Cove can't open a window on this desktop.", "Brindle Cove kann auf diesem Desktop kein Fenster öffnen.");

    public string SilentGame => Choose(
        "Another game with the same saves neither answers nor ends.",
        "Ein anderes Spiel mit denselben Spielständen antwortet nicht und endet auch nicht.");

    /// <summary>The first that is missing follows.</summary>
    public string MissingFiles => Choose(
        "Some of its own files are missing. Please install it again. Your save is safe.",
        "Einige seiner eigenen Dateien fehlen. Bitte installiere es noch einmal. Dein Spielstand ist sicher.");

    public string LastTime => Choose(
        "Last time, Brindle Cove ended in the middle of play. Your game is kept up to its last save.\n"
        + "If it happens again, this file may tell why:",
        "Beim letzten Mal endete Brindle Cove mitten im Spiel. Dein Spielstand ist bis zum letzten Speichern erhalten.\n"
        + "Wenn es wieder vorkommt, steht vielleicht hier, warum:");

    public string JustNow => Choose(
        "Something went wrong, and Brindle Cove has to end. Your game is kept up to its last save.\n"
        + "What happened is written here:",
        "Etwas ist schiefgegangen, und Brindle Cove muss enden. Dein Spielstand ist bis zum letzten Speichern erhalten.\n"
        + "Was geschah, steht hier:");

    private string Choose(string english, string german) => language.TwoLetterISOLanguageName == "de" ? german : english;
}
