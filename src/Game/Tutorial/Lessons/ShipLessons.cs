/*
 * Two lessons that work out their prompt afresh from the state of the game, so neither remembers a
 * step. Each gives null while its quest is missing or the game isn't ready, and otherwise chooses
 * by whether its window is open: first what leads to the window, then what to press inside it.
 */
using BrindleCove.Game.Buildings.Sail;
using BrindleCove.Game.Buildings.Sail.Popup;
using BrindleCove.Game.Expeditions;
using BrindleCove.Game.Expeditions.Chart;
using BrindleCove.Game.Expeditions.Hud;
using BrindleCove.Game.Map.Items.Definitions;
using BrindleCove.Game.Map.Model;
using BrindleCove.Game.Tutorial.Overlay;

namespace BrindleCove.Game.Tutorial.Lessons;

/// <summary>Give the ship what she needs for the next island.</summary>
public abstract class SailLesson(string lockName, int quest) : GuidedLesson(lockName, quest)
{
    private const string TRANSLATION_KEY_SAIL = "tutorial.step.sail.upgrade";

    [Inject] private readonly ISailManager _sailManager = null!;

    protected override Prompt? Next()
    {
        // Asked before the window is looked at, so even an open window gets no prompt while the
        // ship isn't ready.
        if (Quest == null || Find(MapItemType.SailBuilding) is not { } ship
            || !_sailManager.IsReadyToUpgradeStage(ship.Definition)) return null;
        return Window<SailUpgradePopup>() is { } window
            ? Prompt.Press(window.UpgradeButton).Says(BubbleCharacter.Arlen, TRANSLATION_KEY_SAIL)
            : Prompt.Tap(ship);
    }

    protected override void OnLearned() => Close<SailUpgradePopup>();
}

/// <summary>Open the chart and choose the first island.</summary>
public abstract class DepartureLesson(string lockName, int quest) : GuidedLesson(lockName, quest)
{
    private const string TRANSLATION_KEY_EXPEDITION = "tutorial.step.goexpedition";

    [Inject] private readonly ExpeditionArea _expeditionArea = null!;
    [Inject] private readonly IExpeditionManager _expeditionManager = null!;

    protected override Prompt? Next()
    {
        if (Quest == null || !MapTypeHelper.IsBaseMap(Maps.GetActiveMapIndex()) || _expeditionManager.IsChangingExpedition()) return null;
        // An open chart without a button for the first island gives null; it doesn't fall through
        // to the button below.
        if (Window<ExpeditionPopup>() is { } chart)
            return chart.GetMapButton(MapTypeHelper.FirstExpeditionIndex) is { } island ? Prompt.Press(island) : null;
        // Lit gets no argument, so the ring lies round the button itself.
        return Prompt.Press(_expeditionArea.Button).Lit().Says(BubbleCharacter.Arlen, TRANSLATION_KEY_EXPEDITION);
    }
}
