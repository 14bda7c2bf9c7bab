using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Game.Map.Characters.Animations;

/// <summary>Moves a flat picture with the same clips, and lets them change it for another one.</summary>
public sealed class SpriteCharacterAnimationController : CharacterAnimationController
{
    public override void Init(CharacterModel model)
    {
        Player.Pictures = ((SpriteCharacterView)View).Looks;
        base.Init(model);
    }
}
