/*
 * Collects the things that a combiner asks for and puts its output on the board once it has them
 * all. Merge counts each wanted thing in the record's RequirementCounts, and the last one leads to
 * Produce, which either fills the emptied element at once or starts a timer. When that timer ends,
 * TimeFinished starts a routine that waits for an empty cell. The counts stay full until PutOutput
 * clears them, and by that Initialize knows after a reload that an output is still owed.
 */
using System.Collections;
using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Looks;

namespace BrindleCove.MergeGame.Behaviours;

/// <summary>A thing that swallows certain others and makes something of them.</summary>
public sealed class CombinerTileBehaviour(TileElement element)
    : FullTileBehaviour<CombinerAnimationController>(element), IMiniGameTimerSubscriber
{
    public TileCombinerData Combiner => TileDefinitionManager.Instance.GetCombinerDefinition(Definition.CombinerId)
        ?? throw new InvalidOperationException($"No combiner {Definition.CombinerId} is defined");

    /// <summary>
    /// With 3 wanted, a count of 2 isn't enough and 3 is. It stays true through the cooldown,
    /// because only PutOutput clears the counts.
    /// </summary>
    private bool IsFull => Combiner.InputItems.TrueForAll(input => CountOf(input.TileId) >= input.Count);

    /// <summary>How many of these it has swallowed.</summary>
    public int CountOf(int definitionId) =>
        GetRequirementIndex(definitionId) is >= 0 and var index ? Tile.RequirementCounts[index].Count : 0;

    public override void Initialize()
    {
        // The base comes first: TryResume may call TimeFinished at once, and that needs the
        // animation controller.
        base.Initialize();
        Timer = new(TileElement, this);
        if (Timer.TryResume())
        {
            if (Timer.IsRunning) AnimatonController.AnimateDepleted(); // still at work
        }
        else if (IsFull) DeliverWhenThereIsRoom(); // the board was full when its time came
    }

    /// <summary>
    /// An input is swallowed; for anything else the ordinary rule for twins holds. Merge asks in
    /// the same order, so a twin that is also a wanted input is swallowed.
    /// </summary>
    public override bool CanMerge(TileElement tileToMerge) => Wants(tileToMerge) || base.CanMerge(tileToMerge);

    public override void Merge(TileElement tileToMerge)
    {
        if (!Wants(tileToMerge))
        {
            base.Merge(tileToMerge);
            return;
        }

        // The id is read before Hide, which takes the record away from the element.
        Collect(tileToMerge.SaveData!.DefinitionId);
        tileToMerge.Hide();
        AnimatonController.AnimateMerge();
        BoardSounds.Play(BoardSounds.BasketFill);
        if (IsFull) Produce(tileToMerge);
        TileElement.TileMap.NoteChange();
        TileElement.TileMap.TriggerMouseAction(tileToMerge); // or the card would go on about what is no longer marked
    }

    public void TimeFinished(string groupName, string keyName, int callTimes)
    {
        AnimatonController.ResetAnimation();
        DeliverWhenThereIsRoom();
    }

    /// <summary>Asked in every frame while something is held.</summary>
    private bool Wants(TileElement tile)
    {
        // Without a record the other is an empty element, and there is nothing to swallow.
        if (tile == TileElement || tile.SaveData is not { } thing) return false;
        var inputs = Combiner.InputItems;
        for (var i = 0; i < inputs.Count; i++)
            if (inputs[i].TileId == thing.DefinitionId) return CountOf(thing.DefinitionId) < inputs[i].Count;
        return false;
    }

    private void Collect(int definitionId)
    {
        if (GetRequirementIndex(definitionId) < 0) Tile.RequirementCounts.Add(new() { TileId = definitionId });
        IncreaseRequirement(GetRequirementIndex(definitionId));
    }

    /// <summary>-1: it hasn't swallowed any of these.</summary>
    private int GetRequirementIndex(int definitionId)
    {
        for (var i = 0; i < Tile.RequirementCounts.Count; i++)
            if (Tile.RequirementCounts[i].TileId == definitionId) return i;
        return -1;
    }

    private void IncreaseRequirement(int index) => Tile.RequirementCounts[index].Count++;

    /// <param name="swallowed">The last thing's element, which is empty now.</param>
    private void Produce(TileElement swallowed)
    {
        // Kept in a local, because the property looks itself up through the record, and that is
        // gone after Hide below.
        var combiner = Combiner;
        if (combiner.DepletionBehavior == DepletionBehavior.Cooldown)
        {
            StartCooldown(combiner.Cooldown);
            return;
        }

        // The output goes first: it needs the combiner's record and cell, and Hide or EvolveTile
        // would change what lies here.
        PutOutput(swallowed);
        if (combiner.DepletionBehavior == DepletionBehavior.Clear) TileElement.Hide();
        if (combiner.DepletionBehavior != DepletionBehavior.Evolve) return;
        TileElementFactory.EvolveTile(TileElement, Definition.EvolveId);
        TileElement.UpdateTileElement(null);
    }

    private void StartCooldown(int seconds)
    {
        // Shown before the start, as a timer that ends inside Start resets the animation again.
        AnimatonController.AnimateDepleted();
        Timer!.Start(seconds);
    }

    private void DeliverWhenThereIsRoom() => TileElement.StartRoutine(Deliver());

    private IEnumerator Deliver()
    {
        var map = TileElement.TileMap;
        // Tries again every half second. Nothing is waited for between the pick and PutOutput, so
        // the cell is still empty when it is filled.
        TileCell? place;
        while (!map.TryPick(null, out place)) yield return Wait.Seconds(0.5f);
        if (TileElement.TileBehaviour != this) yield break; // it left meanwhile
        PutOutput(place.Item);
        map.NoteChange();
    }

    private void PutOutput(TileElement place)
    {
        TileElementFactory.CreateCombinerOutputTile(Combiner, place);
        // The output flies in from the cell where the combiner lies now, which may have changed
        // during the wait.
        place.UpdateTileElement(TileElement.Cell.Transform);
        Tile.RequirementCounts.Clear();
    }
}
