/*
 * Turns the state of one map into what the chart shows and what a tap does. Init ties the
 * component to its map and must come first. CheckConditions copies the managers' answers into
 * fields, and Look boils them down to one IslandLook, from which Refresh sets badge, name, task
 * and clock. A tap runs CheckConditions again and goes through a chain of refusals, until it opens
 * the info popup or starts the journey through OnChangeMapCallback.
 */
using System.Globalization;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions.Farewell;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Quests.Hints;
using BrindleCove.Game.Quests.Side;
using BrindleCove.Game.Story.Guides;

namespace BrindleCove.Game.Expeditions.Chart;

/// <summary>An island on the chart: how things stand there, and what a tap does.</summary>
public sealed class ExpeditionPopupMapButton : Component
{
    /// <summary>
    /// Maps with a lower order get no number and never look begun. The island with order 2 is shown
    /// as number 1.
    /// </summary>
    private const int FirstIslandOrder = 2;

    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly Departure _departure = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ExpeditionIconManager _iconManager = null!;
    [Inject] private readonly TooltipComponent _tooltip = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;
    [Inject] private readonly StoryAhead _storyAhead = null!;
    [Inject] private readonly FirstView _firstView = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;

    private MapInfo _mapInfo = null!; // set by Init
    private ExpeditionState _state;
    private bool isActiveMap;
    private bool isNewMap;
    private bool isMapCompleted;
    private bool isMapFinished;
    /// <summary>
    /// Null when no level is missing, otherwise the level that the refusal names.
    /// </summary>
    private int? _missingLevel;

    public IslandBadge Island { get; set; } = null!; // this and the following: set by the template
    public Label NameText { get; set; } = null!;
    public Image NameBackground { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public ClockParts Timer { get; set; } = null!;

    /// <summary>What has to be done before anybody gets there, or what is still to do there.</summary>
    public Label TaskText { get; set; } = null!;

    /// <summary>
    /// The first match wins, so the order of the cases is the rule. A missing level means Locked
    /// whatever else holds; an island that is both told and finished is Done, not Closed; one being
    /// played on which the player stands is Here, not Begun. A new island asks the sail manager
    /// each time this is read, the rest comes from the last CheckConditions and from the story.
    /// </summary>
    public IslandLook Look => this switch
    {
        { _missingLevel: not null } or { IsLocked: true } => IslandLook.Locked,
        { IsTold: true } => isActiveMap ? IslandLook.HereDone : IslandLook.Done,
        { isActiveMap: true } => IslandLook.Here,
        { _state: ExpeditionState.Playing, _mapInfo.Order: >= FirstIslandOrder } => IslandLook.Begun,
        { isMapFinished: true } => IslandLook.Closed,
        { isNewMap: true } => _sailManager.IsMapRequirementMet(_mapInfo.TemplateName)
            ? IslandLook.New : IslandLook.OutOfReach,
        _ => IslandLook.Open,
    };

    /// <summary>
    /// A missing level isn't part of this; Look and the tap check it separately.
    /// </summary>
    private bool IsLocked => !_mapInfo.IsPlayable || _state == ExpeditionState.None;

    public MapInfo GetMapInfo() => _mapInfo;

    public void Init(MapInfo mapInfo)
    {
        _mapInfo = mapInfo;
        Button.Object.Name = "Island_" + mapInfo.TemplateName;
        // Replaced rather than added, so that another Init doesn't leave two handlers on one tap.
        Button.Clicked.Replace(OnMapButtonClick);
        Refresh();
    }

    /// <summary>
    /// The fields don't follow the managers by themselves, so this has to run before Look is read
    /// after a change.
    /// </summary>
    public void CheckConditions()
    {
        _state = _expeditionManager.GetExpeditionState(_mapInfo.TemplateName);
        isActiveMap = _mapLoadManager.GetActiveMapIndex() == _mapInfo.TemplateName;
        isNewMap = _state == ExpeditionState.Activated;
        isMapCompleted = _state == ExpeditionState.Completed;
        isMapFinished = _state == ExpeditionState.Finished;
        _missingLevel = _departure.FindMissingLevel(_mapInfo);
    }

    /// <summary>Seconds until it closes.</summary>
    public int GetRemainingTime() => IsLocked ? 0 : _expeditionManager.GetRemainingTime(_mapInfo.TemplateName);

    public void Refresh()
    {
        CheckConditions();
        Island.Show(_iconManager.GetExpeditionIcon(_mapInfo.TemplateName), Look);
        // Order 2 gives "1. " and the name; an order below 2 gives the name alone.
        var name = _localizationManager.GetLocalizedString(_mapInfo.TranslationKey);
        NameText.Text = _mapInfo.Order < FirstIslandOrder
            ? name
            : string.Create(CultureInfo.InvariantCulture, $"{_mapInfo.Order - 1}. {name}");
        NameText.Style = Look switch
        {
            IslandLook.Begun => ExpeditionPopupTemplate.OnTeal,
            IslandLook.Locked or IslandLook.Closed => ExpeditionPopupTemplate.OnPaper.Colored(Color.FromHex("#8d6d5c")),
            _ => ExpeditionPopupTemplate.OnPaper,
        };
        // Has to follow the text and its style, because it measures the name as it will be drawn.
        EnableSelectedNameBackground(Look == IslandLook.Begun);

        TaskText.Text = FindTask() is { } task ? _localizationManager.GetLocalizedString(task) : "";
        var left = GetRemainingTime();
        // The pattern covers both looks before && applies, so time must be left for either of
        // them.
        Timer.Root.Object.SetActive(left > 0 && Look is IslandLook.Done or IslandLook.HereDone);
        // The count starts for any look with time left, even where the clock is hidden, and gets
        // Refresh to bring the island up to date.
        if (left > 0) Timer.Count(left, Refresh);
    }

    /// <summary>A plate with rivets, for the islands that the player has begun. It needs more room.</summary>
    private void EnableSelectedNameBackground(bool isEnabled)
    {
        const float Rims = 2 * ExpeditionPopupTemplate.PlateRim;
        NameBackground.Sprite = Pictures.Ui(isEnabled ? "name-plate" : "list-row");
        // The rims take 30 together. A name of 200 needs 230 and gets the least width, 256; one of
        // 270 gets 300; one of 320 would need 350 and is held at 324. The text is left with 226,
        // 270 or 294.
        var width = Math.Clamp(
            NameText.PreferredSize.X + Rims, ExpeditionPopupTemplate.PlateWidth, ExpeditionPopupTemplate.WidestPlate);
        NameText.Sized(width - Rims, NameText.RectTransform.Rect.Height);
        // Rivets widen only the sign: 256 becomes 278 while the text keeps its 226.
        NameBackground.Sized(width + (isEnabled ? ExpeditionPopupTemplate.RivetRoom : 0), NameBackground.RectTransform.Rect.Height);
    }

    /// <summary>
    /// Null leaves the line under the name empty.
    /// </summary>
    private string? FindTask() => Look switch
    {
        IslandLook.OutOfReach => "expedition.popup.ship",
        IslandLook.Done or IslandLook.HereDone when !_mapSideQuestManager.IsMapSideQuestsCompleted(_mapInfo.TemplateName) =>
            "expedition.popup.wishes",
        _ => null,
    };

    /// <summary>The story has opened the next island. After the last one that there is, it has nothing more to say.</summary>
    private bool IsTold => isMapCompleted || (MapTypeHelper.IsExpeditionMap(_mapInfo.TemplateName)
        && _expeditionManager.IsTransitionExpedition(_mapInfo.TemplateName)
        && (_mapInfo.TemplateName != _expeditionManager.GetLastPlayableExpeditionInfo()?.TemplateName || _storyAhead.IsOver));

    public void OnMapButtonClick()
    {
        // Things may have changed since the last Refresh, and the choice below must go by the
        // present state.
        CheckConditions();
        // The first case that fits answers, so a missing level is named before a locked story. An
        // unplayable map is announced as coming soon only if it directly follows the last
        // activated one: after order 4, order 5 is announced and order 6 is refused for the story.
        // With no activated map the comparison with null is false. What passes every case is
        // travelled to at once, such as an island being played, or the first expedition even when
        // it is new.
        if (_missingLevel is { } level) RefuseForLevel(level);
        else if (!_mapInfo.IsPlayable && _mapInfo.Order == _expeditionManager.GetLastActivatedMap()?.Order + 1) ShowComingSoon();
        else if (IsLocked) RefuseForStory();
        else if (isActiveMap) Remark("expedition.popup.alreadythere");
        else if (isMapFinished)
            Remark("expedition.popup.mapcompleted", "activeAreaName", _localizationManager.GetLocalizedString(_mapInfo.TranslationKey));
        else if (isNewMap && !MapTypeHelper.IsFirstExpedition(_mapInfo.TemplateName))
        {
            _guideManager.ResetGuide();
            // An island out of the ship's reach is new as well, so a tap on it also opens this
            // popup instead of being refused.
            _popupManager.Show<ExpeditionInfoPopup>(new ExpeditionInfoPopupData(_mapInfo.TemplateName));
        }
        else
        {
            // Switched off before the journey is asked for, so that a quick second tap doesn't ask
            // again.
            Button.Interactable = false;
            OnChangeMapCallback(_mapInfo);
        }
    }

    public void OnChangeMapCallback(MapInfo mapInfo)
    {
        // With a change already under way nothing below happens, and the chart stays as it is.
        if (_expeditionManager.IsChangingExpedition()) return;
        // Goes straight to the popup manager, so the CloseLock check and the guide reset in
        // ExpeditionPopup.Close aren't part of this path.
        if (_popupManager.IsOpen<ExpeditionPopup>()) _popupManager.Hide<ExpeditionPopup>();
        _tooltip.Hide(); // it may still speak of another island
        // Written on every journey, true for home and false for others, so a request from an
        // earlier trip doesn't remain.
        _firstView.IsAskedFor = MapTypeHelper.IsBaseMap(mapInfo.TemplateName);
        _expeditionManager.StartChangeExpedition(mapInfo.TemplateName);
    }

    private void ShowComingSoon()
    {
        // The queue is checked too, so several taps don't line up several popups.
        if (!_popupManager.IsOpenOrInQueue<MapComingSoonPopup>())
            _popupManager.Show<MapComingSoonPopup>(new MapComingSoonPopupData());
    }

    /// <summary>Says all that it takes, or whoever has reached the level would find another goal there.</summary>
    private void RefuseForLevel(int level)
    {
        _guideManager.ResetGuide();
        var needed = _localizationManager.GetLocalizedString(
            Departure.LevelLockedText, "level", level.ToString(CultureInfo.InvariantCulture));
        // The level comes first, and the way through the story follows on its own line if it is
        // known.
        Say(FindWayThere() is { } way ? $"{needed}\n{way}" : needed);
    }

    private void RefuseForStory()
    {
        _guideManager.ResetGuide();
        // Falls back to a general text when the story can't tell the way.
        Say(FindWayThere() ?? _localizationManager.GetLocalizedString("expedition.popup.locked"));
    }

    /// <summary>Says how far it is, and what comes first. None: nobody knows yet.</summary>
    private string? FindWayThere() => _storyAhead.FindWayTo(_mapInfo.TemplateName) is not { } way ? null
        : _localizationManager.GetLocalizedString(
            "expedition.popup.locked.next", "count", way.Quests.ToString(CultureInfo.InvariantCulture),
            "questName", _localizationManager.GetLocalizedString(way.Next.TranslationKey));

    /// <summary>
    /// Replacements come in pairs, a placeholder's name and then its value.
    /// </summary>
    private void Remark(string key, params string[] replacements) =>
        Say(_localizationManager.GetLocalizedString(key, replacements));

    /// <summary>At the side where the sea is free: the way winds from the upper half of the chart to the lower one and back.</summary>
    private void Say(string text)
    {
        // Only a position strictly below the middle is low. The text then starts at the name sign,
        // beneath the island; otherwise it is placed at the island itself.
        var isLow = Transform.Position.Y < Screen.Size.Y / 2;
        _tooltip.ShowAt(isLow ? NameBackground.RectTransform : this.Rect(), text, isBelow: isLow);
    }
}
