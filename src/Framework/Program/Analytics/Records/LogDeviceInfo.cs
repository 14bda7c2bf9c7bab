namespace BrindleCove.Framework.Program.Analytics.Records;

/// <summary>The machine, for access, developer and payment records.</summary>
/// <param name="oslang">The language's English name.</param>
/// <param name="flashver">The version of the game.</param>
/// <param name="systemMemory">Megabytes.</param>
public sealed record LogDeviceInfo(
    string os, int osVersion, string oslang, int screenx, int screeny, string flashver, string model, int systemMemory);

/// <summary>The machine, for performance records.</summary>
public sealed record PerformanceLogDeviceInfo(string oslang, int osVersion, int screenx, int screeny, int systemMemory);

/// <summary>The machine, for action and state records.</summary>
public sealed record LogOsVersionInfo(int osVersion);
