using System.Collections;
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Economy.Rewards;
using BrindleCove.Game.Story.Cutscenes;

namespace BrindleCove.Game.Expeditions.Farewell;

/// <summary>Celebrates the end of an island when the story has opened the next one, and the scene of it is over.</summary>
public sealed class ExpeditionCompletedListener : Component
{
    [Inject] private readonly FestiveWindows _festiveWindows = null!;
    [Inject] private readonly ICutscenePlayQueue _cutscenePlayQueue = null!;
    [Inject] private readonly CutsceneMaps _cutsceneMaps = null!;
    [Inject] private readonly IslandRewards _rewards = null!;
    [Inject] private readonly ChestsOnBoard _cargo = null!;
    [Inject] private readonly ISailManager _sailManager = null!;
    [Inject] private readonly PopupManager _popupManager = null!;

    /// <summary>Islands that opened in a scene which isn't over.</summary>
    private readonly List<string> _waiting = [];

    /// <summary>Since the celebration was queued, the player has looked at what the ship needs.</summary>
    private bool _hasSeenShip;

    protected override void OnEnable()
    {
        Listen<ExpeditionActivatedSignal>(OnActivated);
        Listen<PopupShowStartedSignal>(signal => _hasSeenShip |= signal.Popup is SailUpgradePopup);
        Listen<CutsceneQueuePlayFinishedSignal>(CelebrateWhatIsTold);
        Listen<ExpeditionSeenFirstTimeSignal>(signal =>
        {
            // They have found the way before anybody told them of it.
            if (_waiting.Remove(signal.MapIndex)) _cargo.Bring(_rewards.Take(signal.MapIndex));
        });
    }

    private void OnActivated(ExpeditionActivatedSignal signal)
    {
        if (_rewards.FindCompleted(signal.MapIndex) != null) StartRoutine(WaitForScene(signal.MapIndex));
    }

    /// <summary>An island opens when its scene is queued: a frame later one knows whether it will be played.</summary>
    private IEnumerator WaitForScene(string mapIndex)
    {
        yield return null;
        _waiting.Add(mapIndex);
        if (_cutscenePlayQueue.IsIdle) CelebrateWhatIsTold();
    }

    /// <summary>A scene may wait behind another one, or at home for a player who has sailed away.</summary>
    private void CelebrateWhatIsTold()
    {
        var told = _waiting.FindAll(map => !_cutsceneMaps.IsSceneToOpen(map));
        _waiting.RemoveAll(told.Contains);
        told.ForEach(Celebrate);
    }

    /// <summary>Whoever works on the ship already needn't be led to her: they only get the gifts.</summary>
    private void Celebrate(string mapIndex)
    {
        _hasSeenShip = _popupManager.IsOpen<SailUpgradePopup>();
        _festiveWindows.Queue(new ExpeditionCompletedPopupData(mapIndex), onMissed: () => _cargo.Bring(_rewards.Take(mapIndex)),
            isNeedless: () => _hasSeenShip && !_sailManager.IsMapRequirementMet(mapIndex));
    }
}
