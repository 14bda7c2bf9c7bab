using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>
/// A treasure, what looks as if it should stay and wouldn't, or what may only have been clicked for a closer look, is cleared only after a
/// question, also with a mouse; but at once if a quest or a wish asks for it.
/// </summary>
public sealed class ClearingDoubts
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly ClickQuestion _question = new();

    /// <summary>Pictures of which one was cleared after its question. Whoever clears twenty of them hears the joke once.</summary>
    private readonly HashSet<string> _knownCuriosities = [];

    private MapItem? _item;

    /// <summary>What to say. None if there is no doubt, or once they have read it and click again.</summary>
    public string? FindQuestion(MapItem item)
    {
        if ((item == _item && _question.IsRead) || _mapItemInfoManager.GetInfo(item.Definition) is not { } info) return null;
        var picture = Ornaments.PictureOf(item) ?? "";
        var hasSomethingToSee = (info.PickedPictures.Count == 0 && _ornaments.Contains(item))
            || (info.Curiosities.Contains(picture) && !_knownCuriosities.Contains(picture));
        if ((!info.IsTreasure && !hasSomethingToSee) || _openTasks.AskFor(item)) return null;
        var clickAgain = _localizationManager.GetLocalizedString("bubble.clickagain");
        return hasSomethingToSee ? $"{_localizationManager.GetLocalizedString(WordsFor(picture))}\n{clickAgain}" : clickAgain;
    }

    public bool IsAskedAbout(MapItem item) => item == _item && _question.IsOpen;

    public void Ask(MapItem item)
    {
        if (item != _item) Forget();
        _item = item;
        _question.Ask();
    }

    /// <summary>They want it cleared.</summary>
    public void Settle(MapItem item)
    {
        if (item == _item && Ornaments.PictureOf(item) is { } picture) _knownCuriosities.Add(picture);
        Forget();
    }

    public void Forget()
    {
        _item = null;
        _question.Forget();
    }

    /// <summary>The key of what there is to say about a picture.</summary>
    internal static string WordsFor(string picture) => "look." + picture;
}
