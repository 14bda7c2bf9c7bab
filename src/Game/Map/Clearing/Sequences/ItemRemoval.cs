using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Data;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.Sorting;
using BrindleCove.Game.Map.State;

namespace BrindleCove.Game.Map.Clearing.Sequences;

/// <summary>Takes an item off the map: first out of its data, then, when everybody has seen the work, out of sight.</summary>
public sealed class ItemRemoval
{
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapSortingManager _mapSortingManager = null!;
    [Inject] private readonly EssentialMapItemsManager _essentialMapItemsManager = null!;
    [Inject] private readonly IMapFxManager _mapFxManager = null!;
    [Inject] private readonly DataManager _dataManager = null!;
    [Inject] private readonly IUserManager _userManager = null!;
    [Inject] private readonly ClearingLocks _locks = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;

    /// <summary>From here on the item is gone, even if the game ends; the fog begins to find out how far one can see now.</summary>
    public void RemoveMapData(MapItem mapItem)
    {
        RemoveMapDataOnly(mapItem.Definition);
        var isAsync = _userManager.IsSettingOn("Enable_AsyncCloud_BaseMapItemRemoveSequence", usual: true);
        _cloudManager.BuildCloudPositions(isAsync);
    }

    /// <summary>The same without the fog: whoever calls this lets it be built anew afterwards.</summary>
    public void RemoveMapDataOnly(MapItemDefinition definition)
    {
        EraseMapData(definition);
        _signalBus.Fire(new MapItemGoneSignal(definition));
    }

    /// <summary>As if it had never been there: nobody finds what lay in it.</summary>
    public void EraseMapData(MapItemDefinition definition)
    {
        _mapPlacementDataManager.RemoveMapItem(definition);
        _essentialMapItemsManager.MakeNoLongerEssential(definition);
        _mapLoadManager.GetActiveMap()?.MapItemsController.RemoveMapItemFromLookupDictionary(definition);
    }

    /// <summary>The fog draws back, and what it covered appears.</summary>
    public void RefreshMapData(MapItem mapItem, CharacterController? character, Action onComplete)
    {
        _locks.ReleaseItem(mapItem);
        _locks.ReleaseCharacter(character);
        onComplete();
        var id = mapItem.Definition.Id!;
        _cloudManager.RefreshComponentsAsync(
            () => _mapSortingManager.RefreshSortings(), () => _signalBus.Fire(new MapItemCreationsEndedAfterRemoveSignal(id)));
    }

    /// <summary>Out of sight. What can't be destroyed stays, as it was.</summary>
    public void RemoveMapItem(MapItem mapItem, CharacterController? character)
    {
        if (mapItem.Definition.IsDestroyable)
        {
            mapItem.DisposeBehaviours();
            mapItem.Object.SetActive(false);
        }
        else
        {
            mapItem.SetNormalView();
            mapItem.EnableColliders();
        }

        _locks.ReleaseCutscenes(mapItem.Definition);
        _signalBus.Fire(new MapItemRemoveProcessEndedSignal(mapItem, character, IsCompletelyRemoved: true));
    }

    /// <summary>The work is done. If the player has left the island meanwhile, there is nothing to show.</summary>
    public void RemoveMapItemAfterWorkAnimation(
        MapItem mapItem, IReadOnlyList<PromisedReward> earned, CharacterController? character, Action onComplete)
    {
        if (mapItem.IsValidObj() && IsVisualNeededAfterWorkAnimation(mapItem.Definition.MapIndex))
        {
            ShowEffect(mapItem);
            RefreshMapData(mapItem, character, onComplete);
            RemoveMapItem(mapItem, character);
        }
        else
        {
            earned.KeepAll(); // their icons may never arrive
            _locks.ReleaseAll(mapItem, character);
            onComplete();
            _signalBus.Fire(new MapItemRemoveProcessEndedSignal(mapItem, character, IsCompletelyRemoved: true));
        }

        if (IsDataSaveNeeded(mapItem)) _dataManager.SyncData(false);
    }

    /// <summary>It stays where it is and can be touched again.</summary>
    /// <param name="mapItem">What was to be cleared.</param>
    /// <param name="character">Who was sent.</param>
    /// <param name="onFree">Shows something there. A scene that has waited for the work may begin right after it, and hides that.</param>
    public void LetGo(MapItem mapItem, CharacterController? character, Action? onFree = null)
    {
        _locks.ReleaseItem(mapItem);
        _locks.ReleaseCharacter(character);
        if (mapItem.IsValidObj())
        {
            mapItem.SetNormalView();
            mapItem.EnableColliders();
        }

        onFree?.Invoke();
        _locks.ReleaseCutscenes(mapItem.Definition);
    }

    public void ShowEffect(MapItem mapItem)
    {
        var center = mapItem.Definition.Rect.Center;
        var effect = mapItem.ClearAnimationTemplate ?? ClearingEffects.For(mapItem.Definition.ItemType);
        _mapFxManager.CreateFX(effect, center, 1, mapItem.ClearAnimationDespawnDuration);
        _mapFxManager.CreateClearStoneFX(center, 1);
    }

    private static bool IsDataSaveNeeded(MapItem mapItem) => mapItem.Definition.IsEssential;

    private bool IsVisualNeededAfterWorkAnimation(string mapIndex) =>
        !_expeditionManager.IsChangingExpedition() && _mapLoadManager.GetActiveMapIndex() == mapIndex;
}
