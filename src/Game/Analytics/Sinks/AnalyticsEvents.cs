/*
 * Passes records of the game's log on to Firebase Analytics. Actions are sent under the names that
 * Milestones gives them; those without one are sent in plain form if sendsAllActions is set. Coin
 * changes become currency events, and a change of the active scene sets the current screen. The
 * base class connects it to the LogManager between Initialize and Dispose.
 */
using System.Globalization;
using BrindleCove.Framework.Program.Analytics;
using BrindleCove.Game.Economy.Exchange;
using Extra = System.Collections.Generic.IReadOnlyDictionary<string, object?>;

namespace BrindleCove.Game.Analytics.Sinks;

/// <summary>Turns records into the events that the analytics service knows.</summary>
internal sealed class AnalyticsEvents(bool sendsAllActions) : PassiveLogger
{
    private const string ActionLogPrefix = "action_";
    private const int MAX_NUM_FIREBASE_PARAMS = 25;

    public override void Initialize()
    {
        Scenes.ActiveChanged += OnActiveSceneChanged;
        base.Initialize();
    }

    public override void Dispose()
    {
        Scenes.ActiveChanged -= OnActiveSceneChanged;
        base.Dispose();
    }

    public override void LogAction(
        int actionId, int itemId, Extra? extra, string? funnelName, int testId, LogPriority priority, long enterTime, long logTime)
    {
        var milestones = Milestones.Of(actionId, itemId, extra).ToList();
        foreach (var milestone in milestones) FirebaseAnalyticsWrapper.LogEvent(milestone);
        // Reaching level 5 sends both level_up_5 and level_up, level 6 just level_up. A level-up
        // is not sent in plain form, whatever the setting.
        if (actionId == LogConstants.LEVEL_UP) FirebaseAnalyticsWrapper.LogEvent("level_up", ("level", itemId));
        else if (milestones.Count == 0 && sendsAllActions) SendPlain(actionId, itemId, extra);
    }

    public override void LogDiff(
        int actionId, int diffType, int diff, int current, int level, int itemId, Extra? extra, int testId, LogPriority priority,
        long enterTime, long logTime)
    {
        if (diffType != DiffConstants.Coin) return;
        // The direction is told by the event name and the value has no sign: -30 is sent as
        // spending 30. A diff of 0 counts as spending.
        FirebaseAnalyticsWrapper.LogEvent(
            diff < 1 ? "spend_virtual_currency" : "earn_virtual_currency",
            ("item_name", string.Create(CultureInfo.InvariantCulture, $"{LogNameHelper.GetName(actionId)}-{itemId}")),
            ("virtual_currency_name", "Coin"), ("value", Math.Abs(diff)));
    }

    private static void OnActiveSceneChanged(Scene from, Scene to) => FirebaseAnalyticsWrapper.SetCurrentScreen(to.Name, "");

    private static void SendPlain(int actionId, int itemId, Extra? extra)
    {
        List<(string Name, object Value)> parameters = [("actionName", LogNameHelper.GetName(actionId)), ("itemId", itemId)];
        foreach (var (name, value) in extra ?? new Dictionary<string, object?>())
            parameters.Add((name, Convert.ToString(value, CultureInfo.InvariantCulture) ?? ""));
        // The action name and item id come first in the list, so they survive the cut. With 24
        // extras there are 26 parameters, and the last extra is dropped.
        if (parameters.Count > MAX_NUM_FIREBASE_PARAMS)
        {
            App.Log(LogKind.Warning,
                $"Number of parameters {parameters.Count} for action {actionId} exceeds limit: {MAX_NUM_FIREBASE_PARAMS}. Downsizing array.");
            parameters = parameters[..MAX_NUM_FIREBASE_PARAMS];
        }
        FirebaseAnalyticsWrapper.LogEvent(ActionLogPrefix + actionId.ToString(CultureInfo.InvariantCulture), [.. parameters]);
    }
}
