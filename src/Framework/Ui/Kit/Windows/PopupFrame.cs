using BrindleCove.Framework.Core.SceneObjects;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>The parts of a popup that <see cref="PopupBuilders"/> made: <c>popup.Frame().CloseButton</c>.</summary>
public sealed class PopupFrame : Component
{
    /// <summary>So far the arrows stand out that turn its pages.</summary>
    private const float Overhang = 90;

    /// <summary>What the ribbon needs above a high window, and a little air.</summary>
    private const float RibbonRoom = 80;
    private const float FadeSeconds = 0.12f;

    private BasePopup? _popup;

    /// <summary>The one that the popup service knows: the same, unless that lies in another.</summary>
    private BasePopup? _known;
    private CanvasGroup[]? _parts;
    private bool _isAside;

    /// <summary>Holds all that shrinks with the window. Things may stand out of it: somebody beside the window, a star on top.</summary>
    public RectTransform Window { get; internal set; } = null!; // all are set by the builder
    public Image Panel { get; internal set; } = null!;
    public Label Title { get; internal set; } = null!;

    /// <summary>Leads to <see cref="BasePopup.OnCrossPressed"/>.</summary>
    public Button CloseButton { get; internal set; } = null!;

    /// <summary>All windows beneath it are out of sight, not only those whose ribbon it would cover.</summary>
    public bool StandsAlone { get; internal set; }

    /// <summary>For windows that look otherwise at times.</summary>
    public void SetRibbon(RibbonColor color)
    {
        Title.Transform.Parent!.Object.Get<Image>()!.Sprite = Pictures.Ui(Ribbons.PieceOf(color));
        Title.Outline = Ink.Line(Ribbons.LineOf(color));
    }

    public void WidenRibbon(float by)
    {
        foreach (var part in (RectTransform[])[(RectTransform)Title.Transform.Parent!, Title.RectTransform])
            part.SizeDelta += new Vector2(by, 0);
    }

    /// <summary>For a window that lies in another one. The popup service knows only the outer one, so all of that steps aside.</summary>
    public void LieIn(BasePopup outer) => (_known, _parts) = (outer, [outer.Body.GetOrAddComponent<CanvasGroup>()]);

    protected override void OnLateUpdate()
    {
        FitScreen();
        StepAside();
    }

    protected override void OnCreate()
    {
        _known = _popup = Object.Get<BasePopup>();
        CloseButton.Clicked.Add(() =>
        {
            if (_popup is { IsClosing: false }) _popup.OnCrossPressed(); // the second click comes too late
        });
    }

    /// <summary>
    /// A window that is wider or higher than the screen shrinks until all of it can be seen. The clips scale what lies around it.
    /// </summary>
    private void FitScreen()
    {
        if (Transform.Parent is not RectTransform { Rect.Width: > 0 } screen) return;
        var size = Window.Rect.Size;
        var share = Math.Min(1, Math.Min(screen.Rect.Width / (size.X + (2 * Overhang)), screen.Rect.Height / (size.Y + RibbonRoom)));
        if (Window.LocalScale.X != share) Window.LocalScale = new(share, share, 1);
    }

    /// <summary>
    /// Nobody can read two ribbons on top of each other: the lower window goes out of sight until the upper one closes, and whatever
    /// shines or stands beside it goes along.
    /// </summary>
    private void StepAside()
    {
        if (_known is not { IsClosing: false, PopupManager: { } popups }) return; // one that closes out of sight stays there
        var isAside = Title.Object.ActiveInHierarchy && IsHidden(popups, _known);
        if (isAside == _isAside) return;
        _isAside = isAside;
        foreach (var part in _parts ??= FindParts()) part.FadeTo(isAside ? 0 : 1, FadeSeconds);
    }

    /// <summary>By any that lies above it, also by one that has stepped aside itself.</summary>
    private bool IsHidden(PopupManager popups, BasePopup popup)
    {
        for (var above = popups.FindNextAbove(popup); above != null; above = popups.FindNextAbove(above))
        {
            if (above.Object.Get<PopupFrame>() is { } upper && (upper.StandsAlone || IsRibbonCoveredBy(upper))) return true;
        }

        return false;
    }

    /// <summary>What has a group of its own beside the window, such as a hint, comes and goes by itself.</summary>
    private CanvasGroup[] FindParts() =>
    [
        Window.Object.Get<CanvasGroup>()!,
        .. Transform.Children.Where(part => part.Object.Get<CanvasGroup>() == null).Select(part => part.Object.Add<CanvasGroup>()),
    ];

    /// <summary>The upper one has a ribbon, too, which needs its own height.</summary>
    private bool IsRibbonCoveredBy(PopupFrame upper)
    {
        var ribbon = UIUtils.GetWorldRect((RectTransform)Title.Transform.Parent!);
        var paper = UIUtils.GetWorldRect(upper.Panel.RectTransform);
        return paper.YMax + ribbon.Height > ribbon.Y && paper.Y < ribbon.YMax && paper.XMax > ribbon.X && paper.X < ribbon.XMax;
    }
}
