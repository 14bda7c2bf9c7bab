using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// What costs a good part of all that the player has, or looks as if it should stay, is cleared only after a question, whatever the mouse
/// does.
/// </summary>
public sealed class ClearingDoubts
{
    /// <summary>Before the name of a thing: the same question in words of its own.</summary>
    private const string Ornament = "bubble.ornament";

    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly ClickQuestion _question = new();
    private MapItem? _item;

    /// <summary>The text of it. None once they have had time to read it and click again, or if a quest or a wish has sent them there.</summary>
    public string? FindQuestion(MapItem item)
    {
        if (item == _item && _question.IsRead) return null;
        var question = _mapItemInfoManager.GetInfo(item.Definition) is { IsTreasure: true } ? "bubble.clickagain"
            : _ornaments.Contains(item) ? AskAboutOrnament(item) : null;
        return question != null && _openTasks.AskFor(item) ? null : question;
    }

    public bool IsAskedAbout(MapItem item) => item == _item && _question.IsOpen;

    public void Ask(MapItem item)
    {
        if (item != _item) Forget();
        _item = item;
        _question.Ask();
    }

    public void Forget()
    {
        _item = null;
        _question.Forget();
    }

    private string AskAboutOrnament(MapItem item)
    {
        var ownWords = $"{Ornament}.{item.Definition.ItemSubType}";
        return _localizationManager.GetLocalizedString(ownWords) == ownWords ? Ornament : ownWords;
    }
}
