using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing in a bubble. Put on its twin in time, it is merged; else the bubble bursts, and something else lies there.</summary>
public sealed class TimedTileBehaviour(TileElement element) : FullTileBehaviour<TimedAnimatonController>(element), IMiniGameTimerSubscriber
{
    public override bool CanMerge(TileElement tileToMerge) => false;
    public override bool CanEvolve() => false;
    public override void OnClicked() => AnimatonController.AnimateClick();

    public override void Initialize()
    {
        base.Initialize();
        AnimatonController.AnimationView.SetCountDown(Tile.EndTime);
        Timer = new(TileElement, this);
        Timer.Start(Tile.EndTime - TileTimer.Now); // it may burst inside this call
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
