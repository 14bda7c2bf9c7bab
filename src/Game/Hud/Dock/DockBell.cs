using System.Globalization;
using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Quests.Story;

namespace BrindleCove.Game.Hud.Dock;

/// <summary>
/// The bell in which everything lies that comes and goes. Its badge counts what the player can take there. A click, Tab or B opens it, and
/// what they win for a button that lies in it lands here. When the story is told it keeps still for an evening.
/// </summary>
public sealed class DockBell : HudAreaBaseComponent
{
    private const float SwingSeconds = 0.12f;
    private static readonly float[] Swings = [16, -12, 7, 0]; // degrees

    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly PeaceAfterStory _peaceAfterStory = null!;

    public SceneObject Content { get; set; } = null!; // all are set by the scene
    public ScreenDock Dock { get; set; } = null!;
    public VelButton Button { get; set; } = null!;
    public Image Picture { get; set; } = null!;
    public Label Badge { get; set; } = null!;

    public override bool Takes(ExchangeData exchange) => Dock.IsWantedInside(exchange);

    public override void RefreshView()
    {
        Content.SetActive(Dock.IsAnyOn);
        var gifts = Dock.IsUnfolded || _peaceAfterStory.IsNow ? 0 : Dock.CountGiftsInside();
        Badge.Transform.Parent!.Object.SetActive(gifts > 0);
        Badge.Text = gifts.ToString(CultureInfo.InvariantCulture);
    }

    protected override void OnStart()
    {
        base.OnStart();
        Button.Clicked.Add(new SecondClick().LeftOutOf(Dock.Toggle));
        Listen<PeaceAfterStorySignal>(RefreshView);
        RefreshView();
    }

    protected override void OnUpdate()
    {
        if ((Input.KeyDown(Key.Tab) || Input.KeyDown(Key.B)) && Dock.IsAnyOn && IsShown() && Button.CanInteract
            && !_popupManager.IsAnyPopupOpen()) Dock.Toggle();
    }

    protected override void OnAnimateHide() => Dock.Fold();

    protected override void OnAnimateTweenReach()
    {
        if (_peaceAfterStory.IsNow) return;
        Tween.Kill(Picture);
        Swing(0);
    }

    private void Swing(int step)
    {
        if (step < Swings.Length)
            Picture.Transform.RotateTo(new(0, 0, Swings[step]), SwingSeconds).Eased(Ease.InOutSine).On(Picture)
                .OnComplete(() => Swing(step + 1));
    }
}
