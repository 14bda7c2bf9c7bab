using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>Plays on the usual device of the desktop, which mixes all voices itself. Until there is one the game is silent.</summary>
public sealed class SdlAudio : IAudioOutput, IDisposable
{
    /// <summary>How often music is read on, and short voices that have ended are let go.</summary>
    private static readonly TimeSpan Round = TimeSpan.FromMilliseconds(100);

    private readonly SdlHush _hush;
    private readonly List<SdlVoice> _voices = [];
    private readonly Timer? _feeder;

    public SdlAudio()
    {
        // Apart from the window: where no sound library exists, a joint start would fail as a whole.
        SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        _hush = new(LetFeederRest);
        if (_hush.MayPlay) _feeder = new Timer(_ => Feed(), null, Round, Round);
    }

    public IVoice Play(ISampleStream stream, float volume, bool loop)
    {
        var voice = new SdlVoice(_hush, stream, loop) { Volume = volume };
        if (!voice.Feed()) return voice;
        lock (_voices)
        {
            voice.Bind(); // here, since the feeder may just be tying all others to a device that has come back
            _voices.Add(voice);
        }

        return voice;
    }

    public void Dispose()
    {
        _feeder?.Dispose();
        lock (_voices)
        {
            foreach (var voice in _voices) voice.Close();
            _voices.Clear();
        }
        _hush.Dispose();
    }

    /// <summary>Before the game ends.</summary>
    public void Hush() => _hush.Begin();

    /// <summary>Nobody hears anything, so nothing is used up.</summary>
    private void LetFeederRest(bool rests) => _feeder?.Change(rests ? Timeout.InfiniteTimeSpan : TimeSpan.Zero, Round);

    private void Feed()
    {
        var isBack = _hush.TryAgain(); // apart from the voices, for which new sounds wait
        lock (_voices)
        {
            if (isBack) _voices.ForEach(voice => voice.Bind());
            _voices.RemoveAll(voice => !voice.Feed());
        }
    }
}
