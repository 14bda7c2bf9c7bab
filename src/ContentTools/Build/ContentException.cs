namespace BrindleCove.ContentTools.Build;

/// <summary>A mistake in a content file. Its message names the file and what is wrong, and is all that the author sees.</summary>
public sealed class ContentException(string message) : Exception(message);
