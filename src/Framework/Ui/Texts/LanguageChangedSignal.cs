namespace BrindleCove.Framework.Ui.Texts;

/// <summary>Texts are to be read again.</summary>
public sealed record LanguageChangedSignal(string ActiveLanguageCode);
