using System.Collections;
using BrindleCove.Framework.Backend.Client;
using BrindleCove.Framework.Backend.Connection;

namespace BrindleCove.Game.Live.Boards.Contests;

/// <summary>
/// Contests of which the backend gave no answer, although it can be reached. No new connection brings anybody to ask again then, so the
/// player would neither see the contest nor bring their points there.
/// </summary>
public sealed class UnansweredQuestions
{
    private const float SecondsToNextTry = 60;

    [Inject] private readonly ConnectionManager _connectionManager = null!;

    private readonly HashSet<EventType> _types = [];

    /// <summary>A refusal is an answer.</summary>
    public void Note(EventType type, Exception error)
    {
        if (error is ApiException e && e.MayPass()) _types.Add(type);
    }

    public IEnumerator AskAgain(Action<EventType> ask)
    {
        while (true)
        {
            yield return Wait.RealSeconds(SecondsToNextTry);
            if (_connectionManager.InternetStatus != InternetReachability.Internet) continue;
            var types = _types.ToList();
            _types.Clear();
            types.ForEach(ask);
        }
    }
}
