using BrindleCove.MergeGame.Board;
using BrindleCove.MergeGame.Clicks;
using BrindleCove.MergeGame.Definitions;
using BrindleCove.MergeGame.Lesson;
using BrindleCove.MergeGame.Library;
using BrindleCove.MergeGame.Looks;
using BrindleCove.MergeGame.Panels;

namespace BrindleCove.MergeGame.Play;

/// <summary>What every scene of a merge board needs, whatever its host puts round it.</summary>
public static class BoardScene
{
    /// <summary>The services, the board and a camera that looks at its middle.</summary>
    public static TileMap Build(Builder b)
    {
        var services = b.New("Services");
        services.Add<MiniAsyncWorkUtils>();
        services.Add<TileDefinitionManager>();
        services.Add<TileRemoveManager>();
        services.Add<TileGenerateManager>();
        services.Add<TileLockManager>();
        services.Add<InteractionManager>();
        services.Add<MergeDiscoverManager>();
        services.Add<ClickManager>();
        services.Add<SceneResourceManager>();
        services.Add<UIManager>();
        services.Add<MergeGameTutorialManager>();
        services.Add<MergeHintManager>();

        var map = b.New<TileMap>("Board");
        map.BoardContainer = b.New("Cells", map.Transform).Transform;
        map.Object.Add<BoardMotion>().TileMap = map;
        map.Camera = b.New<Camera>("BoardCamera", map.Transform);
        map.Camera.Transform.LocalPosition = new(MiddleOf(map), -10);
        return map;
    }

    /// <summary>Seen from the board's own place.</summary>
    public static Vector2 MiddleOf(TileMap map) =>
        new Vector2(map.InitialPosition.X, map.InitialPosition.Y) + (map.TileSize * (map.BoardSize - Vector2.One) / 2);
}
