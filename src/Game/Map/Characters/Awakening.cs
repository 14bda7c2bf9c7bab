using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;

namespace BrindleCove.Game.Map.Characters;

/// <summary>Who lay asleep on the map sits up, yawns and stands, where their picture was a moment ago.</summary>
public sealed class Awakening : IInitializable
{
    private const string Clip = "WakeUp";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;

    /// <summary>Somebody isn't on their feet yet.</summary>
    public bool IsPlaying { get; private set; }

    public void Initialize() => _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);

    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        if (!signal.IsCompletelyRemoved || !signal.MapItem.IsAlive() || signal.MapItem.Object.Get<SleeperBehaviour>() is not { } sleeper)
            return;
        var feet = signal.MapItem.Definition.Rect.Position;
        var head = feet + new Vector2I(0, 1); // farther from whoever woke them
        var model = _characterModelFactory.Create(
            sleeper.Character, _characterManager.HasCharacter(head) ? feet : head, CharacterFacing.LeftDown.ToRotation());
        IsPlaying = true;
        _characterManager.SpawnCharacter(model, character =>
        {
            if (character == null) IsPlaying = false;
            else _characterAnimationManager.PlayCustomStartAnimation(character, Clip, () => IsPlaying = false);
        });
    }
}
