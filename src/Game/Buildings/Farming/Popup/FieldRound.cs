using System.Collections;
using BrindleCove.Game.Economy.MissingItems;
using BrindleCove.Game.Map.Items;

namespace BrindleCove.Game.Buildings.Farming.Popup;

/// <summary>
/// One click is enough for a whole field: its beds get their turn one after the other, as under a sweep. Whoever turns to something else
/// meanwhile has asked for all of them still.
/// </summary>
public sealed class FieldRound
{
    private const float SecondsFromBedToBed = 0.1f;

    [Inject] private readonly IFarmManager _farmManager = null!;
    [Inject] private readonly CoinShortage _coinShortage = null!;

    private Routine? _round;
    private FarmPopup? _window;

    public bool IsOn => _round is { IsRunning: true };

    public void Harvest(FarmPopup window) =>
        Begin(window, FarmState.Complete, bed => _farmManager.ClaimCompletedFarm(bed.Definition));

    /// <summary>Each bed pays for itself, as long as there are coins.</summary>
    public void Sow(FarmPopup window, FarmRecipe seeds) => Begin(window, FarmState.Empty, bed =>
    {
        if (_farmManager.IsRecipeReady(seeds)) _farmManager.StartFarm(bed.Definition, seeds);
        else if (!window.IsClosing) _coinShortage.ShowWay(seeds.SeedPrice);
    });

    private void Begin(FarmPopup window, FarmState wanted, Action<MapItem> serve)
    {
        if (IsOn && _window == window) return; // a click too many
        (_window, _round) = (window, Routine.Start(Serve(_round, window, wanted, serve)));
    }

    /// <summary>It ends where nothing changes: the storage is full, or the purse is empty.</summary>
    private IEnumerator Serve(Routine? before, FarmPopup window, FarmState wanted, Action<MapItem> serve)
    {
        while (before is { IsRunning: true }) yield return null; // from a window that the player has left
        if (!window.MapItem.IsThere) yield break;
        var beds = window.FindBeds(wanted);
        foreach (var bed in beds)
        {
            if (bed != beds[0]) yield return Wait.Seconds(SecondsFromBedToBed);
            if (!bed.IsThere) yield break; // the player has left the island, or takes the bed elsewhere
            if (StateOf(bed) != wanted) continue;
            serve(bed);
            if (StateOf(bed) != wanted) continue;
            if (!window.IsClosing) window.ShowContent(true); // the player may try again
            yield break;
        }

        if (!window.IsClosing) window.EndWork();
    }

    private FarmState StateOf(MapItem bed) => _farmManager.GetFarmModel(bed.Definition).State;
}
