/*
 * Starts an animation on a character and completes in the same call, so the next step may begin
 * while it still plays.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;

namespace BrindleCove.Game.Story.Cutscenes.Commands.Characters;

/// <summary>Lets somebody do something. The scene doesn't wait for them.</summary>
public sealed class PlayCharacterAnimationExecutor : CutsceneCommandExecutor
{
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterAnimationManager _characterAnimationManager = null!;

    private string _character = "";
    private string _animation = "";

    public override void Execute()
    {
        // No callback is handed over, as nothing here waits for the end. A step without an
        // animation, or for somebody who isn't there, does nothing but complete.
        if (_animation != "" && _characterManager.GetCharacterController(_character) is { } character)
            _characterAnimationManager.PlayCustomStartAnimation(character, _animation, null);
        Complete();
    }

    /// <summary>
    /// A step that is passed over starts no animation at all.
    /// </summary>
    public override void ExecuteSkipped() => Complete();

    protected override void Read(CutsceneCommandParameters parameters) =>
        (_character, _animation) = (parameters.GetCharacter(), parameters.GetOptionalParam(StepKey.Animation, ""));
}
