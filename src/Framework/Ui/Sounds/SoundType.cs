namespace BrindleCove.Framework.Ui.Sounds;

/// <summary>What a sound is for. Only the people who write the list go by it.</summary>
public enum SoundType
{
    None = 0,
    InGameFX = 1,
    BackgroundMusic = 2,
    ItemFX = 3,
    BG = 4,
    SFX = 5,
}
