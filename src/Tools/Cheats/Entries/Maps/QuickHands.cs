using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Movement;

namespace BrindleCove.Tools.Cheats.Entries.Maps;

/// <summary>Somebody is wherever he is sent, and done with his work, within a few frames.</summary>
public sealed class QuickHands : Component
{
    private const float WorkSpeed = 60;

    private StatePlayer _player = null!; // set by whoever adds it

    public static void GiveTo(CharacterController character)
    {
        if (character is not { AnimationController: MeshCharacterAnimationController body, MoveController: CharacterMoveController legs })
            return;
        legs.Gait = new(0, 0);
        character.GetOrAddComponent<QuickHands>()._player = body.Player;
    }

    protected override void OnUpdate() =>
        _player.Speed = _player.Current().Name == CharacterAnimationController.WORK_ANIMATION_STATE_NAME ? WorkSpeed : 1;
}
