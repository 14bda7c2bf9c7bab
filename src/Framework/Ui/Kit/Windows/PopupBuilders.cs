using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Ui.Kit.Windows;

/// <summary>Windows over the game.</summary>
public static class PopupBuilders
{
    private const float Side = 46;
    private const float Top = 84;
    private const float Bottom = 42;
    private const float FooterGap = 12;
    private const float LargeWindow = 1100;

    /// <summary>The ribbon stands out at the top, so a window stands in the middle together with it.</summary>
    private const float BelowMiddle = 26;

    /// <summary>What the ribbon leaves free beside it, half of it for the hen.</summary>
    private const float HenRoom = 112;

    /// <summary>A ribbon has room for one line only, so a long title shrinks further than other texts.</summary>
    private const float SmallestTitle = 0.6f;

    /// <summary>
    /// A window of paper and wood with a ribbon, a close button and the clips that bring it in and out. Fill its
    /// <c>Body</c>, a column, and its <c>Footer</c>, a row for buttons; things placed with <c>At</c> stand freely.
    /// </summary>
    /// <param name="width">Of the whole window.</param>
    /// <param name="height">0: as high as the body wants, and it follows when the text changes.</param>
    /// <param name="title">The key of the title; "" for a text that the popup writes into its frame's <c>Title</c>.</param>
    /// <param name="ribbon">Behind the title.</param>
    /// <param name="footer">False leaves the whole height to the body.</param>
    public static T Popup<T>(this Builder b, float width, float height, string title = "", RibbonColor ribbon = RibbonColor.Coral,
        bool footer = true)
        where T : BasePopup
    {
        var popup = b.New<RectTransform>(typeof(T).Name).Sized(width, height).At(Align.MiddleCenter, 0, -BelowMiddle).Object.Add<T>();
        AddClips(popup, PopupClips.CreateGraph());

        var frame = popup.Object.Add<PopupFrame>();
        var window = b.New<Canvas>("Window", popup.Transform).Filling();
        (window.IsOnePiece, frame.Window) = (true, window.RectTransform);
        frame.Window.Object.Add<CanvasGroup>();
        frame.Panel = b.Slice(frame.Window, "panel", 0, 0, width > LargeWindow ? 1.3f : 1.1f).Filling();
        var body = b.New<PopupBody>("Body", frame.Window);
        (body.Spacing, body.ChildAlignment) = (16, Align.MiddleCenter);
        popup.Body = body.RectTransform;
        popup.Footer = b.Footer(frame.Window);
        body.Fitted = height <= 0 ? popup.Rect() : null;
        popup.ShowFooter(footer);
        frame.Title = b.Ribbon(frame.Window, ribbon, title, Math.Clamp(width * 0.9f, 300, width > LargeWindow ? 720 : 500));
        frame.CloseButton = b.CloseButton<VelButton>(frame.Window).CenteredAt(Align.UpperRight, -16, -22);
        return popup;
    }

    /// <summary>As <see cref="Popup"/>, for what the player has turned to from another window: until it closes they see no other.</summary>
    public static T Page<T>(this Builder b, float width, float height, string title = "", RibbonColor ribbon = RibbonColor.Coral,
        bool footer = true)
        where T : BasePopup
    {
        var popup = b.Popup<T>(width, height, title, ribbon, footer);
        popup.Frame().StandsAlone = true;
        return popup;
    }

    /// <summary>Fills the screen without a frame, for whatever has looks of its own.</summary>
    public static T Overlay<T>(this Builder b) where T : BasePopup
    {
        var popup = b.New<RectTransform>(typeof(T).Name).Filling().Object.Add<T>();
        AddClips(popup, PopupClips.CreateFadeGraph());
        var body = b.New<Canvas>("Body", popup.Transform).Filling();
        (body.IsOnePiece, popup.Body) = (true, body.RectTransform);
        return popup;
    }

    /// <summary>For a window that stands aside: it comes out of a place on the screen, and goes back into it.</summary>
    /// <param name="size">Of the whole card.</param>
    /// <param name="corner">Its upper left one, from that of the screen.</param>
    /// <param name="source">The place, from there, too.</param>
    public static T Card<T>(this Builder b, Vector2 size, Vector2 corner, Vector2 source) where T : BasePopup
    {
        var popup = b.New<RectTransform>(typeof(T).Name).Sized(size.X, size.Y).At(Align.UpperLeft).Object.Add<T>();
        popup.Rect().Pivot = new((source.X - corner.X) / size.X, 1 + ((source.Y - corner.Y) / size.Y));
        popup.Rect().AnchoredPosition = source;
        AddClips(popup, PopupClips.CreateCardGraph());
        var body = b.New<Canvas>("Body", popup.Transform).Filling();
        (body.IsOnePiece, popup.Body) = (true, body.RectTransform);
        return popup;
    }

    /// <summary>
    /// A small card with a title and a cross, for what waits aside at the lower edge until it is answered. What is placed in its
    /// <c>Window</c> lies on the paper; whoever looks over it stands in its <c>Body</c>.
    /// </summary>
    public static T Note<T>(this Builder b, float width, float height) where T : BasePopup
    {
        var popup = b.Card<T>(new(width, height), Vector2.Zero, Vector2.Zero).At(Align.LowerCenter);
        var frame = popup.Object.Add<PopupFrame>();
        frame.Panel = b.Slice(popup.Body, "panel", 0, 0, 0.7f).Filling();
        frame.Panel.TakesTouches = true;
        frame.Window = frame.Panel.RectTransform;
        frame.Window.Object.Add<CanvasGroup>();
        frame.Title = b.Label(frame.Window, TextStyle.Heading.Sized(30).Aligned(Align.MiddleLeft).OneLine);
        frame.CloseButton = b.CloseButton<VelButton>(frame.Window, 60).CenteredAt(Align.UpperRight, -12, -14);
        return popup;
    }

    /// <summary>A hen on the frame, for questions: she wants to know, too.</summary>
    public static void PerchHen(this Builder b, BasePopup popup)
    {
        var ribbon = (RectTransform)popup.Frame().Title.Transform.Parent!;
        var hen = b.Picture(popup.Frame().Window, Pictures.Ui("perched-hen"), 112).CenteredAt(Align.UpperLeft, 20, 34);
        hen.Transform.SiblingIndex = ribbon.SiblingIndex; // behind the ribbon
        popup.Frame().WidenRibbon(by: -Math.Max(0, ribbon.SizeDelta.X + HenRoom - popup.Rect().SizeDelta.X));
    }

    /// <summary>For windows whose buttons aren't always there: without them the paper ends earlier.</summary>
    public static void ShowFooter(this BasePopup popup, bool isShown)
    {
        popup.Footer.Object.SetActive(isShown);
        var bottom = Bottom + (isShown ? ButtonBuilders.Height + FooterGap : 0);
        popup.SetMargins(new Insets(Side, Top, Side, bottom));
    }

    /// <summary>What lies between the rim of the window and its body.</summary>
    internal static void SetMargins(this BasePopup popup, Insets margins)
    {
        popup.Body.Filling(margins);
        popup.Body.Object.Get<PopupBody>()!.Around = margins.Top + margins.Bottom;
    }

    /// <summary>Takes from the window the height that its list doesn't need. Call it as soon as the list is filled.</summary>
    public static void ShrinkTo(this BasePopup popup, ScrollView list)
    {
        Layout.RebuildNow(list.Content);
        var spare = new Vector2(0, list.RectTransform.Rect.Height - list.Content.Rect.Height);
        if (spare.Y <= 0 || list.Content.Children.Count == 0) return;
        foreach (var part in (RectTransform[])[list.RectTransform, popup.Rect()]) part.SetSize(part.Rect.Size - spare);
    }

    public static PopupFrame Frame(this BasePopup popup) =>
        popup.Object.Get<PopupFrame>() ?? throw new InvalidOperationException($"{popup} has no frame: only Popup, Page and Note build one");

    /// <summary>A ribbon that lies over the upper edge of its parent.</summary>
    public static Label Ribbon(this Builder b, Component parent, RibbonColor color, string key, float width)
    {
        var ribbon = b.Slice(parent, Ribbons.PieceOf(color), width, 122).CenteredAt(Align.UpperCenter, 0, 3);
        ribbon.TakesTouches = false;
        var style = TextStyle.On(Ribbons.LineOf(color), width > 600 ? 50 : 46).OneLine;
        var label = b.Label(ribbon, style, "", width - 160, 70).At(Align.MiddleCenter, 0, 9);
        label.FitFontSize = (style.Size * SmallestTitle, style.Size);
        return key == "" ? label : label.Write(key);
    }

    /// <summary>They bring it in and out, also while the game rests.</summary>
    private static void AddClips(BasePopup popup, StateGraph graph)
    {
        popup.Object.Add<CanvasGroup>();
        popup.Animator = popup.Object.Add<StatePlayer>();
        (popup.Animator.Graph, popup.Animator.IgnoresTimeScale) = (graph, true);
    }

    private static RectTransform Footer(this Builder b, Component window)
    {
        var footer = b.New<Row>("Footer", window.Transform);
        (footer.Spacing, footer.ChildAlignment) = (16, Align.MiddleCenter);
        var rect = footer.RectTransform;
        (rect.AnchorMin, rect.AnchorMax, rect.Pivot) = (new(0, 0), new(1, 0), new(0.5f, 0));
        rect.SizeDelta = new(-2 * Side, ButtonBuilders.Height);
        rect.AnchoredPosition = new(0, Bottom);
        return rect;
    }
}
