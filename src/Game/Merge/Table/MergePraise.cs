using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Game.Merge.Table;

/// <summary>A word for a good thing, whether it came so or was made.</summary>
public sealed class MergePraise
{
    private const int HighestPraise = 4;

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;

    /// <param name="place">On the board.</param>
    /// <param name="level">Of the thing; the first ones of a chain are nothing special.</param>
    public void Show(Vector3 place, int level)
    {
        if (level < 2) return;
        if (_localizationManager.FindLocalizedString($"merge.item.generate.amazing.{Math.Min(level, HighestPraise)}") is { } text)
            _tweenManager.CreateScreenTweenFromWorldPosition<PraiseTween>(
                place, Vector3.Zero, 1, new TextTweenData(text, PraiseTween.Blue));
    }
}
