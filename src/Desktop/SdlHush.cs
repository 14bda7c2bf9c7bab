using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// The usual device of the desktop, and what happens to the whole mix there. All voices fall silent together before they are held: cut off
/// between two samples they would click. Then the device is closed. One that only pauses is handed silence forty times a second.
/// </summary>
internal sealed unsafe class SdlHush : IDisposable
{
    private const float Seconds = 0.02f;
    private const int LongestWaitMilliseconds = 100;
    private const int StepMilliseconds = 5;
    private const int SecondsBetweenTries = 1;

    private readonly Lock _lock = new(); // the feeder looks for a device that the game's thread lets go
    private readonly GCHandle _self;
    private readonly Action<bool> _rests;
    private Loudener? _loudener; // only the device's thread knows it
    private volatile float _share = 1;
    private volatile float _wantedShare = 1;
    private bool _isHeld;
    private bool _hadDevice; // before it was held
    private volatile bool _isTrying;
    private int _heldVoices;
    private ulong _nextTry; // milliseconds

    /// <param name="rests">Is told when the device is held and when it goes on.</param>
    public SdlHush(Action<bool> rests)
    {
        _rests = rests;
        _self = GCHandle.Alloc(this);
        Take(OpenDefault());
        var fault = SDL_GetError();
        using var known = SDL_GetAudioPlaybackDevices();
        MayPlay = Device != 0 || known != null;
        if (Device == 0 && known is not { Count: 0 }) Terminal.Complain($"No sound: {fault}");
    }

    /// <summary>False without a sound system. With one there may be a device later: plugged in, or let go by another program.</summary>
    public bool MayPlay { get; }

    /// <summary>Another one after each rest; 0 meanwhile, and as long as none can be opened, see <see cref="TryAgain"/>.</summary>
    public SDL_AudioDeviceID Device { get; private set; }

    /// <summary>Only the first voice that asks has to wait.</summary>
    public void Begin()
    {
        if (_isHeld || !MayPlay) return;
        _wantedShare = 0;
        for (var waited = 0; Device != 0 && _share > 0 && waited < LongestWaitMilliseconds; waited += StepMilliseconds)
            SDL_Delay(StepMilliseconds);
        lock (_lock)
        {
            (_isHeld, _hadDevice) = (true, Device != 0);
            Close();
        }

        _rests(true);
    }

    public void End()
    {
        if (!_isHeld) return;
        lock (_lock)
        {
            _isHeld = false;
            _wantedShare = 1;
            if (_hadDevice) Take(OpenDefault()); // else the feeder looks for one: a busy device may be slow to refuse
        }

        _rests(false);
    }

    /// <summary>
    /// A voice is held now, or no longer. Who stops the last one that is held will never let it go on, and the next sound needs the device.
    /// </summary>
    public void NoteHeld(bool isHeld)
    {
        _heldVoices += isHeld ? 1 : -1;
        if (_heldVoices == 0) End();
    }

    /// <summary>
    /// Somebody may have pulled it out while the game rested, or another program has held it. True: there is one again, and the voices must
    /// be tied to it.
    /// </summary>
    public bool TryAgain()
    {
        lock (_lock)
        {
            if (_isHeld || _isTrying || Device != 0 || SDL_GetTicks() < _nextTry) return false;
            _isTrying = true;
        }

        var device = OpenDefault(); // nobody waits for one that is slow to refuse
        lock (_lock)
        {
            _nextTry = SDL_GetTicks() + (SecondsBetweenTries * 1000);
            if (!_isHeld && Device == 0) Take(device);
            else if (device != 0) SDL_CloseAudioDevice(device);
            _isTrying = false;
            return device != 0 && Device == device;
        }
    }

    public void Dispose()
    {
        lock (_lock)
        {
            _isHeld = true;
            Close();
        }

        while (_isTrying) SDL_Delay(StepMilliseconds); // the library ends after this
        _self.Free();
    }

    private static SDL_AudioDeviceID OpenDefault() => SDL_OpenAudioDevice(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, null);

    private void Take(SDL_AudioDeviceID device)
    {
        Device = device;
        if (Device != 0) SDL_SetAudioPostmixCallback(Device, &Glide, GCHandle.ToIntPtr(_self));
    }

    /// <summary>The voices are let go, and keep what is queued.</summary>
    private void Close()
    {
        if (Device != 0) SDL_CloseAudioDevice(Device);
        Device = 0;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Glide(nint user, SDL_AudioSpec* spec, float* samples, int bytes)
    {
        var hush = (SdlHush)GCHandle.FromIntPtr(user).Target!;
        if (hush._loudener is not { } loudener || (loudener.Channels, loudener.SampleRate) != (spec->channels, spec->freq))
            hush._loudener = loudener = new(spec->channels, spec->freq);
        loudener.Apply(new(samples, bytes / sizeof(float)));
        var (share, wanted, step) = (hush._share, hush._wantedShare, 1 / (Seconds * spec->freq));
        if (share == 1 && wanted == 1) return;
        for (var i = 0; i < bytes / sizeof(float); i += spec->channels)
        {
            share += Math.Clamp(wanted - share, -step, step);
            for (var channel = 0; channel < spec->channels; channel++) samples[i + channel] *= share;
        }

        hush._share = share;
    }
}
