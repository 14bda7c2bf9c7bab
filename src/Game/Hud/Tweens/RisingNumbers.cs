using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Knows where numbers rise over the island. Nobody could read a remark behind them.</summary>
public sealed class RisingNumbers
{
    private readonly List<EarnedTween> _rising = [];

    public void Add(EarnedTween number) => _rising.Add(number);
    public void Remove(EarnedTween number) => _rising.Remove(number);

    /// <param name="pixels">A part of the screen.</param>
    public bool IsAnyIn(Rect pixels)
    {
        foreach (var number in _rising)
        {
            if (number.IsAlive() && number.Object.ActiveInHierarchy
                && UIUtils.GetWorldRect(number.RectTransform).Overlaps(pixels)) return true;
        }

        return false;
    }
}
