using System.Globalization;
using BrindleCove.Framework.Content.Configuration;
using BrindleCove.Framework.Ui.Arranging;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Story.Cutscenes.Overlay;

namespace BrindleCove.Game.Story.Bubbles;

/// <summary>A white bubble as large as its text. Over somebody's head it goes along with them.</summary>
public abstract class BaseSpeechBubbleUI : Component
{
    private const string SizeSetting = "SpeechBubble.MaxCharacterSize";
    private const string EmojiStart = "<sprite=";
    private const int EMOJI_TEXT_LENGTH = 10;
    private const float WidestLine = 430;
    private const float NarrowestLine = 200;
    private const float NarrowingStep = 10;
    private const float SideMargin = 34;
    private const float Height = 56;
    private const float TailHeight = 24;
    private const float TailShift = 0.14f;
    private const float TailInset = 44;

    /// <summary>From the edge of the paper to the middle of its tail.</summary>
    private const float TailDrop = 8;
    private const float ScreenMargin = 16;

    /// <summary>The pictures that a text can show, by their number.</summary>
    private static readonly string[] Emotions = ["surprise", "question", "worry", "joy", "idea"];

    [Inject] private readonly LocalizationManager _localizationManager = null!;
    [Inject] private readonly ConfigurationManager _configurationManager = null!;

    private CharacterController? _characterController;
    private float _shift;
    private (float Shift, Vector2 Way) _aside = (float.NaN, default);

    /// <summary>Where its tail points to, in the world.</summary>
    public Vector3 Position { get; private set; }

    public RectTransform BubbleParent { get; set; } = null!; // these are set by the template
    public Image Paper { get; set; } = null!;
    public Image Anchor { get; set; } = null!;
    public Label Text { get; set; } = null!;

    /// <summary>The scene goes on with a click.</summary>
    public SceneObject GoOn { get; set; } = null!;

    /// <summary>The player has clicked whoever speaks: it stays in the picture and keeps off the buttons.</summary>
    public bool IsAskedFor { get; private set; }

    /// <summary>Back to where it was taken from.</summary>
    public abstract void Despawn();

    /// <param name="words">Without any it shows nothing.</param>
    /// <param name="character">None: it stands over a place.</param>
    /// <param name="position">See <see cref="Position"/>.</param>
    /// <param name="isAwaited">The story goes on when it has been read.</param>
    /// <param name="isAskedFor">See <see cref="IsAskedFor"/>.</param>
    protected void Open(string words, CharacterController? character, Vector3 position, bool isAwaited = false, bool isAskedFor = false)
    {
        GoOn.SetActive(isAwaited);
        IsAskedFor = isAskedFor;
        (_characterController, Position) = (character, position);
        ToggleView(true);
        Tween.Kill(BubbleParent);
        BubbleParent.LocalScale = Vector3.Zero;
        if (words == "") return;
        Fit(words);

        // Their words go where they look: the tail hangs on the side to which they turn their back.
        var side = character != null && LooksLeft(character) ? -1 : 1;
        _shift = side * Paper.RectTransform.Rect.Width * TailShift;
        MoveAside(_shift);
        BubbleParent.ScaleTo(1, 0.25f).Eased(Ease.OutBack).On(BubbleParent);
    }

    /// <summary>What the paper covers, from the middle of the canvas.</summary>
    public Rect Area
    {
        get
        {
            var (place, size) = (this.Rect().AnchoredPosition + BubbleParent.AnchoredPosition, Paper.RectTransform.Rect.Size);
            return new(place.X - (size.X / 2), place.Y, size.X, size.Y);
        }
    }

    /// <summary>Hangs the paper so that it covers as little of them as possible.</summary>
    /// <param name="faces">From the middle of the canvas.</param>
    /// <param name="canvasSize">What can be seen of the canvas.</param>
    public void LeaveFree(IReadOnlyList<Rect> faces, Vector2 canvasSize)
    {
        var farthest = MathF.Sign(_shift) * ((Paper.RectTransform.Rect.Width / 2) - TailInset);
        var (best, least) = (_shift, float.MaxValue);
        foreach (var shift in (float[])[_shift, -_shift, farthest, -farthest])
        {
            MoveAside(ShiftWithin(canvasSize.X / 2, this.Rect().AnchoredPosition.X, shift));
            var covered = faces.Sum(Area.CommonArea);
            if (covered < least) (best, least) = (shift, covered);
        }

        _shift = best;
    }

    public void ToggleView(bool isVisible) => BubbleParent.Object.SetActive(isVisible);

    /// <param name="camera">Sees who speaks.</param>
    /// <param name="canvasSize">What can be seen of the canvas.</param>
    /// <param name="room">What the answer to a click keeps off.</param>
    /// <param name="isAwaited">The story goes on when it has been read: it stays in the picture even if whoever speaks doesn't.</param>
    public void SetLocalPosition(Camera camera, Vector2 canvasSize, HudRoom room, bool isAwaited)
    {
        if (_characterController.IsAlive()) Position = _characterController.GetBubbleAnchor();
        var speaker = UIUtils.WorldToCanvasPointAnchoredCenter(Position, camera, canvasSize);
        var place = isAwaited || IsAskedFor ? InSight(speaker, canvasSize / 2) : speaker;
        var (shift, way) = (ShiftWithin(canvasSize.X / 2, place.X, _shift), place - speaker);
        if (IsAskedFor)
        {
            var size = Paper.RectTransform.Rect.Size;
            var paper = new Rect(place.X + shift - (size.X / 2), place.Y + TailHeight, size.X, size.Y);
            way += room.FindWholeWayOff(paper, canvasSize);
        }

        this.Rect().AnchoredPosition = speaker + way;
        MoveAside(shift, way, isAwaited);
    }

    protected string TextOf(string key) => _localizationManager.GetLocalizedString(key);

    /// <summary>The text is a single picture.</summary>
    public static bool IsOnlyContainsEmoji(string text) =>
        text.Length >= EMOJI_TEXT_LENGTH && text.StartsWith(EmojiStart, StringComparison.Ordinal) && text.EndsWith('>')
        && int.TryParse(text.AsSpan(EmojiStart.Length, text.Length - EmojiStart.Length - 1), NumberStyles.Integer,
            CultureInfo.InvariantCulture, out _);

    /// <summary>At the edge of the screen the paper moves aside as far as the tail still hangs on it.</summary>
    private float ShiftWithin(float edge, float speaker, float wanted)
    {
        var half = Paper.RectTransform.Rect.Width / 2;
        var (room, reach) = (edge - half - ScreenMargin, half - TailInset);
        return room <= 0 || reach <= 0 ? wanted : Math.Clamp(Math.Clamp(speaker + wanted, -room, room) - speaker, -reach, reach);
    }

    private Vector2 InSight(Vector2 place, Vector2 edge)
    {
        var (side, bar) = (edge.X - ScreenMargin - TailInset, CutsceneBlackBarsComponent.Height + ScreenMargin);
        var top = edge.Y - bar - TailHeight - Paper.RectTransform.Rect.Height;
        return new(Math.Clamp(place.X, -side, side), Math.Clamp(place.Y, Math.Min(top, bar - edge.Y), top));
    }

    /// <param name="shift">Of the paper against the tail.</param>
    /// <param name="way">Of both against whoever speaks: off a button, or back into the picture.</param>
    /// <param name="isAwaited">Its tail is always seen.</param>
    private void MoveAside(float shift, Vector2 way = default, bool isAwaited = false)
    {
        if ((shift, way) == _aside) return; // asked in every frame, and whatever is laid out is drawn anew
        _aside = (shift, way);
        BubbleParent.AnchoredPosition = new(shift, TailHeight);
        var isBelowHead = TailHeight + Paper.RectTransform.Rect.Height + way.Y <= 0;
        PointAt(-shift - way.X, isBelowHead, isBesideHead: way.Y < 0 && !isBelowHead);
        Anchor.Enabled |= isAwaited;
    }

    /// <summary>From below whoever speaks the tail points up. From beside them it would point at somebody else.</summary>
    /// <param name="speaker">From the middle of the paper.</param>
    private void PointAt(float speaker, bool isBelowHead, bool isBesideHead)
    {
        var half = Paper.RectTransform.Rect.Width / 2;
        var reach = MathF.Max(half - TailInset, 0);
        Anchor.CenteredAt(isBelowHead ? Align.UpperCenter : Align.LowerCenter, Math.Clamp(speaker, -reach, reach),
            isBelowHead ? TailDrop : -TailDrop);
        Anchor.Transform.LocalEulerAngles = new(0, 0, isBelowHead ? 180 : 0);
        Anchor.Enabled = MathF.Abs(speaker) <= half && !isBesideHead;
    }

    /// <summary>Also whoever has just been sent somewhere and turns a little towards the player.</summary>
    private static bool LooksLeft(CharacterController character) => character.GetModel().TargetRotation % 360 is <= 30 or >= 240;

    /// <summary>Long texts are broken into lines.</summary>
    private void Fit(string words)
    {
        var isPicture = IsOnlyContainsEmoji(words);
        var isLong = !isPicture && words.Length > _configurationManager.GetIntConfiguration(SizeSetting, 27);
        Anchor.Object.SetActive(!isPicture);
        Text.Text = words;
        Text.Sized(isLong ? WidestLine : Text.PreferredSize.X + 2, Height);
        if (isLong) Narrow();
        Text.Sized(Text.RectTransform.Rect.Width, Text.PreferredSize.Y);
        Paper.Sized(Text.RectTransform.Rect.Width + (2 * SideMargin), Text.RectTransform.Rect.Height + Height - 12);
    }

    /// <summary>No wider than these lines need.</summary>
    private void Narrow()
    {
        var (width, height) = (WidestLine, Text.PreferredSize.Y);
        while (Text.PreferredSize.Y <= height && width > NarrowestLine) Text.Sized(width -= NarrowingStep, Height);
        Text.Sized(width + NarrowingStep, Height);
    }

    protected static T Build<T>(Builder b) where T : BaseSpeechBubbleUI
    {
        var root = b.New<RectTransform>("SpeechBubble").Sized(0, 0);
        var bubble = root.Object.Add<T>();
        bubble.BubbleParent = b.Group(root, "Bubble").Sized(0, 0);
        bubble.Paper = b.Slice(bubble.BubbleParent, "bubble", 200, 90).At(Align.LowerCenter);
        bubble.Paper.TakesTouches = false;
        bubble.Anchor = b.Picture(bubble.Paper, Pictures.Ui("bubble-tail"), 36).CenteredAt(Align.LowerCenter, 0, -TailDrop);
        bubble.Text = b.Label(bubble.Paper, TextStyle.Body.Sized(31), "", 200, 40).At(Align.MiddleCenter, 0, 2);
        bubble.Text.FitFontSize = null;
        bubble.Text.Sprites = [.. Emotions.Select(emotion => Pictures.Ui("emotion-" + emotion))];
        var arrow = b.Picture(bubble.Paper, Pictures.Ui("guide-arrow"), 52).CenteredAt(Align.LowerRight, -10, 6);
        arrow.TakesTouches = false;
        bubble.GoOn = arrow.Object;
        return bubble;
    }
}
