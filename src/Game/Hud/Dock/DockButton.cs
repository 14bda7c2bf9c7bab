using System.Collections;
using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Framework.Ui.Texts.Durations;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>
/// A round button that leads to something that comes and goes. Heirs say when they know what to show, what that is, and what a tap opens;
/// the <see cref="ScreenDock"/> keeps it in the bell or finds a place for it. Build it with <c>b.DockButton</c>.
/// </summary>
public abstract class DockButton : HudAreaBaseComponent
{
    [Inject] protected readonly LocalizationManager Texts = null!;

    private const float SecondsBetweenLooks = 1;

    private DockLook? _look;

    public DockButtonParts Parts { get; set; } = null!; // this and the following: set by the scene
    public ScreenDock Dock { get; set; } = null!;
    public int Order { get; set; }

    /// <summary>The scores that fly here when the player wins some, see <see cref="ScoreType"/>.</summary>
    public IReadOnlyList<int> Tokens { get; set; } = [];

    /// <summary>It has something to show.</summary>
    public bool IsOn => _look != null;
    public DockLook? Look => _look;

    /// <summary>It lies in the bell, which stands for it.</summary>
    public bool IsFolded { get; private set; } = true;

    /// <summary>Where the player sees it, or the bell in which it lies.</summary>
    public RectTransform SeenPlace => IsFolded ? Dock.Bell.TweenTarget : TweenTarget;

    public sealed override bool Takes(ExchangeData exchange) => !IsFolded && Wants(exchange);

    /// <summary>It lands here, or in the bell.</summary>
    public virtual bool Wants(ExchangeData exchange) => IsOn && exchange.Type == ExchangeType.Score && Tokens.Contains(exchange.SubType);

    /// <summary>Call it whenever something has changed. A clock that has run out does so by itself.</summary>
    public override void RefreshView()
    {
        var before = _look;
        _look = IsReady ? GetLook() : null;
        Parts.Content.SetActive(IsOn);
        if (_look != null) Draw(_look);
        if ((_look?.Gifts, _look?.IsAside) != (before?.Gifts, before?.IsAside)) Dock.Arrange();
    }

    /// <summary>For the dock.</summary>
    /// <param name="isFolded">See <see cref="IsFolded"/>.</param>
    public void Stand(bool isFolded)
    {
        if (isFolded == IsFolded) return;
        IsFolded = isFolded;
        CheckLocks();
    }

    protected override bool WantsToBeSeen => !IsFolded;

    /// <summary>The services that know what to show are ready.</summary>
    protected abstract bool IsReady { get; }

    /// <summary>Null while it is off.</summary>
    protected abstract DockLook? GetLook();

    /// <summary>A tap while it isn't locked.</summary>
    protected abstract void Open();

    /// <summary>Called once, when <see cref="IsReady"/> holds: the place to listen to signals.</summary>
    protected virtual void Begin() { }

    /// <summary>
    /// While it is counted, nothing else has to be shown anew. Call <see cref="RefreshView"/> where some become none or none become some.
    /// </summary>
    protected void CountStock(int stock)
    {
        if (_look == null) return;
        _look = _look with { Stock = stock };
        WriteStock(stock);
    }

    /// <summary>
    /// A routine for heirs whose look also changes with the hour alone, of which nobody tells: what comes is announced some days before.
    /// </summary>
    protected IEnumerator FollowTheHour()
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsBetweenLooks);
            if (GetLook() != _look) RefreshView();
        }
    }

    protected override void OnStart()
    {
        base.OnStart();
        Parts.Content.SetActive(false);
        Parts.Button.Clicked.Add(OnClick);
        Parts.Card.Clicked.Add(OnClick);
        Parts.Clock.SetCompleteCallback(RefreshView);
        StartRoutine(BeginWhenReady());
    }

    private IEnumerator BeginWhenReady()
    {
        while (!IsReady) yield return null;
        Begin();
        Listen<LanguageChangedSignal>(RefreshView);
        RefreshView();
    }

    private void OnClick()
    {
        if (_look is { IsLocked: true })
        {
            Object.GetAbove<AreaRemark>()?.SayWhyShut(this);
            return;
        }

        if (_look != null) Open();
        Dock.Fold();
    }

    private void WriteStock(int? stock) => Parts.Stock.Text = stock > 0 ? stock.Value.ToString(CultureInfo.InvariantCulture) : "";

    private void Draw(DockLook look)
    {
        Parts.Name.Text = FindName(Texts);
        Parts.Clock.Object.SetActive(look.Until != null);
        if (look.Until is { } until) Parts.Announce(until, look.IsLocked ? TimeFormat.On : TimeFormat.Till);
        Parts.Time.SetActive(look.Until != null);
        Parts.Text.Object.SetActive(look.Until == null);
        Parts.Text.Text = look.Text ?? "";
        WriteStock(look.Stock);
        Parts.ArrangeName(isAlone: look.Until == null && string.IsNullOrEmpty(look.Text), hasStock: look.Stock > 0);
        Parts.Lock.SetActive(look.IsLocked);
        Parts.Picture.ShowGrey(look.IsLocked);
        Parts.Badge.Transform.Parent!.Object.SetActive(look.Gifts > 0);
        Parts.Badge.Text = look.Gifts.ToString(CultureInfo.InvariantCulture);
        Parts.Glow.SetActive(look.Glows || look.Gifts > 0);
    }
}
