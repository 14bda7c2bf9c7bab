using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Quests.Side;

/// <summary>The chest of an island's wishes, with a bar that says how far they are.</summary>
public sealed class MapSideQuestsArea : HudAreaBaseComponent
{
    private const float FILL_SLIDER_TIME_IN_SECOND = 1;

    /// <summary>By then the name of a known island has gone.</summary>
    private const float SecondsToLookRound = 4;

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly IMapSideQuestManager _mapSideQuestManager = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Tweener? _counterTween;
    private float _lastCounter; // the share that the text tells

    public SceneObject ViewArea { get; set; } = null!; // this and the following: set by the scene
    public VelButton MapSideQuestsButton { get; set; } = null!;
    public GoalBar TaskSlider { get; set; } = null!;

    public override void RefreshView()
    {
        ViewArea.SetActive(_mapSideQuestManager.GetCurrentMapSideQuestsModel() is { IsCompleted: false });
        SetTaskSliderValue();
    }

    protected override void OnStart()
    {
        base.OnStart();
        ViewArea.SetActive(false);
        MapSideQuestsButton.Clicked.Add(MapSideQuestButtonClicked);
        StartRoutine(Begin());
    }

    private IEnumerator Begin()
    {
        while (!_mapLoadManager.IsReady() || _mapLoadManager.GetActiveMap() == null || !_mapSideQuestManager.IsReady()) yield return null;
        RefreshView();
        Listen<ExpeditionChangedSignal>(RefreshView);
        Listen<LanguageChangedSignal>(RefreshView);
        Listen<MainSceneVisibleSignal>(RefreshView); // an island where somebody began before there were wishes has them by now
        Listen<ExpeditionVisibleSignal>(() => Tween.Delay(SecondsToLookRound, Wave).On(this));
        Listen<MapSideQuestTaskProgressSignal>(MoveTaskSlider);
        Listen<MapAllSideQuestsCompletedSignal>(() => Tween.Delay(FILL_SLIDER_TIME_IN_SECOND, RefreshView).On(this));
    }

    /// <summary>The list of quests may speak of other islands only. What there is to do here stands on this plate.</summary>
    private void Wave() => MapSideQuestsButton.Transform.Punch(new(0.12f, 0.12f, 0), 0.8f, vibrato: 4);

    private void SetTaskSliderValue()
    {
        _counterTween?.Kill();
        if (_mapSideQuestManager.GetCurrentMapSideQuestsModel() is not { } map) return;
        TaskSlider.Set(map.Share);
        Tell(map.Share);
    }

    private void MoveTaskSlider()
    {
        if (_mapSideQuestManager.GetCurrentMapSideQuestsModel() is not { } map) return;
        TaskSlider.MoveTo(map.Share, FILL_SLIDER_TIME_IN_SECOND);
        _counterTween?.Kill();
        _counterTween = Tween.Value(_lastCounter, map.Share, FILL_SLIDER_TIME_IN_SECOND, Tell).On(this);
    }

    /// <summary>
    /// What the bar says: a mended fountain and twelve hedges don't add up to anything. Rounded down, so that only the last wish fills it.
    /// </summary>
    private void Tell(float share)
    {
        _lastCounter = share;
        TaskSlider.Text.Text = _localizationManager.GetLocalizedPercent(MathF.Floor((share * 100) + 0.01f) / 100);
    }

    /// <summary>While the bar fills for the last time, the window is about to come by itself, with the chest.</summary>
    private void MapSideQuestButtonClicked()
    {
        if (_mapSideQuestManager.GetCurrentMapSideQuestsModel() is { IsCompleted: false } map)
            _popupManager.Show(new MapSideQuestsPopupData(map));
    }
}
