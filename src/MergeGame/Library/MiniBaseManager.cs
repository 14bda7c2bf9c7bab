using System.Collections;

namespace BrindleCove.MergeGame.Library;

/// <summary>A service that is made when it is first asked for.</summary>
public abstract class MiniBaseManager<T> : MiniSingletonComponent<T> where T : MiniBaseManager<T>
{
    public bool IsReady { get; private set; }

    /// <summary>Starts the service. Once it has ended, the service is ready for the rest of its life.</summary>
    public abstract IEnumerator Init();

    /// <summary>Waits until the service is ready, then calls back.</summary>
    public IEnumerator WaitForActivation(Action? callback = null)
    {
        while (!IsReady) yield return null;
        callback?.Invoke();
    }

    protected void SetManagerReady() => IsReady = true;
}
