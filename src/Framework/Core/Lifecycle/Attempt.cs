using System.Collections;

namespace BrindleCove.Framework.Core.Lifecycle;

/// <summary>Something that may fail while the game goes on. An error that leaves a routine ends the game for the player.</summary>
public static class Attempt
{
    /// <summary>
    /// Runs the body within the caller's routine. An error ends only the body and is handed over. Nested bodies are to be yielded
    /// themselves: a routine that fails, or the condition of a wait, ends the caller, too.
    /// </summary>
    public static IEnumerator Run(IEnumerator body, Action<Exception> failed)
    {
        var bodies = new Stack<IEnumerator>([body]);
        try
        {
            while (bodies.Count > 0)
            {
                object? wait;
                try
                {
                    if (!bodies.Peek().MoveNext())
                    {
                        bodies.Pop();
                        continue;
                    }

                    wait = bodies.Peek().Current;
                }
                catch (Exception error)
                {
                    Close(bodies);
                    failed(error);
                    yield break;
                }

                if (wait is IEnumerator nested) bodies.Push(nested);
                else yield return wait;
            }
        }
        finally
        {
            Close(bodies); // the caller's routine was stopped
        }
    }

    /// <summary>Lets "using" and "finally" of unfinished bodies do their work.</summary>
    private static void Close(Stack<IEnumerator> bodies)
    {
        while (bodies.TryPop(out var unfinished)) (unfinished as IDisposable)?.Dispose();
    }
}
