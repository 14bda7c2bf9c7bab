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
    /// <summary>Whoever clicks again sooner hasn't read it.</summary>
    private const float SecondsToRead = 0.5f;

    /// <summary>Later they have forgotten what they were asked.</summary>
    private const float SecondsToAnswer = 10;

    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly Ornaments _ornaments = null!;
    [Inject] private readonly IOpenTasks _openTasks = null!;

    private (double At, MapItem? Item) _question;

    /// <summary>The text of it. None once they have had time to read it and click again, or if a quest has sent them there.</summary>
    public string? FindQuestion(MapItem item)
    {
        if (IsAskedAbout(item) && Time.UnscaledNow >= _question.At + SecondsToRead) return null;
        var question = _mapItemInfoManager.GetInfo(item.Definition) is { IsTreasure: true } ? "bubble.clickagain"
            : _ornaments.Contains(item) ? "bubble.ornament" : null;
        return question != null && _openTasks.AskFor(item) ? null : question;
    }

    public bool IsAskedAbout(MapItem item) => item == _question.Item && Time.UnscaledNow < _question.At + SecondsToAnswer;

    /// <summary>Who is asked once more about the same thing needn't read it anew.</summary>
    public void Ask(MapItem item)
    {
        if (!IsAskedAbout(item)) _question = (Time.UnscaledNow, item);
    }

    public void Forget() => _question = default;
}
