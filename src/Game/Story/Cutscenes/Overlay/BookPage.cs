/*
 * Shows a page with a heading and up to seven names, and draws strokes through the names one after
 * another. AddTo builds it hidden and binds it in the container. Show then picks one of two
 * routines: Open fills and fades in a hidden page, and CrossOut moves the pencil over a page that
 * is already open. So a first call with a key opens the page, and a later one with the same key
 * and a higher count draws the missing strokes. Close fades it out and ends in Reset, which hides
 * it at once.
 */
using System.Collections;
using BrindleCove.Framework.Ui.Sounds;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Story.Dialogues;
using BrindleCove.Game.Story.Retelling;

namespace BrindleCove.Game.Story.Cutscenes.Overlay;

/// <summary>A letter, or a page with names, held up between those who talk of it. A pencil crosses names out.</summary>
public sealed class BookPage : Component
{
    /// <summary>Below the heading.</summary>
    internal const int Lines = 7;

    private const float LineHeight = 56.6f;
    /// <summary>
    /// Offset of the first name from the top of the page. Each further one lies LineHeight lower,
    /// so the seventh is at -266 - 6 * 56.6 = -605.6.
    /// </summary>
    private const float FirstLine = -266;
    private const float Middle = -10;
    private const float WidthOfLine = 470;

    /// <summary>A stroke begins before the name and ends behind it.</summary>
    private const float Overhang = 24;
    private const float OpenSeconds = 0.5f;
    private const double MostSecondsForPaper = 1.5;
    private const float StrokeSeconds = 1.8f;

    /// <summary>One looks at the line for a moment, before it is drawn and after.</summary>
    private const float LookSeconds = 0.7f;

    /// <summary>
    /// Serves as the pencil's pivot, so that placing the pencil places its tip and not its middle.
    /// </summary>
    private static readonly Vector2 TipOfPencil = new(0.09f, 0.09f);

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly SoundManager _soundManager = null!;

    private readonly List<(Label Name, PencilStroke Stroke)> _lines = [];
    private Label _heading = null!; // these are set by AddTo
    private Image _pencil = null!;
    private CanvasGroup _page = null!;
    private Routine? _show;
    /// <summary>
    /// The key of the page opened last. Reset leaves it as it is, since a hidden page is opened
    /// anew whatever its key.
    /// </summary>
    private string? _key;

    public static void AddTo(SceneBuilder b, RectTransform layer)
    {
        var page = layer.Object.Add<BookPage>();
        var stage = StageFit.AddStage(b, layer);
        var ground = b.Picture(stage, Pictures.Ui("keepers-page"), 715).At(Align.MiddleCenter, 0, 92);
        page._page = ground.Object.Add<CanvasGroup>();
        page._page.BlocksTouches = false;
        page._heading = b.Label(ground, TextStyle.Heading.Sized(40).OneLine, "", 500, 56).At(Align.UpperCenter, Middle, -186);
        for (var i = 0; i < Lines; i++)
        {
            var name = b.Label(ground, TextStyle.Body.Sized(36).OneLine, "", WidthOfLine, 48)
                .CenteredAt(Align.UpperCenter, Middle, FirstLine - (i * LineHeight));
            var stroke = b.New<PencilStroke>("Stroke", ground.Transform).Sized(WidthOfLine, 30)
                .CenteredAt(Align.UpperCenter, Middle, FirstLine - (i * LineHeight) - 2);
            page._lines.Add((name, stroke));
        }

        page._pencil = b.Icon(ground, "pencil", 130);
        page._pencil.RectTransform.Pivot = TipOfPencil;
        ground.Object.SetActive(false);
        b.Container.BindSelf<BookPage>().AsInstance(page);
    }

    /// <param name="key">The heading, and below it the names.</param>
    /// <param name="crossedOut">How many names are crossed out. Those that weren't when the page was opened, are now.</param>
    /// <param name="onComplete">It has been done. Not called after <see cref="Reset"/>.</param>
    public void Show(string key, int crossedOut, Action onComplete)
    {
        // The routine before this one is given up, and its onComplete with it.
        _show?.Stop();
        if (key != _key) Reset(); // another page takes its place
        // Comes after Reset, because whether the page is active decides between opening and
        // crossing out.
        _show = StartRoutine(_page.Object.ActiveSelf ? CrossOut(crossedOut, onComplete) : Open(key, crossedOut, onComplete));
    }

    public void Close(Action onComplete) => _page.FadeTo(0, OpenSeconds).On(_page).OnComplete(() =>
    {
        Reset();
        onComplete();
    });

    public void Reset()
    {
        _show?.Stop();
        // The fades, the scaling and the pencil's stroke are all bound to _page, so this one call
        // reaches them all.
        Tween.Kill(_page);
        _page.Object.SetActive(false);
    }

    private IEnumerator Open(string key, int crossedOut, Action onComplete)
    {
        _key = key;
        var texts = _localizationManager.GetLocalizedString(key).Split('\n');
        _heading.Text = texts[0];
        // The first line of the text is the heading, so name i stands at i + 1. With four lines of
        // text there are three names, and the other four labels are emptied of what an earlier
        // page left. Lines beyond the eighth aren't shown.
        for (var i = 0; i < Lines; i++)
        {
            var (name, stroke) = _lines[i];
            name.Text = texts.ElementAtOrDefault(i + 1) ?? "";
            // A name 200 wide gets a stroke of 200 + 2 * 24 = 248.
            stroke.Sized(name.PreferredSize.X + (2 * Overhang), stroke.RectTransform.SizeDelta.Y);
            // With crossedOut 2, the first two names appear already struck through, without the
            // pencil. Later ones start at 0, which is how CrossOut finds them.
            stroke.Progress = i < crossedOut ? 1 : 0;
        }

        _pencil.Object.SetActive(false);
        _page.Object.SetActive(true);
        // Active but transparent, so that nothing is seen while the paper's picture is awaited.
        _page.Alpha = 0;
        yield return PicturesInView.WaitBelow(_page.Object, MostSecondsForPaper); // or the letters would hang in the air
        _soundManager.PlaySoundIfExists(BookSide.TurnSound);
        _page.Transform.LocalScale = new(0.7f);
        _page.Transform.ScaleTo(1, OpenSeconds).Eased(Ease.OutBack).On(_page);
        yield return _page.FadeTo(1, OpenSeconds).On(_page);
        yield return Wait.Seconds(LookSeconds);
        onComplete();
    }

    private IEnumerator CrossOut(int count, Action onComplete)
    {
        // Strokes that are already full are passed over: with two drawn and a count of 3, only the
        // third is drawn. One that was interrupted halfway is drawn again from its beginning. If
        // nothing is left to draw, onComplete follows at once.
        foreach (var (_, stroke) in _lines.Take(count).Where(line => line.Stroke.Progress < 1))
        {
            // Placed before it is made visible, or it would show for a moment where it was last
            // used.
            MovePencil(stroke);
            _pencil.Object.SetActive(true);
            yield return Wait.Seconds(LookSeconds);
            _soundManager.PlaySoundIfExists(MomentSounds.PencilSound);
            yield return Tween.Value(0f, 1f, StrokeSeconds, progress =>
            {
                stroke.Progress = progress;
                MovePencil(stroke);
            }).Eased(Ease.InOutSine).On(_page);
            yield return Wait.Seconds(LookSeconds);
        }

        _pencil.Object.SetActive(false);
        onComplete();
    }

    private void MovePencil(PencilStroke stroke)
    {
        // An anchored position only means the same place under the same anchors, so the pencil
        // takes over those of the stroke first.
        var (pencil, line) = (_pencil.RectTransform, stroke.RectTransform);
        (pencil.AnchorMin, pencil.AnchorMax) = (line.AnchorMin, line.AnchorMax);
        pencil.AnchoredPosition = line.AnchoredPosition + stroke.Tip;
    }
}
