/*
 * Brings a character to a cell with a given facing, and completes when they have arrived or have
 * been shown. Execute first has the animation prepared, if there is one, and then Enter picks the
 * way: somebody absent is spawned, somebody near walks, and anybody else is moved and faded in.
 * ExecuteSkipped never walks and plays no animation, but leads to the same cell and facing.
 * Complete is handed on to the last callback of the way that is taken.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

/// <summary>Brings somebody into the scene: they walk if they are near, and else appear.</summary>
public sealed class ShowCharacterExecutor : CutsceneCommandExecutor, ICharacterStateExecutor
{
    /// <summary>
    /// Measured in cells, in a straight line.
    /// </summary>
    private const float LongestWalk = 5;

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;

    private string _character = "";
    private Vector2I _cell;
    private CharacterFacing _facing;
    private string _animation = "";

    public override void Execute()
    {
        // Enter runs only once the animation is prepared, because Appear starts it right away.
        if (_animation == "") Enter();
        else _characterAnimationManager.Prepare(_character, _animation, Enter);
    }

    public override void ExecuteSkipped()
    {
        if (_characterManager.GetCharacterController(_character) is not { } character)
        {
            Spawn(_ => Complete());
            return;
        }

        // Stopped first, so that an earlier walk doesn't go on during the fade.
        _characterMoveManager.StopCharacter(character);
        character.AnimationController.FadeOut(() =>
        {
            // Waits until the character has faded out, so that the jump to the new cell isn't
            // seen.
            character.Place(_cell, _facing);
            FadeIn(character);
        });
    }

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_character, _cell, _facing, _animation) = (parameters.GetCharacter(), parameters.GetCell(), parameters.GetFacing(),
            parameters.GetOptionalParam(StepKey.Animation, ""));

    private void Enter()
    {
        // Only those who appear play the animation; whoever walks in just walks and turns.
        if (_characterManager.GetCharacterController(_character) is not { } character) Spawn(Appear);
        else if (IsNear(character)) _characterMoveManager.Lead(character, _cell, _facing, isRun: false, Complete);
        else
        {
            _characterMoveManager.StopCharacter(character);
            character.Place(_cell, _facing);
            Appear(character);
        }
    }

    /// <summary>
    /// The limit itself still counts as near. Somebody 3 cells across and 4 down is 5 away and
    /// walks; at 4 and 4 it is about 5.66, and they appear instead.
    /// </summary>
    private bool IsNear(CharacterController character)
    {
        var way = character.GetModel().CellPosition - _cell;
        return new Vector2(way.X, way.Y).Length() <= LongestWalk;
    }

    /// <summary>Somebody whom the content doesn't know stays away, and the scene goes on without them.</summary>
    private void Spawn(Action<CharacterController> onShown) => _characterManager.SpawnCharacter(
        _characterModelFactory.Create(_character, _cell, _facing.ToRotation()), character =>
        {
            if (character == null) Complete();
            else onShown(character);
        });

    private void Appear(CharacterController character)
    {
        if (_animation != "")
        {
            // Started before the fade, so that the character is already in the animation when they
            // come into view.
            _characterAnimationManager.PlayCustomStartAnimation(character, _animation, null);
            character.AnimationController.BeginAtOnce(); // it may begin far from their cell
        }

        FadeIn(character);
    }

    private void FadeIn(CharacterController character) => character.AnimationController.FadeIn(Complete);
}
