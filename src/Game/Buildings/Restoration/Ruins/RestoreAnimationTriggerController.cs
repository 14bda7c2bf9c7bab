using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Idling;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clearing.Sequences;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Buildings.Restoration.Ruins;

/// <summary>Lets somebody from the story walk to a building and put the last hand to it.</summary>
public sealed class RestoreAnimationTriggerController : Component
{
    /// <summary>Who hasn't come by then works where they are: the building must not wait for them for ever.</summary>
    private const float MostSecondsOfWalk = 6;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject(Optional = true)] private readonly IHudController? _hudController = null;
    [Inject(Optional = true)] private readonly ICutscenePlayQueue? _cutscenePlayQueue = null;

    private string? _lockName;
    private CharacterController? _called;

    public MapItem MapItem { get; set; } = null!; // all are set by the template
    public StatePlayer? itemAnimator { get; set; }
    public string ObjectAnimationName { get; set; } = "";
    public string CharacterAnimationName { get; set; } = "";

    /// <summary>The template of the character.</summary>
    public string CharacterName { get; set; } = "";

    /// <summary>Whoever works takes its place in the order of drawing; none: they stand before or behind the building as ever.</summary>
    public Renderer? ReferenceRendererForSorting { get; set; }

    /// <summary>Seconds of real time until the building begins to change.</summary>
    public float SkeletonDelay { get; set; } = 3;

    /// <param name="finishCallback">The character is done, isn't on this island, or plays in a scene.</param>
    public void PlayAnimation(Action? finishCallback)
    {
        if (IsSceneOn || _characterManager.GetCharacterController(CharacterName) is not { } character)
        {
            finishCallback?.Invoke();
            return;
        }

        Call(character);
        var hasBegun = false;
        _characterMoveManager.MoveCharacter(
            character, _characterMoveManager.SelectPositionForMapItem(MapItem, character), teleport: true, isUserMove: false, run: true,
            closeBubble: true, () => Begin(hasCome: true));
        Tween.Delay(MostSecondsOfWalk, () => Begin(hasCome: false)).On(this);

        void Begin(bool hasCome)
        {
            if (hasBegun) return;
            hasBegun = true;
            try
            {
                if (hasCome || !IsSceneOn) Work(character, finishCallback);
                else finishCallback?.Invoke();
            }
            finally
            {
                LetGo(); // whoever works here hides the buttons now
            }
        }
    }

    public void PlayAnimationWithSkeleton(Action skeletonAnimationPlay, Action? finishCallback)
    {
        Tween.Delay(SkeletonDelay, skeletonAnimationPlay).Unscaled().On(this);
        PlayAnimation(finishCallback);
    }

    /// <summary>The player has left the island or the game, or the story has hidden the building, and nobody has come yet.</summary>
    protected override void OnDisable() => LetGo();

    /// <summary>It may have called them away, and would wait for whoever is stopped on their way to their place in it.</summary>
    private bool IsSceneOn => _cutscenePlayQueue?.IsPlaying() == true;

    private void Work(CharacterController character, Action? finishCallback)
    {
        if (_characterManager.GetCharacterController(CharacterName) != character)
        {
            finishCallback?.Invoke(); // a scene has taken them away
            return;
        }
        _characterMoveManager.StopCharacter(character); // nobody works while they run
        var model = character.GetModel();
        model.TargetRotation = ItemWork.FindCharacterRotationToMapItemPosition(model.CellPosition, MapItem.Definition.Rect.Center);
        itemAnimator?.Play(ObjectAnimationName);
        _signalBus.Fire(new CharacterRestoreAnimationSignal(
            CharacterAnimationName, CharacterName, ReferenceRendererForSorting?.Order, finishCallback));
    }

    /// <summary>
    /// Until they work they neither stroll nor follow a tap on the ground: the building would wait for them in vain. The buttons
    /// would only come back for the time of the walk.
    /// </summary>
    private void Call(CharacterController character)
    {
        LetGo();
        (_called, _lockName) = (character, $"{nameof(RestoreAnimationTriggerController)} {MapItem.Definition.Id}");
        character.Object.Get<DefaultIdleBehaviour>()?.LockBin.Add(_lockName);
        _characterMoveManager.LockCharacterMove(CharacterName, _lockName);
        _hudController?.AddHideLockToAll(_lockName);
    }

    private void LetGo()
    {
        if (_lockName is not { } name) return;
        _lockName = null;
        _hudController?.RemoveHideLockFromAll(name);
        _characterMoveManager.UnlockCharacterMove(CharacterName, name);
        if (_called.IsAlive()) _called!.Object.Get<DefaultIdleBehaviour>()?.LockBin.Remove(name);
        _called = null;
    }
}
