/*
 * Gathers the active scene, the open and queued popups, the held locks and each service that isn't
 * ready into one text, a line for each finding. It only reads state, so it can be asked at any
 * moment.
 */
using BrindleCove.Framework.Ui.Popups;
using BrindleCove.Game.Common.Access;

namespace BrindleCove.Support;

/// <summary>Says in words where a game stands that doesn't go on.</summary>
internal static class Situation
{
    public static string Describe()
    {
        var popups = Scenes.All<BasePopup>().Select(popup => popup.Object.Name);
        var lines = new List<string> { $"Active: {Scenes.Active.Name}; open popups: {string.Join(", ", popups)}" };
        if (Scenes.First<PopupManager>() is { } manager) lines.Add($"Queued popups: {manager.GetQueuedPopupNames()}");
        lines.AddRange(HeldLocks.Find().Select(held => "Held: " + held));
        lines.AddRange(Scenes.All<Service>().Where(service => !service.IsReady()).Select(Describe));
        return string.Join(Environment.NewLine, lines);
    }

    private static string Describe(Service service)
    {
        // A null entry counts as awaited too, since null never equals Ready.
        var awaited = (service.GetDependencies() ?? []).Where(other => other?.ServiceState != ServiceState.Ready)
            .Select(other => other == null ? "something that isn't bound" : $"{other.GetType().Name} ({other.ServiceState})");
        // Nothing after "waits for" means that all its dependencies are ready and the service is
        // held up by itself.
        return $"{service.GetType().Name}: {service.ServiceState}, waits for {string.Join(", ", awaited)}";
    }
}
