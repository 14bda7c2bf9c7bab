/*
 * Draws the level, the bar to the next one, its numbers and an info area that opens on a tap.
 * Activate waits for the services and then listens; each change of experience or level runs
 * RefreshView, which rolls the bar through Show from the last value reached to the new one.
 * Numbers fade in and out by themselves, while the info area is opened by ShowInfo and closed by
 * HideInfo after a tap, a touch or some seconds. The tweens are kept in fields, so that each new
 * movement can stop the one before it.
 */
using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Economy.Inventory;
using BrindleCove.Game.Economy.Levels;
using BrindleCove.Game.Economy.Levels.Popup;
using BrindleCove.Game.Map.Interaction;

namespace BrindleCove.Game.Hud.Areas;

/// <summary>
/// The player's level and the way to the next one. Numbers come with new experience, and to a mouse that rests there; a tap tells how much
/// is missing, and what the level has opened, and calls the other counters.
/// </summary>
public sealed class ExperienceArea : HudAreaBaseComponent
{
    internal const string CloseSound = "experienceClose";
    private const float RollSeconds = 1.8f;
    private const float OpenSeconds = 0.25f;
    private const float CloseSeconds = 0.15f;
    private const float StaysOpenSeconds = 5;
    private const float NumbersFadeSeconds = 0.25f;
    /// <summary>
    /// RefreshView sets this so that the next Show surely writes: after a new level the experience
    /// may be the same, but both ends of the road have moved.
    /// </summary>
    private const int NotWritten = -1;

    [Inject] private readonly LevelManager _levelManager = null!;
    [Inject] private readonly ExperienceManager _experienceManager = null!;
    [Inject] private readonly InventoryManager _inventoryManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly LevelOpenings _openings = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;
    [Inject] private readonly HudController _hudController = null!;

    private readonly SecondClick _secondClick = new();
    private bool _isInfoShown;
    private Tweener? _infoAreaTween;
    /// <summary>
    /// Begins only when the area has fully opened.
    /// </summary>
    private Tweener? _infoAreaHideDelayedCall;
    private Tweener? refreshAnim;
    /// <summary>
    /// Where the last finished roll ended. A killed roll leaves it as it was, so the next one
    /// starts from the same place.
    /// </summary>
    private float previousExperienceValue;
    /// <summary>
    /// The goal of the latest roll, by which RefreshView tells a repeated call from a new gain.
    /// </summary>
    private int _rollsTo;
    private int _shown;
    private bool _isMouseThere;
    private Tweener? _numbersLeave;

    /// <summary>Takes a share from 0 to 1.</summary>
    public Action<float> ExperienceSlider = null!; // all of these are set by the scene
    public Label LevelText = null!;
    public Label InfoHeaderText = null!;
    public CanvasGroup Numbers = null!;
    public Label InfoDetailText = null!;
    public SceneObject InfoArea = null!;
    public Button Button = null!;

    private int Experience => _inventoryManager.GetValue(ExchangeType.Score, ScoreType.Experience);

    public override bool IsCounter => true;
    public override bool HasNews => _isInfoShown;

    public override bool Takes(ExchangeData exchange) => exchange is { Type: ExchangeType.Score, SubType: ScoreType.Experience };

    public override void OnMouseRest()
    {
        base.OnMouseRest();
        // Set before the numbers are shown, for ShowNumbers starts no timer while the mouse is
        // there.
        _isMouseThere = true;
        ShowNumbers();
    }

    public override void OnMouseLeave()
    {
        base.OnMouseLeave();
        _isMouseThere = false;
        HideNumbers();
    }

    public override void RefreshView()
    {
        var level = _levelManager.GetLevel();
        // The road of level 5 runs from the target of level 4 to that of level 5.
        var road =
            (Start: _experienceManager.GetExperienceTargetForLevel(level - 1), End: _experienceManager.GetExperienceTargetForLevel(level));
        LevelText.Text = level.ToString(CultureInfo.InvariantCulture);

        // A gain that brings a new level is told twice.
        var experience = Experience;
        // The same goal starts over from the old value; a new goal first ends the running roll,
        // which moves that value on. Say level 1 ends at 100 and experience goes from 90 to 110:
        // the first call rolls towards a full bar, and the one for the new level kills it and
        // rolls from 100 to 110 on the new road.
        if (_rollsTo == experience) refreshAnim?.Kill();
        else refreshAnim?.Complete();
        (_rollsTo, _shown) = (experience, NotWritten);
        // Never from before the level's start, where the bar would stand empty for part of the
        // roll.
        refreshAnim =
            Tween.Value(Math.Max(previousExperienceValue, road.Start), experience, RollSeconds, value => Show(value, road.Start, road.End))
            .Eased(Ease.Linear).On(this).OnComplete(() => (previousExperienceValue, refreshAnim) = (experience, null));
    }

    public void OnButtonClick()
    {
        if (_isInfoShown || News != null) Close(); // the news stay longer than what stands below the star
        else ShowInfo();
    }

    protected override void OnEnable() => StartRoutine(Activate());

    protected override void OnDisable()
    {
        base.OnDisable();
        // Activate connects it again each time this is enabled.
        Button.Clicked.RemoveAll();
    }

    private LevelNewsPopup? News => _popupManager.GetActivePopup<LevelNewsPopup>();

    private IEnumerator Activate()
    {
        // It may have been disabled with the area half open, so it starts out closed.
        CloseInfoAtOnce();
        IService[] needed = [_levelManager, _experienceManager, _inventoryManager, _localizationManager];
        while (Array.Exists(needed, service => !service.IsReady())) yield return null;
        ListenWhileEnabled<InventoryUpdatedSignal>(OnInventoryUpdated);
        ListenWhileEnabled<LevelChangedSignal>(RefreshView);
        ListenWhileEnabled<LanguageChangedSignal>(RefreshView);
        ListenWhileEnabled<ScreenInteractionSignal>(OnScreenInteraction);
        Button.Clicked.Replace(_secondClick.LeftOutOf(OnButtonClick));
        // Has to come before RefreshView, which would otherwise roll up to what the player already
        // had.
        previousExperienceValue = Experience; // nothing has been gained yet
        Numbers.Alpha = 0;
        RefreshView();
    }

    private void OnInventoryUpdated(InventoryUpdatedSignal signal)
    {
        if (signal is not { Type: ExchangeType.Score, SubType: ScoreType.Experience }) return;
        RefreshView();
        // With no Quiet, or one that is faded out, the comparison is false: the bar moves on, but
        // the numbers stay away.
        if (Quiet?.Alpha > 0) ShowNumbers(); // nobody is called for a number that only rises somewhere
    }

    private void ShowNumbers()
    {
        // A fade that still runs would pull the same alpha the other way.
        Tween.Kill(Numbers);
        Numbers.FadeTo(1, NumbersFadeSeconds).On(Numbers);
        // Stopped even when the mouse rests here, or a timer from an earlier gain would take the
        // numbers from under it. Without a mouse, each gain starts the seconds anew.
        _numbersLeave?.Kill();
        if (!_isMouseThere) _numbersLeave = Tween.Delay(StaysOpenSeconds, HideNumbers).Unscaled().On(this);
    }

    private void HideNumbers()
    {
        Tween.Kill(Numbers);
        Numbers.FadeTo(0, NumbersFadeSeconds).On(Numbers);
    }

    private void Show(float experience, int start, int end)
    {
        // At 130 on a road from 100 to 200 the share is 0.3, and the text below reads 30/100. A
        // road without length would divide by zero, so it counts as empty.
        ExperienceSlider(end == start ? 0 : Math.Clamp((experience - start) / (end - start), 0, 1));
        // The bar moves with every step of the roll, but text is written only for a new whole
        // number.
        if (_shown == (int)experience) return;
        _shown = (int)experience;
        InfoHeaderText.Text = string.Create(CultureInfo.InvariantCulture, $"{_shown - start}/{end - start}");

        // Written while it can be seen; opening writes it anew.
        if (_isInfoShown) WriteDetail(end - _shown);
    }

    private void WriteDetail(int missing) => InfoDetailText.Text = _localizationManager.GetLocalizedString(
        "hud.experience.detail", "amount", missing.ToString(CultureInfo.InvariantCulture));

    private void ShowInfo()
    {
        _soundManager.PlaySoundIfExists("experienceOpen");
        _isInfoShown = true;
        ShowNumbers();
        _hudController.CallCounters();
        // Counts from what the player really has. If a roll is still under way, its next whole
        // number writes this anew.
        WriteDetail(_experienceManager.GetExperienceTargetForLevel(_levelManager.GetLevel()) - Experience);
        // A closing that still runs would switch the area off at its end, just after it was
        // opened.
        StopInfoTweens();
        Transform.MoveToFront(); // quests begin below
        InfoArea.SetActive(true);
        _fleetingThings.Add(InfoArea, Close);
        // CloseInfoAtOnce leaves the scale as it was, so growing has to start from a set size.
        InfoArea.Transform.LocalScale = Vector3.Zero;
        _infoAreaTween = InfoArea.Transform.ScaleTo(1, OpenSeconds).Eased(Ease.OutBack).OnComplete(() =>
        {
            _infoAreaTween = null;
            _infoAreaHideDelayedCall = Tween.Delay(StaysOpenSeconds, HideInfo).Unscaled().On(this);
        });
        ShowNews();
    }

    /// <summary>What the level has opened was told in passing.</summary>
    private void ShowNews()
    {
        // The info area opens even so; only the news are left out.
        if (_popupManager.IsAnyPopupOpen()) return;
        if (_popupManager.Aside is { } line) _popupManager.Hide(line); // it lies there and tells the same
        var level = _levelManager.GetLevel();
        // A level that has opened nothing brings no popup.
        if (_openings.Find(level, _ => { }).Count > 0) _popupManager.Show(new LevelNewsPopupData(level));
    }

    private void Close()
    {
        // The news may still be there when the area has closed by its timer; HideInfo then does
        // nothing.
        if (News is { } news) _popupManager.Hide(news);
        HideInfo();
    }

    private void HideInfo()
    {
        // Timer, touch and tap can all lead here, and only the first may play the sound and start
        // the closing.
        if (!_isInfoShown) return;
        _soundManager.PlaySoundOnceAFrame(CloseSound);
        // Already false while it shrinks, so a tap in that time opens it again.
        _isInfoShown = false;
        StopInfoTweens();
        _infoAreaTween = InfoArea.Transform.ScaleTo(0, CloseSeconds).OnComplete(() =>
        {
            _infoAreaTween = null;
            InfoArea.SetActive(false);
        });
    }

    private void CloseInfoAtOnce()
    {
        StopInfoTweens();
        _isInfoShown = false;
        InfoArea.SetActive(false);
    }

    /// <summary>Any touch closes it, but for the double click that opened it.</summary>
    private void OnScreenInteraction()
    {
        if (!_secondClick.IsDue) HideInfo();
    }

    /// <summary>
    /// Kills them instead of completing them, because their endings would start the timer or switch
    /// the area off.
    /// </summary>
    private void StopInfoTweens()
    {
        _infoAreaTween?.Kill();
        _infoAreaHideDelayedCall?.Kill();
        (_infoAreaTween, _infoAreaHideDelayedCall) = (null, null);
    }
}
