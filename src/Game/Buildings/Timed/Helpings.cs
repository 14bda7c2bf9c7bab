using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Shop.Bank;

namespace BrindleCove.Game.Buildings.Timed;

/// <summary>Hands out what lets things grow faster. Who tries again and again without any wants to know where there is more.</summary>
/// <param name="tooltip">Says that there is none.</param>
/// <param name="bankPopupOpener">Shows where there is more.</param>
/// <param name="missingText">What the player is told first.</param>
/// <param name="source">Who sends them to the bank.</param>
public sealed class Helpings(
    TooltipComponent tooltip, IBankPopupOpener bankPopupOpener, string missingText, BankPopupShowSource source, int tryThatOpensBank = 4)
{
    private const double SecondsBetween = 1;

    private object? _lastFertilizerModel;
    private double _lastTime;
    private bool _hasRunOut;
    private int _fertilizerTooltipCount;

    /// <summary>There is some, so nobody has tried in vain.</summary>
    public void Begin() => (_hasRunOut, _fertilizerTooltipCount) = (false, 0);

    /// <summary>One a second for the same taker, at once for another. An empty hand tries once more, so that this is said.</summary>
    /// <param name="left">How many there are before this one.</param>
    public bool IsDue(object taker, int left)
    {
        if (_hasRunOut || (taker == _lastFertilizerModel && Time.Now - _lastTime < SecondsBetween)) return false;
        (_lastFertilizerModel, _lastTime, _hasRunOut) = (taker, Time.Now, left == 0);
        return true;
    }

    public void TellMissing()
    {
        if (++_fertilizerTooltipCount < tryThatOpensBank)
        {
            tooltip.AnimateShow(missingText);
            return;
        }
        _fertilizerTooltipCount = 0;
        bankPopupOpener.Open(source, ScoreType.Gem);
    }
}
