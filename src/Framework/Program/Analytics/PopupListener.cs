using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Program.Analytics;

/// <summary>Lets crash reports name the popup that was open.</summary>
public sealed class PopupListener : Component
{
    protected override void OnStart() => Listen<PopupStateChangeSignal>(OnPopupStateChange);

    private static void OnPopupStateChange(PopupStateChangeSignal signal) =>
        CrashlyticsWrapper.SetKeyValue("Popup", signal.PopupData?.TemplateName ?? "None");
}
