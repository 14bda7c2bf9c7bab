using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Merge.Orders;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.Game.Merge.Table;

/// <summary>Everything round the board: fits it to the window, as the board itself is fitted, and hears the keys.</summary>
public sealed class MergeScreen : Component
{
    /// <summary>What it is designed for.</summary>
    public static readonly Vector2 Size = new(1920, 1080);

    /// <summary>On the upper rim of the table, between counters and cells, seen from where remarks usually stand.</summary>
    public static readonly Vector2 RemarkPlace = new(25, 254);

    /// <summary>Whoever has just closed a window doesn't want to leave the table, too.</summary>
    private const float SecondsAfterClosing = 0.4f;

    [Inject] private readonly PopupManager _popupManager = null!;

    private double _lastWindow = double.NegativeInfinity;

    public RectTransform Content { get; set; } = null!; // all of these are set by the scene
    public MergeInfoArea InfoArea { get; set; } = null!;
    public MergeGeneratorArea GeneratorArea { get; set; } = null!;
    public MergeOrderArea OrderArea { get; set; } = null!;

    protected override void OnStart() => Fit();
    protected override void OnSizeChanged() => Fit();

    protected override void OnUpdate()
    {
        if (_popupManager.IsAnyPopupOpen()) _lastWindow = Time.UnscaledNow;
        if (Time.UnscaledNow < _lastWindow + SecondsAfterClosing) return;
        if (Input.KeyDown(Key.Escape)) InfoArea.OnCloseGameButtonClicked();
        if (MergeGameTutorialManager.IsLessonOn || !ClickManager.Instance.IsColliderClickActive) return;
        if (Input.KeyDown(Key.Enter) && EventSystem.Focused == null) OrderArea.HandInUppermost();
        GeneratorArea.HoldByKey(Input.KeyHeld(Key.Space));
    }

    /// <summary>A wide window shows more of the wall; in a narrow one all of it shrinks.</summary>
    private void Fit()
    {
        if (((RectTransform)Transform).Rect.Width is > 0 and var width) Content.LocalScale = new(Math.Min(1, width / Size.X));
    }
}
