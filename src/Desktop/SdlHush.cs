using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace BrindleCove.Desktop;

/// <summary>
/// What happens to the whole mix of a device. All voices fall silent together before they are held: cut off between two samples they would
/// click.
/// </summary>
internal sealed unsafe class SdlHush : IDisposable
{
    private const float Seconds = 0.02f;
    private const int LongestWait = 100; // milliseconds
    private const int Step = 5;

    private readonly SDL_AudioDeviceID _device;
    private readonly GCHandle _self;
    private readonly bool _isHeard;
    private readonly Action<bool> _rests;
    private Loudener? _loudener; // only the device's thread knows it
    private volatile float _share = 1;
    private volatile float _wantedShare = 1;

    /// <param name="device">0 for none: then nobody has to wait.</param>
    /// <param name="rests">Is told when the device is held and when it goes on.</param>
    public SdlHush(SDL_AudioDeviceID device, Action<bool> rests)
    {
        (_device, _rests) = (device, rests);
        _self = GCHandle.Alloc(this);
        _isHeard = device != 0 && SDL_SetAudioPostmixCallback(device, &Glide, GCHandle.ToIntPtr(_self));
    }

    /// <summary>Only the first voice that asks has to wait. The device then rests, too.</summary>
    public void Begin()
    {
        _wantedShare = 0;
        for (var waited = 0; _isHeard && _share > 0 && waited < LongestWait; waited += Step) SDL_Delay(Step);
        if (_isHeard) SDL_PauseAudioDevice(_device);
        _rests(true);
    }

    public void End()
    {
        _wantedShare = 1;
        if (_isHeard) SDL_ResumeAudioDevice(_device);
        _rests(false);
    }

    /// <summary>Once the device is closed.</summary>
    public void Dispose() => _self.Free();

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
