/*
 * Starts the framework for a popup test, registers five plain popups and writes down each signal
 * about them in Heard, in order of arrival. Tests open popups through Popups, move time through
 * Game and dispose of the stage at the end, which also ends the game.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Popups called A to E that tell what happens to them.</summary>
internal sealed class PopupStage : IDisposable
{
    public StartedFramework Framework { get; } = new StartedFramework().UntilReady();
    public PopupManager Popups { get; }
    public List<string> Heard { get; } = [];

    public PopupStage()
    {
        Popups = Framework.Get<PopupManager>();
        // The name serves both for finding the template and as the object's name, which Heard and
        // CloseAll report.
        foreach (var name in (string[])["A", "B", "C", "D", "E"])
            Templates.Add(PopupTemplateManager.Path + name, b => b.Popup<LoudPopup>(400, 300, name));

        // Subscribed before any popup opens, so Heard misses nothing. The times are written with a
        // point whatever the culture.
        var signals = Framework.Project.Signals;
        signals.Subscribe<PopupShowStartedSignal>(signal =>
            Heard.Add(FormattableString.Invariant($"{signal.Popup.Object.Name} comes in {signal.StateLength:0.00}")));
        signals.Subscribe<PopupShowEndedSignal>(signal => Heard.Add($"{signal.Popup.Object.Name} stands"));
        signals.Subscribe<PopupHideStartedSignal>(signal =>
            Heard.Add(FormattableString.Invariant($"{signal.Popup.Object.Name} goes in {signal.StateLength:0.00}")));
        signals.Subscribe<PopupHideEndedSignal>(signal => Heard.Add($"{signal.Popup.Object.Name} is gone"));
        signals.Subscribe<PopupStateChangeSignal>(signal => Heard.Add($"top: {signal.PopupData?.Name ?? "none"}"));
    }

    public TestLoop Game => Framework.Game;

    public void Dispose() => Framework.Dispose();

    /// <summary>
    /// Closes the top popup again and again and returns the names in the order they came. Half a
    /// second is enough for one to go, which takes 0.15, and for the next in the queue to open; if
    /// none has, the loop ends.
    /// </summary>
    public List<string> CloseAll()
    {
        var shown = new List<string>();
        while (Popups.IsAnyPopupOpen())
        {
            shown.Add(Popups.CurrentPopup!.Object.Name);
            Popups.HideActivePopup();
            Game.Seconds(0.5f);
        }

        return shown;
    }
}
