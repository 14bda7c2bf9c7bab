/*
 * Leads the player to something they need: it points guides at it on the map, opens a popup for
 * it, or says in a tooltip why there is nothing to point at. The methods for map items search
 * first, let ShowQuestHint answer if only quests hold the finds back, and otherwise pass the
 * result to ShowMapItemHint. Resources take the longest way, through LeadToResource and, when
 * nothing gives them, through the fallbacks of ShowMissingResource. The class keeps no changing
 * state of its own; what is pointed at lives in the guide manager. Hence the order matters: Begin
 * or BeginOn clears the old guide before a new one is added.
 */
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings;
using BrindleCove.Game.Buildings.Animals;
using BrindleCove.Game.Buildings.Farming;
using BrindleCove.Game.Buildings.Production;
using BrindleCove.Game.Buildings.Production.Work;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Hints;
using BrindleCove.Game.Common.Live;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Tutorial;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.Storage;
using BrindleCove.Game.Economy.Storage.Popup;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Navigation;
using BrindleCove.Game.Map.Respawn;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Quests.Hints;

/// <inheritdoc cref="ITaskHintHelper"/>
public sealed class TaskHintHelper : ITaskHintHelper
{
    /// <summary>
    /// Read only while no tutorial runs; it decides between pointing at several finds and pointing
    /// at one.
    /// </summary>
    private const string IS_MULTIPLE_WORLD_POSITION_GUIDE_ACTIVE_KEY = "guide.worldPosition.isMultipleActive";
    private const string ItemNotFound = "ui.tooltip.hint.mapitemnotfound";
    private const string MadeHere = "tooltip.hint.made.here";
    private const string ReadyHere = "tooltip.hint.ready.here";
    /// <summary>
    /// This and the next key both tell a waiting time; TellWhenHungry takes the other one if the
    /// animal's recipe says that the round it is in is its last.
    /// </summary>
    private const string HungryLater = "tooltip.hint.hungry.later";
    private const string LastLater = "tooltip.hint.last.later";

    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly GuidePictures _guidePictures = null!;
    [Inject] private readonly MapItemSearcher _mapItemSearcher = null!;
    [Inject] private readonly ResourceItemSearcher _resourceItemSearcher = null!;
    [Inject] private readonly DecorationItemSearcher _decorationItemSearcher = null!;
    [Inject] private readonly IBasicMapItemInteractionHandler _basicMapItemInteractionHandler = null!;
    [Inject] private readonly QuestRequirementSearcher _questRequirementSearcher = null!;
    [Inject] private readonly QuestsRewardsSearcher _questsRewardsSearcher = null!;
    [Inject] private readonly ITutorialManager _tutorialManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;
    [Inject] private readonly IMapPlacementDataManager _mapPlacementDataManager = null!;
    [Inject] private readonly InventoryUpgradeController _inventoryUpgradeController = null!;
    [Inject] private readonly IInventoryStageManager _inventoryStageManager = null!;
    [Inject] private readonly ChainHintHelper _chainHintHelper = null!;
    [Inject] private readonly IBankPopupOpener _bankPopupOpener = null!;
    [Inject] private readonly BankOffers _bankOffers = null!;
    [Inject] private readonly IHintRespawnHandler _hintRespawnHandler = null!;
    [Inject] private readonly INavigationManager _navigationManager = null!;
    [Inject] private readonly IMapEventManager _mapEventManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IMergeOrders _mergeOrders = null!;
    [Inject] private readonly IAnimalBuildingManager _animalBuildingManager = null!;
    [Inject] private readonly IProductionManager _productionManager = null!;
    [Inject] private readonly IBuildingInfoManager _buildingInfoManager = null!;
    [Inject] private readonly GoodsNames _goodsNames = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly HintChain _hintChain = null!;
    /// <summary>
    /// Gets the condition under which a lead is done together with the action that leads, so a
    /// resource hint with a chain or a wanted amount isn't run directly from here.
    /// </summary>
    [Inject] private readonly GuidePurpose _purpose = null!;
    [Inject] private readonly GoalView _goalView = null!;

    /// <summary>
    /// The cell's guide is added after BeginOn, which would otherwise clear it. For a cell on
    /// another island the guide to that island is added as well, before it.
    /// </summary>
    public void ShowPosition(string mapIndex, Vector2I cell)
    {
        BeginOn(mapIndex);
        _guideManager.AddCellPositionGuide(cell);
    }

    /// <summary>
    /// The island is pointed at only if its requirement is met. Otherwise the player is shown the
    /// sail and told about the upgrade, with the old guide already cleared.
    /// </summary>
    public void ShowExpedition(string mapIndex)
    {
        Begin();
        if (_sailManager.IsMapRequirementMet(mapIndex)) _guideManager.AddExpeditionGuide(mapIndex, indicateExpeditionArea: false);
        else
        {
            _sailManager.HintDefaultSail();
            _tooltip.AnimateShow("ui.popup.expeditioninfo.sailupgrade.reminder");
        }
    }

    /// <summary>
    /// Only coins, gems and energy open the bank, on the tab of the same number; for other scores
    /// nothing happens.
    /// </summary>
    public void ShowScoreItem(int scoreType)
    {
        if (scoreType is ScoreType.Coin or ScoreType.Gem or ScoreType.Energy)
            _bankPopupOpener.Open(BankPopupShowSource.RestorationGem, scoreType);
    }

    /// <summary>
    /// A chain goes before a wanted amount: with both given, the chain alone decides when the lead
    /// ends. With wanted at 5, the condition holds once the inventory has 5 or more. Without
    /// either, the search starts at once and has no end condition.
    /// </summary>
    public void ShowResourceItem(int resourceItemType, string? mapIndex = null, TaskType? taskType = null,
        ChainResourceHintData? chain = null, int wanted = 0)
    {
        if (chain != null) _purpose.Lead(_hintChain.EndOf(chain, resourceItemType), LeadThere);
        else if (wanted > 0)
            _purpose.Lead(() => _inventoryManager.GetValue(ExchangeType.ResourceItem, resourceItemType) >= wanted, LeadThere);
        else LeadThere();

        // Keeps the arguments of this call, so that the lead can run later without them being
        // passed again.
        void LeadThere() => LeadToResource(resourceItemType, mapIndex, taskType, chain);
    }

    /// <summary>
    /// Searches, lets things grow again if what was found can't be cleared, and then picks the kind
    /// of hint. With a chain the first search covers only the active island, whatever mapIndex
    /// says.
    /// </summary>
    private void LeadToResource(int resourceItemType, string? mapIndex, TaskType? taskType, ChainResourceHintData? chain)
    {
        // For a building the player is led from one to the next, which only what stands in the open allows.
        var found = FindResource(resourceItemType, chain == null ? mapIndex : ActiveMapIndex);
        // The chain takes over only if it still has requirements and something within direct reach
        // can be collected. For goods to be found elsewhere it comes back through ShowResourceItem
        // without chain, island or amount, which makes that an ordinary search.
        if (chain is { Requirements.Count: > 0 } && found.DirectlyInteractableItems.Exists(_hintChain.CanBeCollected))
        {
            _chainHintHelper.StartChain(chain, found, lookElsewhere: goods => ShowResourceItem(goods));
            return;
        }

        // Nothing on the active island gives it, so the chain's search is widened to the other
        // islands.
        if (chain != null && !found.Found) found = FindResource(resourceItemType, null);

        // Trees beyond a broken bridge or beyond the sea, or the market's chest, are no help to who has felled all others.
        var map = mapIndex ?? ActiveMapIndex;
        // Only an open item on the wanted island that passes CanClear prevents the respawn. So a
        // find on another island, or a workshop on this one, still leads to an attempt, and the
        // search is repeated only if something did come back. An empty result isn't handled here
        // but in ShowMissingResource, which asks the bank first.
        if (found.Found && !found.OpenItems.Any(item => item.MapIndex == map && CanClear(item))
            && _hintRespawnHandler.RespawnMapItemOfResourceItem(map, resourceItemType))
            found = FindResource(resourceItemType, mapIndex);
        // Must come before the test for Found, so that a find which only quests hold back gets the
        // quest's hint and not a guide to a thing that can't be used yet.
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else if (found.Found)
        {
            _guideManager.SetPreSelectResourceItem(resourceItemType); // first: a guide that gives up at once takes it back
            // The pattern binds tighter than the &&: either of the two tasks counts, and both need
            // a bed in the result. Without beds, even a planting task gets the ordinary hint.
            if (taskType is TaskType.Plant or TaskType.CraftResourceItem && found.FarmModels.Count > 0)
                ShowPreferredFarm(found, resourceItemType, isToSow: taskType == TaskType.Plant);
            else
            {
                // The guide comes first, since it clears what was shown before; the two remarks
                // after it add a tooltip only for a workshop or for busy animals.
                ShowMapItemHint(found);
                NameWorkshop(found, resourceItemType);
                TellWhenHungry(found);
            }
        }
        else ShowMissingResource(resourceItemType, mapIndex);
    }

    /// <summary>
    /// The steps are tried in order: a quest that holds it back, a find on the map, a pack in the
    /// bank, and last a quest that rewards it. Unlike for resources, nothing is made to grow again.
    /// </summary>
    public void ShowDecorationItem(int decorationType, string? mapIndex = null)
    {
        var found = mapIndex == null
            ? _decorationItemSearcher.FindMapItem(decorationType)
            : _decorationItemSearcher.FindAllMapItemsInMap(mapIndex, decorationType);
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else if (found.Found)
        {
            _guideManager.SetPreSelectResourceItem(decorationType);
            ShowMapItemHint(found);
        }
        else if (_bankOffers.IsBankCategoryHaveExchangeData(BankOffers.Packs, ExchangeType.DecorationItem, decorationType))
            OpenBank(decorationType, BankPopupShowSource.DecorationItemHint, ScoreType.Gem);
        else _questsRewardsSearcher.ShowQuestRewardHint(ExchangeType.DecorationItem, decorationType);
    }

    /// <summary>
    /// The caller's test decides which stands count as free; if none is found, Show says so.
    /// </summary>
    public void ShowDecorationSlot(string mapItemDefinitionId, Func<MapItemDefinition, bool> isFree) =>
        Show(_mapItemSearcher.FindStand(mapItemDefinitionId, isFree), 0);

    public void ShowAnyClearableMapItem(string mapIndex)
    {
        // The shuffle decides between kinds of equal rank, because the sort below is stable.
        // Without it the same kind would win each time, by its place in the enum.
        var kinds = Enum.GetValues<MapItemType>().Where(type => type.IsClearableMapItem()).ToList();
        kinds.Shuffle();
        // Kinds with something within direct reach come first, then those with open items, then
        // the rest of what was found. If trees are only open and stones are directly reachable,
        // the stones win, however the shuffle fell. All kinds are searched before one is chosen.
        var found = kinds.Select(type => _mapItemSearcher.FindAllMapItemsInMap(mapIndex, type)).Where(result => result.Found)
            .OrderByDescending(result => result.DirectlyInteractableItems.Count > 0).ThenByDescending(result => result.OpenItems.Any())
            .FirstOrDefault();
        // When no kind is found only the tooltip appears, and a guide that is already shown stays,
        // unlike in Show.
        if (found != null) Show(found, 0);
        else _tooltip.AnimateShow(ItemNotFound);
    }

    /// <summary>
    /// Search and respawn both keep to the given island.
    /// </summary>
    public void ShowMapItem(string mapIndex, MapItemType type, string subType) =>
        Show(FindOrRespawn(mapIndex, type, subType, () => _mapItemSearcher.FindAllMapItemsInMap(mapIndex, type, subType)), (int)type);

    /// <summary>
    /// Looks for one particular item, but the respawn goes by type and subtype. If another item of
    /// that kind comes back, the second search can still end empty, and Show then reports that.
    /// </summary>
    public void ShowMapItem(string mapIndex, MapItemType type, string subType, string mapItemDefinitionId) =>
        Show(FindOrRespawn(mapIndex, type, subType,
            () => _mapItemSearcher.FindMapItem(mapIndex, mapItemDefinitionId)), (int)type);

    /// <summary>
    /// A respawn is tried on the active island only, and with no subtype given, for any subtype
    /// that can return there. The filter applies to the search and not to the respawn, so what
    /// comes back must still pass it.
    /// </summary>
    public void ShowMapItem(MapItemType type, string? subType, Func<MapItemDefinition, bool>? filter = null) =>
        Show(FindOrRespawn(ActiveMapIndex, type, subType, () => _mapItemSearcher.FindMapItem(type, subType, filter)), (int)type);

    /// <summary>
    /// With several kinds there is no respawn; what isn't there now is reported as not found.
    /// </summary>
    public void ShowMapItem(IReadOnlyList<MapItemTypeTuple> kinds, string? mapIndex) =>
        Show(_mapItemSearcher.FindMapItem(kinds, mapIndex), 0);

    /// <summary>
    /// Returns false, and leaves the present guide alone, if no open animal house has a waiting
    /// animal that eats this feed. The caller can then try something else.
    /// </summary>
    public bool TryShowHungryAnimal(int feed)
    {
        var found = _mapItemSearcher.FindMapItem(MapItemType.AnimalBuilding, null, house => FindHungry(house, feed) != null);
        // Both values are set because ShowMapItemHint points at an animal only if it has house and
        // animal; otherwise it would point at the houses.
        if (found.OpenItems.FirstOrDefault() is not { } house) return false;
        (found.AnimalSlotBuildingMapItem, found.AnimalSlotModel) = (house, FindHungry(house, feed));
        ShowMapItemHint(found);
        return true;
    }

    public void ShowInventoryUpgrade()
    {
        // At the highest stage there is nothing to ask for, so no popup is queued.
        if (_inventoryStageManager.IsMaxStageReached()) return;
        _popupManager.QueueOnce(new InventoryUpgradePopupData
        {
            OpenLogConstant = LogConstants.INVENTORY_UPGRADE_OPENED_BY_COMP,
            RequiredItems = _inventoryUpgradeController.GetUpgradeRequirements(),
        });
    }

    /// <summary>What is found is pointed at, here or on the island where it is.</summary>
    public void ShowMapItemHint(MapItemSearchResult found)
    {
        // An empty result still clears the old guide, so that it doesn't go on pointing at
        // something the player no longer asks for.
        if (!found.Found)
        {
            Begin();
            return;
        }

        BeginOn(found.MapIndex);
        // A chosen animal goes before the list of finds, even if that list holds more houses.
        if (found is { AnimalSlotBuildingMapItem: { } house, AnimalSlotModel: { } animal })
        {
            _guideManager.AddAnimalGuide(house, animal);
            return;
        }

        // The order depends on the sort position, and the guide for a single item takes the first.
        // NameWorkshop asks with the same position, so that its tooltip speaks of that same item.
        var items = found.GetGuidableDefinitions(GetSortPosition(found.MapIndex)).ToList();
        // During a tutorial one item is pointed at, whatever the configuration says.
        var isMultiple = !_tutorialManager.IsAnyTutorialActive()
            && _configurationManager.GetBoolConfiguration(IS_MULTIPLE_WORLD_POSITION_GUIDE_ACTIVE_KEY, true);
        if (isMultiple) AddMapItemsGuideFromSearchWhenMultipleEnabled(items);
        else AddSingleMapItemGuideFromSearch(items);
    }

    /// <summary>The bed where it is ripe, or grows, or could be sown. To whoever is to sow, one where something grows is no help.</summary>
    public void ShowPreferredFarm(MapItemSearchResult found, int resourceItemType, bool isToSow = false)
    {
        // The result must hold at least one bed; LeadToResource checks that before it calls.
        BeginOn(found.MapIndex);
        // The lowest number wins, and of equal ones the first bed. The arm for sowing must stand
        // before the one for growing goods, or a bed in use would get 1 instead of 4. Take three
        // beds: one growing the wanted goods, one empty, one ripe with something else. They rank
        // 1, 2, 3, and the growing one wins; for sowing they rank 4, 2, 3, and the empty one wins.
        // A bed without a farm model falls to 3.
        _guideManager.AddMapItemGuide(found.FarmModels.MinBy(bed => _farmManager.GetFarmModel(bed) switch
        {
            { State: FarmState.Complete } farm when farm.ResourceItemType == resourceItemType => 0,
            { State: FarmState.Producing } when isToSow => 4,
            { State: FarmState.Producing } farm when farm.ResourceItemType == resourceItemType => 1,
            { State: FarmState.Empty } => 2,
            _ => 3,
        })!);
    }

    /// <summary>
    /// The common end of the searches for map items. If nothing was found, the remark is shown and
    /// ShowMapItemHint still runs, because it clears the old guide. The wanted number serves only
    /// the remark; callers without a single type pass 0.
    /// </summary>
    private void Show(MapItemSearchResult found, int wanted)
    {
        if (found.IsOnlyQuestBounded()) _questRequirementSearcher.ShowQuestHint(found);
        else
        {
            if (!found.Found) HintRemarks.NotFound(_tooltip, ItemNotFound, wanted);
            ShowMapItemHint(found);
        }
    }

    private void AddMapItemsGuideFromSearchWhenMultipleEnabled(List<MapItemDefinition> items)
    {
        // The guide for several is used from two items on; a single find gets the same guide as
        // when several are switched off.
        if (items.Count > 1) _guideManager.AddMultipleMapItemsGuide(items);
        else AddSingleMapItemGuideFromSearch(items);
    }

    /// <summary>
    /// Needs a list with at least one item.
    /// </summary>
    private void AddSingleMapItemGuideFromSearch(List<MapItemDefinition> items) => _guideManager.AddMapItemGuide(items[0]);

    /// <summary>
    /// The first animal that eats this feed and is waiting for it now, or null. The search in
    /// TryShowHungryAnimal uses it as its filter, so the animal guided to meets the same test as
    /// its house did.
    /// </summary>
    private AnimalSlotModel? FindHungry(MapItemDefinition house, int feed) =>
        _animalBuildingManager.GetEaters(house, feed).FirstOrDefault(animal => animal.State == AnimalState.Waiting);

    /// <summary>
    /// Never null, so it can be compared and passed on when no island is active.
    /// </summary>
    private string ActiveMapIndex => _mapLoadManager.GetActiveMapIndex() ?? "";

    /// <summary>
    /// Without an island the searcher chooses where to look; with one, only that island counts,
    /// even if it has nothing.
    /// </summary>
    private MapItemSearchResult FindResource(int resourceItemType, string? mapIndex) =>
        mapIndex == null
            ? _resourceItemSearcher.FindMapItem(resourceItemType)
            : _resourceItemSearcher.FindAllMapItemsInMap(mapIndex, resourceItemType);

    /// <summary>What is gone may come back for whoever needs it.</summary>
    private MapItemSearchResult FindOrRespawn(string mapIndex, MapItemType type, string? subType, Func<MapItemSearchResult> find)
    {
        // Looks first and respawns only if nothing was found, so what already stands there is used
        // up before more appears.
        var found = find();
        if (found.Found) return found;
        var subTypes = subType == null ? SubTypesThatReturn(mapIndex, type) : [subType];
        // Any stops at the first kind that comes back: of three kinds, if the second succeeds, the
        // third isn't tried. The search then runs again, since the first result knows nothing of
        // the new item.
        return subTypes.Any(kind => _hintRespawnHandler.RespawnMapItem(mapIndex, type, kind, ignoreForbiddenItems: false)) ? find() : found;
    }

    /// <summary>
    /// Empty if the island has no data or nothing of this type returns; then no respawn is tried.
    /// Distinct keeps a subtype with many items from being tried once for each.
    /// </summary>
    private IEnumerable<string> SubTypesThatReturn(string mapIndex, MapItemType type) =>
        _mapPlacementDataManager.GetMapDataModel(mapIndex)?.MapDefinitionsRawData.RespawnableMapItemDefinitionsByType
            .GetValueOrDefault(type)?.Select(item => item.ItemSubType).Distinct() ?? [];

    /// <summary>Nothing was found that gives it.</summary>
    private void ShowMissingResource(int resourceItemType, string? mapIndex)
    {
        // The first source that answers ends the search. A respawn counts only if the search after
        // it finds something; otherwise the quests are asked next.
        if (_bankOffers.IsBankCategoryHaveExchangeData(BankOffers.Packs, ExchangeType.ResourceItem, resourceItemType))
            OpenBank(resourceItemType, BankPopupShowSource.ResourceItemHint, ScoreType.Coin);
        else if (_hintRespawnHandler.RespawnMapItemOfResourceItem(mapIndex ?? ActiveMapIndex, resourceItemType)
            && FindResource(resourceItemType, mapIndex) is { Found: true } found) ShowMapItemHint(found);
        // The quest may need the goods itself: hence only after the bank and what grows again
        else if (!_questRequirementSearcher.TryHintRewardingQuest(ExchangeType.ResourceItem, resourceItemType)
            && !_questsRewardsSearcher.ShowQuestRewardHint(ExchangeType.ResourceItem, resourceItemType))
        {
            // Only here, when no quest could be hinted at either, do the event's rewards and then
            // the merge table get their turn. Both clear the old guide before adding their own;
            // the final remark leaves it as it is.
            if (_mapEventManager.RewardTrackContainsResource(resourceItemType))
            {
                Begin();
                _guideManager.AddEventRewardTrackGuide(resourceItemType);
            }
            else if (_mergeOrders.IsResourceItemGainableInMerge(resourceItemType))
            {
                Begin();
                _guideManager.AddMergeGuide(resourceItemType);
            }
            else HintRemarks.NotFound(_tooltip, HintRemarks.GoodsNotFound, resourceItemType);
        }
    }

    /// <summary>Not everybody looks for planks in a mill. Over it hang the goods that it has finished.</summary>
    private void NameWorkshop(MapItemSearchResult found, int goods)
    {
        // Only the first find is named, and only if it is a production building; for trees or beds
        // no tooltip is needed here.
        if (found.GetGuidableDefinitions(GetSortPosition(found.MapIndex))
            .FirstOrDefault() is not { ItemType: MapItemType.ProductionBuilding } workshop) return;
        var building = _buildingInfoManager.GetLevelUnlockableBuildingInfo(workshop.ItemSubType)?.TranslationKey ?? "";
        // Names and values in turn, as the text's placeholders expect them. A building without
        // info or key gives an empty name instead of failing.
        string[] names = ["goods", _goodsNames.Of(goods), "building", building];
        // One finished slot with just these goods is enough to say that they are ready; finished
        // slots with other goods don't count.
        var isReady = _productionManager.GetSlots(workshop)
            .Exists(slot => slot.State == ProductionSlotState.Complete && slot.ResourceItemType == goods);
        var key = isReady ? ReadyHere : MadeHere;
        // On another island the building has no place on the screen, so the tooltip appears
        // without one. Here the place is passed as a function, so that it can be worked out when
        // it is needed and not just once.
        if (workshop.MapIndex != ActiveMapIndex) _tooltip.AnimateShow(key, names);
        else _tooltip.ShowAt(() => FrontOf(workshop), _localizationManager.GetLocalizedString(key, names), isBelow: true);
    }

    /// <summary>All animals there are busy: whoever wants to feed one, or waits for what it gives, hears how long that takes.</summary>
    private void TellWhenHungry(MapItemSearchResult found)
    {
        // Says nothing unless the result names an animal that is producing, and nothing if any
        // slot in the house is waiting, since that animal could be fed right away.
        if (found is not { AnimalSlotBuildingMapItem: { } house, AnimalSlotModel.State: AnimalState.Producing }
            || _animalBuildingManager.IsAnySlotWaitingInBuilding(house)) return;

        // Animals with no time left are dropped, or the shortest wait would come out as zero.
        var busy = _animalBuildingManager.GetSlotModels(house)
            .Select(animal => (Animal: animal, Seconds: _animalBuildingManager.GetRemainingTime(house, animal)))
            .Where(animal => animal.Seconds > 0).ToList();
        if (busy.Count == 0) return;
        // The animal that is done first sets the time. With 0, 45.2 and 130 seconds left, the
        // first is dropped, 45.2 wins, and the text gets 46 seconds: rounding up keeps it from
        // promising too early.
        var (first, seconds) = busy.MinBy(animal => animal.Seconds);
        // Without a recipe the comparison gives false, and the text for an animal that stays is
        // used.
        var leaves = _animalBuildingManager.GetRecipeOfSlotModel(house, first)?.IsLastAfter(first.CompletedAmount) == true;
        _tooltip.AnimateShow(leaves ? LastLater : HungryLater, ["time", new DurationText(TimeFormat.SingleChar, 1, TimeSpanKey.Hour)
            .Write(TimeSpan.FromSeconds(MathF.Ceiling(seconds)), _localizationManager)]);
    }

    /// <summary>Or the signpost that leads there, as long as it can't be seen.</summary>
    private Rect FrontOf(MapItemDefinition item) =>
        _guidePictures.Signpost is { } signpost ? UIUtils.GetWorldRect(signpost) : _cameraController.GetCamera().FootOf(item);

    /// <summary>
    /// The wanted thing is set before the popup opens, so that it is already known by then.
    /// </summary>
    private void OpenBank(int wanted, BankPopupShowSource source, int tab)
    {
        _guideManager.SetPreSelectResourceItem(wanted);
        _bankPopupOpener.Open(source, tab);
    }

    /// <summary>
    /// A basic map item counts if a cell beside it belongs to the area where the player can get by
    /// spending energy. Workshops and beds fail the first test, so finding only those doesn't stop
    /// LeadToResource from trying a respawn.
    /// </summary>
    private bool CanClear(MapItemDefinition item) => item.ItemType.IsBasicMapItem()
        && _navigationManager.IsAnyNeighbourInNavGroup(item.MapIndex, item.Rect, NavigationGroupType.EnergyAccessible,
            allowDirtiedMap: false);

    /// <summary>
    /// Must run before a guide is added, because it takes away what is there, along with what the
    /// interaction handler holds.
    /// </summary>
    private void Begin()
    {
        _guideManager.ResetGuide();
        _basicMapItemInteractionHandler.ClearAll();
    }

    /// <summary>Whoever hasn't asked finds the chart by an arrow. It would open over whatever they do, even over the merge table.</summary>
    private void BeginOn(string mapIndex)
    {
        Begin();
        // The guide to the island is added only if it isn't the active one; the caller then adds
        // the target's own guide to it. The area is indicated only if the player hasn't asked for
        // the goal.
        if (mapIndex != ActiveMapIndex) _guideManager.AddExpeditionGuide(mapIndex, indicateExpeditionArea: !_goalView.IsAsked);
    }

    /// <summary>
    /// On the active island finds are sorted around what the camera looks at. Another island has no
    /// camera, so its grid pivot serves, laid on the ground plane: the grid's Y becomes Z. That
    /// island's map data must be loaded, as it is where a search has found something.
    /// </summary>
    private Vector3 GetSortPosition(string mapIndex)
    {
        if (mapIndex == ActiveMapIndex) return _cameraController.CameraPositionController.GetWorldPosition();
        var pivot = _mapPlacementDataManager.GetMapDataModel(mapIndex)!.MapDefinitionsRawData.GridPivot;
        return new(pivot.X, 0, pivot.Y);
    }
}
