using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Map.Items.Looks;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Buildings.Lighthouse;

/// <summary>
/// The beams of the lamp go round over land, sea and fog. With every shard they grow: a finger, a hand, a pair of them, the whole light.
/// </summary>
public sealed class LampBeams : Component
{
    private const float SecondsForTurn = 36;

    /// <summary>The first light goes out to sea.</summary>
    private const float FirstAngle = 2.6f;

    /// <summary>Over the fog.</summary>
    private const int OverFog = 900;

    /// <summary>Of the picture, in units.</summary>
    private const float PictureLength = 4.4f;

    /// <summary>
    /// The beams of each stage of the lamp: their angle from where it points, their length in units, how much wider than the picture they
    /// are, and their strength.
    /// </summary>
    private static readonly (float Angle, float Length, float Width, float Strength)[][] Stages =
    [
        [],
        [(0, 13, 1.3f, 1)],
        [(-0.34f, 10, 1, 0.85f), (-0.17f, 13, 1.1f, 0.95f), (0, 14, 1.1f, 1), (0.17f, 13, 1.1f, 0.95f), (0.4f, 9, 1, 0.8f)],
        [(0, 20, 2.6f, 0.95f), (MathF.PI, 15, 2.2f, 0.8f)],
        [(0, 28, 4, 1), (MathF.PI, 28, 4, 1)],
    ];

    /// <summary>They lie level, so that they seem shorter when they point towards us.</summary>
    private static readonly Quaternion Level = Quaternion.CreateFromAxisAngle(Vector3.UnitX, MathF.PI / 2);

    private readonly List<SpriteRenderer> _beams = [];
    private float _angle = FirstAngle;
    private float _quickSeconds;
    private double _quickUntil;
    private bool _isNight;

    /// <summary>How many shards the lamp has.</summary>
    public int Stage { get; set; } // these three are set by the template
    public string DayLook { get; set; } = "";

    /// <summary>
    /// With beams that stand still: the darkness would lie over those that go round. Those of the whole lamp are drawn by the night sky.
    /// </summary>
    public string NightLook { get; set; } = "";

    private (float Angle, float Length, float Width, float Strength)[] Shape => Stages[Math.Min(Stage, Stages.Length - 1)];

    protected override void OnCreate()
    {
        Listen<NightSignal>(signal =>
        {
            _isNight = signal.IsNight;
            Object.Get<SpriteRenderer>()!.ShowLate(MapItemBuilder.WorldAtlas, _isNight ? NightLook : DayLook);
            ShowBeams();
        });
        Listen<LampTurnSignal>(signal => (_quickSeconds, _quickUntil) = (signal.Seconds, Time.Now + signal.Seconds));
    }

    protected override void OnStart()
    {
        foreach (var (_, length, width, strength) in Shape)
        {
            var beam = new SceneObject("Beam", Transform).Add<SpriteRenderer>();
            beam.ShowLate(MapItemBuilder.WorldAtlas, "lamp-beam");
            (beam.SortingLayer, beam.Order, beam.Tint) = (MapLayers.Cloud, OverFog, Color.White.WithAlpha(strength));
            beam.Transform.LocalPosition = new(0, LightHouseBehaviour.LampHeight, 0);
            beam.Transform.LocalScale = new(length / PictureLength, width, 1);
            _beams.Add(beam);
        }

        Turn();
        ShowBeams();
    }

    protected override void OnUpdate()
    {
        var isQuick = Time.Now < _quickUntil; // a scene is about it, so that weak machines show it, too
        if (_isNight || (WorldMotion.IsReduced && !isQuick)) return;
        var seconds = isQuick ? _quickSeconds : SecondsForTurn;
        _angle = (_angle + (Time.Delta * MathF.Tau / seconds)) % MathF.Tau;
        Turn();
    }

    /// <summary>The night has beams of its own.</summary>
    private void ShowBeams()
    {
        foreach (var beam in _beams) beam.Enabled = !_isNight;
    }

    private void Turn()
    {
        for (var i = 0; i < _beams.Count; i++)
            _beams[i].Transform.Rotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, _angle + Shape[i].Angle) * Level;
    }
}
