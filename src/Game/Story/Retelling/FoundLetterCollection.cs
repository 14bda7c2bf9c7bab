using BrindleCove.Framework.Content.Bundles;

namespace BrindleCove.Game.Story.Retelling;

/// <summary>What is written on things that lie about.</summary>
[ContentTable("FoundLetters")]
public sealed class FoundLetterCollection
{
    public List<FoundLetters> Letters { get; set; } = [];
}

/// <summary>Things of one kind. However they are picked up, their letters come in this order.</summary>
public sealed class FoundLetters
{
    public string MapIndex { get; set; } = "";

    /// <summary>The sub-type of the thing.</summary>
    public string Item { get; set; } = "";
    public List<string> TranslationKeys { get; set; } = [];

    /// <summary>A piece of the interface, drawn beside the words.</summary>
    public string Drawing { get; set; } = "";
}

/// <summary>What the player has read.</summary>
public sealed record FoundLetter(string Text, string Drawing);
