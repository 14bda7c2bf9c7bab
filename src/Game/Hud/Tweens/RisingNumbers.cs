using BrindleCove.Framework.Ui.Arranging;

namespace BrindleCove.Game.Hud.Tweens;

/// <summary>
/// What has just been earned on the island and rises there. Nobody could read a remark behind it, nor one number behind another.
/// </summary>
public sealed class RisingNumbers
{
    private readonly List<RisingNumber> _all = [];

    /// <summary>In the first column that is free: what else is earned there a moment later catches up with it.</summary>
    /// <param name="start">Where it was earned, in pixels.</param>
    /// <param name="origin">The same on the map. None: it was earned on the screen.</param>
    /// <param name="room">That a number takes.</param>
    public RisingNumber Add(Vector3 start, SeenPlace? origin, float room)
    {
        var column = 0;
        while (_all.Exists(other => other.Column == column && Vector3.Distance(other.Place, start) < room)) column++;
        var number = new RisingNumber(start, origin, column);
        _all.Add(number);
        return number;
    }

    public void Remove(RisingNumber number) => _all.Remove(number);

    /// <param name="pixels">A part of the screen.</param>
    public bool IsAnyIn(Rect pixels)
    {
        foreach (var number in _all)
        {
            if (number.Tween is { } tween && tween.IsAlive() && tween.Object.ActiveInHierarchy
                && UIUtils.GetWorldRect(tween.RectTransform).Overlaps(pixels)) return true;
        }

        return false;
    }
}

public sealed class RisingNumber(Vector3 start, SeenPlace? origin, int column)
{
    /// <summary>Where it was earned, as the view lies now.</summary>
    public Vector3 Place => origin?.OnScreen ?? start;
    public int Column => column;

    /// <summary>None until it has set off.</summary>
    public EarnedTween? Tween { get; set; }
}
