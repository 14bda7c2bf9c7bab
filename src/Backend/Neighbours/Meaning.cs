namespace BrindleCove.Backend.Neighbours;

/// <summary>What a player's message calls for. Where several would fit, the first one counts.</summary>
internal enum Meaning
{
    /// <summary>Somebody may be in danger.</summary>
    Grave,

    /// <summary>Somebody dear to them has died.</summary>
    Loss,

    /// <summary>Something weighs on them.</summary>
    Heavy,
    Rude,

    /// <summary>How they are.</summary>
    Tidings,

    /// <summary>Whether they are real.</summary>
    Real,

    /// <summary>A joke, or nothing but laughter.</summary>
    Joke,

    /// <summary>What they are up to.</summary>
    Doings,

    /// <summary>To help them.</summary>
    Offer,

    /// <summary>Praise and good wishes.</summary>
    Kindness,

    /// <summary>To come in and sit down.</summary>
    Invitation,
    Question,
    Thanks,
    Hello,
    Night,
    Bye,

    /// <summary>Talk of the island. It needs no answer, but may get one.</summary>
    Talk,

    /// <summary>A cheerful word that could hide something, so a nod is enough.</summary>
    Nod,

    /// <summary>It could be anything, so no joke may answer it.</summary>
    Lost,
}
