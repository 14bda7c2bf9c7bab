using System.Collections;
using BrindleCove.Framework.Backend.Users;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Buildings.Farming.Popup;
using BrindleCove.Game.Buildings.Plants;
using BrindleCove.Game.Buildings.Products.Popup;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Map.Cameras;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Interaction.Colliders;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Buildings.Farming;

/// <summary>The post at which new beds are bought. Its arrow calls while there may be more of them.</summary>
public sealed class FarmPostItemBehaviour : BedPostItemBehaviour
{
    /// <summary>What helps where the player may have another bed, but those that are there leave no place for it.</summary>
    internal const string CrampedText = "farming.cramped";

    private const float SecondsForNews = 8;

    /// <summary>They did something else instead.</summary>
    private const float SecondsBetweenNews = 60;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly QuietMoment _quietMoment = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly GoalView _goalView = null!;
    [Inject] private readonly PlayerPreferences _playerPreferences = null!;
    [Inject] private readonly FarmPlacement _placement = null!;
    [Inject] private readonly ICameraController _cameraController = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly IMapInteractionManager _mapInteractionManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;

    private Routine? _leading;

    public override void Init()
    {
        base.Init();
        TellWhatIsNew();
    }

    public override bool MapItemOnClickHandler()
    {
        if (!IsLevelUnlocked()) return false;
        if (!HasRoom) SayHere(TellLimit());
        else if (_placement.FindPlace(Info) == null) Say(CrampedText);
        else _popupManager.Show(new FarmEditModePopupData(BuildingInfoManager.GetFarmBuildingInfo(Info.FarmBuildingType), Info));
        return true;
    }

    protected override bool HasRoom => _placement.MayHaveMore(Info);

    protected override void OnEnable()
    {
        base.OnEnable();
        Listen<FarmPurchasedSignal>(CallIfThereIsRoom);
        Listen<LevelChangedSignal>(OnLevelChanged);
        Listen<GroundTouchPositionsCalculatedSignal>(OnGroundTouched);
    }

    /// <summary>So many beds the player may have now.</summary>
    private int Limit => _farmManager.GetCurrentLimit(MapItem.Definition);

    private string TellLimit() => _localizationManager.CountOf("farming.beds", Limit, Limit) + "\n"
        + _localizationManager.NextLimit("farmselectpopup", Limit, _farmManager.GetNextAvailableLimitInfo(MapItem.Definition));

    /// <summary>The level brings more beds. Nobody looks for them at a post, so they are led there once they have a moment.</summary>
    private void OnLevelChanged(LevelChangedSignal signal)
    {
        if (IsInitialized && IsOpen && Info.LimitAt(signal.CurrentLevel) > Info.LimitAt(signal.PreviousLevel)) LeadHereSoon();
    }

    /// <summary>They may have got the level elsewhere, or sailed away before anybody could tell them.</summary>
    private void TellWhatIsNew()
    {
        if (!_playerPreferences.Has(ToldKey)) _playerPreferences.Set(ToldKey, Limit);
        else if (IsOpen && Limit > _playerPreferences.GetInt(ToldKey)) LeadHereSoon();
    }

    private void LeadHereSoon()
    {
        _leading?.Stop();
        _leading = StartRoutine(LeadHere());
    }

    private IEnumerator LeadHere()
    {
        var pause = SecondsForNews; // the next quest is shown first
        do
        {
            do yield return Wait.Seconds(pause);
            while (!_quietMoment.IsNow || _guideManager.IsAnyContinuousGuideActive());
            if (!IsInitialized) yield break;
            if (!HasRoom) break; // they have found their way here alone
            _guideManager.ResetGuide();
            _goalView.ShowUnasked(() => _guideManager.AddMapItemGuide(MapItem));
            while (!CanTell && _guideManager.IsAnyGuideActive()) yield return null; // the view may go there only when they rest
            pause = SecondsBetweenNews;
        }
        while (!CanTell);
        if (HasRoom) Say(_placement.FindPlace(Info) == null ? CrampedText : "farming.more", isBelow: true); // the arrow hangs above
        _playerPreferences.Set(ToldKey, Limit);
    }

    /// <summary>They see the post, and read nothing else.</summary>
    private bool CanTell => _quietMoment.IsCalm && _goalView.IsInSight(MapItem.GetRectCenterWorldPosition());

    private void Say(string textKey, bool isBelow = false) => SayHere(_localizationManager.GetLocalizedString(textKey), isBelow);

    private void SayHere(string text, bool isBelow = false)
    {
        var shape = MapItem.Colliders[0]; // whoever sails off still reads it when the post is gone
        TooltipComponent.ShowAt(() => shape.GetScreenBox(_cameraController.GetCamera()), text, isBelow: isBelow);
    }

    /// <summary>Bare soil looks like room for a bed, so it answers as the post does, but not to whoever still clicks a scene on.</summary>
    private void OnGroundTouched(GroundTouchPositionsCalculatedSignal touch)
    {
        if (IsInitialized && IsOpen && _quietMoment.IsCalm && touch.GroundColliderType == GroundColliderType.Ground
            && !_mapInteractionManager.IsMapItemLocked(MapItem) && _placement.ZoneOf(Info).Contains(touch.CellPosition))
            _signalBus.Fire(new MapItemTouchSuccessSignal(MapItem));
    }

    /// <summary>Up to how many beds they have heard of.</summary>
    private string ToldKey => "Brc.BedsTold." + Info.Type;

    private FarmPostInfo Info => BuildingInfoManager.GetFarmPostInfo(MapItem.Definition.ItemSubType);
}
