using System.Collections;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Tooltips;

namespace BrindleCove.Game.Start.Preloading;

/// <summary>What there is to see while the game loads.</summary>
public sealed class PreloaderView : Component
{
    private const float SecondsToMakeWay = 0.15f;

    private float _value;
    private int _percent = -1; // nothing is written yet
    private Tweener? _movement;

    // All are set by the scene.
    public Canvas Canvas = null!;
    public BarParts loadingSlider = null!;
    public LocalizedLabelUI LoadingText = null!;
    public SceneObject TipText = null!;
    public SceneObject ButtonsParent = null!;
    public CanvasGroup Buttons = null!;
    public VelButton PlayButton = null!;
    public VelButton SaveProgressButton = null!;

    /// <summary>Says whose game it is, and leads to those of others.</summary>
    public VelButton PlayerButton = null!;
    public Image PlayerFace = null!;
    public TooltipComponent Remark = null!;
    public Label wispId = null!;
    public Label AppVersion = null!;
    public Label contentVersion = null!;
    public Image Fade = null!;

    /// <summary>From 0 to 1.</summary>
    public float Value
    {
        get => _value;
        set
        {
            _value = value;
            loadingSlider.Show(value);
            var percent = (int)MathF.Round(value * 100);
            if (percent == _percent) return;
            _percent = percent;
            // With a blank in each language: so this screen was drawn
            loadingSlider.Label.Text = $"{percent} %";
        }
    }

    public void MoveTo(float target, float seconds)
    {
        Stop();
        _movement = Tween.Value(_value, target, seconds, value => Value = value).On(this);
    }

    protected override void OnStart() => StartRoutine(ShowNumberLast());

    public void HideBar()
    {
        Stop();
        loadingSlider.Track.Object.SetActive(false);
        LoadingText.Object.SetActive(false);
    }

    /// <summary>The welcome stands where the bar is. Tips only come after it.</summary>
    public void MakeWayForWelcome(bool isAway) => loadingSlider.Track.Object.SetActive(!isAway);

    public void ShowButtons()
    {
        ButtonsParent.SetActive(true);
        PlayButton.Object.SetActive(true);
    }

    /// <summary>The buttons leave for a window, whose own may lie there, or for good.</summary>
    public void MakeWay(bool isAway) => Buttons.FadeTo(isAway ? 0 : 1, SecondsToMakeWay).On(this);

    private void Stop() => _movement?.Kill();

    /// <summary>Letters are there at once, and would stand alone in the dark.</summary>
    private IEnumerator ShowNumberLast()
    {
        loadingSlider.Label.Object.SetActive(false);
        yield return Wait.Until(() => loadingSlider.Track.Sprite is not { IsReady: false });
        loadingSlider.Label.Object.SetActive(true);
    }
}
