using BrindleCove.Framework.Data;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>An encounter that was won: it has paid its rewards and left the map's data already.</summary>
public sealed class EncounterMapItemRemoveSequence : BaseMapItemRemoveSequence
{
    [Inject] private readonly DataManager _dataManager = null!;

    /// <summary>The game ends: save instead of showing.</summary>
    public bool IsApplicationQuiting { get; set; }

    public override void StartSequence(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        Reports.NotifyQuests(mapItem.Definition);
        if (IsApplicationQuiting)
        {
            _dataManager.Save();
            return;
        }

        Removal.RefreshMapData(mapItem, character, onComplete);
        Removal.RemoveMapItem(mapItem, character);
    }
}
