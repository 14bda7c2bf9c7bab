using BrindleCove.Game.Map.Characters.Animations;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Characters.Views;

namespace BrindleCove.Game.Map.Characters;

/// <summary>Somebody on the map: binds what moves, turns and animates them to one model.</summary>
public sealed class CharacterController : Component
{
    private CharacterModel _model = null!; // set by Init, before anybody else meets them

    public ICharacterMoveController MoveController { get; private set; } = null!; // both found by Init
    public ICharacterView View { get; private set; } = null!;
    public CharacterAnimationController AnimationController { get; set; } = null!; // both set by the template
    public Transform BubbleAnchor { get; set; } = null!;

    public void Init(CharacterModel model)
    {
        _model = model;
        View = Object.Get<ICharacterView>() ?? throw new InvalidOperationException($"{this} has no view");
        View.Init(model);
        MoveController = Object.Get<ICharacterMoveController>() ?? throw new InvalidOperationException($"{this} can't move");
        MoveController.Init(model);
        AnimationController.Init(model);
    }

    public CharacterModel GetModel() => _model;

    /// <summary>Where in the world their speech bubbles hang.</summary>
    public Vector3 GetBubbleAnchor() => BubbleAnchor.Position;
}
