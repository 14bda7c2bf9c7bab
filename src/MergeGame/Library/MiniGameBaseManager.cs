using System.Collections;

namespace BrindleCove.MergeGame.Library;

/// <summary>A service that the scene of the board brings along.</summary>
public abstract class MiniGameBaseManager<T> : MiniGameSingletonComponent<T> where T : MiniGameBaseManager<T>
{
    public bool IsReady { get; private set; }

    /// <inheritdoc cref="MiniBaseManager{T}.Init"/>
    public virtual IEnumerator Init()
    {
        SetManagerReady();
        yield break;
    }

    /// <inheritdoc cref="MiniBaseManager{T}.WaitForActivation"/>
    public IEnumerator WaitForActivation(Action? callback = null)
    {
        while (!IsReady) yield return null;
        callback?.Invoke();
    }

    protected void SetManagerReady() => IsReady = true;
}
