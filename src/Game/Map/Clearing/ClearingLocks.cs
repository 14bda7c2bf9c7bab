using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>
/// What is held back while somebody clears an item: taps on it, scenes of the story, and taps on the ground that would send them
/// elsewhere. Letting go twice does no harm, so every end of a clearing does it.
/// </summary>
public sealed class ClearingLocks
{
    private const string MoveLock = "MapItemRemove";

    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly ICharacterMoveManager _characterMoveManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;

    public void HoldItem(MapItem mapItem) => _mapInteractionManager.GetMapItemInteractionsLockBin().Add(mapItem);
    public void ReleaseItem(MapItem mapItem) => _mapInteractionManager.GetMapItemInteractionsLockBin().Remove(mapItem);

    public void HoldWork(MapItemDefinition definition, CharacterController character)
    {
        _cutscenePlayQueue.PlayLockBin.Add(KeyOf(definition));
        _characterMoveManager.LockCharacterMove(character.GetModel().TemplateName, MoveLock);
    }

    public void ReleaseCharacter(CharacterController? character)
    {
        if (character?.GetModel() is { } model) _characterMoveManager.UnlockCharacterMove(model.TemplateName, MoveLock);
    }

    public void ReleaseCutscenes(MapItemDefinition definition) => _cutscenePlayQueue.PlayLockBin.Remove(KeyOf(definition));

    public void ReleaseAll(MapItem mapItem, CharacterController? character)
    {
        ReleaseItem(mapItem);
        ReleaseCharacter(character);
        ReleaseCutscenes(mapItem.Definition);
    }

    private static string KeyOf(MapItemDefinition definition) =>
        FormattableString.Invariant($"{MoveLock}{definition.Rect.X}-{definition.Rect.Y}");
}
