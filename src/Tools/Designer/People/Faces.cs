namespace BrindleCove.Tools.Designer.People;

/// <summary>By which a designer knows those who take part in scenes.</summary>
internal static class Faces
{
    private const string Dreaming = "Dream";

    /// <summary>Whoever is only dreamt of looks as ever. None: nobody has drawn it, as with most animals.</summary>
    public static Sprite? Find(string person) =>
        Pictures.FindPortrait(person.Replace(Dreaming, "", StringComparison.Ordinal).ToLowerInvariant());
}
