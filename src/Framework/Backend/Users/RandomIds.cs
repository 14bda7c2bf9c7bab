namespace BrindleCove.Framework.Backend.Users;

internal static class RandomIds
{
    /// <summary>A text that nobody else has, of letters and digits only.</summary>
    public static string Make() =>
        Convert.ToBase64String(Guid.NewGuid().ToByteArray()).Replace("=", "", StringComparison.Ordinal)
            .Replace("+", "", StringComparison.Ordinal).Replace("/", "", StringComparison.Ordinal);
}
