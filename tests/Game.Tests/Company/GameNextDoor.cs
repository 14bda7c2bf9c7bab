using System.Collections.Concurrent;

namespace BrindleCove.Game.Tests.Company;

/// <summary>
/// A whole game beside that of the test, on a thread of its own: each has one at most. Its time stands still while nobody asks it.
/// </summary>
internal sealed class GameNextDoor : IDisposable
{
    private readonly BlockingCollection<Action> _wishes = [];
    private readonly Thread _thread;
    private TestGame? _game;

    public GameNextDoor(Func<TestGame> start)
    {
        _thread = new(() =>
        {
            foreach (var wish in _wishes.GetConsumingEnumerable()) wish();
        });
        _thread.Start();
        Ask(_ => _game = start());
    }

    public void Do(Action<TestGame> deed) => Ask(game =>
    {
        deed(game);
        return true;
    });

    public T Ask<T>(Func<TestGame, T> question)
    {
        var answer = new TaskCompletionSource<T>();
        _wishes.Add(() =>
        {
            try
            {
                answer.SetResult(question(_game!));
            }
            catch (Exception e)
            {
                answer.SetException(e);
            }
        });
        return answer.Task.GetAwaiter().GetResult();
    }

    public void Dispose()
    {
        Do(game => game?.Dispose());
        _wishes.CompleteAdding();
        _thread.Join();
        _wishes.Dispose();
    }
}
