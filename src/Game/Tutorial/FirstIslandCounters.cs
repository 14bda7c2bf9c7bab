using BrindleCove.Game.Hud;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Map.Scene;

namespace BrindleCove.Game.Tutorial;

/// <summary>Only what is needed there is in sight on the first island. All else comes at home, and stays: lessons hide nothing.</summary>
public sealed class FirstIslandCounters : Component
{
    private static readonly HudAreaType[] Needed =
        [HudAreaType.StoryQuest, HudAreaType.Level, HudAreaType.Coin, HudAreaType.Gem, HudAreaType.Energy, HudAreaType.Settings];

    [Inject] private readonly IHudController _hudController = null!;

    protected override void OnCreate() => Listen<MapLoadingStartedSignal>(signal =>
    {
        if (MapTypeHelper.IsTutorialMap(signal.LoadingMapIndex)) _hudController.AddHideLockToOthers(nameof(FirstIslandCounters), Needed);
        else _hudController.RemoveHideLockFromAll(nameof(FirstIslandCounters));
    });
}
