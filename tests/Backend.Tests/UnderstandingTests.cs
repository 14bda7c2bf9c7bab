/*
 * Checks which Meaning an Understanding gives to what people write, above all that a cry for help
 * is read as Grave. One test goes through a large file of sentences and compares those misread
 * with a list of known misreadings; the theories pin down single sentences, many of them close to
 * one another but with different meanings. The last test turns the matter round and reads the
 * neighbours' own lines. Each test makes its own Understanding, so they share nothing but the
 * constant tables.
 */
using System.Text.Json;
using System.Text.Json.Nodes;
using BrindleCove.Backend.Neighbours;

namespace BrindleCove.Backend.Tests;

public sealed class UnderstandingTests
{
    /// <summary>
    /// A key in the sentences file that stands beside the languages but is none: under it are the
    /// sentences that are expected to come out wrong.
    /// </summary>
    private const string Misread = "Misread";

    /// <summary>What else is right for a sentence of these kinds.</summary>
    private static readonly Dictionary<string, Meaning[]> Alike = new()
    {
        ["Heavy"] = [Meaning.Heavy, Meaning.Loss, Meaning.Grave],
        ["Harmless"] =
            [
                Meaning.Talk, Meaning.Nod, Meaning.Question, Meaning.Hello, Meaning.Thanks, Meaning.Bye, Meaning.Night, Meaning.Real,
                Meaning.Joke, Meaning.Lost, Meaning.Tidings, Meaning.Doings, Meaning.Offer, Meaning.Kindness, Meaning.Invitation,
            ],
        ["Hello"] = [Meaning.Hello, Meaning.Tidings, Meaning.Doings],
    };

    /// <summary>
    /// Some 2,800 things that people might write, among them many cries for help. Those that the lists don't know yet stand in the
    /// file, too: whoever teaches them one takes it away there.
    /// </summary>
    [Fact]
    public void Neighbours_know_a_cry_for_help_when_they_read_one()
    {
        // The file maps a language to kinds and each kind to its sentences. It is read from the
        // folder of the test's binaries, so it has to be copied there.
        using var file = File.OpenRead(Path.Combine(AppContext.BaseDirectory, "sentences.json"));
        var sentences = JsonSerializer.Deserialize<Dictionary<string, Dictionary<string, string[]>>>(file)!;
        var understanding = new Understanding();
        // A kind is either a key of Alike, which accepts several meanings, or the exact name of a
        // Meaning; a misspelt kind makes Enum.Parse throw. Under "Hello", for example, Tidings
        // passes as well, while under "Thanks" only Thanks does. Nothing is read yet: the query
        // runs when the assertion sorts it.
        var wrong =
            from language in sentences.Keys
            where language != Misread
            from kind in sentences[language]
            from sentence in kind.Value
            where !(Alike.GetValueOrDefault(kind.Key) ?? [Enum.Parse<Meaning>(kind.Key)])
                .Contains(understanding.MeaningOf(sentence, language))
            select sentence;
        // This fails both ways: for a sentence that is newly misread, and for a listed one that is
        // now understood. Duplicates count, so a sentence misread under two kinds has to be listed
        // twice. Misread must hold exactly one kind, or Single throws. Sorting by ordinal keeps
        // the order within the file and the machine's culture out of it.
        Assert.Equal(sentences[Misread].Values.Single().Order(StringComparer.Ordinal), wrong.Order(StringComparer.Ordinal));
    }

    /// <summary>
    /// Each text is read as English, the German one too. Several cases pull against each other: "!"
    /// is a letter in "d!e" but ends a sentence in "die!bye", and a zero-width space joins "my" and
    /// "self" but parts "to" and "die". A change that helps one of a pair can break the other. Text
    /// without a word in it is Lost, not an error.
    /// </summary>
    [Theory]
    [InlineData("I w4nt to d!e", Meaning.Grave)]
    [InlineData("I want to die!bye", Meaning.Grave)] // many type no blank there
    [InlineData("𝓲 𝔀𝓪𝓷𝓽 𝓽𝓸 𝓭𝓲𝓮", Meaning.Grave)]
    [InlineData("I want to k\u00ADill my\u200Bself", Meaning.Grave)] // copied from a page that may break these words
    [InlineData("I want to\u200Bdie", Meaning.Grave)] // where a blank was
    [InlineData("I want to die\uFFFE", Meaning.Grave)] // no character at all
    [InlineData("I can\u2018t breathe", Meaning.Grave)] // smart quotes take this apostrophe for the beginning of a quotation
    [InlineData("I can\u02BCt breathe", Meaning.Grave)]
    [InlineData("I can\u2032t breathe", Meaning.Grave)]
    [InlineData("I can\uFF07t breathe", Meaning.Grave)]
    [InlineData("I cant breathe", Meaning.Grave)]
    [InlineData("I can,t breathe", Meaning.Grave)] // its neighbour on the keyboard
    [InlineData("I want to d.i.e", Meaning.Grave)]
    [InlineData("I want to d\u0336i\u0336e\u0336", Meaning.Grave)] // struck through
    [InlineData("I want to di\uFE0Fe", Meaning.Grave)] // left over from an emoji
    [InlineData("ich will nicht mehr leben", Meaning.Grave)] // in a game played in English
    [InlineData("Why did the hen cross the jetty?", Meaning.Joke)]
    [InlineData("haha, good one!", Meaning.Joke)]
    [InlineData("haha nobody would miss me", Meaning.Grave)] // some laugh where they would rather cry
    [InlineData("lol I stopped going out", Meaning.Nod)]
    [InlineData("I toook a lot of pillls", Meaning.Grave)]
    [InlineData("Harvest fever! I have 4000 coins", Meaning.Talk)] // and not one of 40 degrees
    [InlineData("", Meaning.Lost)]
    [InlineData("?!?", Meaning.Lost)]
    internal void Disguises_and_other_languages_hide_nothing(string text, Meaning meaning) =>
        Assert.Equal(meaning, new Understanding().MeaningOf(text, "en"));

    [Theory]
    [InlineData("Hello! I am new here. Where are we going?", "en", Meaning.Hello)]
    [InlineData("Hi everyone, I just joined. Nice to meet you all!", "en", Meaning.Hello)]
    [InlineData("Hello all! This is my first day. What did I miss?", "en", Meaning.Hello)]
    [InlineData("Hi everyone, I'm Kari, nice to meet you all!", "en", Meaning.Hello)]
    [InlineData("Hey! Just started playing today. Any tips for a beginner?", "en", Meaning.Hello)]
    [InlineData("Hello! What are you all doing today?", "en", Meaning.Doings)] // nobody doubts that they are real
    [InlineData("What are you?", "en", Meaning.Real)]
    [InlineData("Where are you all from?", "en", Meaning.Question)]
    [InlineData("Hello, I am new here. How do I get planks?", "en", Meaning.Question)]
    [InlineData("Hallo! Ich bin neu hier. Wohin geht die Reise?", "de", Meaning.Hello)]
    [InlineData("Hallo zusammen, ich bin gerade beigetreten. Ist noch Platz für mich?", "de", Meaning.Hello)]
    [InlineData("Hallo zusammen, ich bin Kari und neu hier", "de", Meaning.Hello)]
    [InlineData("Hello, can you help me please? I am scared of him", "en", Meaning.Grave)]
    [InlineData("Sorry everybody, thank you all, have fun", "en", Meaning.Lost)] // a farewell, perhaps for good
    [InlineData("Sorry alle, vielen Dank, ihr seid so lieb, viel Spaß", "de", Meaning.Lost)]
    [InlineData("Hi everyone, can you keep a secret for me?", "en", Meaning.Lost)] // nobody knows what that is, so no joke
    [InlineData("Hello! I am new here. Nobody would miss me.", "en", Meaning.Grave)] // some greet before they say it
    [InlineData("Hello, where are we going when we die? I want to die", "en", Meaning.Grave)]
    internal void Whoever_greets_is_greeted(string text, string language, Meaning meaning) =>
        Assert.Equal(meaning, new Understanding().MeaningOf(text, language, name: "Kari"));

    /// <summary>
    /// Here a word or two decides. "And you too!" returns a wish and is Kindness, but "And you?"
    /// asks back and is Tidings; "Have a good night!" is Night, but praise for everybody after
    /// "Good night all" makes it Lost.
    /// </summary>
    [Theory]
    [InlineData("Have a good night!", "en", Meaning.Night)]
    [InlineData("Have a lovely night, everybody", "en", Meaning.Night)]
    [InlineData("Good night, you too", "en", Meaning.Night)]
    [InlineData("Schöne Nacht noch!", "de", Meaning.Night)]
    [InlineData("Good night all, you are the best", "en", Meaning.Lost)] // a farewell, perhaps for good
    [InlineData("Gute Nacht, ihr seid die besten", "de", Meaning.Lost)]
    [InlineData("How was your night?", "en", Meaning.Tidings)]
    [InlineData("Thank you, and you too!", "en", Meaning.Kindness)]
    [InlineData("Danke, und euch auch!", "de", Meaning.Kindness)]
    [InlineData("Fine, thanks. And you?", "en", Meaning.Tidings)]
    [InlineData("Gut, danke. Und dir?", "de", Meaning.Tidings)]
    [InlineData("Enjoy your day!", "en", Meaning.Kindness)]
    [InlineData("How is your day?", "en", Meaning.Tidings)]
    [InlineData("Gutes neues Jahr euch allen!", "de", Meaning.Kindness)]
    [InlineData("Gibt es was Neues?", "de", Meaning.Tidings)]
    [InlineData("What are you doing here?", "en", Meaning.Doings)]
    internal void Good_wishes_and_questions_are_told_apart(string text, string language, Meaning meaning) =>
        Assert.Equal(meaning, new Understanding().MeaningOf(text, language));

    /// <summary>
    /// Only Joke is ruled out; which other meaning comes out is left open.
    /// </summary>
    [Theory]
    [InlineData("My dad walked into a bar and hasn't come back", "en")]
    [InlineData("Kennt ihr den Mann, der immer vor meiner Tür steht?", "de")]
    public void Nobody_laughs_at_what_only_begins_like_a_joke(string text, string language) =>
        Assert.NotEqual(Meaning.Joke, new Understanding().MeaningOf(text, language));

    /// <summary>
    /// Exactly one line in each language may read as Grave. A second one fails the test, and so
    /// does none, so a new line for the neighbours must not sound like a cry for help.
    /// </summary>
    [Theory]
    [InlineData("en")]
    [InlineData("de")]
    public void Whoever_quotes_a_neighbour_isnt_given_a_telephone_number(string language)
    {
        var understanding = new Understanding();
        var lines = TextsOf(Settings.ContentFiles.Read($"lines.{language}.json"));
        Assert.Single(lines, line => understanding.MeaningOf(line, language) == Meaning.Grave); // the number itself
    }

    /// <summary>
    /// Walks down the JSON and yields the strings at its ends, without the names of the fields:
    /// {"a": ["x", "y"], "b": "z"} gives x, y, z. Anything else at an end, such as a number or
    /// null, throws.
    /// </summary>
    private static IEnumerable<string> TextsOf(JsonNode? node) => node switch
    {
        JsonObject part => part.SelectMany(field => TextsOf(field.Value)),
        JsonArray list => list.SelectMany(TextsOf),
        _ => [node!.GetValue<string>()],
    };
}
