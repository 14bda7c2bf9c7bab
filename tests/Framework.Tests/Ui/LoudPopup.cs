/*
 * A popup for tests that records its own life: whether it started, how often it closed and how
 * many show signals it heard.
 */
using BrindleCove.Framework.Ui.Popups;

namespace BrindleCove.Framework.Tests.Ui;

/// <summary>Remembers what it has gone through.</summary>
internal sealed class LoudPopup : BrcBasePopup
{
    public bool IsStarted { get; private set; }
    public bool IsStartedBeforeItClosed { get; private set; }
    public int Closings { get; private set; }
    public int Heard { get; private set; }

    public override void OnOutsideClick() => PopupManager.Hide(this);

    public override void OnClose()
    {
        base.OnClose();
        Closings++;
        // Tells apart a popup closed after its start from one closed before OnStart ran.
        IsStartedBeforeItClosed = IsStarted;
        Data.Callback?.Invoke();
    }

    protected override void OnStart()
    {
        // The data has to be set before the start, not after it.
        Assert.NotNull(Data);
        IsStarted = true;
        Listen<PopupShowStartedSignal>(_ => Heard++);
    }
}
