using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Tools.Bot.Remarks;
using BrindleCove.Tools.Bot.Reports;

namespace BrindleCove.Tools.Bot;

/// <summary>What all parts of the machine player use: its routines, its view of the map, and what it gives itself.</summary>
public sealed class AutoPlayUtils : Component
{
    private const int _maxTryLimit = 10;
    private const float SecondsToOpen = 0.75f;
    private const float CameraSeconds = 0.2f;
    private const float Zoom = 0.1f;

    [Inject] private readonly CameraController _cameraController = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly ExchangeManager _exchangeManager = null!;
    [Inject] private readonly ExchangeRequiredAmountChecker _requiredAmountChecker = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ItemNames _itemNames = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ICloudManager _cloudManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly DecorationItemSearcher _decorationItemSearcher = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly AutoPlayToolTipHandler _toolTipHandler = null!;
    [Inject] private readonly AutoPlayPopupHandler _popupHandler = null!;
    [Inject] private readonly AutoPlayReportHandler _reportHandler = null!;
    [Inject] private readonly AutoPlayFailureHandler _failureHandler = null!;

    private readonly HashSet<Routine> _routineRegistry = [];

    /// <summary>
    /// Runs until its end or the next <see cref="Reset"/>. That doesn't hold for its first step: a start begins with a reset.
    /// </summary>
    public Routine StartCoroutine(IEnumerator routine)
    {
        var handle = StartRoutine(routine);
        _routineRegistry.RemoveWhere(other => !other.IsRunning);
        if (handle.IsRunning) _routineRegistry.Add(handle);
        return handle;
    }

    public void Reset()
    {
        foreach (var routine in _routineRegistry.ToList()) routine.Stop();
        _routineRegistry.Clear();
    }

    /// <summary>Taps it until its window stands there, and fails if it doesn't come.</summary>
    public IEnumerator TryOpenPopupByTouch(MapItem mapItem, Type popupType)
    {
        _popupManager.HideActivePopups();
        for (var tries = 0; !_popupHandler.IsRelatedPopupPopupTypeOf(popupType); tries++)
        {
            if (tries == _maxTryLimit)
                _failureHandler.ThrowException(AutoPlayFailureReasons.ExpectedPopupNotOpened, "Expected: " + popupType.FullName);
            _popupHandler.SetExpectedPopupType(popupType); // each time: a window that has gone in the meantime takes it along
            _signalBus.Fire(new MapItemTouchSuccessSignal(mapItem));
            yield return Wait.Seconds(SecondsToOpen);
        }
    }

    /// <exception cref="AutoPlayException">It is neither a score nor goods.</exception>
    public void CheatAddItem(ExchangeData neededResource, AutoPlayCheatReasons reason)
    {
        if (neededResource.Type is not (ExchangeType.Score or ExchangeType.ResourceItem))
            _failureHandler.ThrowException("Not valid cheat usage");
        _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(new(Screen.Size / 2, 0), new(neededResource));
        var added = string.Create(CultureInfo.InvariantCulture,
            $"Added: {GetItemName(neededResource.Type, neededResource.SubType)}, Amount: {neededResource.Value}");
        _toolTipHandler.Animate(
            AutoPlayToolTipReason.CheatAddNeededItem, $"Reason: {AutoPlayToolTipHandler.GetCheatReason(reason)}{added}", 1);
        _exchangeManagerWrapper.ProcessAtomic(neededResource, LogConstants.CHEAT_APPLY);
        _reportHandler.RecordCheat(reason, neededResource);
    }

    /// <summary>Adds what is missing to hold that many.</summary>
    public void CheatAddMissingItem(ExchangeData neededResource, AutoPlayCheatReasons reason)
    {
        var missing = GetMissingAmountOfExchangeItem(neededResource);
        if (missing > 0) CheatAddItem(new(neededResource.Type, neededResource.SubType, missing), reason);
    }

    public int GetMissingAmountOfExchangeItem(ExchangeData needed) =>
        _requiredAmountChecker.GetMissingAmount(needed.Type, needed.SubType, needed.Value);
    public bool IsNeededResourceSatisfied(ExchangeData needed) => GetMissingAmountOfExchangeItem(needed) == 0;

    /// <summary>Earned already, but its icon still flies. A faster clock doesn't hurry those.</summary>
    public bool IsOnItsWay(ExchangeData needed) =>
        GetMissingAmountOfExchangeItem(needed) is > 0 and var missing
            && _exchangeManager.GetPromised(needed.Type, needed.SubType) >= missing;

    /// <summary>As players read it.</summary>
    public string GetResourceItemName(int resourceItemType) => _itemNames.OfResource(resourceItemType);

    /// <summary>For remarks and the report.</summary>
    public string GetItemName(int type, int subType) => _itemNames.Of(type, subType);

    public MapItem? GetMapItemById(string? mapItemId) =>
        mapItemId == null
            ? null
            : _mapLoadManager.GetActiveMap()?.MapItemsController.GetAllMapItems().Find(item => item.Definition.Id == mapItemId);

    /// <summary>
    /// Players clear it. Whoever can be helped, beds and crossings may go, too, but something else is done with them: they would be lost.
    /// </summary>
    public static bool CanBeCleared(MapItemDefinition item) =>
        item.IsDestroyable && !item.ItemType.IsEncounter() && !item.ItemType.IsBuilding();

    /// <summary>Those of a type that stand on the active map.</summary>
    public List<MapItem> GetStandingItems(IEnumerable<MapItemDefinition> definitions, MapItemType type) =>
        [.. definitions.Where(item => item.ItemType == type).Select(item => GetMapItemById(item.Id)).OfType<MapItem>()];

    public MapItem? GetMapItemByPosition(Vector2I cell) => _mapLoadManager.ItemAt(cell);

    /// <summary>Where it can be had. None for all but goods and decorations.</summary>
    public MapItemSearchResult? GetMapItemSearchResult(ExchangeData item, string? mapIndex = null)
    {
        var map = mapIndex ?? _mapLoadManager.GetActiveMapIndex() ?? "";
        return item.Type switch
        {
            ExchangeType.DecorationItem => _decorationItemSearcher.FindAllMapItemsInMap(map, item.SubType),
            ExchangeType.ResourceItem => _resourceItemSearcher.FindAllMapItemsInMap(map, item.SubType),
            _ => null,
        };
    }

    /// <summary>Those one can be led to, in the order in which a guide offers them.</summary>
    public List<MapItemDefinition> GetGuidableDefinitions(MapItemSearchResult? result) =>
        [.. result?.GetGuidableDefinitions(_cameraController.GetCamera().Transform.Position) ?? []];

    public MapItemDefinition? GetClosestDefinitionFromSearchResult(MapItemSearchResult result) =>
        GetGuidableDefinitions(result).FirstOrDefault();

    public bool IsReachable(Vector2I cell) => _cloudManager.IsClearPosition(cell)
        || _navigationManager.GetNavigationPositions(_mapLoadManager.GetActiveMapIndex() ?? "", NavigationGroupType.Reachable,
            allowDirtiedMap: false).Contains(cell);

    public void MoveAndNormalizedZoom(MapItemDefinition definition, Action? onComplete = null) =>
        _cameraController.MoveAndNormalizedZoom(definition.GetRectCenterWorldPosition(), CameraSeconds, Zoom, onComplete);
}
