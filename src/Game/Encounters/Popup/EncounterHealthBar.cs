using System.Globalization;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Encounters.Popup;

/// <summary>
/// How much is done; of somebody who is fed, the hunger that is left. What was just won is pale first and then fills, and what was just
/// eaten stays pale for a moment and then goes.
/// </summary>
public sealed class EncounterHealthBar : Component
{
    private const float SlideSeconds = 0.2f;
    private const float TrailSeconds = 0.35f;
    private const float TrailDelaySeconds = 0.4f;
    private static readonly Color HPChangeTextHealColor = Color.FromHex("#c8f76a");
    private static readonly Color HPChangeTextDamageColor = Color.FromHex("#ff9a70");

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private EncounterInfo _info = null!; // set by Init
    private int _shownHP;
    private Tweener? _fade;

    public GoalBar Bar { get; set; } = null!; // this and the following: set by the template
    public Image Icon { get; set; } = null!;
    public Label HPChangeText { get; set; } = null!;
    public CanvasGroup HPChange { get; set; } = null!;

    public void Init(int currentHP, EncounterInfo info)
    {
        (_info, _shownHP) = (info, currentHP);
        Icon.Sprite = Pictures.Icon(info.PlayerActionType == PlayerActionType.Attack ? "wooden-spoon" : "heart");
        HPChange.Alpha = 0;
        Bar.Set(ShareOf(currentHP));
        Write(currentHP);
    }

    public void SetHPWithAnimation(int hp, Action? onComplete)
    {
        var from = _shownHP;
        _shownHP = hp;
        if (_info.PlayerActionType == PlayerActionType.Attack)
        {
            Bar.MoveTo(ShareOf(hp), SlideSeconds);
            Bar.Preview(ShareOf(hp), TrailSeconds, TrailDelaySeconds);
        }
        else
        {
            Bar.Preview(ShareOf(hp), SlideSeconds);
            Tween.Delay(TrailDelaySeconds, () => Bar.MoveTo(ShareOf(hp), TrailSeconds)).On(this);
        }

        Tween.Value(from, hp, SlideSeconds, Write).On(this);
        Tween.Delay(TrailDelaySeconds + TrailSeconds, () => onComplete?.Invoke()).On(this);
    }

    public void ShowHPChangeText(int amount)
    {
        var isDamage = _info.PlayerActionType == PlayerActionType.Attack;
        HPChangeText.Text = (isDamage ? "-" : "+") + amount.ToString(CultureInfo.InvariantCulture);
        HPChangeText.Color = isDamage ? HPChangeTextDamageColor : HPChangeTextHealColor;
        _fade?.Kill();
        HPChange.Transform.LocalScale = new(0.6f);
        HPChange.Transform.ScaleTo(1, SlideSeconds).Eased(Ease.OutBack);
        HPChange.FadeTo(1, 0.1f).Eased(Ease.InSine).On(HPChange);
        _fade = HPChange.FadeTo(0, 0.3f).Eased(Ease.InSine).After(0.7f);
    }

    private float ShareOf(int hp) => Math.Clamp(hp / (float)Math.Max(1, _info.MaxHP), 0, 1); // a save may hold more than it takes now

    /// <summary>What is shot here is food: the bar that it empties is hunger.</summary>
    private void Write(int hp) => Bar.Text.Text = _info.TakesOneTurn ? "" : _info.PlayerActionType == PlayerActionType.Attack
        ? _localizationManager.GetLocalizedString("encounter.hunger", "left", hp.ToString(CultureInfo.InvariantCulture))
        : string.Create(CultureInfo.InvariantCulture, $"{hp} / {_info.MaxHP}");
}
