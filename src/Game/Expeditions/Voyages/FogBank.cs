using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items.Looks;

namespace BrindleCove.Game.Expeditions.Voyages;

/// <summary>What one sails through between two islands: it hides the change, and asks nobody to look at it.</summary>
public sealed class FogBank : Component
{
    private const float Width = 1920;
    private const float Height = 1080;
    private const int Rows = 8;
    private const int CloudsInRow = 4;
    private const float CloudWidth = 1100;
    private const float SmallestCloud = 0.7f;

    /// <summary>In a second. The clouds reach far enough for a long way.</summary>
    private const float Drift = 36;
    private const float FarthestDrift = 400;

    private static readonly Color Depth = new(0.86f, 0.88f, 0.985f);

    private readonly List<Image> _clouds = [];
    private RectTransform _bank = null!; // set when it is built
    private bool _isDrawn;

    public static FogBank AddTo(Builder builder, Component parent)
    {
        var ground = builder.New<Image>("Fog", parent.Transform).Sized(Width, Height);
        (ground.Color, ground.TakesTouches) = (Depth, false);
        var fog = ground.Object.Add<FogBank>();
        fog._bank = builder.Group(ground, "Clouds").Sized(Width + FarthestDrift, Height).At(Align.MiddleLeft);
        var places = new Random(Rows);
        for (var i = 0; i < Rows * CloudsInRow; i++)
        {
            var width = CloudWidth * float.Lerp(SmallestCloud, 1, places.NextSingle());
            var place = new Vector2(
                ((i % CloudsInRow) + places.NextSingle()) * (Width + FarthestDrift) / CloudsInRow,
                ((i / CloudsInRow) + places.NextSingle()) * Height / Rows); // the near ones hide the others' feet
            var cloud = builder.New<Image>("Cloud", fog._bank).Sized(width, width / 2);
            (cloud.KeepsAspect, cloud.TakesTouches, cloud.Enabled) = (true, false, false);
            fog._clouds.Add(cloud.CenteredAt(Align.UpperLeft, place.X, -place.Y));
        }

        return fog;
    }

    /// <summary>The map has the same clouds, so they are there at once.</summary>
    protected override void OnEnable()
    {
        _bank.AnchoredPosition = default;
        if (_isDrawn) return;
        _isDrawn = true;
        foreach (var (i, cloud) in _clouds.Index())
        {
            var name = CloudsController.SwellSprites[i % CloudsController.SwellSprites.Length];
            Assets.Load<Sprite>(MapItemBuilder.WorldAtlas, name, sprite =>
            {
                if (cloud.IsAlive()) (cloud.Sprite, cloud.Enabled) = (sprite, sprite != null);
            });
        }
    }

    protected override void OnUpdate()
    {
        if (_bank.AnchoredPosition.X > -FarthestDrift) _bank.AnchoredPosition -= new Vector2(Drift * Time.Delta, 0);
    }
}
