/*
 * Turns the end of a touch on a character into a click, passed on by name to the listener if there
 * is one; beginnings and drags have no effect.
 */
namespace BrindleCove.Game.Map.Characters;

/// <summary>Hears when somebody on the map is touched.</summary>
public sealed class CharacterInteractionManager : Manager
{
    [Inject(Optional = true)] private readonly ICharacterClickListener? _clickListener = null;

    protected override bool IsUseAssetLoader => false;

    public override IReadOnlyList<IService?> GetDependencies() => [];

    public void OnCharacterTouchBegin(string characterName) { }
    public void OnCharacterTouchDrag(string characterName) { }
    public void OnCharacterTouchEnd(string characterName) => _clickListener?.OnCharacterClick(characterName);
}
