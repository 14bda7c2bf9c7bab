/*
 * Chooses one idle character for an item, trying a forced character first, then those who prefer
 * its type, then anybody. The caller supplies the test for who is busy.
 */
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Infos;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing;

/// <summary>Who can clear an item now.</summary>
public sealed class ClearingCrew
{
    [Inject] private readonly ICharacterManager _characterManager = null!;
    [Inject] private readonly CharacterInfoManager _characterInfoManager = null!;
    [Inject] private readonly MetaManager _metaManager = null!;

    /// <summary>None: the item has to wait for somebody.</summary>
    public CharacterController? SelectCharacterForMapItem(MapItem mapItem, Func<CharacterController, bool> isWorking)
    {
        // A busy forced character isn't replaced: the item waits. If the named one has no
        // controller here, the choice goes on below.
        if (GetForcedCharacter(mapItem.Definition) is { } forced) return isWorking(forced) ? null : forced;

        // Nobody can wait for those who aren't on this island.
        var preferring = _characterInfoManager.GetCharactersByPreference(mapItem.Definition.ItemType)
            .Select(_characterManager.GetCharacterController).OfType<CharacterController>().ToList();
        // Takes the first idle one in the list's order, or null if all are working.
        if (preferring.Count == 0) return _characterManager.GetAll3DCharacters().Find(character => !isWorking(character));
        var free = preferring.FindAll(character => !isWorking(character));
        // When those who prefer it are all busy, nobody else steps in.
        return free.Count == 0 ? null : free[Chance.Play.Next(0, free.Count)];
    }

    /// <summary>
    /// Only the first data entry counts; a missing or empty name forces nobody.
    /// </summary>
    private CharacterController? GetForcedCharacter(MapItemDefinition definition) =>
        _metaManager.GetMetaDataByType(definition, MetaType.ForceCharacterItemRemove)?.Data.FirstOrDefault() is { Length: > 0 } name
            ? _characterManager.GetCharacterController(name)
            : null;
}
