using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

/// <summary>Brings somebody into the scene: they walk if they are near, and else appear.</summary>
public sealed class ShowCharacterExecutor : CutsceneCommandExecutor, ICharacterStateExecutor
{
    private const float LongestWalk = 5;

    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly CharacterModelFactory _characterModelFactory = null!;

    private string _character = "";
    private Vector2I _cell;
    private CharacterFacing _facing;

    public override void Execute()
    {
        if (_characterManager.GetCharacterController(_character) is not { } character) Spawn(FadeIn);
        else if (IsNear(character)) _characterMoveManager.Lead(character, _cell, _facing, isRun: false, Complete);
        else
        {
            _characterMoveManager.StopCharacter(character);
            character.Place(_cell, _facing);
            FadeIn(character);
        }
    }

    public override void ExecuteSkipped()
    {
        if (_characterManager.GetCharacterController(_character) is not { } character)
        {
            Spawn(_ => Complete());
            return;
        }

        _characterMoveManager.StopCharacter(character);
        character.AnimationController.FadeOut(() =>
        {
            character.Place(_cell, _facing);
            FadeIn(character);
        });
    }

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_character, _cell, _facing) = (parameters.GetCharacter(), parameters.GetCell(), parameters.GetFacing());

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

    private void FadeIn(CharacterController character) => character.AnimationController.FadeIn(Complete);
}
