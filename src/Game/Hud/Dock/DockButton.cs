using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>
/// A round button at the edge of the screen that leads to something that comes and goes. Heirs say when they know what to show,
/// what that is, and what a tap opens; the <see cref="ScreenDock"/> finds a place for them. Build it with <c>b.DockButton</c>.
/// </summary>
public abstract class DockButton : HudAreaBaseComponent
{
    [Inject] protected readonly LocalizationManager Texts = null!;

    private DockLook? _look;

    public DockButtonParts Parts { get; set; } = null!; // these four are set by the scene
    public ScreenDock Dock { get; set; } = null!;
    public DockColumn Column { get; set; }
    public int Order { get; set; }

    /// <summary>The scores that fly here when the player wins some, see <see cref="ScoreType"/>.</summary>
    public IReadOnlyList<int> Tokens { get; set; } = [];

    /// <summary>It has something to show, and so a place.</summary>
    public bool IsOn => _look != null;
    public DockLook? Look => _look;

    public override bool Takes(ExchangeData exchange) => IsOn && exchange.Type == ExchangeType.Score && Tokens.Contains(exchange.SubType);

    /// <summary>Call it whenever something has changed. A clock that has run out does so by itself.</summary>
    public override void RefreshView()
    {
        var wasOn = IsOn;
        _look = IsReady ? GetLook() : null;
        Parts.Content.SetActive(IsOn);
        if (_look != null) Draw(_look);
        if (wasOn != IsOn) Dock.Arrange();
    }

    /// <summary>The services that know what to show are ready.</summary>
    protected abstract bool IsReady { get; }

    /// <summary>Null while it is off.</summary>
    protected abstract DockLook? GetLook();

    /// <summary>A tap while it isn't locked.</summary>
    protected abstract void Open();

    /// <summary>Called once, when <see cref="IsReady"/> holds: the place to listen to signals.</summary>
    protected virtual void Begin() { }

    protected override void OnStart()
    {
        base.OnStart();
        Parts.Content.SetActive(false);
        Parts.Button.Clicked.Add(OnClick);
        Parts.Clock.SetCompleteCallback(RefreshView);
        StartRoutine(BeginWhenReady());
    }

    private IEnumerator BeginWhenReady()
    {
        while (!IsReady) yield return null;
        Begin();
        RefreshView();
    }

    private void OnClick()
    {
        if (_look?.Remark is { } remark) Object.GetAbove<AreaRemark>()?.Say(this, remark);
        else if (_look != null) Open();
    }

    private void Draw(DockLook look)
    {
        Parts.Capsule.SetActive(look.Until != null || look.Text != null);
        Parts.Clock.Object.SetActive(look.Until != null);
        if (look.Until is { } until) Parts.CountDownTo(until);
        Parts.Text.Object.SetActive(look.Until == null);
        Parts.Text.Text = look.Text ?? "";
        Parts.Lock.SetActive(look.IsLocked);
        (Parts.Picture.Material, Parts.Picture.Color) = look.IsLocked ? (Material.Get("Gray"), Color.White.WithAlpha(0.75f)) : (null, Color.White);
        Parts.Badge.Transform.Parent!.Object.SetActive(look.News > 0);
        Parts.Badge.Text = look.News.ToString(CultureInfo.InvariantCulture);
        Parts.Glow.SetActive(look.Glows);
    }
}
