namespace BrindleCove.Engine.Audio;

/// <summary>A sound that is read while it plays: music would fill the memory as a whole.</summary>
public interface ISampleStream : IDisposable
{
    int Channels { get; }
    int SampleRate { get; }

    /// <summary>Samples from -1 to 1, the channels by turns. Answers how many there were; 0 is the end.</summary>
    int Read(Span<float> into);

    /// <summary>Back to the start.</summary>
    void Rewind();
}
