/*
 * SoundManager fires these whenever a switch is set, even to its present value.
 */
namespace BrindleCove.Framework.Ui.Sounds;

public sealed record SoundToggleSignal(bool IsSoundOn);

public sealed record MusicToggleSignal(bool IsMusicOn);
