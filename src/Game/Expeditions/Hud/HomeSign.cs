using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Framework.Ui.Texts;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;
using BrindleCove.Game.Map.TimerItems;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>Hangs beside the button that leads home, and asks. A touch anywhere else means no.</summary>
public sealed class HomeSign : Component
{
    private const float Width = 370;
    private const float Height = 236;
    private const float OpenSeconds = 0.2f;
    private const string StaysKey = "travel.home.stays";
    private const string SailsOnKey = "travel.home.sailson";
    private const string ChestsGoKey = "travel.home.chestsgo";

    /// <summary>Off the button that stands lower down beside it.</summary>
    private const float Lift = 44;

    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly ScreenInteractionHandler _screenInteractionHandler = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly TimerMapItemManager _timerMapItemManager = null!;
    [Inject] private readonly FleetingThings _fleetingThings = null!;

    public RectTransform Paper { get; private set; } = null!; // this and the following: set by the scene

    /// <summary>What becomes of the island meanwhile.</summary>
    public LocalizedLabelUI IslandText { get; private set; } = null!;
    public VelButton SailButton { get; private set; } = null!;

    public bool IsOpen => Paper.Object.ActiveSelf;

    public static HomeSign AddTo(Builder b, HomeArea area)
    {
        var sign = b.Group(area, nameof(HomeSign)).Sized(Width, Height).CenteredAt(Align.MiddleLeft, -24 - (Width / 2), Lift)
            .Object.Add<HomeSign>();
        var paper = b.Slice(sign, "bubble", Width, Height).At(Align.MiddleCenter);
        b.Tail(paper, Align.MiddleRight, -Lift);
        b.Text(paper, TextStyle.Heading.Sized(32).OneLine, "travel.home.question", Width - 50, 42).At(Align.UpperCenter, 0, -22);
        sign.IslandText = b.Text(paper, TextStyle.Small, StaysKey, Width - 50, 60).At(Align.UpperCenter, 0, -66);
        sign.SailButton = b.Button(paper, ButtonColor.Green, "hud.name.home", 270, 80).At(Align.LowerCenter, 0, 22).Named("SailHomeButton");
        sign.Paper = paper.RectTransform;
        paper.Object.SetActive(false);
        return sign;
    }

    public void Open()
    {
        IslandText.SetLocalizationTextKey(
            MapTypeHelper.IsEventMap(_mapLoadManager.GetActiveMapIndex()) ? SailsOnKey : HasTideChests ? ChestsGoKey : StaysKey);
        Paper.Object.SetActive(true);
        _fleetingThings.Add(Paper.Object, Close);
        Paper.LocalScale = new(0.6f);
        Paper.ScaleTo(1, OpenSeconds).Eased(Ease.OutBack).Unscaled().On(this);
        _signalBus.Fire<HomeSignOpenedSignal>();
    }

    public void Close()
    {
        Tween.Kill(this);
        Paper.Object.SetActive(false);
    }

    /// <summary>Their time goes on while nobody is there.</summary>
    private bool HasTideChests => _mapLoadManager.GetActiveMap()!.MapItemsController.GetAllMapItems()
        .Exists(item => _timerMapItemManager.IsRunning(item.Definition));

    /// <summary>A touch that has given somebody work counts, too. The button beside it opens and closes it by itself.</summary>
    protected override void OnStart() => Listen<AnyScreenInteractionSignal>(signal =>
    {
        if (IsOpen && !_screenInteractionHandler.LockBin.IsLocked()
            && EventSystem.TopUiAt(signal.TouchedPos)?.Transform.IsWithin(Transform.Parent!) != true) Close();
    });
}

/// <summary>The player is asked whether to sail home.</summary>
public sealed record HomeSignOpenedSignal;
