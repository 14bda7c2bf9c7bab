namespace BrindleCove.Engine.Audio;

/// <summary>A sound that can be played, by the name it has in its bundle.</summary>
public sealed class Sound
{
    private Sound(string name, double length) => (Name, Length) = (name, length);

    public string Name { get; }

    /// <summary>In seconds.</summary>
    public double Length { get; }
}
