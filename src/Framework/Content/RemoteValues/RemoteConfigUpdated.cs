namespace BrindleCove.Framework.Content.RemoteValues;

/// <summary>New remote values count from now on.</summary>
public sealed class RemoteConfigUpdated;
