namespace BrindleCove.Framework.Ui.Popups;

/// <summary>The data of the game's popups. A popup with contents has a class of its own derived from this one.</summary>
public class PopupData : BasePopupData
{
    public PopupData() { }
    public PopupData(string name) : this(name, PopupQueueOrders.Default) { }
    public PopupData(string name, Action? callback) : this(name, PopupQueueOrders.Default, callback) { }
    public PopupData(string name, int queuePriority) : this(name, queuePriority, null) { }
    public PopupData(string name, int queuePriority, Action? callback) : this(name, name, queuePriority, callback, null) { }

    public PopupData(string name, string templateName, int queuePriority, Action? callback, List<object>? quickParameters)
        : base(name, templateName, queuePriority, callback, quickParameters) { }
}
