using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>
/// How far it is from its prize. The bar moves when something arrives inside, and then counts also what is still in the air.
/// </summary>
public abstract class BaseFurnaceAddProgressState : Component
{
    internal const string PROGRESS_END_ICON_BUNDLE_NAME = "furnace-progress-end-icons";

    private const float SlideTweenDuration = 0.4f;

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly DynamicSpriteProvider _spriteProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Routine? _slide;
    private int _target;

    public Label QuestionText { get; set; } = null!; // these are set by the template
    public GoalBar ProgressSlider { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;
    public Image ProgressEndIcon { get; set; } = null!;

    protected BaseFurnacePopup Popup { get; private set; } = null!; // set by Init

    /// <summary>Where on the screen flies what is put in.</summary>
    public abstract Vector3 GetIngredientTweenTarget();

    public void Init(BaseFurnacePopup popup)
    {
        Popup = popup;
        var kind = popup.MapItem.Definition.ItemSubType;
        QuestionText.Text = _localizationManager.GetLocalizedString(FurnaceTexts.Question(kind));
        _spriteProvider.GetSprite(PROGRESS_END_ICON_BUNDLE_NAME, kind, sprite =>
        {
            if (ProgressEndIcon.IsAlive()) ProgressEndIcon.Sprite = sprite;
        });
    }

    public virtual void Refresh()
    {
        var furnace = Furnace;
        _target = _furnaceManager.GetFurnacePrizeInfo(furnace.PrizeType).TargetProgress; // during the lesson always the same
        Show(furnace.Progress);
        ProgressSlider.Set((float)furnace.Progress / _target);
    }

    /// <summary>Celebrates the full bar before the prize is shown.</summary>
    protected abstract IEnumerator OnCompletedSlideTweenEnded();

    protected override void OnEnable()
    {
        Listen<FurnacePrizeProgressionCompletedSignal>(OnProgressionCompleted);
        Listen<FurnaceIngredientTweenEndedSignal>(OnIngredientFlyTweenEnded);
    }

    protected override void OnDisable()
    {
        if (_slide != null) Popup.CloseLockBin.Remove(FurnacePopupLockConstants.REWARD_BAR_TWEEN_LOCK);
    }

    private FurnaceModel Furnace => _furnaceManager.GetFurnaceModel(Popup.MapItem.Definition)!;

    private void OnProgressionCompleted(FurnacePrizeProgressionCompletedSignal signal)
    {
        if (signal.MapItemDefinitionId == Popup.MapItem.Definition.Id) Popup.AwaitReward(signal);
    }

    private void OnIngredientFlyTweenEnded()
    {
        Popup.CloseLockBin.Add(FurnacePopupLockConstants.REWARD_BAR_TWEEN_LOCK);
        _slide?.Stop();
        _slide = StartRoutine(Slide(Popup.UnseenPrize));
    }

    private IEnumerator Slide(FurnacePrizeProgressionCompletedSignal? won)
    {
        var progress = won == null ? Furnace.Progress : _target;
        Show(progress);
        ProgressSlider.MoveTo((float)progress / _target, SlideTweenDuration);
        yield return Wait.Seconds(SlideTweenDuration);
        if (won != null)
        {
            yield return OnCompletedSlideTweenEnded();
            if (!Popup.IsClosing) Popup.ShowRewardScreen(won); // or the player was led away, and has the prize
        }

        Popup.CloseLockBin.Remove(FurnacePopupLockConstants.REWARD_BAR_TWEEN_LOCK);
    }

    private void Show(int progress) => ProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{_target}");
}
