using BrindleCove.Engine.Hosting;

namespace BrindleCove.Engine.Graphics;

/// <summary>Renderers can name a sprite whose atlas isn't loaded yet. They ask here, and whoever holds the atlases answers.</summary>
public static class LateAtlases
{
    /// <summary>
    /// The name of an atlas, and what to call with it, now or later; with null if there is none. What was asked for while
    /// nobody listened is told to the next listener.
    /// </summary>
    public static event Action<string, Action<SpriteAtlas?>> Requested
    {
        add => Requests.AddListener(value);
        remove => Requests.Listener -= value;
    }

    internal static void Request(string atlas, Action<SpriteAtlas?> answer) => Requests.Ask(atlas, answer);

    private static RequestList Requests => GameLoop.Current.Get<RequestList>();

    private sealed class RequestList : EngineSystem
    {
        private readonly Queue<(string Atlas, Action<SpriteAtlas?> Answer)> _unheard = new();

        public Action<string, Action<SpriteAtlas?>>? Listener { get; set; }

        public override void OnRunEnd()
        {
            _unheard.Clear();
            Listener = null;
        }

        public void AddListener(Action<string, Action<SpriteAtlas?>> listener)
        {
            Listener += listener;
            while (_unheard.TryDequeue(out var request)) listener(request.Atlas, request.Answer);
        }

        public void Ask(string atlas, Action<SpriteAtlas?> answer)
        {
            if (Listener == null) _unheard.Enqueue((atlas, answer));
            else Listener(atlas, answer);
        }
    }
}
