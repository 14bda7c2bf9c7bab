using BrindleCove.Framework.Data;
using BrindleCove.Game.Hud.Tweens;

namespace BrindleCove.Tools.Designer.Flight;

/// <summary>Lets copies of an icon fly to their goal from wherever one presses.</summary>
public sealed class TestBezierTweenManager : Component, IPointerDown
{
    private const float EndShare = 0.65f;

    private TweenSettings _kind = null!; // set by Choose

    /// <summary>Kinds that sail in a bow.</summary>
    public static IReadOnlyList<TweenSettings> Kinds { get; } =
        [.. TweenTemplates.All.Where(settings => settings.Kind.IsSubclassOf(typeof(JumpingRewardTween)))];

    /// <summary>The sample. It stays out of sight; whatever is changed in it holds for all that set out later.</summary>
    public JumpingRewardTween TweenObject { get; private set; } = null!; // set by Choose

    public RectTransform Icons { get; set; } = null!; // both are set by the scene
    public RectTransform Target { get; set; } = null!;

    /// <summary>The whole way of a reward, from the hop to the counter, and not only the flight.</summary>
    public bool TestRewardTween { get; set; }

    /// <summary>So many icons bring the reward.</summary>
    public int tweenCount { get; set; } = 1;

    public IReadOnlyList<FlightNumber> Numbers { get; private set; } = [];

    /// <summary>The bow grows with the distance between these two.</summary>
    public bool CanFly => TweenObject.SplineComponent.maxDiffX > TweenObject.SplineComponent.minDiffX;

    /// <summary>Begins with the numbers that this kind has in the game.</summary>
    public void Choose(TweenSettings kind)
    {
        TweenObject.Alive()?.Object.Destroy();
        (_kind, Numbers) = (kind, FlightNumber.Of(kind.Kind));
        TweenObject = Make(null);
        TweenObject.Object.SetActive(false);
    }

    public void OnPointerDown(PointerEvent e)
    {
        if (!CanFly) return;
        var place = new Vector3(e.Position, 0);
        if (TestRewardTween)
        {
            for (var i = 0; i < tweenCount; i++) SendReward(Copy(place), i);
            return;
        }

        var icon = Copy(place);
        icon.SplineComponent.Fly(icon, Target.Position, icon.SplineComponent.duration, () => { });
    }

    private void SendReward(JumpingRewardTween icon, int order) => Tween.Delay(
        order * TweenObject.TimeBetweenTweens, () => icon.Init(order, Target.Position, () => icon.Object.Destroy())).Unscaled().On(icon);

    private JumpingRewardTween Copy(Vector3 place)
    {
        var copy = Make(place);
        foreach (var number in Numbers) number.Write(copy, number.Read(TweenObject));
        return copy;
    }

    private JumpingRewardTween Make(Vector3? place)
    {
        var icon = (JumpingRewardTween)_kind.Tween.Create(Icons, place);
        icon.SetData(new ScalableRewardTweenData(
            new ExchangeData(ExchangeType.Score, ScoreType.Coin, 1), _kind.Size, _kind.Size * EndShare,
            loadSprite: (image, _) => image.Sprite = Pictures.Icon("coin")));
        icon.TweenText!.Object.SetActive(false);
        return icon;
    }
}
