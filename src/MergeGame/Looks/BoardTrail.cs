using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Looks;

/// <summary>The light that a thing leaves behind on its way to its cell. It goes by itself.</summary>
public sealed class BoardTrail : Component
{
    public const string Template = "Effects/Trail";

    public static readonly ParticleEffect Light = new()
    {
        Loops = true,
        Rate = 45,
        Area = new(-0.08f, -0.08f, 0.16f, 0.16f),
        Life = new(0.25f, 0.4f),
        Speed = new(0.05f, 0.25f),
        Turn = new(0, 90),
        SizeOverLife = new(new(0, 1), new(1, 0.2f)),
    };

    private Transform? _leader;

    public ParticleEmitter Emitter { get; set; } = null!; // set by the template

    /// <param name="thing">The view of a thing that has just been made. That of the one before may still lie in the same cell.</param>
    /// <param name="seconds">How long it flies.</param>
    public static void Follow(Component thing, float seconds)
    {
        if (thing.Object.GetBelow<TileAnimationView>() is not { } view) return;
        var container = TileMap.Instance.BoardContainer;
        var trail = MergeHost.Templates.InstantiatePrefab<BoardTrail>(Template, container.ToLocal(thing.Transform.Position), container);
        trail._leader = view.TileContainer.Transform;
        trail.Emitter.Play();
        Tween.Delay(seconds, () => trail.Emitter.Stop()).On(trail);
        trail.Object.Destroy(seconds + Light.Life.Max);
    }

    protected override void OnLateUpdate()
    {
        if (_leader.IsAlive()) Transform.Position = _leader.Position;
    }
}
