using BrindleCove.Game.Map.Characters;
using BrindleCove.Game.Map.Characters.Movement;
using BrindleCove.Game.Map.Clouds;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tests.Map.People;

/// <summary>An island that is being played, with everybody and everything that a test puts there.</summary>
internal sealed class PeopleOnIsland : IDisposable
{
    private readonly IslandGame _game;

    /// <param name="island">Where everybody is.</param>
    /// <param name="picture">The size of the picture to draw; none draws nothing.</param>
    /// <param name="dataFolder">None: an empty one that is gone afterwards.</param>
    /// <param name="bind">More services of the scene.</param>
    /// <param name="content">Changes the content before the game starts.</param>
    public PeopleOnIsland(SmallIsland island, Vector2I? picture = null, string? dataFolder = null, Action<Container>? bind = null,
        Action<TestContent>? content = null)
    {
        // Whoever walks needs to know what they are drawn over.
        foreach (var cell in island.Definitions.MapRect) island.Definitions.MapCellItemSortDataList.Add(new(cell, -cell.X - cell.Y));
        SmallIsland[] islands = island.Definitions.Index == "Base" ? [island] : [new("Base"), island];
        _game = new IslandGame(islands, dataFolder, picture, AddItemInfos + content, withPeople: true, bind: bind);
        _game.Run(_game.Get<MapLoadManager>().LoadMap(island.Definitions.Index));
    }

    public IslandGame Game => _game;
    public TestLoop Loop => _game.Loop;
    public ICharacterMoveManager Moves => _game.Get<ICharacterMoveManager>();

    public T Get<T>() => _game.Get<T>();

    public CharacterController Spawn(string name, int x, int y)
    {
        CharacterController? character = null;
        _game.Get<ICharacterManager>().SpawnCharacter(new(name, new(x, y), 180), spawned => character = spawned);
        Loop.RunUntil(() => character != null);
        return character!;
    }

    /// <summary>As if it had been cleared.</summary>
    public void Clear(int x, int y)
    {
        var item = _game.ItemAt(x, y)!;
        _game.Map.MapItemsController.RemoveMapItemFromLookupDictionary(item.Definition);
        item.Object.SetActive(false);
        _game.Get<IMapPlacementDataManager>().RemoveMapItem(item.Definition);
    }

    /// <summary>The same, and the fog behind it opens.</summary>
    public void ClearFog(int x, int y)
    {
        var isOpen = false;
        Clear(x, y);
        Get<ICloudManager>().BuildCloudPositions(asyncWaitNavigationCalculations: true);
        Get<ICloudManager>().RefreshComponentsAsync(() => isOpen = true);
        Loop.RunUntil(() => isOpen);
    }

    private static void AddItemInfos(TestContent content) => content.Add("collections", new()
    {
        ["MapItems"] = """
            {"MapItemInfos":[{"Type":50,"SubType":"Pine","EnergyRequirement":10},
            {"Type":50,"SubType":"Oak","EnergyRequirement":10,"InventoryRequirement":{"t":3,"st":30,"v":1}}]}
            """,
    });

    public void Dispose() => _game.Dispose();
}
