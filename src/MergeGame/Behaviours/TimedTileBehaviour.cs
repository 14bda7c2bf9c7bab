using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing in a bubble. Put on its twin it is saved; else the bubble bursts, and something else lies there.</summary>
public sealed class TimedTileBehaviour(TileElement element) : FullTileBehaviour<TimedAnimatonController>(element), IMiniGameTimerSubscriber
{
    private TileTimer? _timer;

    public override bool CanMerge(TileElement tileToMerge) => false;
    public override bool CanEvolve() => false;
    public override void OnClicked() => AnimatonController.AnimateClick();

    public override void Initialize()
    {
        base.Initialize();
        AnimatonController.AnimationView.SetCountDown(Tile.EndTime);
        _timer = new(TileElement, this);
        _timer.Start(Tile.EndTime - TileTimer.Now); // it may burst inside this call
    }

    public override void Leave() => _timer?.Delete();

    public override void Destroy()
    {
        _timer?.LetGo();
        base.Destroy();
    }

    public void TimeFinished(string groupName, string keyName, int callTimes)
    {
        AnimatonController.AnimateTimeFinish();
        BoardSounds.Play(BoardSounds.BubblePop);
        TileElementFactory.EvolveTile(TileElement, Definition.EvolveId);
        Refresh();
    }

    /// <summary>The bubble opens before its time, and the thing is free.</summary>
    public void OnUnlock()
    {
        AnimatonController.AnimateUnlock();
        BoardSounds.Play(BoardSounds.BubblePop);
        TileElementFactory.UnlockTile(TileElement);
        Refresh();
    }

    private void Refresh()
    {
        TileElement.UpdateTileElement(null);
        TileElement.TileMap.NoteChange();
    }
}
