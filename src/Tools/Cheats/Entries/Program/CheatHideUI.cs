/*
 * Toggles the game's on-screen areas by adding and releasing hide locks on the HUD controller.
 * Prepare builds one button for everything and one for each entry in Areas, and the buttons act at
 * once, so ApplyCheat has nothing left to do. All of them use the same lock key, which lets a
 * single button release what "Toggle All" has hidden, and the other way round.
 */
using BrindleCove.Game.Hud;

namespace BrindleCove.Tools.Cheats.Entries.Program;

/// <summary>Clears the screen for a picture.</summary>
public sealed class CheatHideUI : BaseCheat
{
    private const string LOCK_KEY = "CheatHideUI";

    private static readonly (string Name, HudAreaType Area)[] Areas =
    [
        ("Quests", HudAreaType.StoryQuest), ("Level", HudAreaType.Level), ("Energy", HudAreaType.Energy), ("Coin", HudAreaType.Coin),
        ("Gem", HudAreaType.Gem),
        ("Settings", HudAreaType.Settings), ("Inventory", HudAreaType.Inventory), ("Map", HudAreaType.Map),
        ("Dynamite", HudAreaType.Dynamite),
    ];

    [Inject] private readonly IHudController _hudController = null!;

    public override string Icon => "fullscreen";

    public override void Prepare()
    {
        this.SetButtonArgument("Toggle All", () =>
        {
            // With only some areas hidden this is false, so the first press hides the rest and the
            // second shows everything.
            if (_hudController.IsEveryHudAreaHidden()) _hudController.RemoveHideLockFromAll(LOCK_KEY);
            else _hudController.AddHideLockToAll(LOCK_KEY);
        });
        foreach (var (name, area) in Areas) this.SetButtonArgument("Toggle " + name, () => Toggle(area));
    }

    public override void ApplyCheat() { }

    private void Toggle(HudAreaType area)
    {
        if (_hudController.IsHudAreaHidden(area)) _hudController.RemoveHideLock(LOCK_KEY, area);
        else _hudController.AddHideLock(LOCK_KEY, area);
    }
}
