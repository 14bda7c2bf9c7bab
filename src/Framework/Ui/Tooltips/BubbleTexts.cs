namespace BrindleCove.Framework.Ui.Tooltips;

/// <summary>What a bubble says. An empty text is left out.</summary>
public sealed record BubbleTexts(string? NameText, string? InfoText = null, string? SubInfoText = null);

/// <summary>The same as keys, each with the values of its placeholders.</summary>
public sealed record BubbleTextLocalizations(
    string? NameKey, string[]? NameReplacements = null,
    string? InfoKey = null, string[]? InfoReplacements = null,
    string? SubInfoKey = null, string[]? SubInfoReplacements = null);
