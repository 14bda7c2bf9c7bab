/*
 * Names the board's sounds and passes them to the host's sound gateway, either by name through
 * Play or by level through PlayMergeSound. All lists them for a host that loads ahead, so a new
 * constant has to be added there too.
 */
using BrindleCove.MergeGame.Gateways;

namespace BrindleCove.MergeGame.Looks;

/// <summary>What one hears of the board.</summary>
public static class BoardSounds
{
    public const string Generator = "sfx_generator";
    public const string Eat = "sfx_food_speedup";
    public const string Panel = "sfx_subpopup_open";
    public const string Lift = "mergeTileLift";
    public const string Drop = "mergeTileDrop";
    public const string CrateOpen = "mergeCrateOpen";
    public const string NetOpen = "mergeNetOpen";
    public const string BubbleRise = "mergeBubbleRise";
    public const string BubblePop = "mergeBubblePop";
    public const string HenSleep = "mergeHenSleep";
    public const string HenWake = "mergeHenWake";
    public const string BasketFill = "mergeBasketFill";

    /// <summary>
    /// Stands above All because static initialisers run in textual order and All spreads it.
    /// </summary>
    private static readonly string[] Merges =
        ["sfx_merge_la", "sfx_merge_si", "sfx_merge_do", "sfx_merge_re", "sfx_merge_mi", "sfx_merge_sol"];

    /// <summary>A host that has them ready plays them in time.</summary>
    public static IReadOnlyList<string> All { get; } =
    [
        .. Merges, Generator, Eat, Panel, Lift, Drop, CrateOpen, NetOpen, BubbleRise, BubblePop, HenSleep, HenWake, BasketFill,
    ];

    public static void Play(string sound) => MergeHost.Sounds.PlaySound(sound, false);

    /// <summary>A note higher with each level of what is merged.</summary>
    public static void PlayMergeSound(int level)
    {
        // Level 1 plays sfx_merge_la and level 6 sfx_merge_sol; 0 and 7 stay silent.
        if (level >= 1 && level <= Merges.Length) Play(Merges[level - 1]);
    }
}
