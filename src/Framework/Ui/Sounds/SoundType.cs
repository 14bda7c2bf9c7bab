namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>What a sound is for.</summary>
public enum SoundType
{
    None = 0,
    InGameFX = 1,

    /// <summary>A tune. Played once, it hushes the music meanwhile.</summary>
    BackgroundMusic = 2,
    ItemFX = 3,
    BG = 4,
    SFX = 5,
}
