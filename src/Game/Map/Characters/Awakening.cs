using BrindleCove.Game.Map.Cells;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Clearing;
using BrindleCove.Game.Map.Items.Behaviours;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Map.Characters;

/// <summary>
/// Who lay asleep on the map sits up, yawns and stands, where their picture was a moment ago. The save knows nothing of that: without a
/// scene that follows and places them, they may be gone at the next visit.
/// </summary>
public sealed class Awakening : IInitializable
{
    private const string Clip = "WakeUp";

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject(Optional = true)] private readonly GoalView? _goalView = null;

    /// <summary>Somebody isn't on their feet yet.</summary>
    public bool IsPlaying { get; private set; }

    public void Initialize() => _signalBus.Subscribe<MapItemRemoveProcessEndedSignal>(OnRemoveProcessEnded);

    private void OnRemoveProcessEnded(MapItemRemoveProcessEndedSignal signal)
    {
        if (!signal.IsCompletelyRemoved || !signal.MapItem.IsAlive() || signal.MapItem.Object.Get<SleeperBehaviour>() is not { } sleeper)
            return;
        var place = FindPlace(signal.MapItem.Definition.Rect.Position);
        var model = _characterModelFactory.Create(sleeper.Character, place, CharacterFacing.LeftDown.ToRotation());
        IsPlaying = true;
        _goalView?.Uncover([CellPlaces.CenterOf(place)]);
        _characterAnimationManager.Prepare(model.TemplateName, Clip, () => _characterManager.SpawnCharacter(model, character =>
        {
            if (character == null)
            {
                IsPlaying = false;
                return;
            }

            _characterAnimationManager.PlayCustomStartAnimation(character, Clip, () => IsPlaying = false);
            character.AnimationController.BeginAtOnce(); // or they would stand there first, wide awake
        }));
    }

    /// <summary>At their head, their feet or their side: where whoever has woken them hides least of them.</summary>
    private Vector2I FindPlace(Vector2I feet)
    {
        var map = _mapLoadManager.GetActiveMapIndex()!;
        return new[] { feet + new Vector2I(0, 1), feet, feet + new Vector2I(1, 0) }
            .Where(cell => cell == feet
                || _navigationManager.IsCellInNavGroup(map, cell, NavigationGroupType.Reachable, allowDirtiedMap: true))
            .MinBy(cell => _characterManager.Present.Select(other => Crowds.Of(other.GetModel().CellPosition - cell))
                .DefaultIfEmpty().Max());
    }
}
