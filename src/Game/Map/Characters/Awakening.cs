using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Map.Characters;

/// <summary>Who lay asleep on the map sits up, yawns and stands, where their picture was a moment ago.</summary>
public sealed class Awakening : IInitializable
{
    private const string Clip = "WakeUp";
    private const float SecondsToLook = 0.6f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;
    [Inject(Optional = true)] private readonly GoalView? _goalView = null;

    /// <summary>Somebody isn't on their feet yet.</summary>
    public bool IsPlaying { get; private set; }

    public void Initialize() => _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);

    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        if (!signal.IsCompletelyRemoved || !signal.MapItem.IsAlive() || signal.MapItem.Object.Get<SleeperBehaviour>() is not { } sleeper)
            return;
        var feet = signal.MapItem.Definition.Rect.Position;
        var head = feet + new Vector2I(0, 1); // farther from whoever woke them
        var place = IsFree(head) && (IsSeen(head) || !IsFree(feet) || !IsSeen(feet)) ? head : feet;
        var model = _characterModelFactory.Create(sleeper.Character, place, CharacterFacing.LeftDown.ToRotation());
        IsPlaying = true;
        _goalView?.Uncover([new(place.X, 0, place.Y)], SecondsToLook);
        _characterManager.SpawnCharacter(model, character =>
        {
            if (character == null) IsPlaying = false;
            else _characterAnimationManager.PlayCustomStartAnimation(character, Clip, () => IsPlaying = false);
        });
    }

    private bool IsFree(Vector2I cell) => !_characterManager.HasCharacter(cell);

    /// <summary>Nobody stands right before them.</summary>
    private bool IsSeen(Vector2I cell) => IsFree(cell - new Vector2I(1, 1)) && IsFree(cell - new Vector2I(2, 2));
}
