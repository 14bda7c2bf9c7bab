using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Exchange;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Items.Infos;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.State;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>
/// What the ship brings along, and unloads where she lands. Nobody comes back to the first island, so what still lies in its chests comes
/// too, and the player is told so at home.
/// </summary>
public sealed class ChestsOnBoard : Component
{
    /// <summary>A scene and a new level come first.</summary>
    private const float SecondsOfQuiet = 1.5f;

    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly MapItemInfoManager _mapItemInfoManager = null!;
    [Inject] private readonly MapClearDataManager _mapClearDataManager = null!;
    [Inject] private readonly ShipInSight _ship = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly LevelChangeListener _levelChangeListener = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ExchangeManagerWrapper _exchangeManagerWrapper = null!;
    [Inject] private readonly FlyingRewards _flyingRewards = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly FestiveWindows _festiveWindows = null!;
    [Inject] private readonly IMergeLaunchManager _mergeLaunchManager = null!;

    private IReadOnlyList<PromisedReward> _goods = [];
    private bool _hasChests;
    private double _busyAt;

    /// <summary>For what no window hands over here: the player sails before it opens or on from it, or needs none.</summary>
    public void Bring(IReadOnlyList<PromisedReward> goods) => _goods = [.. _goods, .. goods];

    protected override void OnEnable() => Listen<ExpeditionChangeStartedSignal>(signal =>
    {
        if (MapTypeHelper.IsTutorialMap(signal.UnloadedMapIndex)) Load(signal.UnloadedMapIndex);
    });

    protected override void OnUpdate()
    {
        if (_goods.Count == 0) return;
        if (IsBusy) _busyAt = Time.UnscaledNow;
        else if (Time.UnscaledNow - _busyAt > SecondsOfQuiet) Unload();
    }

    private bool IsBusy => _expeditionManager.IsChangingExpedition() || !_cutscenePlayQueue.IsIdle || _levelChangeListener.IsDue
        || _popupManager.IsAnyPopupOpen() || !_popupManager.IsQueueEmpty()
        || _festiveWindows.IsTitleShown || _mergeLaunchManager.IsAway; // no counter is seen then

    /// <summary>It is promised at once: whoever ends the game on the way has it at the next start.</summary>
    private void Load(string mapIndex)
    {
        var chests = _mapPlacementDataManager.GetMapDataModel(mapIndex)?.MapItemDefinitionsByMainPosition.Values
            .Where(item => item.ItemType == MapItemType.Chest
                && !_mapClearDataManager.IsPositionCleared(mapIndex, item.Rect.Position)).ToList() ?? [];
        foreach (var chest in chests) _mapClearDataManager.ClearItem(chest);
        var goods = ExchangeDataCombiner.GetCombinedListForSameExchanges(chests.SelectMany(_mapItemInfoManager.GetItemFilteredRewards));
        _hasChests = goods.Count > 0;
        Bring(_exchangeManagerWrapper.HandleConditionalExchange(goods, LogConstants.EARNED_RESOURCES_FROM_MAPITEM, (int)MapItemType.Chest));
    }

    private void Unload()
    {
        var ship = _ship.Place is { } place ? _cameraController.GetCamera().WorldToScreen(place) : Screen.Size / 2;
        _flyingRewards.Fly(_goods, new(Vector2.Clamp(ship, Vector2.Zero, Screen.Size), 0)); // the player may look elsewhere
        if (_hasChests) _tooltip.AnimateShow("travel.chests.aboard");
        (_goods, _hasChests) = ([], false);
    }
}
