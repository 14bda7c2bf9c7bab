namespace BrindleCove.Tour;

/// <summary>A part of the game that wants to be seen. Every class of this kind is visited.</summary>
public interface ITourStop
{
    /// <summary>Lower ones come first. Leave gaps.</summary>
    int Order { get; }

    void Visit(Album album);
}
