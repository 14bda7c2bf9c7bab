using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Infos;

namespace BrindleCove.Game.Map.Interaction;

/// <summary>
/// What costs a good part of all that the player has, or looks as if it should stay and wouldn't, is cleared only after a question, whatever
/// the mouse does.
/// </summary>
public sealed class ClearingDoubts
{
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;

    private readonly ClickQuestion _question = new();
    private MapItem? _item;

    /// <summary>The text of it. None once they have had time to read it and click again, or if a quest or a wish has sent them there.</summary>
    public string? FindQuestion(MapItem item)
    {
        if (item == _item && _question.IsRead) return null;
        var info = _mapItemInfoManager.GetInfo(item.Definition);
        var question = info is { IsTreasure: true } ? "bubble.clickagain"
            : info is { PickedPictures.Count: 0 } && _ornaments.Contains(item) ? "bubble.ornament" : null;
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
}
