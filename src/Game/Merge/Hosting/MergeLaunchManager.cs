using System.Collections;
using BrindleCove.Game.Common.Merge;
using BrindleCove.Game.Common.Moments;
using BrindleCove.Game.Expeditions.Voyages;
using BrindleCove.Game.Merge.Table;
using BrindleCove.MergeGame.Attacher;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.Game.Merge.Hosting;

/// <summary>Goes to the merge table and back behind the screen that covers journeys.</summary>
public sealed class MergeLaunchManager : Manager, IMergeLaunchManager
{
    private const string Tune = "loft";

    [Inject] private readonly TransitionUI _transitionUI = null!;
    [Inject] private readonly MiniGameManager _miniGameManager = null!;
    [Inject] private readonly SignalBus _signalBus = null!;
    [Inject] private readonly JourneyLocks _journeyLocks = null!;

    private Routine? _way;
    private Routine? _wayBack;

    public bool IsAway => _miniGameManager.IsMiniGameActive || _way is { IsRunning: true } || _wayBack is { IsRunning: true };

    protected override bool IsUseAssetLoader => false;

    public void StartMerge()
    {
        if (!IsAway) _signalBus.Fire(new WayToTableSignal());
        if (!_miniGameManager.IsMiniGameActive && _way is not { IsRunning: true })
            _way = StartRoutine(HoldIsland("WayToTable", StartMergeInternal()));
    }

    public void HideMerge(bool ignoreSave)
    {
        if (_miniGameManager.IsMiniGameActive && _wayBack is not { IsRunning: true })
            _wayBack = StartRoutine(HoldIsland("WayFromTable", HideMergeInternal(ignoreSave)));
    }

    /// <summary>A scene that began now, or a window that opened on a tap through the fog, would lie over the table.</summary>
    private IEnumerator HoldIsland(string name, IEnumerator way)
    {
        _journeyLocks.HoldPlayer(name);
        try
        {
            yield return way;
        }
        finally
        {
            _journeyLocks.ReleasePlayer(name);
        }
    }

    private IEnumerator StartMergeInternal()
    {
        if (_wayBack is { IsRunning: true } closing) yield return Wait.Until(() => !closing.IsRunning);
        _signalBus.Fire(new OtherTuneSignal(Tune));
        yield return _transitionUI.Show();
        LogManager.LogAction(LogConstants.MERGE_GAME_OPENED);
        yield return _miniGameManager.StartGame(MiniGameType.MergeGame, new MergeGameData { OnGameFinished = LogFinish });
        yield return PicturesInView.Wait(); // the room is large, and would follow some frames after what lies on the table
        yield return _transitionUI.Hide();
    }

    private static void LogFinish(BaseMiniGameResult result) =>
        LogManager.sendLogEvent("Game Finished, dispose ME!", LogPriority.LOW, nameof(MergeLaunchManager));

    private IEnumerator HideMergeInternal(bool ignoreSave)
    {
        if (_way is { IsRunning: true } opening) yield return Wait.Until(() => !opening.IsRunning);
        if (!_miniGameManager.IsMiniGameActive) yield break;
        ShutTable();
        _signalBus.Fire(new OtherTuneSignal(null));
        yield return _transitionUI.Show();
        LogManager.LogAction(LogConstants.MERGE_GAME_CLOSED);
        Scenes.First<MergeProgressBar>()?.ShowOwedRewards();
        var clearing = _miniGameManager.StopGame(MiniGameType.MergeGame, ignoreSave);
        // Until then the loft hangs before the island
        if (clearing is { IsRunning: true }) yield return Wait.Until(() => !clearing.IsRunning);
        yield return PicturesInView.Wait(); // nobody has seen the island for so long that its ground was let go
        yield return _transitionUI.Hide();
    }

    /// <summary>
    /// Its week may be over and cleared away. Whoever still holds the trunk or a key would pay for what nobody keeps, or be paid twice.
    /// </summary>
    private static void ShutTable()
    {
        if (!ClickManager.IsManagerActive()) return;
        ClickManager.Instance.DisableAllButtons();
        ClickManager.Instance.DisableColliderClick();
    }
}
