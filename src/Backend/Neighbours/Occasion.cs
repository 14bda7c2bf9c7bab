using System.Text.Json.Serialization;

namespace BrindleCove.Backend.Neighbours;

/// <summary>What a line is for. The names are those of the files; those from <see cref="Real"/> on anybody says the same way.</summary>
[JsonConverter(typeof(JsonStringEnumConverter<Occasion>))]
internal enum Occasion
{
    Day,

    /// <summary>The same for a player who asks for it.</summary>
    Tidings,
    Morning,
    Evening,
    Hello,
    New,
    Go,
    Ask,
    Thanks,
    Bravo,
    Question,
    Back,

    /// <summary>The line by which one knows them.</summary>
    Own,

    Real,
    Grave,
    Soft,

    /// <summary>To somebody who has lost somebody.</summary>
    Loss,

    /// <summary>To somebody who wants to know what they are up to.</summary>
    Doings,

    /// <summary>To somebody who asks them in.</summary>
    Invitation,

    /// <summary>To somebody who would like to help.</summary>
    Offer,

    /// <summary>To praise and good wishes.</summary>
    Kindness,

    /// <summary>To thanks.</summary>
    Welcome,

    /// <summary>About a joke.</summary>
    Laugh,

    /// <summary>To a question about a thing of the island of which nobody knows more.</summary>
    Wonder,

    /// <summary>To talk of the island.</summary>
    Chime,

    /// <summary>Friendly words without a joke that fit whatever was said.</summary>
    Company,

    /// <summary>To talk of the island, or a joke, in the hour after heavy words: nobody says much then.</summary>
    Nod,

    /// <summary>Before an answer that was given just now.</summary>
    Again,
    Lost,

    /// <summary>
    /// To somebody sad who asks whether anybody is real, and when players have reported all there is to say to somebody who needs an
    /// honest word. It is said for ever.
    /// </summary>
    Honest,
    Night,
    Bye,
    Enough,

    /// <summary>Friendly and without a joke, for the hour after heavy words.</summary>
    CalmHello,
    CalmWelcome,
    CalmQuestion,
    CalmNight,
    CalmBye,
    TaskNew,
    TaskHalf,
    TaskLeft,
    TaskDone,
}
