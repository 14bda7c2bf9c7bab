using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Interaction;
using BrindleCove.Game.Map.Model;

namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Leads to another island: to the chart, and there to the island.</summary>
public sealed class ExpeditionGuide : Guide
{
    [Inject] private readonly PopupManager _popupManager = null!;
    [Inject] private readonly ExpeditionArea _expeditionArea = null!;
    [Inject] private readonly HomeArea _homeArea = null!;
    [Inject] private readonly IGuideManager _guideManager = null!;

    private string _mapIndex = "";
    private bool _indicateExpeditionArea;
    private bool _hasQueuedChart;
    private bool _isShowingMapButton;
    private bool _isChangingMap;

    public ExpeditionGuide Init(string mapIndex, bool indicateExpeditionArea)
    {
        (_mapIndex, _indicateExpeditionArea) = (mapIndex, indicateExpeditionArea);
        return this;
    }

    protected override void Show()
    {
        // Aslant, it seems to mean a place on this island
        if (MapTypeHelper.IsBaseMap(_mapIndex))
            Pictures.SetUIArrow(_homeArea.Button.Rect(), 0, new(0, 0.6f), _homeArea.Button.Clicked.Invoke);
        else if (_indicateExpeditionArea)
            Pictures.SetUIArrow(_expeditionArea.Button.Rect(), 45, new(-0.6f, 0.6f), _expeditionArea.Button.Clicked.Invoke);
        else if (!_popupManager.IsInQueue<ExpeditionPopup>())
        {
            _popupManager.Queue(new ExpeditionPopupData());
            _hasQueuedChart = true;
        }

        Listen<MapItemTouchSuccessSignal>(CancelGuide);
        Listen<GroundTouchSuccessSignal>(CancelGuide);
        Listen<HomeSignOpenedSignal>(Pictures.ClearUIArrow); // it leads on by itself
        Listen<ExpeditionPopupReadySignal>(OnPopupReady);
        Listen<ExpeditionChangeStartedSignal>(OnChangeStarted);
        Listen<ExpeditionVisibleSignal>(OnVisible);
        Listen<PopupStateChangeSignal>(signal =>
        {
            if (signal.PopupData is { } data && data.Name is not (nameof(ExpeditionPopup) or nameof(SailUpgradeRewardPopup))
                && !IsChartToCome) CancelGuide();
        });
    }

    /// <summary>Another window has its turn first. The player still wants to go there.</summary>
    private bool IsChartToCome => !_isShowingMapButton && _popupManager.IsOpenOrInQueue<ExpeditionPopup>();

    /// <summary>The player is led elsewhere, or a scene or a lesson has begun: nobody would know why the chart opens after that.</summary>
    protected override void OnEnded()
    {
        if (_hasQueuedChart && !_isShowingMapButton) _popupManager.RemoveAllPopupTypeFromQueue<ExpeditionPopup>();
    }

    /// <summary>If they open the chart a second time they want something else.</summary>
    private void OnPopupReady()
    {
        if (_isShowingMapButton)
        {
            if (!_isChangingMap) CancelGuide();
            return;
        }

        _isShowingMapButton = true;
        if (_popupManager.GetActivePopup<ExpeditionPopup>()?.GetMapButton(_mapIndex) is { } button)
            Pictures.SetUIArrow(button.Rect(), 0, new(0, 0.4f), button.Clicked.Invoke);
    }

    private void OnChangeStarted(ExpeditionChangeStartedSignal signal)
    {
        Pictures.ClearUIArrow();
        if (signal.LoadedMapIndex == _mapIndex) _isChangingMap = true;
        else CancelGuide();
    }

    private void OnVisible(ExpeditionVisibleSignal signal)
    {
        if (signal.LoadedMapIndex != _mapIndex) return;
        _guideManager.ClearPreSelectMapIndex();
        Complete();
    }
}
