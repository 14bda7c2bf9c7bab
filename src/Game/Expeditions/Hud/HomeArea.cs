using BrindleCove.Framework.Data;
using BrindleCove.Framework.Ui.Buttons;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Expeditions.Hud;

/// <summary>The way home from wherever the player is. Decorations land here: that is where they belong.</summary>
public sealed class HomeArea : HudAreaBaseComponent
{
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;
    [Inject] private readonly MapLoadManager _mapLoadManager = null!;
    [Inject] private readonly ScriptedReveals _reveals = null!;
    [Inject] private readonly FirstView _firstView = null!;

    public VelButton Button { get; set; } = null!; // set by the scene

    public override bool Takes(ExchangeData exchange) => exchange.Type == ExchangeType.DecorationItem;

    /// <summary>On the first island nobody knows yet where home will be.</summary>
    public override void RefreshView() =>
        Button.Object.SetActive(MapTypeHelper.GetMapType(_mapLoadManager.GetActiveMapIndex()) is MapType.Expedition or MapType.Event);

    protected override void OnStart()
    {
        base.OnStart();
        Button.Object.SetActive(false);
        Button.Clicked.Add(OnClick);
        Listen<ExpeditionChangedSignal>(RefreshView);
        Listen<MainSceneReadySignal>(RefreshView);
    }

    private void OnClick()
    {
        var isAway = MapTypeHelper.GetMapType(_mapLoadManager.GetActiveMapIndex()) is MapType.Expedition or MapType.Event;
        if (!isAway || _expeditionManager.IsChangingExpedition() || _reveals.IsCutscenePossibleToShow()) return;
        _firstView.IsAskedFor = true;
        _expeditionManager.StartChangeExpedition(MapTypeHelper.BaseMapIndex);
    }
}
