/*
 * Shows the price of a building's present stage and takes the payment, either in rows of
 * ingredients or as one blueprint price. OnStart binds the building, sets up counters and camera
 * and calls Refresh, which chooses between the two forms. Both buttons go through FinishStage to
 * GoOn, which closes the window after the last stage or rebuilds the rows for the next. Inventory
 * changes refresh the window, except while a stage is being finished. OnClose undoes what OnStart
 * set up and passes on what is still missing.
 */
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Products;
using BrindleCove.Game.Common.Access;
using BrindleCove.Game.Economy.Gems;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Economy.PartialPayments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Hud.Tweens;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Shop.Bank;
using BrindleCove.Game.Shop.Offers;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Restoration.Popup;

/// <summary>What the present stage of a ruin asks for. It stands beside the building.</summary>
public sealed class RestorationPopup : LockablePopup<RestorationPopupData>
{
    /// <summary>
    /// ShowOverWindow and LeaveWindow must be given the same name, or the counters would not be
    /// released.
    /// </summary>
    private const string LockName = nameof(RestorationPopup);
    private const float HeightWithoutRows = 336;
    private const float RowStep = 112;
    private const float BlueprintContentSize = 440;
    private const float WayHeight = 50;
    private const float CameraSeconds = 0.5f;

    [Inject] private readonly IRestorationManager _restorationManager = null!;
    [Inject] private readonly PartialProgressManager _partialProgressManager = null!;
    [Inject] private readonly IMissingItemsPopUpWrapper _missingItemsPopUpWrapper = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;
    [Inject] private readonly IHudController _hudController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ITweenManager _tweenManager = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly IComplementaryOfferManager _complementaryOfferManager = null!;
    [Inject] private readonly GuidePath _guidePath = null!;

    /// <summary>
    /// The rows of the present stage. ShowRequirement builds them only when the list is empty, so
    /// emptying it is how GoOn asks for new ones.
    /// </summary>
    private readonly List<PartialProgressRequiredItem> _items = [];
    private readonly SecondClick _secondClick = new();
    private MapItem _mapItem = null!; // set by OnStart
    /// <summary>
    /// Set only when OnStart has run past its check. OnClose takes null as the sign that there is
    /// nothing to undo.
    /// </summary>
    private (Vector3 Place, float Zoom)? _previousView;
    private bool _isFinishingStage;
    /// <summary>
    /// Set by GoOn before hiding; on closing it lets the camera stay at the building and leaves no
    /// needs to report.
    /// </summary>
    private bool isAllStagesRestored;

    /// <summary>They have asked where to find something, and are shown that.</summary>
    private bool _isLedToGoods;

    public override float BlockerTransparency => 0;
    public override bool CanFreezeCamera => false;

    public Label TitleText { get; set; } = null!; // all are set by the template
    public Label StageText { get; set; } = null!;
    public RectTransform WayText { get; set; } = null!;
    public VelButton RestoreButton { get; set; } = null!;
    public RectTransform BlueprintArea { get; set; } = null!;
    public Label BlueprintCoinAmountText { get; set; } = null!;
    public VelButton BlueprintBuyButton { get; set; } = null!;

    /// <summary>Makers get what the stage lacks.</summary>
    public StaffButton CheatGetResButton { get; set; } = null!;

    public IReadOnlyList<PartialProgressRequiredItem> GetItems() => _items;

    /// <summary>Something else follows in the building's place, so what was kept of it is gone with its last stage.</summary>
    public bool IsRestorationDataRemoved() => _restorationManager.GetMapItemRestorationModel(Building) == null;

    public void Refresh()
    {
        // Once the last stage is finished there is no stage and no price to draw, and the window
        // keeps what it shows.
        if (StageInfo is not { } stage || _restorationManager.GetRestorationRequirement(Building) is not { } requirement) return;
        var info = _restorationManager.GetRestorableBuildingInfo(Building)!;
        // Stages are counted from 1 for the player: with 1 of 3 finished the text says 2/3. For a
        // building with a single stage it is hidden.
        var number = string.Create(
            CultureInfo.InvariantCulture, $"{_restorationManager.GetRestorationStage(Building) + 1}/{info.RestorationRequirements.Count}");
        TitleText.Text = _localizationManager.GetLocalizedString(info.TranslationKey);
        StageText.Object.SetActive(info.RestorationRequirements.Count > 1);
        StageText.Text = _localizationManager.GetLocalizedString("restoration.popup.stage", "stage", number);
        RestoreButton.Face().Label.Text = _localizationManager.GetLocalizedString(stage.RestoreButtonTranslationKey);

        var isBlueprint = stage.IsBlueprintRequirement();
        BlueprintArea.Object.SetActive(isBlueprint);
        BlueprintBuyButton.Object.SetActive(isBlueprint);
        RestoreButton.Object.SetActive(!isBlueprint);
        // Follows the visible button. OnStart reads it right after the first Refresh to decide
        // whether to beckon.
        AcceptButton = isBlueprint ? BlueprintBuyButton : RestoreButton;
        if (isBlueprint)
        {
            // The first ingredient alone is shown as a blueprint's price. It is read from the
            // stage itself, thus without the energy buff.
            var price = stage.Ingredients[0].Value;
            BlueprintCoinAmountText.Text = _localizationManager.GetLocalizedNumber(price);
            _coinShortage.Label(BlueprintBuyButton, _localizationManager.GetLocalizedString("restoration.popup.buyplan"), price);
        }
        else ShowRequirement(requirement);
        // Three rows need 336 + 3 * 112 = 672, and 722 with the way text. A blueprint takes 440,
        // or 490 with the way text, whatever the number of ingredients.
        this.Rect()
            .SetSize(new(this.Rect().Rect.Width, (isBlueprint ? BlueprintContentSize : HeightWithoutRows + (RowStep * requirement.Count))
            + (WayText.Object.ActiveSelf ? WayHeight : 0)));
    }

    public void RestoreButtonClick()
    {
        if (_restorationManager.GetPartialProgressModel(Building) is not { } model) return;
        // If the rest cannot be given now, the window for missing items opens and receives this
        // same method to go on with. Otherwise the rest is handed over first, and the stage is
        // then finished without taking payment a second time.
        if (!_partialProgressManager.IsModelCompletable(model)) BuyMissingItems(_partialProgressManager.GetIncompleteRequirements(model));
        else if (_partialProgressManager.TryGiveRemainingRequirements(
            model, LogConstants.RESTORATION_STAGE_COMPLETE, _items, RestoreButton))
            GoOn(FinishStage(payRequirementsImmediately: false));
    }

    public void BlueprintBuyButtonClick()
    {
        // Read before the stage is finished, because afterwards StageInfo is the next stage or
        // null, while the flying price must be the one just paid.
        var price = StageInfo!.Ingredients[0];
        if (!_restorationManager.IsReadyToRestoreStage(Building, isBlueprintRequirement: true))
        {
            _coinShortage.ShowWay(price.Value);
            return;
        }
        // Nothing was handed over for a blueprint beforehand, so here the price is taken in the
        // same call that finishes the stage. If that fails, neither the tween nor GoOn does
        // anything.
        var isPaid = FinishStage(payRequirementsImmediately: true);
        if (isPaid)
        {
            _tweenManager.CreateSpendTweenToTarget<FloatingExchangeTween>(
                BlueprintBuyButton.Transform.Position, new(price.Negative()));
        }
        GoOn(isPaid);
    }

    public void BuyMissingItems(IReadOnlyList<ExchangeData> requirements) => _missingItemsPopUpWrapper.Show(new(
        "restorationmissingitems.popup.info", requirements, LogConstants.RESTORATION_BUY_MISSING_INGREDIENTS, RestoreButtonClick));

    public override void OnClose()
    {
        base.OnClose();
        CloseLockBin.Reset();
        if (_previousView is { } view)
        {
            _hudController.LeaveWindow(LockName);
            // While the window is being destroyed the camera is left alone.
            if (!IsDestroying) _cameraController.ReturnTo(view, staysThere: isAllStagesRestored);
        }
        Data.Callback?.Invoke();
        // Needs the building, which is known only if OnStart got past its check; the noted view
        // stands for that here too.
        if (_previousView != null && !IsDestroying) TellNeighbours();
        _signalBus.Fire<RestorationPopupClosedSignal>();
    }

    protected override void OnStart()
    {
        var mapItem = Data.MapItem;
        // The building may be gone or already finished when the window opens. It then hides before
        // anything is set up, and OnClose finds no view to return to.
        if (!mapItem.IsValidObj() || _restorationManager.IsRestorationFinished(mapItem.Definition))
        {
            PopupManager.Hide(this);
            return;
        }

        _mapItem = mapItem;
        WayText.Object.SetActive(_guidePath.Obstacle == mapItem); // they have asked for something else
        // Ensures a record, so ShowRequirement finds a progress model, and a missing record later
        // can only mean that it was removed.
        _restorationManager.AddMapItemRestorationModelIfNotExists(Building);
        _hudController.ShowOverWindow(LockName, FindCounters());
        RestoreButton.Clicked.Add(_secondClick.LeftOutOf(RestoreButtonClick));
        BlueprintBuyButton.Clicked.Add(_secondClick.LeftOutOf(BlueprintBuyButtonClick));
        CheatGetResButton.Init(CheatGetResources);
        _previousView = _cameraController.NoteView();
        BesideBuilding.Stand(this, mapItem, this.Rect());
        Refresh();
        // Whoever comes from their quest has pressed one that looked the same
        if (AcceptButton is VelButton button && button.Face().Color == ButtonColor.Green) button.Beckon(after: CameraSeconds);
        Listen<InventoryUpdatedSignal>(OnInventoryUpdate);
        _signalBus.Fire<RestorationPopupShownSignal>();
    }

    private MapItemDefinition Building => _mapItem.Definition;

    private RestorationRequirement? StageInfo => _restorationManager.GetPresentStage(Building);

    /// <summary>
    /// Energy only beside a building that costs some, and coins also where it brings some while the window is open. Gems come by themselves.
    /// </summary>
    private HudAreaType[] FindCounters()
    {
        var stages = _restorationManager.GetRestorableBuildingInfo(Building)!.RestorationRequirements;
        // The rewards of the last stage do not count, because the window closes with it. A
        // building with one stage that brings coins but costs none shows no coin counter.
        var hasCoins = Costs(ScoreType.Coin) || stages.SkipLast(1).Any(stage => stage.Rewards.Exists(reward => Is(ScoreType.Coin, reward)));
        HudAreaType[] coins = hasCoins ? [HudAreaType.Coin] : [], energy = Costs(ScoreType.Energy) ? [HudAreaType.Energy] : [];
        return [.. energy, .. coins, HudAreaType.Gem, HudAreaType.Level];

        bool Costs(int score) => stages.Exists(stage => stage.Ingredients.Exists(price => Is(score, price)));
        static bool Is(int score, ExchangeData exchange) => exchange.Type == ExchangeType.Score && exchange.SubType == score;
    }

    private void CheatGetResources() => _restorationManager.AddNeededResourceToRestore(
        Building, _restorationManager.GetPartialProgressModel(Building), LogConstants.CHEAT_APPLY);

    private void ShowRequirement(List<ExchangeData> requirement)
    {
        // Rows live through all refreshes of a stage and are only brought up to date below.
        if (_items.Count == 0)
        {
            var info = _restorationManager.GetRestorableBuildingInfo(Building)!;
            var account = new RequirementAccount(BankPopupShowSource.RestorationGem, info.Id, info.ExtraOf(Building));
            foreach (var ingredient in requirement)
            {
                var item = RestorationPopupTemplate.Item.Create(Body);
                item.Init(
                    Building, ingredient, LeaveForGoods, true, _restorationManager, LogConstants.RESTORATION_STAGE_TASK_GEM_COMPLETE,
                    GemSpendReasonType.BuyRestorationStageResources, account);
                _items.Add(item);
            }
        }

        var model = _restorationManager.GetPartialProgressModel(Building)!;
        var isReady = _partialProgressManager.IsModelCompletable(model);
        foreach (var item in _items)
        {
            // Set before the refresh of the row, so that it is drawn with the present state of the
            // whole stage and not only of its own ingredient.
            item.IsGivenWithAll = isReady;
            item.Refresh();
        }

        // Buying the rest is offered only if it cannot be given already and all of it can be
        // bought. The changed label needs no undoing, as each Refresh first writes the stage's own
        // text.
        var canBuy = !isReady && _partialProgressManager.IsRestForSale(model);
        RestoreButton.ShowNeed(isReady, canBuy);
        if (canBuy) RestoreButton.Face().Label.Text = _localizationManager.GetLocalizedString("verb.buyrest");
    }

    private void LeaveForGoods()
    {
        // Set before hiding, because TellNeighbours reads it on closing and then requests no
        // offer.
        _isLedToGoods = true;
        RequestHide();
    }

    /// <summary>They help whoever leaves something unfinished.</summary>
    private void TellNeighbours()
    {
        // A whole building needs nothing. The empty list is still noted, but an offer is requested
        // only if something is missing, the player was not led to goods and no other window lies
        // above.
        var needs = !isAllStagesRestored && _restorationManager.GetPartialProgressModel(Building) is { } model
            ? _partialProgressManager.GetIncompleteRequirements(model)
            : [];
        _complementaryOfferManager.NoteNeeds(needs, Building.ItemSubType);
        var isLedFromAbove = PopupManager.FindNextAbove(this) != null; // the window that sells the rest shows the way, too
        if (needs.Count > 0 && !_isLedToGoods && !isLedFromAbove) _complementaryOfferManager.RequestOffer(needs, Building.ItemSubType);
    }

    /// <summary>Its rewards come in while the rows still show the old stage.</summary>
    private bool FinishStage(bool payRequirementsImmediately)
    {
        // Without this an inventory signal in the middle of the call would refresh the window with
        // the next stage's number and button above the rows of the old one.
        _isFinishingStage = true;
        var isFinished = _restorationManager.FinishRestorationStage(Building, payRequirementsImmediately);
        _isFinishingStage = false;
        return isFinished;
    }

    /// <summary>The next stage asks for something else; after the last one the building speaks for itself.</summary>
    private void GoOn(bool isStageFinished)
    {
        if (!isStageFinished) return;
        // Both questions are needed: a removed record reads as not finished, so the second alone
        // would keep the window open for a building that is no longer there.
        if (IsRestorationDataRemoved() || _restorationManager.IsRestorationFinished(Building))
        {
            // Must be set before hiding, since OnClose and TellNeighbours read it.
            isAllStagesRestored = true;
            PopupManager.Hide(this);
            return;
        }
        // Each row is destroyed together with its parent object. The list must be empty before
        // Refresh, or the old rows would be kept for the new stage.
        foreach (var item in _items) item.Transform.Parent!.Object.Destroy();
        _items.Clear();
        // The button stays in place while the stage behind it changes, so the second half of a
        // double click must not pay for the new one. The rows are told the same after Refresh,
        // which creates them.
        _secondClick.Await();
        Refresh();
        foreach (var item in _items) item.LeaveOutSecondClick();
    }

    private void OnInventoryUpdate()
    {
        // A window that is closing or whose building is whole has nothing to redraw; while a stage
        // is being finished, GoOn does the refresh afterwards.
        if (!IsClosing && !_isFinishingStage && !_restorationManager.IsRestorationFinished(Building)) Refresh();
    }
}

/// <summary>
/// Carries the building to the popup and hands the popup's class name to the base, so renaming the
/// class changes that name as well.
/// </summary>
public sealed class RestorationPopupData(MapItem mapItem) : PopupData(nameof(RestorationPopup))
{
    /// <summary>The building.</summary>
    public MapItem MapItem { get; } = mapItem;
}
