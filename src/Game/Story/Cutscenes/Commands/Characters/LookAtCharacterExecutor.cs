/*
 * Turns one character towards another's cell by setting the rotation in their model; neither of
 * them leaves their place.
 */
using BrindleCove.Game.Map.Characters;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

/// <summary>Turns somebody towards somebody else.</summary>
public sealed class LookAtCharacterExecutor : InstantCommandExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;

    private string _character = "";
    private string _otherCharacter = "";

    protected override void Run()
    {
        var looks = _characterManager.GetCharacterController(_character)?.GetModel();
        var seen = _characterManager.GetCharacterController(_otherCharacter)?.GetModel();
        // The difference points from the one who looks to the one who is seen: from cell 2, 3 to
        // cell 5, 3 it is 3, 0. If either is missing, nobody turns.
        if (looks != null && seen != null)
            looks.TargetRotation = CharacterFacingExtensions.RotationOf(seen.CellPosition - looks.CellPosition);
    }

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_character, _otherCharacter) = (parameters.GetCharacter(), parameters.GetOptionalParam(StepKey.OtherCharacter, ""));
}
