namespace BrindleCove.Framework.Ui.Texts;

/// <summary>A language the game can be played in.</summary>
public sealed class Language
{
    /// <summary>Two letters, such as "en".</summary>
    public string LanguageCode = "";

    /// <summary>As the language calls itself.</summary>
    public string Name = "";
}
