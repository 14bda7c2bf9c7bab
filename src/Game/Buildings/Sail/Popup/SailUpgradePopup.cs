/*
 * Shows what the ship's next stage costs and takes the payment, or says which island comes first
 * and leads there. OnStart notes the view, moves the camera to the ship and fills the window;
 * Refresh chooses the area to show anew when coins, goods or story quests change. The stage is
 * asked of the sail manager each time and not kept, so an upgrade changes NextStage at once, while
 * the cards stay those of the stage they were made for. OnClose gives back the counters and the
 * view, then tells the caller and the listeners.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Common.Deeds;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Items;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Story;
using BrindleCove.Game.Quests.Tasks;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Sail.Popup;

/// <summary>What the ship needs to reach the next island, or which island has to be completed first. She stays in sight above it.</summary>
public sealed class SailUpgradePopup : LockablePopup<SailUpgradePopupData>
{
    /// <summary>
    /// The counters are shown and released under this name, so both calls must use the same one.
    /// </summary>
    private const string LockName = nameof(SailUpgradePopup);
    private const float CameraSeconds = 0.5f;
    private const float Zoom = 0.25f;

    /// <summary>The ship lies above the window, not behind it.</summary>
    private const float BelowShip = 2.2f;
    private const float WideRibbon = 720;
    private const float NarrowRibbon = 500;

    /// <summary>
    /// Indexed by the number of cards less one: one card gives 765, two give 985, three give 1200.
    /// SetWidth keeps other numbers within the list.
    /// </summary>
    private static readonly float[] SizesByRequirementCount = [765, 985, 1200];
    private static readonly HudAreaType[] CountersInSight = [HudAreaType.Coin, HudAreaType.Gem, HudAreaType.Level];

    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly InventoryInfoProvider _inventoryInfoProvider = null!;
    [Inject] private readonly UpgradeObstacles _obstacles = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly MapInfoManager _mapInfoManager = null!;
    [Inject] private readonly IslandNames _islandNames = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly IStoryQuestManager _storyQuestManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly QuestsTaskTypeSearcher _questsTaskTypeSearcher = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;

    /// <summary>
    /// Filled when a stage is first shown, and only refreshed afterwards. They belong to that
    /// stage, so they must not be refreshed for the next one.
    /// </summary>
    private readonly List<SailUpgradePopupItem> _items = [];
    /// <summary>
    /// Noted before the camera moves to the ship, and given back in OnClose.
    /// </summary>
    private (Vector3 Place, float Zoom) _previousView;
    /// <summary>
    /// Set once everything is paid. From then on RefreshIfOpen does nothing, although the window
    /// isn't closing yet.
    /// </summary>
    private bool _isLeaving;
    /// <summary>
    /// Whether the upgrade went through; OnClose passes it on to the camera.
    /// </summary>
    private bool _isMended;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public Label SailStageText { get; set; } = null!; // this and the following: set by the template
    public RectTransform UpgradeArea { get; set; } = null!;
    public VelButton GoalButton { get; set; } = null!;
    public IslandBadge GoalIcon { get; set; } = null!;
    public Label GoalText { get; set; } = null!;
    public RectTransform ItemRoot { get; set; } = null!;
    public Label StageText { get; set; } = null!;
    public BarParts StageBar { get; set; } = null!;
    public VelButton UpgradeButton { get; set; } = null!;
    public RectTransform Price { get; set; } = null!;
    public Image PriceIcon { get; set; } = null!;
    public Label PriceText { get; set; } = null!;
    public RectTransform RequirementsArea { get; set; } = null!;
    public IslandBadge MapIcon { get; set; } = null!;
    public Label MapText { get; set; } = null!;
    public Label RequirementText { get; set; } = null!;
    public VelButton CompleteMapButton { get; set; } = null!;

    public IReadOnlyList<SailUpgradePopupItem> GetItems() => _items;

    /// <summary>
    /// Also follows when OnStart hides the window at once, so it relies only on what is set before
    /// that. The callback runs before the signal, with the counters released already.
    /// </summary>
    public override void OnClose()
    {
        base.OnClose();
        CloseLockBin.Reset();
        _hudController.LeaveWindow(LockName);
        if (!IsDestroying) _cameraController.ReturnTo(_previousView, _isMended); // round her there is only the sea
        Data.Callback?.Invoke();
        _signalBus.Fire<SailUpgradePopupClosedSignal>();
    }

    protected override void OnStart()
    {
        // View and counters come before the check below, because OnClose undoes both even if the
        // window never gets to show anything.
        _previousView = _cameraController.NoteView();
        _hudController.ShowOverWindow(LockName, CountersInSight);
        if (!Data.MapItem.IsValidObj() || NextStage == null)
        {
            PopupManager.Hide(this);
            return;
        }

        // Has to come before Refresh, which can only fill the cards and judge the button if there
        // is progress data.
        _sailManager.AddProgressDataIfNotExists(Ship);
        var middle = Data.MapItem.GetLocalCenterProjectionOntoMapItemGrid(_cameraController.GetCamera());
        _cameraController.MoveAndNormalizedZoom(middle - new Vector3(BelowShip, 0, BelowShip), CameraSeconds, Zoom, null);
        this.Frame().Title.Text = Text(_sailManager.GetSailBuildingInfo(Ship.ItemSubType).TranslationKey);
        // The star shows the stage she is to reach, not the one she has: with nothing built yet it
        // says 1. Set only once, as the window closes after an upgrade.
        SailStageText.Text = (Stage + 1).ToString(CultureInfo.InvariantCulture);
        UpgradeButton.Clicked.Add(OnUpgradeButton);
        CompleteMapButton.Clicked.Add(CompleteMap);
        // The island is looked up at the tap, not when the window opens.
        GoalButton.Clicked.Add(() => _tooltip.AnimateShow("ship.reach", ["map", _islandNames.Of(NextStage?.RequiredMapIndex)]));
        Refresh();
        // Refresh has just given the button its colour, so this must come after it. The button
        // waits until the camera has arrived.
        if (UpgradeButton.Face().Color == ButtonColor.Green) UpgradeButton.Beckon(after: CameraSeconds);
        LogManager.LogAction(LogConstants.SAIL_COMPLETE_POPUP_OPEN, Stage);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdated);
        Listen<AnyStoryQuestActivatedSignal>(RefreshIfOpen); // people may finish here what she waits for
        Listen<AnyStoryQuestFinishedSignal>(RefreshIfOpen);
        _signalBus.Fire<SailUpgradePopupShownSignal>();
    }

    private MapItemDefinition Ship => Data.MapItem.Definition;
    /// <summary>
    /// Asked anew at each use. After UpgradeSailStage this is the new stage, and NextStage the one
    /// after it, or null if there is none.
    /// </summary>
    private int Stage => _sailManager.GetStage(Ship);
    private IReadOnlyList<SailUpgradeRequirement> Stages => _sailManager.GetSailBuildingInfo(Ship.ItemSubType).ActiveUpgradeRequirements;
    private SailUpgradeRequirement? NextStage => Stages.ElementAtOrDefault(Stage);

    private string Text(string key, params string[] replacements) => _localizationManager.GetLocalizedString(key, replacements);

    /// <summary>
    /// Needs a next stage; OnStart and RefreshIfOpen check that before they call. There are three
    /// cases: the stage can be paid for, the next island can't be played yet, or another island
    /// comes first.
    /// </summary>
    private void Refresh()
    {
        var isOpen = _sailManager.IsMapRequirementCompleted(Ship);
        RequirementsArea.Object.SetActive(!isOpen);
        UpgradeArea.Object.SetActive(isOpen);
        AcceptButton = isOpen ? UpgradeButton : CompleteMapButton;
        // Hidden if it could lead nowhere: the next island isn't there yet, or the required one is
        // unknown and the story has no next quest to point to.
        CompleteMapButton.Object.SetActive(!IsNextUndrawn && (IsKnown(_sailManager.GetMapRequirement(Ship)) || _storyAhead.Next != null));
        if (isOpen) ShowStage(NextStage!);
        else if (IsNextUndrawn)
        {
            MapIcon.Show(_iconManager.GetExpeditionIcon(NextStage!.RequiredMapIndex), IslandLook.Open);
            MapText.Text = _islandNames.Of(NextStage.RequiredMapIndex);
            RequirementText.Text = Text("travel.comingsoon.text");
            SetWidth(1);
        }
        else
        {
            var required = _sailManager.GetMapRequirement(Ship);
            MapIcon.Show(_iconManager.GetExpeditionIcon(required), IslandLook.Begun);
            // Relies on the order of the states: whatever comes after Activated counts as visited.
            var isVisited = _expeditionManager.GetExpeditionState(required ?? "") > ExpeditionState.Activated;
            var quest = FindQuestBefore(required);
            // A visited island gets its own title if the story goes on elsewhere. The text below
            // names that quest whenever there is one, even for an island the player doesn't know
            // yet; without a quest it depends on whether the island is visited, known or neither.
            MapText.Text = isVisited && quest != null ? Text("ship.first.elsewhere")
                : Text(isVisited ? "ship.first" : "ship.next", "map", _islandNames.Of(required));
            RequirementText.Text = quest != null ? Text("ship.needed.elsewhere", "questName", Text(quest.TranslationKey))
                : Text(isVisited ? "ship.needed" : IsKnown(required) ? "ship.open" : "ship.waits");
            SetWidth(1);
        }
    }

    /// <summary>Where she could sail now is nothing yet, and where she sailed last nothing is left to tell.</summary>
    private bool IsNextUndrawn => _mapInfoManager.GetMapInfo(NextStage?.RequiredMapIndex ?? "") is { IsPlayable: false }
        && _sailManager.GetMapRequirement(Ship) is { } last && _expeditionManager.GetExpeditionState(last) == ExpeditionState.Playing
        && !_storyQuestManager.GetActiveQuests().Exists(quest => quest.QuestInfo.MapIndex == last);

    private void ShowStage(SailUpgradeRequirement stage)
    {
        GoalIcon.Show(_iconManager.GetExpeditionIcon(stage.RequiredMapIndex), IslandLook.New);
        GoalText.Text = _islandNames.Of(stage.RequiredMapIndex);
        StageText.Text = ShipLevel.Write(_localizationManager, Stage, _sailManager.GetSailBuildingInfo(Ship.ItemSubType));
        // Both sides count one more than the stages, so the bar is never empty. With four stages
        // it shows 1/5 before the first and 4/5 before the last; it can't be full here, since a
        // next stage exists.
        StageBar.Show((Stage + 1f) / (Stages.Count + 1));
        if (_items.Count == 0)
        {
            // The price in money is left out here and shown at the button by ShowPrice. The number
            // of cards then sets the width.
            foreach (var ingredient in stage.Ingredients.Where(ingredient => ingredient.Type != ExchangeType.Score))
            {
                var item = SailPopupTemplates.Item.Create(ItemRoot);
                item.Init(Ship, ingredient, RequestHide);
                _items.Add(item);
            }

            SetWidth(_items.Count);
        }

        var price = stage.Ingredients.FirstOrDefault(ingredient => ingredient.Type == ExchangeType.Score);
        ShowPrice(price);
        // Without progress data the cards and the button stay as they are; goal, bar and price are
        // already up to date.
        if (_sailManager.GetPartialProgressModel(Ship) is not { } model) return;
        var isReady = _partialProgressManager.IsModelCompletable(model);
        foreach (var item in _items)
        {
            // Set before the row is refreshed, so that it draws with the current value.
            item.Row.IsGivenWithAll = isReady;
            item.Refresh();
        }

        var hasGoods = _partialProgressManager.IsResourceItemRequirementMet(model);
        // The price is passed to the label only once all goods are there and the coins must be
        // earned. At a price of 500 with goods still missing it gets 0, and the button keeps its
        // usual text.
        var coinsToEarn = hasGoods && price != null && _coinShortage.MustEarn(price) ? price.Value : 0;
        _coinShortage.Label(UpgradeButton, Text("building.upgrade.popup.button"), coinsToEarn);
        UpgradeButton.ShowNeed(isReady, canBuyRest: _partialProgressManager.IsWithinReach(model));
    }

    /// <summary>Money has no card: it is paid with the button.</summary>
    private void ShowPrice(ExchangeData? price)
    {
        Price.Object.SetActive(price != null);
        if (price == null) return;
        PriceText.Text = price.Value.ToString(CultureInfo.InvariantCulture);
        _inventoryInfoProvider.SetIcon(PriceIcon, price);
    }

    /// <summary>
    /// Two cards give a width of 985 and the narrow ribbon, three give 1200 and the wide one. No
    /// card at all is treated like one. The heights stay as they are.
    /// </summary>
    private void SetWidth(int rows)
    {
        var width = SizesByRequirementCount[Math.Clamp(rows, 1, SizesByRequirementCount.Length) - 1];
        this.Rect().SetSize(new(width, this.Rect().Rect.Height));
        var ribbon = (RectTransform)this.Frame().Title.Transform.Parent!;
        ribbon.SetSize(new(rows == SizesByRequirementCount.Length ? WideRibbon : NarrowRibbon, ribbon.Rect.Height));
    }

    /// <summary>
    /// Doesn't pay by itself: the obstacles get the progress and call Upgrade when nothing is in
    /// the way.
    /// </summary>
    private void OnUpgradeButton()
    {
        if (IsClosing || _sailManager.GetPartialProgressModel(Ship) is not { } model) return;
        _obstacles.Press(new(
            model, () => true, () => { }, BankPopupShowSource.SailUpgrade, // the button is only there when she may go further
            ("sailupgrade.missingitems.popup.info", LogConstants.SAIL_UPGRADE_BUY_MISSING_INGREDIENTS), Upgrade));
    }

    /// <summary>Everything is there: it is paid, and she can go further.</summary>
    private void Upgrade()
    {
        // Runs as a callback, so the window may be closing by now and the progress is fetched
        // again. If the rest can't be given, nothing is built and the window stays open.
        if (IsClosing || _sailManager.GetPartialProgressModel(Ship) is not { } model
            || !_partialProgressManager.TryGiveRemainingRequirements(
                model, LogConstants.SAIL_PARTIAL_COMPLETE, _items.ConvertAll(item => item.Row), UpgradeButton))
            return;
        _isLeaving = true; // what she needs next isn't shown in a window that goes
        // Everything has been given just before, so the stage must not be paid a second time.
        // _isLeaving has to be set by now, because an upgrade gives rewards, and a change of the
        // inventory would refresh the old cards for the new stage.
        _isMended = _sailManager.UpgradeSailStage(Ship, spendImmediately: false);
        // This is already the island for the stage after the one just built. There is no guide
        // after the last stage, or to an island the story hasn't spoken of.
        if (_sailManager.GetMapRequirement(Ship) is { } next && IsKnown(next))
            _guideManager.AddExpeditionGuide(next, indicateExpeditionArea: true);
        PopupManager.Hide(this);
    }

    /// <summary>Mended before the story has spoken of an island, she waits for it.</summary>
    private bool IsKnown(string? mapIndex) => _expeditionManager.GetExpeditionState(mapIndex ?? "") != ExpeditionState.None;

    /// <summary>
    /// The story hasn't opened that island yet or goes on elsewhere, and that quest is the way there. None: they find it on that island.
    /// </summary>
    private StoryQuestInfo? FindQuestBefore(string? required) => !IsKnown(required) ? _storyAhead.Next
        : _expeditionManager.GetExpeditionState(required ?? "") == ExpeditionState.Playing
            && _questsTaskTypeSearcher.FindQuestToHint(nameof(TaskType.GoToExpedition)) is { } quest && quest.MapIndex != required
            ? quest
            : null;

    /// <summary>
    /// If the window is locked and can't be hidden, nothing else happens. Then there are three
    /// ways: to an unknown island leads the next story quest, through its first open task; from one
    /// that is being played leads the quest to travel on; to any other the guide points directly.
    /// </summary>
    private void CompleteMap()
    {
        if (!TryHide()) return; // first: it takes the view back to where it was
        var required = _sailManager.GetMapRequirement(Ship) ?? "";
        if (!IsKnown(required))
        {
            var quest = _storyAhead.Next is { } next ? _storyQuestManager.GetStoryQuestModel(next.QuestId) : null;
            if (quest?.GetFirstUnfinishedTaskModel() is { } task) _storyQuestManager.ShowHint(task);
        }
        else if (_expeditionManager.GetExpeditionState(required) == ExpeditionState.Playing)
            _guideManager.AddStoryQuestGuide(nameof(TaskType.GoToExpedition));
        else _guideManager.AddExpeditionGuide(required, indicateExpeditionArea: false);
    }

    /// <summary>
    /// Other changes, such as those of gems, don't refresh the window.
    /// </summary>
    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        var isMoney = signal is { Type: ExchangeType.Score, SubType: ScoreType.Coin };
        if (isMoney || signal.Type == ExchangeType.ResourceItem) RefreshIfOpen();
    }

    /// <summary>
    /// The last check matters if the ship is finished by something else while the window is open:
    /// Refresh counts on a next stage.
    /// </summary>
    private void RefreshIfOpen()
    {
        if (!IsClosing && !_isLeaving && NextStage != null) Refresh();
    }
}

/// <param name="mapItem">The ship.</param>
public sealed class SailUpgradePopupData(MapItem mapItem) : PopupData(nameof(SailUpgradePopup))
{
    public MapItem MapItem => mapItem;
}

/// <summary>
/// Fired at the end of OnStart. A window that is hidden at once, because the ship is gone or
/// finished, doesn't send it, so the closed signal can come without this one.
/// </summary>
public sealed record SailUpgradePopupShownSignal;
public sealed record SailUpgradePopupClosedSignal;
