using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Placing;

/// <summary>Shows whether something may be put here: light round the cells, and four arrows that say it can be moved.</summary>
public sealed class MapItemDragItemIndicator : Component
{
    private const float ArrowHeight = 0.62f;
    private const float PulseSeconds = 0.5f;
    private const float PulseWay = 0.22f;

    private readonly List<(Transform Arrow, Vector3 Place, Vector3 Outwards)> _arrows = [];

    public Color Color { get; set; }
    public GroundLight Base { get; set; } = null!; // all are set by the template
    public Transform TopLeftArrow { get; set; } = null!;
    public Transform TopRightArrow { get; set; } = null!;
    public Transform BottomLeftArrow { get; set; } = null!;
    public Transform BottomRightArrow { get; set; } = null!;

    public static Template<MapItemDragItemIndicator> Template(Color color) => new(nameof(MapItemDragItemIndicator), b =>
    {
        var indicator = b.New<MapItemDragItemIndicator>(nameof(MapItemDragItemIndicator));
        indicator.Color = color;
        indicator.Base = b.New<GroundLight>(nameof(Base), indicator.Transform);
        // Along y the ground rises to the upper left of the screen, along x to the upper right.
        indicator.TopLeftArrow = Arrow(b, indicator, 243.4f);
        indicator.TopRightArrow = Arrow(b, indicator, 116.6f);
        indicator.BottomLeftArrow = Arrow(b, indicator, -63.4f);
        indicator.BottomRightArrow = Arrow(b, indicator, 63.4f);
        return indicator;
    });

    /// <summary>Fits it to a rectangle of cells. Its own place is the middle of the lowest one.</summary>
    public void Set(int width, int height)
    {
        Base.Transform.LocalPosition = new(-0.5f, 0, -0.5f);
        Base.Shine(new(width, height), Color);
        var (middleX, middleY) = ((width / 2f) - 0.5f, (height / 2f) - 0.5f);
        _arrows.Clear();
        _arrows.Add((TopLeftArrow, new(middleX, 0, height), Vector3.UnitZ));
        _arrows.Add((TopRightArrow, new(width, 0, middleY), Vector3.UnitX));
        _arrows.Add((BottomRightArrow, new(middleX, 0, -1), -Vector3.UnitZ));
        _arrows.Add((BottomLeftArrow, new(-1, 0, middleY), -Vector3.UnitX));
        Move(0);
    }

    protected override void OnEnable() =>
        Tween.Value(0f, 1f, PulseSeconds, Move).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo).On(this);

    protected override void OnDisable() => Tween.Kill(this);

    private void Move(float share)
    {
        foreach (var (arrow, place, outwards) in _arrows) arrow.LocalPosition = place + (outwards * (share * PulseWay));
    }

    private static Transform Arrow(Builder b, MapItemDragItemIndicator indicator, float degrees)
    {
        var arrow = b.New<SpriteRenderer>("Arrow", indicator.Transform);
        (arrow.Sprite, arrow.SortingLayer) = (Pictures.Ui("guide-arrow"), MapLayers.MapUI);
        arrow.Transform.LocalRotation =
            MapConstants.CameraLookRotation * Quaternion.CreateFromAxisAngle(Vector3.UnitZ, float.DegreesToRadians(degrees));
        arrow.Transform.LocalScale = new(ArrowHeight / arrow.Sprite.Area.Height);
        return arrow.Transform;
    }
}
