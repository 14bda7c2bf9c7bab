namespace BrindleCove.Game.Story.Guides.Kinds;

/// <summary>Shows its picture, listens to the next touches and reports back once.</summary>
public abstract class Guide : IGuide
{
    [Inject] protected readonly SignalBus SignalBus = null!;
    [Inject] protected readonly GuidePictures Pictures = null!;

    private readonly List<Action> _subscriptions = [];
    private Action? _cancelCallback;
    private Action? _completeCallback;

    public void StartGuide(Action cancelCallback, Action completeCallback)
    {
        (_cancelCallback, _completeCallback) = (cancelCallback, completeCallback);
        Show();
    }

    public void StopGuide()
    {
        (_cancelCallback, _completeCallback) = (null, null);
        TryUnsubscribeSignals();
        OnEnded();
    }

    protected bool IsRunning => _completeCallback != null;

    protected abstract void Show();

    /// <summary>However it ended: nothing of it may reach into the next one.</summary>
    protected virtual void OnEnded() { }

    protected void Listen<T>(Action<T> handler)
    {
        SignalBus.Subscribe(handler);
        _subscriptions.Add(() => SignalBus.Unsubscribe(handler));
    }

    protected void Listen<T>(Action handler)
    {
        SignalBus.Subscribe<T>(handler);
        _subscriptions.Add(() => SignalBus.Unsubscribe<T>(handler));
    }

    /// <summary>The touch that has brought the guide must not end it.</summary>
    protected void ListenSoon(Action listen) => Tween.Delay(0.2f, () =>
    {
        if (IsRunning) listen();
    }).On(Pictures);

    protected void CancelGuide() => Report(_cancelCallback);

    /// <summary>The next guide draws on a clean screen.</summary>
    protected void Complete()
    {
        Pictures.ClearObjects();
        Report(_completeCallback);
    }

    protected void TryUnsubscribeSignals()
    {
        foreach (var end in _subscriptions) end();
        _subscriptions.Clear();
    }

    private void Report(Action? callback)
    {
        StopGuide();
        callback?.Invoke();
    }
}
