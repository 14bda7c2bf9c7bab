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
    private bool _isKnown;

    /// <summary>The player has clicked a thing, and its bubble has come.</summary>
    public void Look(MapItem item, BasicMapItemInteractionUI? bubble)
    {
        if (_isKnown || bubble == null) return;
        _lookedAt.Add(item.Definition.Id);
        if (_lookedAt.Count >= LooksUntilHelp) Tell(bubble, _localizationManager.GetLocalizedString("bubble.clickagain"));
    }

    /// <summary>However well they know it: here one click did less than elsewhere.</summary>
    public void Tell(BasicMapItemInteractionUI? bubble, string text)
    {
        if (bubble != null) _tooltipComponent.ShowAt(bubble.Face, text, SecondsToRead);
    }

    /// <summary>They have had something cleared.</summary>
    public void Learn() => _isKnown = true;
}
