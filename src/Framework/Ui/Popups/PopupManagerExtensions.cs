namespace BrindleCove.Framework.Ui.Popups;

/// <summary>Shorter ways to ask for popups and to open them.</summary>
public static class PopupManagerExtensions
{
    /// <summary>The player sees it, or will: another one of its kind would be one too many.</summary>
    public static bool IsOpenOrInQueue(this PopupManager popups, string name) => popups.IsOpen(name) || popups.IsInQueue(name);

    public static bool IsOpenOrInQueue<T>(this PopupManager popups) where T : BasePopup => popups.IsOpenOrInQueue(typeof(T).Name);

    /// <summary>A key is meant for this popup: it is on top, nothing covers it, and the player has had time to see it.</summary>
    public static bool Hears(this PopupManager popups, BasePopup popup) =>
        popups.CurrentPopup == popup && !popup.IsClosing && popups.HeedsKeys && !PopupManager.IsCovered;

    /// <summary>Unless one of its kind is open or waits already.</summary>
    public static void QueueOnce(this PopupManager popups, BasePopupData popupData)
    {
        if (!popups.IsOpenOrInQueue(popupData.Name)) popups.Queue(popupData);
    }

    /// <summary>Over those that are open. If one of its kind is among them, which is about something else, it comes in its turn.</summary>
    /// <returns>False: it can't be shown now.</returns>
    public static bool ShowOrQueue(this PopupManager popups, BasePopupData popupData)
    {
        if (!popups.IsOpen(popupData.Name)) return popups.Show(popupData) != null;
        popups.Queue(popupData);
        return true;
    }

    public static void Queue<T>(this PopupManager popups, int queuePriority, params object[] quickParams) where T : BasePopup =>
        popups.Queue(DataOf<T>(queuePriority, null, quickParams));

    public static void Queue<T>(this PopupManager popups, int queuePriority, Action? callback) where T : BasePopup =>
        popups.Queue(DataOf<T>(queuePriority, callback, []));

    public static T? Show<T>(this PopupManager popups, params object[] quickParams) where T : BasePopup =>
        (T?)popups.Show(DataOf<T>(PopupQueueOrders.Default, null, quickParams));

    public static T? Show<T>(this PopupManager popups, Action? callback) where T : BasePopup =>
        (T?)popups.Show(new PopupData(typeof(T).Name, callback));

    private static PopupData DataOf<T>(int queuePriority, Action? callback, object[] quickParams) =>
        new(typeof(T).Name, typeof(T).Name, queuePriority, callback, quickParams.Length > 0 ? [.. quickParams] : null);
}
