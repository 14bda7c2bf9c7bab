using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>
/// The way home from wherever the player is. Nobody sails by a careless click: it opens a sign that says where the button leads.
/// Decorations land here: that is where they belong.
/// </summary>
public sealed class HomeArea : HudAreaBaseComponent
{
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ScriptedReveals _reveals = null!;
    [Inject] private readonly FirstView _firstView = null!;

    public VelButton Button { get; set; } = null!; // both are set by the scene
    public HomeSign Sign { get; set; } = null!;

    public override bool Takes(ExchangeData exchange) => IsAway && exchange.Type == ExchangeType.DecorationItem;

    /// <summary>On the first island nobody knows yet where home will be.</summary>
    public override void RefreshView()
    {
        Button.Object.SetActive(IsAway);
        Sign.Close();
    }

    /// <summary>The sign says it already, and stands where the name would.</summary>
    public override void OnMouseRest()
    {
        if (!Sign.IsOpen) base.OnMouseRest();
    }

    protected override void OnStart()
    {
        base.OnStart();
        Button.Object.SetActive(false);
        Button.Clicked.Add(new SecondClick().LeftOutOf(OnClick));
        Sign.SailButton.Clicked.Add(Sail);
        Listen<ExpeditionChangedSignal>(RefreshView);
        Listen<MainSceneReadySignal>(RefreshView);
    }

    protected override void OnAnimateHide() => Sign.Close();

    private bool IsAway => MapTypeHelper.GetMapType(_mapLoadManager.GetActiveMapIndex()) is MapType.Expedition or MapType.Event;

    private bool MaySail => IsAway && !_expeditionManager.IsChangingExpedition() && !_reveals.IsCutscenePossibleToShow();

    private void OnClick()
    {
        if (Sign.IsOpen) Sign.Close();
        else if (MaySail)
        {
            OnMouseLeave();
            Sign.Open();
        }
    }

    private void Sail()
    {
        Sign.Close();
        if (!MaySail) return;
        _firstView.IsAskedFor = true;
        _expeditionManager.StartChangeExpedition(MapTypeHelper.BaseMapIndex);
    }
}
