using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Sounds;

namespace BrindleCove.Game.Live.Cave.Cards;

/// <summary>A card. Its back looks at the player until they turn it.</summary>
public sealed class HeistUICardItem : Component
{
    private const float TurnSeconds = 0.3f;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private RectTransform _animRoot = null!; // both are set by Init
    private Sprite _face = null!;
    private bool _isTurned;

    public VelButton Button { get; set; } = null!; // these are set by the template
    public Image Picture { get; set; } = null!;
    public Glow Flare { get; set; } = null!;
    public CanvasGroup CanvasGroup { get; set; } = null!;

    /// <summary>Its kind; all cards of the kind have the same one.</summary>
    public ExchangeData Reward { get; private set; } = null!; // set by Init

    public void Init(ExchangeData exchangeData, Sprite icon, RectTransform animRoot)
    {
        (Reward, _face, _animRoot) = (exchangeData, icon, animRoot);
        Flare.Object.SetActive(false);
        Button.Clicked.Replace(Turn);
        Listen<HeistFinishSignal>(() => Button.Interactable = false);
    }

    public void PlayDestroyVFX(float destroyPeriod)
    {
        CanvasGroup.FadeTo(0, destroyPeriod);
        Transform.ScaleTo(0.6f, destroyPeriod).Eased(Ease.InBack);
        Transform.RotateTo(new(0, 0, Chance.Looks.Next(-30f, 30f)), destroyPeriod);
    }

    /// <summary>It leaves its place and vanishes on arrival.</summary>
    public void FlyTo(Vector3 position, float seconds)
    {
        AdjustBeforeMoveAnim();
        Transform.MoveTo(position, seconds).Eased(Ease.InBack);
        Transform.ScaleTo(0.5f, seconds / 2).After(seconds / 2).OnComplete(() => Object.SetActive(false));
    }

    private void AdjustBeforeMoveAnim()
    {
        Transform.SetParent(_animRoot);
        Flare.Object.SetActive(true);
    }

    /// <summary>It is narrow for a moment, and then one sees its face.</summary>
    private void Turn()
    {
        if (_isTurned) return;
        (_isTurned, Button.Interactable) = (true, false);
        _soundManager.PlaySoundIfExists("heistVaseBreak");
        Transform.ScaleTo(new Vector3(0, 1.1f, 1), TurnSeconds / 2).Eased(Ease.InSine).On(this).OnComplete(() =>
        {
            Picture.Sprite = _face;
            Flare.Object.SetActive(true);
            Transform.ScaleTo(1, TurnSeconds / 2).Eased(Ease.OutBack).On(this);
        });
        _signalBus.Fire(new HeistCardOpenedSignal(this));
    }
}
