using System.Collections;
using BrindleCove.Game.Common.Features;
using BrindleCove.Tools.Cheats.Entries.Maps;
using BrindleCove.Tools.Cheats.Entries.Story;

namespace BrindleCove.Tools.Designer.Start;

/// <summary>Leads to the first quest of an island in the real game, and lets people be at once where they are sent.</summary>
public sealed class MapPlayTestSceneRouter : Component
{
    /// <summary>The game starts again on the way, and this with it.</summary>
    private static readonly PerGame<bool> IsThere = new();

    [Inject] private readonly GameParts _parts = null!;

    private string MapName => _parts.ToolIsland ?? throw new InvalidOperationException("Nobody has said which island is to be tried");

    protected override void OnStart() => StartRoutine(IsThere.Value ? Arrive() : Jump());

    private IEnumerator Jump()
    {
        yield return LoadingScreen.WaitForButton();
        IsThere.Value = true;
        Cheat().StartGameWithMap(MapName);
        if (CheatStoryQuest.IS_STORY_QUEST_CHEAT_RUNNING) yield break;
        LogManager.sendLogWarningEvent("No quest of the story leads to " + MapName);
        yield return Enter();
    }

    private IEnumerator Arrive()
    {
        yield return Enter();
        App.Log(LogKind.Info, "Loaded: " + MapName);
    }

    private static IEnumerator Enter()
    {
        yield return LoadingScreen.Leave();
        Cheat().EnableFastResourceCollection();
    }

    private static CheatPlayTest Cheat()
    {
        var cheat = new CheatPlayTest();
        Contexts.Of(SceneNames.Main).Inject(cheat);
        return cheat;
    }
}
