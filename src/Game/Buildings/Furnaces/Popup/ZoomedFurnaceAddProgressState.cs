using System.Globalization;
using BrindleCove.Framework.Ui.Sprites;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Widgets;

namespace BrindleCove.Game.Buildings.Furnaces.Popup;

/// <summary>How far it is from its prize. The bar follows what has arrived inside, not what was thrown.</summary>
public sealed class ZoomedFurnaceAddProgressState : Component
{
    public const string PrizeBundle = "furnace-prize-images";

    private const float SlideSeconds = 0.4f;

    [Inject] private readonly IFurnaceManager _furnaceManager = null!;
    [Inject] private readonly DynamicSpriteProvider _spriteProvider = null!;
    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private ZoomedFurnacePopup _popup = null!; // set by Init
    private FurnacePrizeProgressionCompletedSignal? _won;
    private int _target;

    public Label QuestionText { get; set; } = null!; // these are set by the template
    public MaskSlider ProgressSlider { get; set; } = null!;
    public Label ProgressText { get; set; } = null!;
    public Image PrizeIcon { get; set; } = null!;

    public void Init(ZoomedFurnacePopup popup)
    {
        _popup = popup;
        QuestionText.Text = _localizationManager.GetLocalizedString($"furnace.question.{popup.MapItem.Definition.ItemSubType}");
    }

    public void Refresh()
    {
        _won = null;
        var furnace = Furnace;
        var prize = _furnaceManager.GetFurnacePrizeInfo(furnace.PrizeType); // during the lesson always the same
        _target = prize.TargetProgress;
        Show(furnace.Progress);
        ProgressSlider.SetSlideValue((float)furnace.Progress / _target);
        _spriteProvider.GetSprite(PrizeBundle, prize.Type, sprite =>
        {
            if (PrizeIcon.IsAlive()) PrizeIcon.Sprite = sprite;
        });
    }

    protected override void OnEnable()
    {
        Listen<FurnacePrizeProgressionCompletedSignal>(OnWon);
        Listen<FurnaceIngredientTweenEndedSignal>(Slide);
    }

    private FurnaceModel Furnace => _furnaceManager.GetFurnaceModel(_popup.MapItem.Definition)!;

    private void OnWon(FurnacePrizeProgressionCompletedSignal signal)
    {
        if (signal.MapItemDefinitionId != _popup.MapItem.Definition.Id) return;
        _won = signal;
        _popup.CloseLockBin.Add(nameof(FurnaceRewardPopup));
    }

    private void Slide()
    {
        var progress = _won == null ? Furnace.Progress : _target;
        Show(progress);
        ProgressSlider.SetSliderValueInSecond((float)progress / _target, SlideSeconds, () =>
        {
            if (_won is not { } won || progress < _target) return;
            _won = null;
            _popup.ShowRewardScreen(won);
        });
    }

    private void Show(int progress) => ProgressText.Text = string.Create(CultureInfo.InvariantCulture, $"{progress}/{_target}");
}
