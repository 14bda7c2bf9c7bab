namespace BrindleCove.Backend.Neighbours;

/// <summary>What a player's message calls for, the gravest first.</summary>
internal enum Meaning
{
    /// <summary>Somebody may be in danger.</summary>
    Grave,

    /// <summary>Somebody dear to them has died.</summary>
    Loss,

    /// <summary>Something weighs on them.</summary>
    Heavy,
    Rude,

    /// <summary>Whether they are real.</summary>
    Real,
    Thanks,
    Hello,
    Night,
    Bye,
    Question,

    /// <summary>Talk of the island, which a nod is enough for.</summary>
    Nod,

    /// <summary>It could be anything, so no joke may answer it.</summary>
    Lost,
}
