namespace BrindleCove.Framework.Core.RemoteValues;

/// <summary>New remote values count from now on.</summary>
public sealed class RemoteConfigUpdated;
