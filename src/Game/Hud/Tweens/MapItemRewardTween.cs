namespace BrindleCove.Game.Hud.Tweens;

/// <summary>Icons from the island, such as those of a cleared item, fan out by their order before they sail.</summary>
public sealed class MapItemRewardTween : JumpingRewardTween
{
    private const int Upwards = 270;

    /// <summary>They are thrown up and land a little higher than they started.</summary>
    public MapItemRewardTween() => YCurve =
        new(new(0, 0), new(0.4f, 5, Ease.OutQuad), new(0.8f, 0.9f, Ease.InQuad), new(0.9f, 1.6f, Ease.OutQuad), new(1, 1, Ease.InQuad));

    public float YSpread { get; set; } = -5;

    /// <summary>Degrees from one icon to the next.</summary>
    public int OffsetAngle { get; set; } = 20;

    /// <summary>After so many icons the fan begins anew. 0: it never does; -1: there is none, and all go straight up.</summary>
    public int ModValue { get; set; } = 10;

    protected override Vector2 FindJump()
    {
        var (sin, cos) = MathF.SinCos(FindAngle(TweenOrder) * MathF.PI / 180);
        return new(XSpread * cos, YSpread * sin);
    }

    /// <summary>The first one straight up, the others to both sides in turn.</summary>
    private int FindAngle(int order)
    {
        var place = ModValue switch
        {
            -1 => 0,
            0 => order,
            _ => order % ModValue,
        };
        var step = (place + 1) / 2;
        return Upwards + ((place % 2 == 1 ? -step : step) * OffsetAngle);
    }
}
