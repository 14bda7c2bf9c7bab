using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// One sound on its way to the device. The game's thread speaks to it, the feeder's thread reads on: whoever comes
/// second waits, since reading a piece takes less than a millisecond.
/// </summary>
internal sealed unsafe class SdlVoice : IVoice
{
    private const double SecondsAhead = 0.5;
    private const int Piece = 4096; // samples that are read at once

    private readonly Lock _lock = new();
    private readonly SdlHush _hush;
    private readonly ISampleStream _source;
    private readonly bool _loop;
    private readonly int _bytesAhead;
    private SDL_AudioStream* _stream;
    private bool _isRead;
    private bool _isHeld; // only the game's thread asks

    public SdlVoice(SdlHush hush, ISampleStream source, bool loop)
    {
        (_hush, _source, _loop) = (hush, source, loop);
        try
        {
            if (!hush.MayPlay || (hush.Device == 0 && !loop)) return; // what plays once would be heard too late
            var form = new SDL_AudioSpec { format = SDL_AudioFormat.SDL_AUDIO_F32LE, channels = source.Channels, freq = source.SampleRate };
            _bytesAhead = (int)(source.SampleRate * SecondsAhead) * source.Channels * sizeof(float);
            // The device will set its own form. Without any, nothing can be queued before, and music would be read for ever.
            _stream = SDL_CreateAudioStream(&form, &form);
        }
        catch (Exception error)
        {
            TellOfFault(error);
        }
        finally
        {
            if (_stream == null) source.Dispose();
        }
    }

    public float Volume
    {
        set
        {
            lock (_lock)
            {
                if (_stream != null) SDL_SetAudioStreamGain(_stream, value);
            }
        }
    }

    public void Pause(bool paused)
    {
        if (paused) _hush.Begin();
        else _hush.End();
        NoteHeld(paused);
        lock (_lock)
        {
            if (_stream == null) return;
            if (paused) SDL_UnbindAudioStream(_stream); // what is queued stays
            else SDL_BindAudioStream(_hush.Device, _stream);
        }
    }

    /// <summary>To the device, from where on it is heard.</summary>
    public void Bind()
    {
        lock (_lock)
        {
            if (_stream != null) SDL_BindAudioStream(_hush.Device, _stream);
        }
    }

    public void Stop()
    {
        Close();
        NoteHeld(false);
    }

    /// <summary>It won't be heard any more.</summary>
    public void Close()
    {
        lock (_lock)
        {
            if (_stream == null) return;
            SDL_DestroyAudioStream(_stream);
            _stream = null;
            _source.Dispose();
        }
    }

    /// <summary>Reads on when little is queued. False: it is over.</summary>
    public bool Feed()
    {
        lock (_lock)
        {
            if (_stream == null) return false;
            while (!_isRead && SDL_GetAudioStreamQueued(_stream) < _bytesAhead) ReadPiece();
            if (!_isRead || SDL_GetAudioStreamQueued(_stream) > 0) return true;
        }
        Close();
        return false;
    }

    private void ReadPiece()
    {
        var piece = stackalloc float[Piece];
        var room = new Span<float>(piece, Piece);
        var count = ReadOn(room);
        if (count == 0)
        {
            _isRead = true;
            SDL_FlushAudioStream(_stream);
            return;
        }
        SDL_PutAudioStreamData(_stream, (nint)piece, count * sizeof(float));
    }

    /// <summary>0 at the end, and where nothing more can be read: a damaged tune mustn't end the game.</summary>
    private int ReadOn(Span<float> into)
    {
        try
        {
            var count = _source.Read(into);
            if (count > 0 || !_loop) return count;
            _source.Rewind();
            return _source.Read(into);
        }
        catch (Exception error)
        {
            TellOfFault(error);
            return 0;
        }
    }

    private static void TellOfFault(Exception error) => Terminal.Complain($"A sound can't be read: {error.Message}");

    private void NoteHeld(bool isHeld)
    {
        if (_isHeld == isHeld) return;
        _isHeld = isHeld;
        _hush.NoteHeld(isHeld);
    }
}
