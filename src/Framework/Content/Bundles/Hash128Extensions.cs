namespace BrindleCove.Framework.Content.Bundles;

public static class Hash128Extensions
{
    public static Hash128 Xor(this Hash128 hash1, Hash128 hash2) => new(hash1.Value ^ hash2.Value);

    /// <summary>The same, for whoever thinks of a hash as four words.</summary>
    public static Hash128 Xor_32(this Hash128 hash1, Hash128 hash2) => hash1.Xor(hash2);
}
