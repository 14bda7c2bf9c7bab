namespace BrindleCove.ContentTools.Build;

/// <summary>An author's mistake. Its message is all that they see, so it names the place and what is wrong.</summary>
public sealed class ContentException(string message) : Exception(message);
