/*
 * Brings new things from a generator and counts down its charges in the record's Count. A tap or a
 * repeating action asks the board for a new thing, and each success goes through ConsumeCharge. At
 * the last charge Deplete refills, removes, evolves or puts to sleep, as the definition says.
 * Sleep is a timer of the host, and its end leads through TimeFinished to Reset, which fills Count
 * and starts the repeating action again.
 */
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing that brings others: by itself into the cells round it, or anywhere when it is tapped.</summary>
public sealed class GeneratorTileBehaviour(TileElement element)
    : FullTileBehaviour<GeneratorAnimationController>(element), IMiniGameTimerSubscriber
{
    private Routine? _autoTileGenerator;

    /// <summary>It brings nothing until it has slept.</summary>
    public bool IsResting => Timer is { IsRunning: true };
    public float SecondsToWake => Timer?.SecondsLeft ?? 0;

    /// <summary>So many until it lies down again; a new one brings only one.</summary>
    public int ThingsToCome => IsResting ? Generator.Capacity : Math.Max(1, Tile.Count);

    private TileGeneratorData Generator => TileDefinitionManager.Instance.GetGeneratorDefinition(Definition.GeneratorId)
        ?? throw new InvalidOperationException($"No generator {Definition.GeneratorId} is defined");

    /// <summary>By itself it can bring something: a cell beside it is empty.</summary>
    public bool HasRoom
    {
        get
        {
            var cells = TileElement.TileMap.GetBoardValuesList();
            for (var i = 0; i < cells.Count; i++)
                if (cells[i].IsEmpty && cells[i].Position.IsNeighbourOf(TileElement.Cell.Position)) return true;
            return false;
        }
    }

    public override void Initialize()
    {
        // The view must stand before the timer is resumed, because TimeFinished may come inside
        // that call and animates it.
        base.Initialize();
        Timer = new(TileElement, this);
        if (!Timer.TryResume())
        {
            StartGenerating();
            return;
        }

        // With 300 seconds left and a cooldown of 120 now, it starts anew at 120; with 90 left
        // nothing changes.
        Timer.Shorten(Generator.Cooldown);
        // Asked again, as the timer may have ended in either call above, and then the generator is
        // awake and refilled.
        if (IsResting) AnimatonController.AnimateDepleted(() => SecondsToWake);
    }

    public override void OnClicked()
    {
        AnimatonController.AnimateClick();
        if (Generator.AutoGenerate || IsResting) return;
        // A charge is spent only if the board really took a new thing.
        if (TileElement.TileMap.GenerateNewTile(Definition.GeneratorId, TileElement.Cell.Transform)) ConsumeCharge();
    }

    public override void Destroy()
    {
        // The repeating action runs on a shared helper, not on this element, so it must be stopped
        // here or it would go on for a thing that has left.
        StopGenerating();
        base.Destroy();
    }

    /// <summary>It has slept.</summary>
    public void TimeFinished(string groupName, string keyName, int callTimes)
    {
        AnimatonController.AnimateCharged();
        BoardSounds.Play(BoardSounds.HenWake);
        Reset();
    }

    private void StartGenerating()
    {
        // Stops the one before, so that two never run side by side and bring things twice as fast.
        StopGenerating();
        if (Generator is { AutoGenerate: true } generator)
            _autoTileGenerator = MiniAsyncWorkUtils.Instance.SetRepeatingAction(CreateNewNeighborTile, generator.AutoGenerationPeriod);
    }

    private void StopGenerating()
    {
        _autoTileGenerator?.Stop();
        _autoTileGenerator = null;
    }

    private void CreateNewNeighborTile()
    {
        // Without success no charge is lost, and the next period tries again.
        if (!TileElement.TileMap.GenerateNewNeighborTile(Definition.GeneratorId, TileElement)) return;
        BoardSounds.Play(BoardSounds.Generator);
        ConsumeCharge();
    }

    private void ConsumeCharge()
    {
        // A Count of 3 lasts for three things, 2, 1, 0, and the third depletes it. A Count of 0
        // falls to -1, so it brings one thing and is then depleted.
        if (--Tile.Count <= 0) Deplete();
        TileElement.TileMap.NoteChange();
    }

    private void Deplete()
    {
        // CreateNewNeighborTile doesn't ask whether the generator rests; stopping the action is
        // what keeps it quiet until Reset.
        StopGenerating();
        switch (Generator.DepletionBehavior)
        {
            case DepletionBehavior.Nothing:
                Reset();
                break;
            case DepletionBehavior.Clear:
                TileElement.Hide();
                break;
            case DepletionBehavior.Cooldown:
                StartCooldown();
                break;
            case DepletionBehavior.Evolve:
                TileElementFactory.EvolveTile(TileElement, Definition.EvolveId);
                TileElement.UpdateTileElement(null);
                break;
        }
    }

    private void StartCooldown()
    {
        Timer!.Start(Generator.Cooldown);
        AnimatonController.AnimateDepleted(() => SecondsToWake);
        BoardSounds.Play(BoardSounds.HenSleep);
    }

    private void Reset()
    {
        Tile.Count = Generator.Capacity;
        // Does nothing more for a generator that works by taps.
        StartGenerating();
        TileElement.TileMap.NoteChange();
    }
}
