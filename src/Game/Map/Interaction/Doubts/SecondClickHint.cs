using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Map.Bubbles;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Interaction.Doubts;

/// <summary>
/// A finger's first tap only shows a price. Whoever looks at one thing after the other and clears none waits in vain for something to
/// happen, so the price says what to do; until they have once done it since the game began.
/// </summary>
public sealed class SecondClickHint
{
    private const int LooksUntilHelp = 3;
    private const float SecondsToRead = 3.5f;

    [Inject] private readonly TooltipComponent _tooltipComponent = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private readonly HashSet<string?> _lookedAt = [];
    private string? _told;
    private bool _isKnown;

    /// <summary>The player has clicked a thing, and its bubble has come.</summary>
    public void Look(MapItem item, BasicMapItemInteractionUI? bubble)
    {
        if (_isKnown || bubble == null) return;
        _lookedAt.Add(item.Definition.Id);
        if (_lookedAt.Count >= LooksUntilHelp) Tell(bubble, _localizationManager.GetLocalizedString("bubble.clickagain"), SecondsToRead);
    }

    /// <summary>However well they know it: here one click did less than elsewhere.</summary>
    public void Tell(BasicMapItemInteractionUI? bubble, string text, float seconds)
    {
        if (bubble == null) return;
        var (item, place) = (bubble.MapItem, UIUtils.GetWorldRect(bubble.Face));
        _tooltipComponent.ShowAt(() => IsStillThere() ? place = UIUtils.GetWorldRect(bubble.Face) : place, text, seconds);
        _told = _tooltipComponent.Text.Text;

        bool IsStillThere() => bubble.IsAlive() && bubble.MapItem == item; // once it has gone, it may come back over another thing
    }

    /// <summary>A second click would do something else by now. What anybody has said since then stays.</summary>
    public void TakeBack()
    {
        if (_tooltipComponent.Text.Text == _told) _tooltipComponent.Hide();
    }

    /// <summary>They have had something cleared.</summary>
    public void Learn() => _isKnown = true;
}
