using BrindleCove.MergeGame.Behaviours;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Gateways;
using BrindleCove.MergeGame.Lesson;

namespace BrindleCove.MergeGame.Board;

/// <summary>Makes things, and turns one into another. They are seen only after <see cref="TileElement.UpdateTileElement"/>.</summary>
public static class TileElementFactory
{
    /// <summary>A generator that fills its neighbours adds a bubble so often.</summary>
    public const float BubbleItemProbability = 0.15f;

    private const int BubbleItemDuration = 15;
    private const int InitialDesertDefinitionId = 1;
    private const int InitialSoupDefinitionId = 18;
    private const string LockedKey = "lockedItemGeneration";

    /// <summary>One of two things to begin with.</summary>
    public static void CreateTile(TileElement elementToFill) =>
        EvolveTile(elementToFill, Chance.Play.Next(0f, 1f) <= 0.5f ? InitialDesertDefinitionId : InitialSoupDefinitionId);

    /// <summary>What the generator brings next.</summary>
    public static void GenerateTile(TileElement elementToFill, int generatorId, bool isBubbleElement) => Report(elementToFill, () =>
    {
        if (MergeGameTutorialManager.IsLessonOn)
        {
            EvolveTile(elementToFill, TutorialPointHelper.GetTutorialItemDefinitionId());
            return;
        }

        var generatorData = TileDefinitionManager.Instance.GetGeneratorDefinition(generatorId);
        var selectedItemId = MergeHost.Generators.TryGetGeneratedItemKey(generatorId);
        if (selectedItemId == -1)
            selectedItemId = SelectedItemIdInternal(
                generatorData?.DropItemList ?? throw new InvalidOperationException($"No generator {generatorId} is defined"));
        var tile = NewTile(elementToFill, selectedItemId);
        if (isBubbleElement)
            (tile.State, tile.EndTime) = (TileElementState.Timed, TileTimer.Now + BubbleItemDuration);
        else if (generatorData is { IsItemsLocked: true }) tile.State = TileElementState.Locked;
        if (IsBornLocked()) tile.State = TileElementState.Locked; // whatever comes in a bubble, too
        SetTile(elementToFill, tile);
    });

    public static void GenerateFixedTile(TileElement elementToFill, int fixedItemId) => Report(elementToFill, () =>
    {
        var tile = NewTile(elementToFill, fixedItemId);
        if (IsBornLocked()) tile.State = TileElementState.Locked;
        SetTile(elementToFill, tile);
    });

    /// <summary>What a full combiner makes.</summary>
    public static void CreateCombinerOutputTile(TileCombinerData combiner, TileElement elementToFill)
    {
        var tile = NewTile(elementToFill, SelectedItemIdInternal(combiner.OutputItems));
        if (combiner.IsItemsLocked) tile.State = TileElementState.Locked;
        SetTile(elementToFill, tile);
    }

    /// <summary>The next step of its chain, free and new. False, and nothing has changed, for the last one.</summary>
    public static bool EvolveNextTile(TileElement elementToFill)
    {
        var next = TileDefinitionManager.Instance.GetNextItemInRecipe(elementToFill.SaveData!.DefinitionId);
        if (next == TileDefinitionManager.NoNextItem) return false;
        EvolveTile(elementToFill, next);
        MergeHost.Triggers.OnMergeItemCreated(next);
        return true;
    }

    public static void EvolveTile(TileElement elementToFill, int definitionId) =>
        SetTile(elementToFill, NewTile(elementToFill, definitionId));

    /// <summary>The same thing, free from now on.</summary>
    public static void UnlockTile(TileElement tileElement) => SetTileState(tileElement, TileElementState.None);

    /// <summary>The same thing, locked in the ordinary way from now on.</summary>
    public static void UnlockSpecialLockTile(TileElement tileElement) => SetTileState(tileElement, TileElementState.Locked);

    /// <summary>Gives the element a record and the behaviour that fits it. Its kind may have changed since it was saved.</summary>
    /// <exception cref="ArgumentOutOfRangeException">The record is in no known state.</exception>
    public static void SetTile(TileElement element, TileElementSave saveData)
    {
        saveData.Type = TileDefinitionManager.Instance.Require(saveData.DefinitionId).TileType;
        element.SetTileBehaviour(BehaviourFor(element, saveData));
        element.SaveData = saveData;
    }

    private static void SetTileState(TileElement element, TileElementState state)
    {
        var tile = element.SaveData!;
        tile.State = state;
        SetTile(element, tile);
    }

    private static BaseTileBehaviour BehaviourFor(TileElement element, TileElementSave tile) => tile switch
    {
        { State: TileElementState.Locked } => new LockedTileBehaviour(element, 0, ""),
        { State: TileElementState.SpecialLocked, Position: var (x, y) } =>
            new LockedTileBehaviour(element, MergeHost.Locks.GetLockedPositionVisualChildIndex(x, y),
                MergeHost.Locks.GetLockedPositionText(x, y)),
        { State: TileElementState.Timed } => new TimedTileBehaviour(element),
        { State: not TileElementState.None } =>
            throw new ArgumentOutOfRangeException(nameof(tile), tile.State, $"The thing in {tile.Position} is in no known state"),
        { Type: TileElementType.Consumable } => new ConsumableTileBehaviour(element),
        { Type: TileElementType.Generator } => new GeneratorTileBehaviour(element),
        { Type: TileElementType.Combiner } => new CombinerTileBehaviour(element),
        _ => new NormalTileBehaviour(element),
    };

    private static TileElementSave NewTile(TileElement element, int definitionId) => new()
    {
        InstanceId = element.TileMap.CreateInstanceId(),
        DefinitionId = definitionId,
        Position = element.Cell.Position,
    };

    private static int SelectedItemIdInternal(IReadOnlyList<TileRatioData> things) => Chance.Play.Pick(things, thing => thing.Ratio).TileId;

    private static bool IsBornLocked() =>
        MergeHost.Configuration.GetFloatVariable(LockedKey) is > 0 and var share && Chance.Play.Next(0f, 1f) <= share;

    /// <summary>Tells the host that a thing was made, or what prevented it.</summary>
    private static void Report(TileElement filled, Action make)
    {
        try
        {
            make();
        }
        catch (Exception error)
        {
            MergeHost.Log.SendLogEvent($"GenerateTile error: {error.Message}", nameof(TileElementFactory), nameof(GenerateTile));
            throw;
        }

        MergeHost.Log.LogAction(MiniGameLogConstants.MINI_GAME_ITEM_CREATE, 0);
        MergeHost.Triggers.OnMergeItemCreated(filled.SaveData!.DefinitionId);
    }
}
