/*
 * Shows a workshop's stage as a star, with either a button to the upgrade popup or a text saying
 * why it must wait. Init fixes the building and whether it can be improved at all, and has to come
 * before Refresh or Celebrate, which both read them. Refresh picks button or text, then lets
 * CheckCanGivePartial decide whether the arrow beats; inventory signals repeat only that last
 * check. Celebrate hides the button, animates the star and ends in a Refresh.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Upgrade;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Map.Items;
using BrindleCove.Game.Map.Items.Definitions;

namespace BrindleCove.Game.Buildings.Production.Popup;

/// <summary>How far a workshop has come, and the way to the next step.</summary>
public sealed class ProductionUpgradeArea : Component
{
    private const float HopScale = 1.3f;
    private const float HopSeconds = 0.35f;

    [Inject] private readonly IBuildingUpgradeManager _buildingUpgradeManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private MapItem _mapItem = null!; // set by Init
    private bool _isImprovable;
    private Tweener? _hop;

    public ProductionPopup Popup { get; set; } = null!; // these are set by the template
    public StageStar UpgradeStarController { get; set; } = null!;
    public Button UpgradeButton { get; set; } = null!;

    /// <summary>In the place of the button while that would only say no: which level it waits for, or that it has no next step.</summary>
    public Label LevelLockText { get; set; } = null!;

    /// <summary>
    /// The building's type completes the key: "mill" gives "workshop.improve.mill".
    /// </summary>
    internal static string ButtonKeyOf(string workshop) => "workshop.improve." + workshop;

    public void Init(MapItem mapItem, ProductionBuildingInfo buildingInfo)
    {
        _mapItem = mapItem;
        UpgradeStarController.Object.SetActive(buildingInfo.MaxStage > 0);
        UpgradeStarController.Show(StageStar.NumberOf(_buildingUpgradeManager.GetUpgradeStage(Building)));
        // When false, button and lock text both stay hidden, whatever the player's level.
        _isImprovable = buildingInfo.MaxStage > 0 && buildingInfo.IsUpgradeOn;
        UpgradeButton.Face().Label.Text = _localizationManager.GetLocalizedString(ButtonKeyOf(buildingInfo.Type));
        Refresh();
    }

    public void Refresh()
    {
        var isPossible = IsPossible;
        UpgradeButton.Object.SetActive(_isImprovable && isPossible);
        LevelLockText.Object.SetActive(_isImprovable && !isPossible);
        if (!isPossible) LevelLockText.Text = DescribeLock();
        // Must follow the switching above, since it reads whether the button is active.
        CheckCanGivePartial();
    }

    /// <summary>The star turns, and shows the new number at the top of its jump.</summary>
    public void Celebrate(Action whenDone)
    {
        const float seconds = 0.45f;
        UpgradeButton.Object.SetActive(false);
        // The resting place is read before the jump, as the fall has to end there: from y 10 the
        // star rises to 80 and returns to 10.
        var (star, place) = (UpgradeStarController.RectTransform, UpgradeStarController.RectTransform.AnchoredPosition);
        star.ScaleTo(1.5f, seconds).Eased(Ease.OutSine);
        // One full turn spans rise and fall together, 0.9 seconds.
        Tween.Value(0f, 360f, seconds * 2, angle => star.LocalEulerAngles = new(0, 0, -angle)).Eased(Ease.InOutSine)
            .On(UpgradeStarController);
        star.AnchorTo(place + new Vector2(0, 70), seconds).Eased(Ease.OutSine).OnComplete(() =>
        {
            // The stage is read at the peak, 0.45 seconds in, so the upgrade must be recorded by
            // then for the new number to appear.
            UpgradeStarController.Show(StageStar.NumberOf(_buildingUpgradeManager.GetUpgradeStage(Building)));
            UpgradeStarController.Sparkle();
            star.ScaleTo(1, seconds).Eased(Ease.InSine);
            star.AnchorTo(place, seconds).Eased(Ease.InSine).OnComplete(() =>
            {
                // Runs before the callback, which thus finds button and text already matching the
                // new stage.
                Refresh();
                whenDone();
            });
        });
    }

    protected override void OnStart() => UpgradeButton.Clicked.Add(OnUpgradeButtonClicked);
    protected override void OnEnable() => Listen<InventoryUpdatedSignal>(CheckCanGivePartial);

    private Transform UpgradeArrow => UpgradeButton.Face().Icon!.Transform;

    private MapItemDefinition Building => _mapItem.Definition;

    private bool IsPossible =>
        !_buildingUpgradeManager.IsMaxStageReached(Building) && _buildingUpgradeManager.IsNextStageLevelReached(Building);

    /// <summary>Its arrow beats when the player holds all of something that the next step still asks for.</summary>
    private void CheckCanGivePartial()
    {
        // Listening begins with OnEnable, so a signal can arrive before Init has set the building.
        if (_mapItem is null) return;
        _hop?.Kill();
        _hop = null;
        // A beat can be cut off at any size; without this reset, one stopped at 1.2 would next
        // swing between 1.2 and 1.3.
        UpgradeArrow.LocalScale = Vector3.One;
        if (!UpgradeButton.Object.ActiveSelf || !IsPossible || !_buildingUpgradeManager.IsReadyToCompleteUpgradeRequirement(Building))
            return;
        _hop = UpgradeArrow.ScaleTo(HopScale, HopSeconds).Eased(Ease.InOutSine).Repeat(-1, LoopKind.Yoyo);
    }

    private void OnUpgradeButtonClicked()
    {
        // Asked again, because the button only reflects the last Refresh.
        if (IsPossible) Popup.SlotArea.OpenUpgradePopup(-1);
    }

    /// <summary>
    /// The last stage is ruled out first, so a next level is only looked up where a next stage
    /// exists.
    /// </summary>
    private string DescribeLock() => _buildingUpgradeManager.IsMaxStageReached(Building)
        ? _localizationManager.GetLocalizedString("building.upgrade.levelmax")
        : _localizationManager.GetLocalizedString("building.upgrade.popup.levellock", "level",
            _buildingUpgradeManager.GetNextStageLevel(Building).ToString(CultureInfo.InvariantCulture));
}
