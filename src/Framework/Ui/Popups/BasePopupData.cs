namespace BrindleCove.Framework.Ui.Popups;

/// <summary>What a popup is opened with.</summary>
public class BasePopupData
{
    /// <summary>
    /// By which everybody finds the popup while it is open, usually the name of its class. The generic forms of <see cref="PopupManager"/>
    /// find only those that bear that.
    /// </summary>
    public string Name = "";

    /// <summary>The template under "Popups/".</summary>
    public string TemplateName = "";

    /// <summary>Higher ones are shown first; see <see cref="PopupQueueOrders"/>.</summary>
    public int QueuePriority = PopupQueueOrders.Default;

    /// <summary>Nobody has asked for it, and it can wait until the player has a moment for it.</summary>
    public bool ComesUnasked;

    /// <summary>It waited unasked, and then the player asked for it.</summary>
    public bool IsCalledIn { get; internal set; }

    /// <summary>It can't wait, but the player's last click wasn't for it.</summary>
    public bool ComesByItself;

    /// <summary>A gift or an invitation: it keeps until the player knows the game.</summary>
    public bool IsTreat;

    /// <summary>It celebrates what the player has reached, and comes by itself.</summary>
    public bool IsFestive;

    /// <summary>Popups that honour it call it when they close.</summary>
    public Action? Callback;

    /// <summary>Loose values for the popup. Better: a data class with fields.</summary>
    public List<object>? Parameters;

    public BasePopupData() { }

    public BasePopupData(string name, string templateName, int queuePriority, Action? callback, List<object>? quickParameters)
    {
        Name = name;
        TemplateName = templateName;
        QueuePriority = queuePriority;
        Callback = callback;
        Parameters = quickParameters;
    }
}
