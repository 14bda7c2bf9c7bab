namespace BrindleCove.Framework.Content.Bundles;

public static class Hash128Extensions
{
    public static Hash128 Xor(this Hash128 hash1, Hash128 hash2) => new(hash1.Value ^ hash2.Value);
}
