namespace BrindleCove.Framework.Content.Bundles;

/// <summary>It is known which bundles exist. May fire more than once while the game starts.</summary>
public sealed class BundleIndexReadySignal;
