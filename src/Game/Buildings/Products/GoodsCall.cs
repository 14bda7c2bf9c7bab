using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;
using BrindleCove.Game.Buildings.Products.Popup;

namespace BrindleCove.Game.Buildings.Products;

/// <summary>
/// A round call with goods in it: ready to be fetched, or at work. How long that takes it says at first, and to whoever points at it.
/// </summary>
public sealed class GoodsCall : BaseProductUI
{
    /// <summary>Up to its upper edge.</summary>
    internal const float HeightOverPlace = Size * 1.12f;

    private const float Size = 112;
    private const float PopSeconds = 0.3f;
    private const double SecondsBetweenUpdates = 0.25;

    /// <summary>So long everybody sees how long it takes, from when the call comes into sight. Then it can be forgotten.</summary>
    private const double SecondsOfAnnouncement = 4;

    [Inject] private readonly LocalizationManager _localizationManager = null!;

    private Func<float>? _remaining;
    private double _next;
    private double _announcedUntil = double.PositiveInfinity;

    public Image Icon { get; set; } = null!; // these are set by the template
    public Button Button { get; set; } = null!;

    /// <summary>Only where something is being made.</summary>
    public Label? TimeText { get; set; }

    /// <summary>What of the building it stands for.</summary>
    public object? Subject { get; private set; }

    public static Template<GoodsCall> Ready { get; } = new(nameof(GoodsCall), b => Make(b, "item", hasTime: false));
    public static Template<GoodsCall> AtWork { get; } = new("WorkCall", b => Make(b, "wood", hasTime: true));

    /// <param name="subject">What of the building it stands for.</param>
    /// <param name="onClick">The player taps it.</param>
    /// <param name="remaining">Seconds, if it takes time.</param>
    public void Init(object subject, Action onClick, Func<float>? remaining = null)
    {
        (Subject, _remaining) = (subject, remaining);
        Button.Clicked.Add(onClick);
        if (remaining != null) ShowTime();
        Transform.LocalScale = Vector3.Zero;
        Transform.ScaleTo(1, PopSeconds).Eased(Ease.OutBack);
    }

    protected override void OnUpdate()
    {
        _announcedUntil = Math.Min(_announcedUntil, Time.Now + SecondsOfAnnouncement); // the first time counts
        if (_remaining != null && Time.Now >= _next) ShowTime();
    }

    private bool IsAsked => Time.Now < _announcedUntil
        || (Input.HasMouse && EventSystem.TopUiAt(Input.MousePosition)?.GetAbove<GoodsCall>() == this);

    private static GoodsCall Make(Builder b, string look, bool hasTime)
    {
        var call = b.New<RectTransform>(nameof(GoodsCall)).Sized(Size, Size).Object.Add<GoodsCall>();
        call.ParentOfChildren = b.Group(call, "Look").Sized(Size, Size).CenteredAt(Align.MiddleCenter, 0, Size * 0.62f);
        call.Tail = b.Picture(call.ParentOfChildren, Pictures.Ui($"price-bubble-{look}-tail"), Size * 0.3f)
            .CenteredAt(Align.LowerCenter, 0, -Size * 0.1f).RectTransform;
        var bubble = b.Slice(call.ParentOfChildren, $"price-bubble-{look}", Size, Size * 0.94f, Size / 124).CenteredAt(Align.MiddleCenter);
        bubble.TakesTouches = true;
        call.Button = bubble.Object.Add<VelButton>();
        call.Icon = b.Picture(call.ParentOfChildren, null, Size * 0.62f).CenteredAt(Align.MiddleCenter, 0, Size * 0.045f);
        if (hasTime)
            call.TimeText = b.Plate(call.ParentOfChildren, Size * 0.92f)
                .CenteredAt(Align.LowerCenter, 0, -2).Object.GetBelow<Label>(inactive: true);
        return call;
    }

    private void ShowTime()
    {
        _next = Time.Now + SecondsBetweenUpdates;
        var left = TimeSpan.FromSeconds(MathF.Ceiling(_remaining!()));
        TimeText!.Transform.Parent!.Object.SetActive(IsAsked && RoughWords.IsCounted(left)); // there is no room for words
        TimeText.Text = DurationText.Wait.Write(left, _localizationManager);
    }
}
