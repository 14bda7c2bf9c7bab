using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Play;

namespace BrindleCove.MergeGame.Lesson;

/// <summary>Push one thing onto its twin. If the two cells hold no pair, nobody waits for it.</summary>
public sealed class MergeTwoItemsStep(ITutorialPointer pointer, Point source, Point destination) : ITutorialStep, ITileElementSubscriber
{
    private TileCell? _sourceTile; // both are known once it starts
    private TileCell? _destTile;

    public bool IsComplete { get; private set; }

    private static TileMap Map => TileMap.Instance;

    public void Start()
    {
        (_sourceTile, _destTile) = (Map[source], Map[destination]);
        IsComplete = _sourceTile?.Item.SaveData is not { } one || _destTile?.Item.SaveData is not { } other
            || one.DefinitionId != other.DefinitionId;
        if (!IsComplete) Map.AddDelegate(this);
    }

    /// <summary>The thing may still be on its way to its cell.</summary>
    public void SetInfoPointer()
    {
        if (IsComplete) return;
        InteractionManager.Instance.TriggerDeactivateAllButOne([_sourceTile!.Item, _destTile!.Item]);
        ClickManager.Instance.DisableAllButtons();
        pointer.ShowMove(_sourceTile, _destTile);
    }

    /// <summary>The two can only be merged with each other: nothing else can be touched.</summary>
    public void OnMergeAction(TileElement source, TileElement dest)
    {
        Map.RemoveDelegate(this);
        IsComplete = true;
    }
}
